// What the player does in a level: the rows that are open, taking and putting down, and the hands that help.

#include <algorithm>
#include <cmath>

#include "levels/Level.h"

namespace {

constexpr double offStage = -500;
constexpr double handSize = 80; // of a hint hand
constexpr double near = 12;     // a finger may miss by so much
constexpr double small = 60;    // what is smaller in one direction
constexpr double frameHeight = 52;
constexpr double bubbleSize = 128;

std::string lastName(const std::string& path) { return path.substr(path.rfind('.') + 1); }

double distance(const Box& box, Point p) {
    const double x = std::max({box.x - p.x, 0.0, p.x - box.x - box.width});
    const double y = std::max({box.y - p.y, 0.0, p.y - box.y - box.height});
    return std::hypot(x, y);
}

double overlap(const Box& a, const Box& b) {
    const double width = std::min(a.x + a.width, b.x + b.width) - std::max(a.x, b.x);
    const double height = std::min(a.y + a.height, b.y + b.height) - std::max(a.y, b.y);
    return std::max(0.0, width) * std::max(0.0, height);
}

bool isZone(const Clip& clip) { return dynamic_cast<ZoneGraphic*>(clip.graphic()); }

// Whether a picture of somebody else shows her, too: "mom combs quenby".
bool showsToo(const Clip& clip, const std::string& name) {
    if (const auto* picture = dynamic_cast<const PictureGraphic*>(clip.graphic())) {
        const std::string& words = picture->words();
        for (std::size_t at = words.find(' ' + name); at != words.npos; at = words.find(' ' + name, at + 1)) {
            const std::size_t end = at + 1 + name.size();
            if (end == words.size() || words[end] == ' ' || words[end] == ',') return true;
        }
    }
    const auto& children = clip.children();
    return std::any_of(children.begin(), children.end(), [&](const auto& child) { return showsToo(*child, name); });
}

} // namespace

// --- Rows

bool Level::isAsked(const Character* who, const std::string& wish) const {
    if (who) return who->isReady(wish);
    return wish.empty() ||
           std::any_of(people_.begin(), people_.end(), [&](const Character* one) { return one->isReady(wish); });
}

bool Level::isOpen(const Deed& deed) const {
    if (!isAsked(deed.who, deed.wish) || (deed.when && !deed.when())) return false;
    if (deed.thing.people.empty()) return true;
    const Character& who = deed.thing.people.first();
    if (!who.isHere() && !isCarried(who)) return false;
    // Where somebody sits there is no room.
    const auto sitsThere = [&](const Character* other) { return other->isHere() && other->isAt(deed.to.path); };
    return std::none_of(people_.begin(), people_.end(), sitsThere);
}

bool Level::isOpen(const Rub& rub) const { return isAsked(rub.who, rub.wish) && (!rub.when || rub.when()); }

// Where she settles by herself: a seat that has a look for her, or a clip that has been hidden until she comes.
bool Level::isPlaceOf(const std::string& path, const Character& who) const {
    const Ref clip = child(path);
    if (!clip) return false;
    return clip->has("empty") ? clip->has(who.parts.seat) : clip->has("normal") && !clip->visible;
}

bool Level::isNamed(const std::string& thing) const {
    const auto names = [&](const auto& row) { return lastName(row.thing.path) == thing && isOpen(row); };
    return std::any_of(deeds.begin(), deeds.end(), names) ||
           std::any_of(rubs.begin(), rubs.end(), [&](const Rub& rub) { return rub.thing == thing && isOpen(rub); });
}

bool Level::isCarried(const Character& who) const {
    const People& all = carried_.people();
    return std::find(all.begin(), all.end(), &who) != all.end();
}

bool Level::isFor(const Deed& deed) const {
    if (carried_.isEmpty() || carried_.isFlying()) return false;
    if (!deed.thing.people.empty()) return isCarried(deed.thing.people.first());
    return !deed.thing.path.empty() && lastName(deed.thing.path) == carried_.thing();
}

std::vector<Ref> Level::clipsOf(const Target& target) const {
    if (!target.path.empty()) return {find(target.path)};
    std::vector<Ref> all;
    for (const Character* who : target.people)
        if (const Ref figure = who->figure()) all.push_back(figure);
    return all;
}

// Whether a press on this clip means the target; who sits on a seat is meant by the seat, too.
bool Level::means(const Ref& clip, const Target& target) const {
    const auto isHers = [&](const Character* who) { return who->isHere() && (clip == who->figure() || clip == who->place()); };
    return target.path.empty() ? std::any_of(target.people.begin(), target.people.end(), isHers)
                               : clip == child(target.path);
}

