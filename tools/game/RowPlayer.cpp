#include "RowPlayer.h"

#include <algorithm>
#include <stdexcept>

namespace {

constexpr int patience = 1500; // ticks without anything to do; no story is so long

std::string nameOf(const Character* who, const std::string& wish) {
    return (who ? who->name() + ": " : "a step: ") + wish;
}

} // namespace

Level* RowPlayer::level() { return game_.level() ? dynamic_cast<Level*>(&*game_.level()) : nullptr; }

bool RowPlayer::play() {
    if (!playUntil("levelUp 15")) return !game_.episode().child(game_.episode().rules.clip(ScreenKind::Lose));
    game_.tick(40); // until the stars stand
    game_.tap(game_.episode().name() + "." + game_.episode().rules.clip("Container") + "." + game_.level()->name() +
              ".levelUp.scoreBox.btnNext");
    return !game_.level();
}

bool RowPlayer::playUntil(const std::string& what) {
    for (int idle = 0; Level* now = level(); ++idle) {
        if (game_.sees(what)) return true;
        if (idle > patience) throw std::runtime_error("nothing can be done: " + why(*now));
        if (now->taskUp_ && now->child("taskUp")->frame() == now->child("taskUp")->frames()) {
            now->pressButton("btnNextTS");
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
    if (level.over_ || level.taskUp_ || level.finale_ || level.carried_.isFlying()) return false;
    for (std::size_t i = 0; i < level.deeds.size(); ++i)
        if (act(level, Deed(level.deeds[i]))) return true;
    for (std::size_t i = 0; i < level.rubs.size(); ++i)
        if (act(level, Rub(level.rubs[i]))) return true;
    level.help();
    return false;
}

bool RowPlayer::act(Level& level, const Deed& deed) {
    if (!level.isOpen(deed) || (!level.carried_.isEmpty() && !level.isFor(deed))) return false;
    if (level.carried_.isEmpty()) {
        if (!level.canPick_) return false;
        if (!deed.thing.path.empty() && !level.pickThing(level.find(deed.thing.path))) return false;
        if (!deed.thing.people.empty()) level.take(deed.thing.people);
    }
    about(nameOf(deed.who, deed.wish));
    if (deed.thing.empty())
        level.fulfil(deed);
    else
        level.deliver(deed);
    return true;
}

bool RowPlayer::act(Level& level, const Rub& rub) {
    if (!level.isOpen(rub)) return false;
    if (level.carried_.isEmpty() && !rub.thing.empty() && !level.pickThing(level.find(rub.thing))) return false;
    const std::vector<Ref> clips = level.clipsOf(rub.over);
    if (level.carried() != rub.thing || clips.empty()) return false;
    about(nameOf(rub.who, rub.wish) + " (rubs)");
    return level.rub(clips.front());
}

// Who still waits for what.
std::string RowPlayer::why(Level& level) const {
    std::string all = level.carried().empty() ? "" : level.carried() + " is carried; ";
    for (const Character* who : level.people_) {
        all += who->name() + (who->isHere() ? " at " + who->place_ : " nowhere") + " looks " + who->look();
        if (!who->wish_.empty()) all += ", wants " + who->wish_ + (who->isReady(who->wish_) ? "" : " (not shown)");
        if (who->act_) all += ", is busy with " + who->act_->look;
        all += "; ";
    }
    return all;
}
