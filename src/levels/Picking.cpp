#include "levels/Picking.h"

#include <algorithm>
#include <cmath>

#include "levels/Level.h"
#include "levels/Seen.h"
#include "levels/Undo.h"

namespace {

constexpr double near = 12;   // a finger may miss by so much
constexpr double beside = 24; // and put something down so far from where it belongs
constexpr double small = 60;  // what is smaller in one direction
constexpr int doubleTap = 8;  // ticks: a second tap at the same spot is no other one
constexpr double sameSpot = 24;
constexpr int strokeTicks = 12; // from one stroke of a tap to the next

double distance(const Box& box, Point p) {
    const double x = std::max({box.x - p.x, 0.0, p.x - box.x - box.width});
    const double y = std::max({box.y - p.y, 0.0, p.y - box.y - box.height});
    return std::hypot(x, y);
}

// A pile shows one less on each frame, and nothing on its last.
bool isUsedUp(const Pick& pick, const Clip& clip) {
    return pick.origin == Pick::Origin::StepsOn && clip.frame() == clip.frames();
}

} // namespace

Picking::Picking(Level& level) : carried(level), level_(level) {}

// Small children tap twice, and mean it once.
bool Picking::repeats(Point at) {
    if (stage().now() - pressed_ < doubleTap && std::hypot(at.x - pressedAt_.x, at.y - pressedAt_.y) < sameSpot) return true;
    pressed_ = stage().now();
    pressedAt_ = at;
    return false;
}

void Picking::press(const PointerEvent& event) {
    carried.comeAlong();
    if (level_.dropped() || repeats(stage().pointer()) || level_.popUps.press(event.name)) return;
    if (level_.isResting() || carried.isFlying()) return;
    level_.hands.wait();
    if (!carried.isEmpty() && canPick && isWished(event) && !landing().row) carried.putBack(); // she wants that instead
    if (!carried.isEmpty())
        drop();
    else if (canPick)
        pick(event);
    if (!level_.dropped()) level_.hands.guide();
}

void Picking::move() {
    carried.comeAlong();
    carried.lineUp();
    if (level_.dropped() || level_.isResting() || !canPick || carried.isFlying()) return;
    for (Rub& row : level_.rows.rubs) {
        if (row.thing != carried.thing() || !carried.people().empty() || !level_.rows.isOpen(row)) continue;
        for (const Ref& clip : level_.rows.clipsOf(row.over)) {
            if (!clip->holds(stage().pointer())) continue;
            if (++row.counted >= row.moves) rub(clip);
            return;
        }
    }
}

// What was pressed is to be taken or tapped for a wish.
bool Picking::isWished(const PointerEvent& event) const {
    const Rows& rows = level_.rows;
    const auto isMeant = [&](const Ref& clip, const Deed& deed) {
        return !rows.isFor(deed) && rows.isOpen(deed) && rows.means(clip, deed.thing.empty() ? deed.to : deed.thing);
    };
    for (Clip* clip = &*event.target; clip && clip != &level_; clip = clip->parent())
        for (const Deed& deed : rows.deeds)
            if (isMeant(clip->shared_from_this(), deed)) return true;
    return false;
}

