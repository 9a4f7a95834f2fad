/*
 * Moves one property of a clip from one value to another over a number of ticks. The stage calls
 * move() in each tick until the tween no longer runs.
 */
#include "stage/Tween.h"

#include <algorithm>
#include <cmath>

#include "stage/Clip.h"
#include "stage/Stage.h"

namespace {

// Both curves lead from 0 to 1. The quadratic one is at 0.75 halfway; the other goes beyond 1 and
// comes back.
double eased(Ease ease, double part) {
    const double left = part - 1;
    if (ease == Ease::Quadratic) return 1 - left * left;
    constexpr double overshoot = 1.70158;
    return left * left * ((overshoot + 1) * left + overshoot) + 1;
}

} // namespace

// Half a second is 12.5 ticks and rounds to 13; at least one tick keeps move() from dividing by
// zero.
Tween::Tween(Plan plan, long now)
    : plan_(std::move(plan)), started_(now),
      ticks_(std::max(1, static_cast<int>(std::lround(plan_.seconds * ticksPerSecond)))) {
    set(plan_.from);
}

void Tween::move(long now) {
    if (!running_) return;
    const long passed = now - started_;
    if (passed >= ticks_) {
        set(plan_.to);
        // Cleared first, so running() is already false within the ended callback.
        running_ = false;
        if (plan_.ended) plan_.ended();
    } else {
        set(plan_.from + (plan_.to - plan_.from) * eased(plan_.ease, static_cast<double>(passed) / ticks_));
    }
}

void Tween::set(double value) const {
    switch (plan_.property) {
    case Property::X: plan_.clip->x = value; break;
    case Property::Y: plan_.clip->y = value; break;
    case Property::Opacity: plan_.clip->opacity(value); break;
    }
}
