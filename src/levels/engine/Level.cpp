/*
 * Turns pointer events and frame ticks into the course of a level. A press goes to the buttons
 * first, then puts down what is carried or looks for something to tap or take. A deed that
 * succeeds goes through `fulfil`, which ends the wish, scores and calls the story. Each running
 * tick moves the clock, the delayed calls, the story and the characters, in this order, and then
 * `guide` works out anew what can be touched. Once `over_` is set, the tick just refreshes the
 * score and star texts, and presses reach nothing but the buttons.
 */
#include "levels/engine/Level.h"

#include <algorithm>

#include "stage/Members.h"
#include "stage/Stage.h"

namespace {

constexpr int deedPoints = 100;
constexpr double offStage = -500;
constexpr double handSize = 80; // of a hint hand

// "chair1.baby1" gives "baby1". Without a dot `rfind` gives npos, and npos + 1 wraps to 0, so the
// whole path comes back.
std::string lastName(const std::string& path) { return path.substr(path.rfind('.') + 1); }

} // namespace

// The clock reads `rules_`, as the parameter has been moved from by then; this needs `rules_` to
// be declared before `clock_`.
Level::Level(Rules rules) : rules_(std::move(rules)), clock_(rules_.seconds, rules_.clockSecond) {}

void Level::describe(Members& members) {
    members.leads();
    members.operation("playEffects", &Level::playEffects);
    members.operation("silenceCue", &Level::silenceCue);
}

// --- Sounds

void Level::playEffects(const std::string& cue) {
    if (!isSilent()) episode().sounds().sound(soundOf(cue));
}

// Does not ask `isSilent`, so a cue that began earlier can still be ended after the level is over.
void Level::silenceCue(const std::string& cue) { episode().sounds().silence(soundOf(cue)); }

// --- Words for the story

bool Level::shows(const std::string& path, const std::string& look) const {
    const Ref clip = child(path);
    // A look of "12" also matches frame 12 by its number. A missing clip shows nothing.
    return clip && (clip->at(look) || std::to_string(clip->frame()) == look);
}

// `who` is the one whose bar fill starts, which need not be the one who wished. The praise pops up
// at the pointer, converted to the level's own coordinates.
void Level::score(Character& who) {
    score_ += deedPoints;
    who.fill_.start();
    const Ref praise = child("praise");
    const Point at = fromStage(stage().pointer());
    praise->x = at.x;
    praise->y = at.y;
    praise->playFrom(2);
}

void Level::rejoice(Character& who, const std::string& look, const std::string& cue, std::function<void()> then,
                    const std::string& afterwards) {
    who.act(look, cue);
    // `who` is kept by reference until the pause is over, so she must live as long as the level.
    // `then` runs after `wait`, so a look or wish that the story sets is not overwritten.
    after(rules_.happyPause, [&who, afterwards, then = std::move(then)] {
        who.wait(afterwards);
        then();
    });
}

// The order matters: picking ends and all wishes are dropped before the laugh starts, so no deed
// can be fulfilled during it. `over_` is set later, in `showLevelUp`; until then `finale_` keeps
// the clock from losing the level.
void Level::finale(Character& who, const std::string& look, const std::string& cue) {
    finale_ = true;
    endPicking();
    for (Character* character : characters_) character->hush();
    if (!rules_.pausesInFinale) child("btnPause")->taps = {false, false};
    send("gameBar", child("gameBar")->frames());
    who.act(look, cue);
    after(rules_.happyPause, [this] { showLevelUp(); });
}

void Level::endPicking() {
    canPick_ = false;
    putBack();
}

void Level::putBack() {
    if (!carried_.isEmpty()) carried_.putBack();
}

void Level::callTaskUp(std::function<void()> then) {
    play("taskUp");
    // Kept until `pressButton` sees the Next of this pop-up.
    afterTask_ = std::move(then);
}

// --- The pointer

void Level::onDown(const PointerEvent& event) {
    // Buttons come before the check of `over_`, because the Next of the level-up pop-up works just
    // when the level is over.
    if (pressButton(event.name) || over_ || carried_.isFlying()) return;
    if (!carried_.isEmpty()) {
        drop();
        // Without `goodDropPicks` the press ends with the drop, and the next tick renews the
        // zones.
        if (!rules_.goodDropPicks) return;
    }
    if (carried_.isEmpty() && canPick_) pick(event);
    guide();
}