// What is wished for is there: if nothing is left that the rows of an open wish name, the first of them lies there again.
void Level::bringBack() {
    if (!carried_.isEmpty()) return;
    const auto isThere = [&](const Deed& deed) {
        const Ref clip = child(deed.thing.path);
        const std::optional<Pick> pick = pickRowOf(lastName(deed.thing.path));
        return clip && clip->visible && !(pick && pick->origin == StepsOn && clip->frame() == clip->frames());
    };
    for (auto deed = deeds.begin(); deed != deeds.end(); ++deed) {
        if (deed->thing.path.empty() || isThere(*deed) || !isOpen(*deed)) continue;
        const auto serves = [&](const Deed& other) {
            return other.who == deed->who && other.wish == deed->wish && (other.who || other.to.path == deed->to.path) &&
                   !other.thing.path.empty() && isOpen(other);
        };
        if (std::find_if(deeds.begin(), deeds.end(), serves) != deed ||
            std::any_of(deeds.begin(), deeds.end(), [&](const Deed& other) { return serves(other) && isThere(other); }))
            continue;
        const Ref clip = find(deed->thing.path);
        clip->Clip::go(1);
        clip->visible = true;
    }
}

void Level::deliver(const Deed& row) {
    const People who = carried_.people();
    carried_.deliver();
    if (!who.empty() && isPlaceOf(row.to.path, who.first())) who.first().settle(row.to.path);
    fulfil(row);
}

void Level::fulfil(const Deed& row) {
    const Deed deed = row;
    deedBegan_ = lastAct_ + 1;
    handAway_ = true;
    handRests_ = stage().pointer();
    if (deed.who) deed.who->meetWish();
    for (Character* who : people_)
        if (!deed.who && who->wants(deed.wish)) who->relieve(); // she sees that it goes on
    if (const int points = deed.points.value_or(deed.who ? 100 : 0)) reward(points);
    if (deed.then) deed.then();
    deedBegan_ = 0;
}

// --- The pointer

void Level::onDown(const PointerEvent& event) {
    if (dropped() || pressButton(event.name) || over_ || taskUp_ || carried_.isFlying()) return;
    if (!carried_.isEmpty())
        drop();
    else if (canPick_)
        pick(event);
    if (!dropped()) guide();
}

bool Level::pressButton(const std::string& name) {
    Episode& game = episode();
    const auto click = [&] { game.sounds().playSound(game.rules.click); };
    const auto isOpen = [this](const std::string& popUp) { return child(popUp)->frame() == child(popUp)->frames(); };
    if (name == "btnPause") {
        pause();
    } else if (name == "btnNextTS" && taskUp_ && isOpen("taskUp")) {
        click();
        leaveTaskUp();
    } else if (over_ && isOpen("levelUp") && (name == "btnNext" || name == "btnReplay" || name == "btnHome")) {
        if (name == "btnNext") {
            ++game.taskupStar();
            gameOver(true);
        } else {
            leave();
            name == "btnHome" ? game.createWelcome() : game.replayLevel();
        }
        click();
    } else {
        return false;
    }
    return true;
}

void Level::pause() {
    if (over_ || !carried_.isEmpty() || episode().visit.paused) return;
    child("btnPause")->Clip::go(2);
    episode().pauseGame();
}

bool Level::isPopUpButton(const std::string& name) const {
    return episode().rules.hovers.size() && (name == "btnNext" || name == "btnNextTS" || name == "btnReplay" || name == "btnHome");
}

void Level::onOver(const PointerEvent& event) {
    if (!dropped() && isPopUpButton(event.name)) episode().sounds().playSound(episode().rules.hover);
}

void Level::onOut(const PointerEvent& event) {
    if (!dropped() && isPopUpButton(event.name)) episode().sounds().stopSound(episode().rules.hover);
}

// --- Taking

