/*
 * Plays a level by itself from the level's own rows of deeds and rubs. playUntil moves the clock
 * and, once enough ticks have passed since the last success, lets act try what is open, deeds
 * before rubs. It goes on until the wanted thing is seen, the level ends, or nothing could be done
 * for too long.
 */
#include "RowPlayer.h"

#include <algorithm>
#include <stdexcept>

namespace {

constexpr int patience = 1500; // ticks without anything to do; no story is so long

std::string nameOf(const Character* who, const std::string& wish) {
    return (who ? who->name() + ": " : "a step: ") + wish;
}

} // namespace

// Null if nothing runs, and also if what runs is a scene that is no Level.
Level* RowPlayer::level() { return game_.level() ? dynamic_cast<Level*>(&*game_.level()) : nullptr; }

bool RowPlayer::play() {
    // The level ended without its stars: that is a success unless the screen for losing is there.
    if (!playUntil("levelUp 15")) return !game_.episode().child(game_.episode().rules.clip(ScreenKind::Lose));
    game_.tick(40); // until the stars stand
    game_.tap(game_.episode().name() + "." + game_.episode().rules.clip("Container") + "." + game_.level()->name() +
              ".levelUp.scoreBox.btnNext");
    return !game_.level();
}

// True once it is seen, false if the level ends first. Idle ticks count from the last success, and
// past the limit the error tells who waits for what.
bool RowPlayer::playUntil(const std::string& what) {
    for (int idle = 0; Level* now = level(); ++idle) {
        if (game_.sees(what)) return true;
        if (idle > patience) throw std::runtime_error("nothing can be done: " + why(*now));
        // The task can be pressed away only when it has fully unfolded, on its last frame.
        if (now->popUps.isTask && now->child("taskUp")->frame() == now->child("taskUp")->frames()) {
            now->popUps.press("btnNextTS");
            // rests_ goes back only after a success, so once the pace is reached a failed try is
            // repeated at the next tick.
            idle = 0;
        } else if (++rests_ >= pace_ && act(*now)) {
            rests_ = idle = 0;
        }
        game_.tick();
        watches();
    }
    return false;
}

bool RowPlayer::act(Level& level) {
    if (level.isOver || level.popUps.isTask || level.inFinale || level.picking.carried.isFlying()) return false;
    // At most one thing is done in a call. Each deed is copied, so it stays valid even if doing it
    // changes the list.
    for (std::size_t i = 0; i < level.rows.deeds.size(); ++i)
        if (act(level, Deed(level.rows.deeds[i]))) return true;
    for (std::size_t i = 0; i < level.rows.rubs.size(); ++i)
        if (act(level, Rub(level.rows.rubs[i]))) return true;
    level.help();
    return false;
}

// Picks up the thing if the hands are empty, then hands it over in the same call. With something
// in hand, only a deed that it is for is possible.
bool RowPlayer::act(Level& level, const Deed& deed) {
    if (!level.rows.isOpen(deed) || (!level.picking.carried.isEmpty() && !level.rows.isFor(deed))) return false;
    if (level.picking.carried.isEmpty()) {
        if (!level.picking.canPick) return false;
        const std::vector<Ref> things = level.rows.clipsOf(deed.thing);
        if (!things.empty() && !things.front()->seen()) return false; // another one is still there
        chooses(level, deed);
        if (!things.empty()) {
            const Box box = things.front()->box();
            // The pointer goes to the thing first, as a player's would.
            game_.move({box.x + box.width / 2, box.y + box.height / 2});
        }
        if (!deed.thing.path().empty() && !level.picking.pickThing(level.find(deed.thing.path()))) return false;
        if (!deed.thing.people.empty()) level.picking.take(deed.thing.people);
    }
    level.hands.guide(); // as after a press
    about(nameOf(deed.who, deed.wish));
    if (deed.thing.empty())
        level.picking.fulfil(deed);
    else
        level.picking.deliver(deed);
    return true;
}

bool RowPlayer::act(Level& level, const Rub& rub) {
    if (!level.rows.isOpen(rub)) return false;
    // A thing picked up here stays in hand if the rub then fails, and a later call goes on from
    // there.
    if (level.picking.carried.isEmpty() && !rub.thing.empty() && !level.picking.pickThing(level.find(rub.thing))) return false;
    const std::vector<Ref> clips = level.rows.clipsOf(rub.over);
    // Also refuses a rub with the bare hand while something is carried.
    if (level.picking.carried.name() != rub.thing || clips.empty()) return false;
    about(nameOf(rub.who, rub.wish) + " (rubs)");
    return level.picking.rub(clips.front());
}

// Who still waits for what.
std::string RowPlayer::why(Level& level) const {
    std::string all = level.picking.carried.name().empty() ? "" : level.picking.carried.name() + " is carried; ";
    for (const Character* who : level.people) all += who->doing() + "; ";
    return all;
}