bool Level::pressButton(const std::string& name) {
    if (name == "btnPause") {
        pause();
        // The press is used up even if `pause` declines, so it neither drops nor picks anything.
        return true;
    }
    if (name == "btnNext" && over_ && isOpen("levelUp")) {
        ++episode().taskupStar();
        gameOver(true);
        return true;
    }
    if (name == "btnNextTS" && isOpen("taskUp")) {
        ++episode().taskupStar();
        // Back on frame 1 the pop-up no longer counts as open, so a second press does not run the
        // story again.
        send("taskUp", 1);
        afterTask_();
    }
    return false;
}

// Pop-ups come into view by playing to their end.
bool Level::isOpen(const std::string& popUp) const {
    const Ref clip = child(popUp);
    return clip && clip->frame() == clip->frames();
}

void Level::pause() {
    // There is no pausing with something in hand.
    if (over_ || !carried_.isEmpty() || episode().visit.paused) return;
    send("btnPause", 2);
    episode().pauseGame();
}

bool Level::hits(const std::string& path) const {
    const Ref clip = child(path);
    return clip && clip->holds(stage().pointer());
}

void Level::drop() {
    for (const Deed& deed : deeds) {
        const std::string goal = goalOf(*deed.who, deed.to);
        // `nextTouch` gives the goal just when the wish is open and the right thing is carried. An
        // empty goal must be sorted out first, or it would equal the empty answer for an
        // impossible deed.
        if (goal.empty() || nextTouch(deed) != goal || !hits(goal)) continue;
        carried_.deliver();
        fulfil(deed);
        // One press fulfils one deed at most, even where goals overlap; the first row wins.
        return;
    }
    // What keeps to the pointer, as a carried character does, stays there without any penalty.
    if (!carried_.keeps()) wrongDrop();
}

void Level::pick(const PointerEvent& event) {
    for (const Deed& deed : deeds) {
        if (!isOpen(deed)) continue;
        // The event knows the bare name of a clip, while a goal may be a path, so last names are
        // compared.
        if (deed.thing.empty() && lastName(goalOf(*deed.who, deed.to)) == event.name) {
            fulfil(deed);
            return;
        }
        if (deed.thing == herself && deed.who->place() && lastName(deed.who->place()->name) == event.name) {
            take(*deed.who);
            return;
        }
    }
    take(event);
    // The story hears of the press if no deed used it and nothing was taken.
    if (carried_.isEmpty()) tapped(event.name);
}

void Level::take(Character& who) {
    // The look of the twin is read before `leave`, after which she has no place to read it from.
    send(who.parts().twin, who.place()->carried);
    who.leave();
    // Her bubble goes back to its first frame but her wish stays; hence `isOpen` asks `wants`
    // instead of `ready` while she is carried.
    child(who.parts().bubble)->go(1);
    carried_.take({.thing = herself, .twin = who.parts().twin, .keeps = true}, {});
    playEffects("click");
    lifted(who);
}

void Level::take(const PointerEvent& event) {
    const std::optional<Pick> pick = pickOf(event.name);
    if (!pick) return;
    Clip* origin = &*event.target;
    // The press may have landed on a clip inside the named one; then its holder is the origin.
    if (origin->name() != event.name) origin = origin->holder();
    carried_.take(*pick, origin->shared_from_this());
    playEffects("click");
    if (pick->picked) pick->picked();
}

// How this thing can be taken now; not at all if it is none. What has a drag twin is a thing, but for
// people: they are taken only for a wish of their own.
std::optional<Pick> Level::pickOf(const std::string& thing) const {
    Pick plain{.thing = thing, .twin = "D" + thing};
    const auto isRow = [&](const Pick& row) { return row.thing == thing; };
    // A thing with rows in `picks` follows them: the first whose condition holds counts, and if
    // none does, the thing can not be taken now. Without rows, "cup" is simply carried as "Dcup".
    if (std::any_of(picks.begin(), picks.end(), isRow)) {
        const auto row = std::find_if(picks.begin(), picks.end(),
                                      [&](const Pick& row) { return isRow(row) && (!row.when || row.when()); });
        if (row == picks.end()) return {};
        // Worked out before `plain` is overwritten by the row, which may leave its twin empty.
        const std::string twin = row->twin.empty() ? plain.twin : row->twin;
        plain = *row;
        plain.twin = twin;
    }
    const bool isPerson = std::any_of(characters_.begin(), characters_.end(),
                                      [&](const Character* who) { return who->parts().twin == plain.twin; });
    return isPerson || !child(plain.twin) ? std::nullopt : std::optional(plain);
}