void Level::pick(const PointerEvent& event) {
    std::vector<Ref> way; // from what was pressed to what holds it
    for (Clip* clip = &*event.target; clip && clip != this; clip = clip->parent()) way.push_back(clip->shared_from_this());
    for (const Ref& clip : way)
        if (pickRow(clip)) return;
    for (const Ref& clip : way)
        if (pickThing(clip)) return;
    if (std::any_of(way.begin(), way.end(), [](const Ref& clip) { return clip->button; })) return tapped(event.name);
    // The nearest small thing that a finger has just missed.
    const Point at = stage().pointer();
    std::vector<Ref> missed;
    const auto add = [&](const Ref& clip) {
        if (clip->seen() && (clip->taps.takes || clip->taps.lets) && isJustMissed(clip)) missed.push_back(clip);
    };
    for (const Deed& deed : deeds)
        if (isOpen(deed))
            for (const Ref& clip : clipsOf(deed.thing.empty() ? deed.to : deed.thing)) add(clip);
    for (const auto& clip : children())
        if (!clip->name().empty() && pickOf(clip->name())) add(clip);
    std::stable_sort(missed.begin(), missed.end(),
                     [&](const Ref& a, const Ref& b) { return distance(a->box(), at) < distance(b->box(), at); });
    for (const Ref& clip : missed)
        if (pickRow(clip) || pickThing(clip)) return;
    tapped(event.name);
}

bool Level::pickRow(const Ref& clip) {
    for (const Deed& deed : deeds) {
        if (!isOpen(deed)) continue;
        if (deed.thing.empty() && means(clip, deed.to)) {
            fulfil(deed);
            return true;
        }
        if (!deed.thing.people.empty() && means(clip, deed.thing)) {
            take(deed.thing.people);
            return true;
        }
        if (!deed.thing.path.empty() && clip == child(deed.thing.path) && pickThing(clip)) return true;
    }
    return rub(clip);
}

bool Level::pickThing(const Ref& clip) {
    const std::optional<Pick> pick = pickOf(clip->name());
    if (!pick) return false;
    carried_.take(*pick, clip, keeps(*pick));
    if (hasSound("CLICK")) cue("CLICK");
    if (pick->picked) pick->picked();
    return true;
}

// The first row whose condition holds; none if the thing has no row.
std::optional<Pick> Level::pickRowOf(const std::string& thing) const {
    for (const Pick& row : picks)
        if (row.thing == thing && (!row.when || row.when())) return row;
    return {};
}

// How this thing can be taken now; not at all if it is none. What has a drag twin is a thing, but for people: they are
// taken only for a wish.
std::optional<Pick> Level::pickOf(const std::string& thing) const {
    if (thing.empty()) return {};
    std::optional<Pick> pick = pickRowOf(thing);
    if (!pick && std::any_of(picks.begin(), picks.end(), [&](const Pick& row) { return row.thing == thing; })) return {};
    if (!pick) pick = Pick{.thing = thing};
    const bool isPerson = std::any_of(people_.begin(), people_.end(),
                                      [&](const Character* who) { return who->parts.twin == pick->twin; });
    if (isPerson || (keeps(*pick) && !isNamed(thing))) return {};
    if (!child(pick->twin)) {
        if (isNamed(thing)) mistake("there is no \"" + pick->twin + "\" to carry \"" + thing + "\"");
        return {};
    }
    return pick;
}

void Level::take(const People& who) {
    deedBegan_ = lastAct_ + 1;
    for (Character* character : who) {
        character->from_ = character->place_;
        character->stopActing();
        character->closeBubble();
        character->leave();
        find(character->parts.twin);
    }
    deedBegan_ = 0;
    carried_.take(who);
    if (hasSound("CLICK")) cue("CLICK");
    for (Character* character : who) lifted(*character);
}

void Level::carry(const std::string& thing) {
    const auto row = std::find_if(picks.begin(), picks.end(), [&](const Pick& pick) { return pick.thing == thing; });
    const Pick pick = row == picks.end() ? Pick{.thing = thing} : *row;
    if (find(pick.twin)) carried_.take(pick, child(thing), true);
}

std::string Level::carried() const {
    return carried_.people().empty() ? carried_.thing() : carried_.people().first().name();
}

void Level::putBack() {
    const People who = carried_.people();
    if (!carried_.isEmpty()) carried_.putBack();
    for (Character* character : who) {
        character->settle(character->from_);
        if (character->isWaiting()) character->state_ = Character::Wish::Due;
    }
}

void Level::endPicking() {
    canPick_ = false;
    putBack();
}

// --- Putting down