void Picking::pick(const PointerEvent& event) {
    std::vector<Ref> way; // from what was pressed to what holds it
    for (Clip* clip = &*event.target; clip && clip != &level_; clip = clip->parent()) way.push_back(clip->shared_from_this());
    for (const Ref& clip : way)
        if (pickRow(clip)) return;
    if (const Ref meant = level_.hands.meant(stage().pointer()); meant && (pickRow(meant) || pickThing(meant))) return;
    for (const Ref& clip : way)
        if (pickThing(clip)) return;
    if (std::any_of(way.begin(), way.end(), [](const Ref& clip) { return clip->button; })) return level_.tapped(event.name);
    // What a wish is about, though something stands before it, or the nearest small thing that a finger has just missed.
    const Point at = stage().pointer();
    std::vector<Ref> nearby;
    const auto add = [&](const Ref& clip, bool isWished) {
        if (clip->seen() && (clip->taps.takes || clip->taps.lets) && ((isWished && isOver(clip)) || isJustMissed(clip)) &&
            !isBehindCloseUp(*clip))
            nearby.push_back(clip);
    };
    for (const Deed& deed : level_.rows.deeds)
        if (level_.rows.isOpen(deed))
            for (const Ref& clip : level_.rows.clipsOf(deed.thing.empty() ? deed.to : deed.thing)) add(clip, true);
    for (const auto& clip : level_.children())
        if (!clip->name().empty() && level_.rows.pickOf(clip->name())) add(clip, false);
    std::ranges::sort(nearby, {}, [&](const Ref& clip) { return distance(clip->box(), at); });
    for (const Ref& clip : nearby)
        if (pickRow(clip) || pickThing(clip)) return;
    level_.tapped(event.name);
}

bool Picking::pickRow(const Ref& clip) {
    for (const Deed& deed : level_.rows.deeds) {
        if (!level_.rows.isOpen(deed)) continue;
        if (deed.thing.empty() && level_.rows.means(clip, deed.to)) {
            fulfil(deed);
            return true;
        }
        if (!deed.thing.people.empty() && level_.rows.means(clip, deed.thing)) {
            take(deed.thing.people);
            return true;
        }
        if (!deed.thing.path().empty() && clip == level_.child(deed.thing.path()) && pickThing(clip)) return true;
    }
    return rubOn(clip);
}

bool Picking::pickThing(const Ref& clip) {
    const std::optional<Pick> pick = level_.rows.pickOf(clip->name());
    if (!pick || isUsedUp(*pick, *clip)) return false;
    if (level_.hasSound("CLICK")) level_.cue("CLICK");
    carried.undo = undoable(level_, [&] {
        carried.take(*pick, clip, level_.rows.keeps(*pick));
        if (pick->picked) pick->picked();
    });
    return true;
}

void Picking::take(const People& who) {
    level_.doDeed([&] {
        for (Character* character : who) character->stopActing();
    });
    if (level_.hasSound("CLICK")) level_.cue("CLICK");
    carried.undo = undoable(level_, [&] {
        for (Character* character : who) {
            level_.find(character->parts.twin)->x = level_.fromStage(character->figure()->place()).x;
            character->lift();
        }
        carried.take(who);
        for (Character* character : who) level_.lifted(*character);
    });
}

void Picking::carry(const std::string& path) {
    const std::string thing = Target(path).name();
    const auto row = std::ranges::find(level_.rows.picks, thing, &Pick::thing);
    const Pick pick = row == level_.rows.picks.end() ? Pick{.thing = thing} : *row;
    if (!level_.find(pick.twin)) return;
    carried.undo = undoable(level_, [&] { carried.take(pick, level_.child(path), true); });
    carried.waitAtOrigin();
}

bool Picking::isCarried(const Character& who) const {
    const People& all = carried.people();
    return std::find(all.begin(), all.end(), &who) != all.end();
}

void Picking::putBack() {
    if (!carried.isEmpty()) carried.putBack();
}

void Picking::deliver(const Deed& row) {
    const People who = carried.people();
    carried.deliver();
    // Somebody settles, and a thing comes to lie, where a clip has been hidden until now.
    const auto isPlace = [&](const std::string& path) {
        return who.empty() ? !level_.find(path)->visible : level_.rows.isPlaceOf(path, who.first());
    };
    const auto place = std::ranges::find_if(row.to.paths, isPlace);
    if (place != row.to.paths.end()) {
        if (who.empty())
            level_.find(*place)->visible = true;
        else
            who.first().settle(*place);
    }
    fulfil(row);
}

void Picking::fulfil(const Deed& row) {
    const Deed deed = row;
    level_.hands.rest();
    if (deed.thing.empty())
        for (const Ref& tapped : level_.rows.clipsOf(deed.to)) tapped->glow.reset();
    level_.doDeed([&] {
        if (deed.who) deed.who->meetWish();
        for (Character* who : level_.people)
            if (!deed.who && who->wants(deed.wish)) who->relieve(); // she sees that it goes on
        if (const int points = deed.points.value_or(deed.who ? 100 : 0)) level_.reward(points);
        if (deed.then) deed.then();
    });
}