void Level::wrongDrop() {
    carried_.flyBack();
    playEffects("drop");
    // A level needs at least one character here, and the first one's mood count starts again.
    characters_.front()->restartMood();
    const auto spared = [this](const Character* who) {
        return who->isBusy() || (rules_.calmSavesBar && who->isContent());
    };
    // The bar drops by two frames but not below the first: 5 becomes 3, and 2 becomes 1. It is
    // spared if every character is busy, or also content where `calmSavesBar` is set.
    if (!std::all_of(characters_.begin(), characters_.end(), spared))
        send("gameBar", std::max(1, child("gameBar")->frame() - 2));
    for (Character* who : characters_) who->takeWrongDrop();
}

void Level::wishShown(Character& who) {
    // Her patience starts to count when the wish can be seen. One who is content stays so.
    if (who.isBusy()) who.wait();
    who.restartMood();
}

void Level::onMove(const PointerEvent& event) {
    if (over_) return;
    for (Rub& rub : rubs) {
        if (event.name != lastName(goalOf(*rub.who, rub.over)) || !isOpen(rub)) continue;
        // With `moves` at 10, the tenth move makes the step and the eleventh counts as 1 again.
        if (++rub.counted < rub.moves) continue;
        rub.counted = 0;
        rub.step();
    }
}

// --- Deeds

// Somebody wishes for it now, or is being carried for it.
bool Level::isOpen(const Deed& deed) const {
    const bool asked = deed.who->ready(deed.wish) ||
                       (carried_.thing() == herself && carried_.twin() == deed.who->parts().twin &&
                        deed.who->wants(deed.wish));
    return asked && (deed.thing != herself || deed.who->canSettle(deed.to)) && (!deed.when || deed.when());
}

bool Level::isOpen(const Rub& rub) const {
    return carried_.thing() == rub.thing && rub.who->ready(rub.wish);
}

// Where something is to be done: at a child of the level, or at whoever wishes for it.
std::string Level::goalOf(const Character& who, const std::string& to) const {
    if (to != herself) return to;
    return who.place() ? who.place()->name : "";
}

// What the player touches next for a deed; nothing while that is impossible.
std::string Level::nextTouch(const Deed& deed) const {
    if (carried_.isFlying() || !isOpen(deed)) return "";
    const std::string goal = goalOf(*deed.who, deed.to);
    // For a thing "cup" that goes to "table", an empty hand gets "cup", a hand with the cup gets
    // "table", and a hand with anything else gets nothing.
    if (carried_.isEmpty()) {
        if (deed.thing == herself) return deed.who->place() ? deed.who->place()->name : "";
        return deed.thing.empty() ? goal : deed.thing;
    }
    const bool isHers = deed.thing == herself && carried_.twin() == deed.who->parts().twin;
    return isHers || (deed.thing != herself && carried_.thing() == lastName(deed.thing)) ? goal : "";
}

void Level::fulfil(const Deed& deed) {
    // The old wish ends before `then` runs, as `then` may ask for the next one, which `hush` would
    // wipe out. `then` must not change `deeds`, since it is called from a row of it.
    deed.who->hush();
    deed.who->restartMood();
    score(deed.fills ? *deed.fills : *deed.who);
    deed.then();
}

// Shows what can be touched next: its zone takes the pointer, at no other time, so that zones never
// cover anything; and a hand points at it where the deed says so.
void Level::guide() {
    // All is closed and hidden first, so what is no longer possible does not stay open from the
    // last pass.
    for (const std::string& zone : zones_) child(zone)->taps = {false, false};
    zones_.clear();
    for (const Character* who : characters_) hide(who->parts().hand);
    const auto open = [this](const std::string& path) {
        const Ref clip = child(path);
        // Clips that are no zones keep their own way of taking the pointer.
        if (!dynamic_cast<ZoneGraphic*>(clip->graphic())) return;
        clip->taps = {true, false};
        zones_.push_back(path);
    };
    // Rubs come before deeds, so where both would use her hand, the rub gets it.
    for (const Rub& rub : rubs) {
        if (isOpen(rub)) open(goalOf(*rub.who, rub.over));
        if (!rub.thing.empty() && carried_.isEmpty() && rub.who->ready(rub.wish)) point(*rub.who, rub.thing);
    }
    for (const Deed& deed : deeds) {
        const std::string next = nextTouch(deed);
        if (next.empty()) continue;
        open(next);
        if (deed.hint == Hint::Both || deed.hint == (carried_.isEmpty() ? Hint::Thing : Hint::Goal))
            point(*deed.who, next);
    }
}