void Level::drop() {
    for (const auto& hits : {&Level::reaches, &Level::isJustMissed})
        for (const Deed& deed : deeds) {
            if (!isFor(deed) || !isOpen(deed)) continue;
            const std::vector<Ref> goals = clipsOf(deed.to);
            if (std::none_of(goals.begin(), goals.end(), [&](const Ref& goal) { return (this->*hits)(goal); })) continue;
            return deliver(deed);
        }
    for (const Rub& row : rubs)
        for (const Ref& clip : clipsOf(row.over))
            if (row.thing == carried_.thing() && isOpen(row) && clip->holds(stage().pointer()) && rub(clip)) return;
    const bool isWanted = !carried_.people().empty()
                              ? std::any_of(deeds.begin(), deeds.end(), [this](const Deed& deed) { return isFor(deed) && isOpen(deed); })
                              : isNamed(carried_.thing());
    if (carried_.keeps() && isWanted) return;
    if (carried_.people().empty())
        carried_.flyBack();
    else
        putBack();
    if (!carried_.keeps()) missed();
}

void Level::missed() {
    if (hasSound("DROP")) cue("DROP");
    const auto minds = [](const Character* who) { return who->isWaiting() && !who->act_; };
    if (*rules_.wrongDropCosts && std::any_of(people_.begin(), people_.end(), minds)) {
        score(0, -2);
        for (Character* who : people_)
            if (minds(who)) who->loseHeart(true);
    }
    wrongDrop();
}

bool Level::reaches(const Ref& goal) const {
    return goal->holds(stage().pointer()) || (*rules_.dropTouches && carried_.twin()->meets(*goal));
}

bool Level::isJustMissed(const Ref& clip) const {
    const Box box = clip->box();
    return !box.empty() && std::min(box.width, box.height) < small && distance(box, stage().pointer()) <= near;
}

// --- Rubbing

// A tap is a whole step.
bool Level::rub(const Ref& clip) {
    for (Rub& row : rubs) {
        if (row.thing != carried_.thing() || !carried_.people().empty() || !means(clip, row.over) || !isOpen(row)) continue;
        row.counted = 0;
        if (row.who) row.who->relieve(); // she sees that it is done
        deedBegan_ = lastAct_ + 1;
        row.step();
        deedBegan_ = 0;
        return true;
    }
    return false;
}

void Level::onMove(const PointerEvent&) {
    carried_.lineUp();
    if (dropped() || over_ || taskUp_ || !canPick_ || carried_.isFlying()) return;
    for (Rub& row : rubs) {
        if (row.thing != carried_.thing() || !carried_.people().empty() || !isOpen(row)) continue;
        for (const Ref& clip : clipsOf(row.over)) {
            if (!clip->holds(stage().pointer())) continue;
            if (++row.counted >= row.moves) rub(clip);
            return;
        }
    }
}

// --- Helping hands

// Shows what can be touched next: its zone takes the pointer, at no other time, so that zones never cover anything;
// and a hand points at it where the row says so.
void Level::guide() {
    for (const Ref& zone : zones_) zone->taps = {false, false};
    zones_.clear();
    for (const Character* who : people_) child(who->parts.hand)->visible = false;
    if (!canPick_ || over_ || taskUp_ || carried_.isFlying()) return;
    const auto open = [this](const std::vector<Ref>& clips) {
        for (const Ref& clip : clips) {
            if (!clip || !isZone(*clip)) continue;
            clip->taps = {true, false};
            zones_.push_back(clip);
        }
    };
    const bool isFree = carried_.isEmpty();
    for (const Rub& row : rubs) {
        if (!isOpen(row)) continue;
        const bool isReady = carried_.people().empty() && row.thing == carried_.thing();
        if (!isReady && !isFree) continue;
        const std::vector<Ref> clips = clipsOf(isReady ? row.over : Target(row.thing));
        open(clips);
        if (!clips.empty()) point(row.who, row.wish, clips.front(), isReady ? "rubs" : "taps");
    }
    for (const Deed& deed : deeds) {
        if (!(isFree || isFor(deed)) || !isOpen(deed)) continue;
        const bool taps = isFree && deed.thing.empty();
        const std::vector<Ref> clips = clipsOf(isFree && !taps ? deed.thing : deed.to);
        if (isFree) open(clips);
        if (!clips.empty() && (deed.hint == Hint::Both || deed.hint == (isFree ? Hint::Thing : Hint::Goal)))
            point(deed.who, deed.wish, clips.front(), "taps");
    }
}