void Picking::drop() {
    if (const auto [row, isGift] = landing(); row) return isGift ? sendOn(*row) : deliver(*row);
    const Rows& rows = level_.rows;
    for (const Rub& row : rows.rubs)
        for (const Ref& clip : rows.clipsOf(row.over))
            if (clip->holds(stage().pointer()) && rubOn(clip)) return;
    const auto isWanted = [&](const Deed& deed) { // or will be as soon as her bubble has opened
        return rows.isFor(deed) && (rows.isOpen(deed) || (deed.who && deed.who->wants(deed.wish)));
    };
    const bool isRubbed = carried.people().empty() && rows.isNamed(carried.thing());
    if (carried.keeps() && (isRubbed || std::ranges::any_of(rows.deeds, isWanted))) return carried.stepBack();
    if (!carried.people().empty()) return putBack();
    const bool isBack = carried.origin() && isBeside(carried.origin());
    const bool isRight = isBack || belongsHere();
    carried.flyBack();
    level_.hands.hurry();
    if (!carried.keeps() && !isBack && level_.hasSound("DROP")) level_.cue("DROP");
    if (!carried.keeps() && !isRight) missed();
}

// Though nobody wishes for it yet, or any more.
bool Picking::belongsHere() const {
    const auto isPlace = [this](const std::string& path) { return isBeside(level_.child(path)); };
    const auto isHers = [this](const Character* who) { return who && isBeside(who->figure()); };
    return std::ranges::any_of(level_.rows.deeds, [&](const Deed& deed) {
        return level_.rows.isFor(deed) && (std::ranges::any_of(deed.to.paths, isPlace) ||
                                           std::ranges::any_of(deed.to.people, isHers) || isHers(deed.who));
    });
}

// Where the pointer is, else where the thing or the person is that hangs on it, else nearby.
Picking::Landing Picking::landing() const {
    const Rows& rows = level_.rows;
    std::vector<const Deed*> open;
    for (const Deed& deed : rows.deeds)
        if (rows.isFor(deed) && rows.isOpen(deed)) open.push_back(&deed);
    for (const auto& hits : {&Picking::isOver, &Picking::touches, &Picking::isBeside}) {
        const auto isHit = [&](const Ref& goal) { return (this->*hits)(goal); };
        for (const Deed* deed : open)
            if (std::ranges::any_of(rows.clipsOf(deed->to), isHit)) return {deed};
        for (const Deed* deed : open)
            for (const Character* who : rows.wishersOf(*deed))
                if (takes(*who) && isHit(who->figure())) return {deed, true};
    }
    return {};
}

// Who wishes for a thing may be given it, as long as she is seen.
bool Picking::takes(const Character& who) const {
    const Ref figure = who.figure();
    return figure && carried.people().empty() && *level_.rules.wisherTakes && !isBehindCloseUp(*figure);
}

// A close-up covers the whole of what is behind it.
bool Picking::isBehindCloseUp(const Clip& clip) const {
    const Box box = clip.box().common(stageBox);
    const Clip* mine = &clip; // or what holds it
    while (mine->parent() != &level_) mine = mine->parent();
    bool isBefore = false;
    for (const auto& child : level_.children()) {
        if (isBefore && !child->name().empty() && child->seen() && (child->taps.takes || child->taps.lets) &&
            !dynamic_cast<ZoneGraphic*>(child->graphic()) && overlap(child->box(), box) > 0.99 * box.width * box.height)
            return true;
        isBefore = isBefore || child.get() == mine;
    }
    return false;
}