// Her hint hand helps with one thing at a time.
void Level::point(const Character& who, const std::string& path) {
    const Ref hand = child(who.parts().hand);
    // `guide` has hidden all hands, so a visible one was placed earlier in this pass and keeps its
    // target.
    if (hand->visible) return;
    const Box box = child(path)->box();
    const Point at = fromStage({box.x + box.width / 2, box.y + box.height / 2});
    // The whole hand is seen, also at the edges, and no small thing is hidden behind it.
    hand->scaleX = at.x > stageBox.width - handSize ? -1 : 1;
    hand->scaleY = at.y > stageBox.height - handSize ? -1 : 1;
    const bool isSmall = std::max(box.width, box.height) < handSize;
    // A box of 40 by 20 moves the hand 5 aside, in the direction in which it is turned; one of 100
    // by 20 is not small and moves it by 0.
    const double aside = isSmall ? std::min(box.width, box.height) / 4 : 0;
    hand->x = at.x + aside * hand->scaleX;
    hand->y = at.y + aside * hand->scaleY;
    hand->visible = true;
}

// --- The frame cycle

void Level::onEnter() {
    child("scoreText")->text(std::to_string(score_));
    child("starText")->text(std::to_string(episode().taskupStar()));
    if (over_) return;
    // Leaving here makes the clock, the delays and the moods stand still during a pause.
    if (episode().visit.paused) return;
    send("btnPause", 1);
    placeHand();
    if (clock_.tick() && clock_.seconds() == 0 && !finale_) {
        if (!carried_.isEmpty()) carried_.deliver();
        gameOver(false);
        return;
    }
    child("txtTime")->text(clock_.text());
    delays_.tick();
    // A delayed call may just have ended the level, as `showLevelUp` does after the last laugh.
    if (over_) return;
    step();
    for (Character* who : characters_) {
        if (who->fill_.steps(rules_.barStep, rules_.barWindow)) child("gameBar")->next();
        who->tickBubble();
        who->tickMood();
    }
    // Comes last, so that zones and hands fit what the story and the bubbles have changed in this
    // tick.
    guide();
}

void Level::onPause() { child("bigHand")->x = offStage; }

// The hand cursor follows the pointer while nothing is carried. Where the pointer rests, as after a tap with
// a finger, it goes away, so that it covers nothing.
void Level::placeHand() {
    const Ref hand = child("bigHand");
    const Point at = fromStage(stage().pointer());
    // The hand's own position serves as the memory of where the pointer was a tick ago. Any move
    // sets the count back to 0 and shows the hand again.
    restsFor_ = hand->x == at.x && hand->y == at.y ? restsFor_ + 1 : 0;
    hand->visible = carried_.isEmpty() && restsFor_ < ticksPerSecond;
    hand->x = at.x;
    hand->y = at.y;
    // A drop in the corner of the sound buttons does not switch them.
    child("soundPannel")->taps.takes = !carried_.isEmpty();
}

// --- The end

int Level::grade() const {
    const auto grade = std::find_if(rules_.swift.begin(), rules_.swift.end(),
                                    [this](int seconds) { return clock_.seconds() > seconds; });
    // If no limit is passed, the search ends at index 2, the last grade, so `grades` needs one
    // entry more than `swift`. With limits 30 and 15, 40 seconds left give the first grade, 30 the
    // second and 15 the third.
    return rules_.grades[static_cast<std::size_t>(grade - rules_.swift.begin())];
}

void Level::showLevelUp() {
    over_ = true;
    won();
    child("bigHand")->x = offStage;
    for (const Character* who : characters_) hide(who->parts().hand);
    stage().showPointer(true);
    const int bonus = clock_.seconds() * rules_.bonus;
    const int level = episode().visit.currentLevel;
    // The total holds the bonus, say 42 seconds at 10 points, 420, while the pop-up shows score
    // and bonus apart.
    episode().run.totalScore[level] = score_ + bonus;
    episode().run.star[level] = grade();
    episode().visit.isLevelUp = true;
    episode().sounds().stopAllSoundEffects();
    const Ref box = child("levelUp.scoreBox");
    box->child("levelScore")->text(std::to_string(score_));
    box->child("happyScore")->text(std::to_string(bonus));
    box->child("mySmiley")->go(grade());
    play("levelUp");
}

void Level::gameOver(bool won) {
    over_ = true;
    stage().showPointer(true);
    Episode& game = episode();
    game.sounds().stopAllSoundEffects();
    // After a win the total already stands, with the bonus, from `showLevelUp`; writing the bare
    // score would lose it.
    if (!won) game.run.totalScore[game.visit.currentLevel] = score_;
    game.visit.isLevelUp = false;
    game.endLevel(won);
}
