#include "levels/engine/Carrying.h"

#include "stage/Stage.h"

namespace {

constexpr double offStage = -300;
constexpr double flightSeconds = 0.4;
constexpr Colour held{255, 214, 64}; // shines around what has been taken

} // namespace

void Carrying::take(const Pick& pick, const Ref& origin) {
    pick_ = pick;
    thing_ = pick.thing;
    origin_ = origin;
    const Ref twin = level_.child(pick.twin);
    level_.add(twin); // over everything
    twin->taps = {false, false};
    if (origin) {
        twin->go(origin->frame());
        twin->glow = held; // under a finger it still lies where it lay
        if (pick.origin == Pick::Origin::Hides) origin->visible = false;
        if (pick.origin == Pick::Origin::StepsOn) origin->next();
    }
    stage().follow(twin);
}

void Carrying::deliver() {
    stage().unfollow();
    level_.child(pick_.twin)->x = offStage;
    thing_.clear();
    origin_ = {};
    for (const auto& tween : flight_) tween->stop();
    flight_.clear();
}

void Carrying::flyBack() {
    stage().unfollow();
    const Ref twin = level_.child(pick_.twin);
    const Point from = level_.fromStage(stage().pointer());
    const Point to = level_.fromStage(origin_->place());
    // The level may be gone by then: it is kept for so long.
    const auto landed = [this, level = Ref(level_.shared_from_this())] { putBack(); };
    flight_ = {stage().tween({twin, Tween::Property::X, from.x, to.x, flightSeconds, Ease::Quadratic, landed}),
               stage().tween({twin, Tween::Property::Y, from.y, to.y, flightSeconds})};
}

void Carrying::putBack() {
    if (pick_.origin == Pick::Origin::Hides) origin_->visible = true;
    if (pick_.origin == Pick::Origin::StepsOn) origin_->back();
    deliver();
}