// From who wishes for it a thing flies on to where it belongs, so that one sees where it went.
void Picking::sendOn(const Deed& row) {
    const std::vector<Ref> goals = level_.rows.clipsOf(row.to);
    if (goals.empty()) return deliver(row);
    const Box box = goals.front()->box();
    carried.flyTo({box.x + box.width / 2, box.y + box.height / 2}, [this, deed = row] {
        if (level_.isResting()) return putBack();
        level_.rows.isOpen(deed) ? deliver(deed) : putBack();
    });
}

void Picking::missed() {
    const auto minds = [](const Character* who) { return who->isWaiting() && !who->isBusy() && who->patience() > 0; };
    if (*level_.rules.wrongDropCosts && std::any_of(level_.people.begin(), level_.people.end(), minds)) {
        level_.score(0, -2);
        for (Character* who : level_.people)
            if (minds(who)) who->loseHeart(true);
    }
    level_.wrongDrop();
}

bool Picking::isOver(const Ref& goal) const {
    return goal->holds(stage().pointer()) || (goal && goal == level_.hands.meant(stage().pointer()));
}

// Who is carried hangs over the pointer, and is where her body is.
bool Picking::touches(const Ref& goal) const {
    Box box = carried.twin()->box();
    if (carried.people().empty()) return *level_.rules.dropTouches && goal->box().meets(box);
    return goal->box().meets({box.x + box.width / 4, box.y, box.width / 2, box.height});
}

bool Picking::isBeside(const Ref& goal) const {
    const Box box = goal->box();
    return !box.empty() && distance(box, stage().pointer()) <= beside;
}

bool Picking::isJustMissed(const Ref& clip) const {
    const Box box = clip->box();
    return !box.empty() && std::min(box.width, box.height) < small && distance(box, stage().pointer()) <= near;
}

Rub* Picking::rubOf(const Ref& clip) {
    Rows& rows = level_.rows;
    const auto isMeant = [&](const Rub& row) {
        return row.thing == carried.thing() && rows.means(clip, row.over) && rows.isOpen(row);
    };
    const auto row = std::ranges::find_if(rows.rubs, isMeant);
    return row == rows.rubs.end() || !carried.people().empty() ? nullptr : &*row;
}

bool Picking::rub(const Ref& clip) {
    Rub* row = rubOf(clip);
    if (!row) return false;
    row->counted = 0;
    if (row->who) row->who->relieve(); // she sees that it is done
    level_.doDeed(Then(row->step));
    return true;
}

// One tap is enough: it goes on, stroke by stroke, until the wish is met or the player does something else.
bool Picking::rubOn(const Ref& clip) {
    const Rub* row = rubOf(clip);
    if (!rub(clip)) return false;
    if (!carried.isEmpty()) carried.work();
    level_.after(strokeTicks, [=, this, tap = pressed_] {
        if (tap == pressed_ && row == rubOf(clip)) rubOn(clip);
    });
    return true;
}

// What is wished for is there: if nothing is left that the rows of an open wish name, the first of them lies there again.
void Picking::bringBack() {
    if (!carried.isEmpty()) return;
    const Rows& rows = level_.rows;
    const auto isThere = [&](const Deed& deed) {
        const Ref clip = level_.child(deed.thing.path());
        const std::optional<Pick> pick = rows.pickRowOf(deed.thing.name());
        return clip && clip->visible && !(pick && isUsedUp(*pick, *clip));
    };
    for (auto deed = rows.deeds.begin(); deed != rows.deeds.end(); ++deed) {
        if (deed->thing.path().empty() || isThere(*deed) || !rows.isOpen(*deed)) continue;
        const auto serves = [&](const Deed& other) {
            return other.who == deed->who && other.wish == deed->wish && (other.who || other.to.path() == deed->to.path()) &&
                   !other.thing.path().empty() && rows.isOpen(other);
        };
        if (std::find_if(rows.deeds.begin(), rows.deeds.end(), serves) != deed ||
            std::any_of(rows.deeds.begin(), rows.deeds.end(), [&](const Deed& other) { return serves(other) && isThere(other); }))
            continue;
        const Ref clip = level_.find(deed->thing.path());
        clip->go(1);
        clip->visible = true;
    }
}