// Her hint hand helps with one thing at a time; for a step on the way, that of whoever has the wish.
void Level::point(const Character* who, const std::string& wish, const Ref& at, const std::string& movement) {
    if (!who) {
        const auto wishes = [&](const Character* one) { return wish.empty() ? one->isWaiting() : one->wants(wish); };
        const auto found = std::find_if(people_.begin(), people_.end(), wishes);
        who = found == people_.end() ? people_.front() : *found;
    }
    const Ref hand = child(who->parts.hand);
    const Box box = at->box();
    if (!hand || hand->visible || box.empty()) return;
    if (!hand->at(movement)) hand->Clip::go(movement);
    const Point middle = fromStage({box.x + box.width / 2, box.y + box.height / 2});
    // The whole hand is seen, also at the edges, and no small thing is hidden behind it.
    hand->scaleX = middle.x > stageBox.width - handSize ? -1 : 1;
    hand->scaleY = middle.y > stageBox.height - handSize ? -1 : 1;
    const bool isSmall = std::max(box.width, box.height) < handSize;
    const double aside = isSmall ? std::min(box.width, box.height) / 4 : 0;
    hand->x = middle.x + aside * hand->scaleX;
    hand->y = middle.y + aside * hand->scaleY;
    hand->visible = true;
}

// The glove follows a mouse while nothing is carried. After a good deed it is away until the mouse has moved on, so
// that nothing covers what follows.
void Level::placeHand() {
    const Ref hand = child("bigHand");
    const Point at = stage().pointer();
    if (at != handRests_) handAway_ = false;
    const Point here = fromStage(at);
    hand->x = here.x;
    hand->y = here.y;
    hand->visible = carried_.isEmpty() && !stage().finger && !handAway_;
    if (hand) stage().showPointer(false);
    // A drop in the corner of the sound buttons does not switch them.
    child("soundPannel")->taps.takes = !carried_.isEmpty();
}

void Level::onPause() { child("bigHand")->x = offStage; }

// --- Who is seen where

bool Level::isFree(const std::string& bubble) {
    const auto known = freeBubbles_.find(bubble);
    if (known != freeBubbles_.end()) return known->second;
    const Ref clip = child(bubble);
    return freeBubbles_[bubble] = clip && clip->x == 0 && clip->y == 0;
}

// Beside the head, on the side where it covers less of people and things.
void Level::placeAtHead(const Ref& bubble, const Character& who) const {
    const Ref figure = who.figure();
    if (!bubble || !figure) return;
    const Box box = figure->box();
    const double top = box.y + box.height * 0.2;
    const double tail = std::max(top, frameHeight + bubbleSize);
    const double aside = box.width * (tail > top ? 0.45 : 0.3);
    const double middle = box.x + box.width / 2;
    const double whole = bubbleSize * bubbleSize;
    std::optional<double> least;
    const auto consider = [&](int side, double x, double covers) {
        const Box area{side > 0 ? x : x - bubbleSize, tail - bubbleSize, bubbleSize, bubbleSize};
        const double centre = area.x + bubbleSize / 2;
        covers += 20 * (whole - overlap(area, stageBox));
        for (const Character* other : people_) {
            if (const Ref others = other == &who ? Ref() : other->figure()) {
                const Box beside = others->box();
                covers += overlap(area, beside);
                const bool seemsHers = std::abs(beside.x + beside.width / 2 - centre) < std::abs(middle - centre);
                if (seemsHers && std::abs(beside.y - box.y) < bubbleSize / 2) covers += whole;
            }
            const Ref wish = child(other->parts.bubble);
            if (wish != bubble && wish->frame() > 1) covers += 3 * overlap(area, wish->box());
        }
        for (const auto& thing : children()) // that can be taken
            if (thing->seen() && !thing->name().empty() && child("D" + thing->name())) covers += overlap(area, thing->box());
        if (least && covers >= *least) return;
        least = covers;
        const Point at = fromStage({x, tail});
        bubble->x = at.x;
        bubble->y = at.y;
        bubble->scaleX = side;
    };
    for (const int side : {1, -1}) consider(side, middle + side * aside, 0);
    if (tail > top) return;
    for (const int side : {1, -1}) consider(side, middle - side * aside, whole / 2); // right above her
}

// Who is seen in somebody else's picture ("mom combs quenby") is not seen at her own place meanwhile.
void Level::showOnce() {
    for (Character* who : people_) {
        const Ref figure = who->figure();
        if (!figure) continue;
        const auto shows = [&](const Character* other) {
            const Ref others = other == who ? Ref() : other->figure();
            return others && showsToo(*others, who->name());
        };
        const bool isElsewhere = std::any_of(people_.begin(), people_.end(), shows);
        if (isElsewhere != std::exchange(who->isElsewhere_, isElsewhere)) figure->visible = !isElsewhere;
    }
}
