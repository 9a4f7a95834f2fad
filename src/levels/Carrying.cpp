#include "levels/Carrying.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "levels/Character.h"
#include "levels/Seen.h"
#include "stage/Stage.h"

namespace {

constexpr double offStage = -300;
constexpr double sideBySide = 80;
constexpr double flightSeconds = 0.4;
constexpr double stepSeconds = 0.2;
constexpr double stroke = 20; // to both sides
constexpr double strokeSeconds = 0.5;
constexpr Colour held{255, 214, 64}; // shines around what has been taken

void stop(std::vector<std::shared_ptr<Tween>>& movement) {
    for (const auto& tween : movement) tween->stop();
    movement.clear();
}

} // namespace

std::string Carrying::name() const { return people_.empty() ? thing_ : people_.first().name(); }

void Carrying::lift(const Ref& twin) {
    if (!twin) return;
    Clip* frame = &*level_.child("hand1"); // over all but the clock, the buttons and the hands that help
    while (frame && frame->parent() != &level_) frame = frame->parent();
    if (frame)
        level_.addUnder(twin, Ref(frame->shared_from_this()));
    else
        level_.add(twin);
    twin->taps = {false, false};
    twins_.push_back(twin);
}

void Carrying::take(const Pick& pick, const Ref& origin, bool keeps) {
    thing_ = pick.thing;
    keeps_ = keeps;
    takenAt_ = stage().pointer();
    origin_ = origin;
    const Ref twin = level_.child(pick.twin);
    lift(twin);
    if (origin) {
        if (twin->has(origin->label())) twin->go(origin->label());
        twin->glow = held; // under a finger it still lies where it lay
        origin->glow.reset();
        if (pick.origin == Pick::Origin::Hides) origin->visible = false;
        if (pick.origin == Pick::Origin::StepsOn) origin->next();
    }
    stage().follow(twin);
}

void Carrying::take(const People& who) {
    people_ = who;
    keeps_ = true;
    takenAt_ = stage().pointer();
    for (const Character* character : who) lift(level_.child(character->parts.twin));
    std::ranges::sort(twins_, {}, [at = level_.fromStage(takenAt_)](const Ref& twin) { return std::abs(twin->x - at.x); });
    beside_.clear();
    for (const Ref& one : twins_) beside_.push_back(std::clamp(one->x - twin()->x, -2 * sideBySide, 2 * sideBySide));
    stage().follow(twin());
    lineUp();
    std::vector<Box> heads;
    addHeads(*twin(), heads);
    if (heads.empty()) twin()->glow = held; // an animal, which sits there as before
}

// On the side of the first one where they stood, if there is room on the stage, and with all heads below the frame.
void Carrying::lineUp() {
    if (people_.empty()) return;
    twin()->y += std::max(0.0, frameHeight - twin()->box().y);
    const double first = twin()->x;
    double left = first;
    double right = first;
    for (std::size_t i = 1; i < twins_.size(); ++i) {
        const double leftOf = std::min(first + beside_[i], left - sideBySide);
        const double rightOf = std::max(first + beside_[i], right + sideBySide);
        const bool isRight = beside_[i] > 0 ? rightOf < stageBox.width - sideBySide / 2 : leftOf < sideBySide / 2;
        (isRight ? right : left) = twins_[i]->x = isRight ? rightOf : leftOf;
        twins_[i]->y = twins_.front()->y;
    }
}

void Carrying::deliver() {
    stage().unfollow();
    for (const Ref& twin : twins_) twin->x = offStage;
    twins_.clear();
    thing_.clear();
    people_ = {};
    origin_ = {};
    undo = {};
    stop(flight_);
    stop(step_);
}

void Carrying::flyBack() {
    if (!origin_) return deliver();
    flyTo(origin_->place(), [this] { putBack(); });
}

void Carrying::flyTo(Point place, std::function<void()> landed) {
    stage().unfollow();
    stop(step_);
    const Ref twin = twins_.front();
    const Point from = level_.fromStage(stage().pointer());
    const Point to = level_.fromStage(place);
    // The level may be gone by then.
    const auto ended = [level = level_.weak_from_this(), landed = std::move(landed)] {
        const Then then = landed; // which may take away what holds it
        if (const Ref there = level.lock()) then();
    };
    flight_ = {stage().tween({twin, Tween::Property::X, from.x, to.x, flightSeconds, Ease::Quadratic, ended}),
               stage().tween({twin, Tween::Property::Y, from.y, to.y, flightSeconds})};
}

void Carrying::stepBack() {
    stage().unfollow();
    stop(step_);
    const Point to = level_.fromStage(takenAt_);
    step_ = {stage().tween({twin(), Tween::Property::X, twin()->x, to.x, stepSeconds}),
             stage().tween({twin(), Tween::Property::Y, twin()->y, to.y, stepSeconds})};
}

void Carrying::work() {
    stage().unfollow();
    stop(step_);
    const double x = level_.fromStage(stage().pointer()).x;
    const auto worked = [this, level = level_.weak_from_this()] { // which may be gone by then
        if (const Ref there = level.lock()) stepBack();
    };
    step_ = {stage().tween({twin(), Tween::Property::X, x - stroke, x + stroke, strokeSeconds, Ease::Quadratic, worked})};
}

void Carrying::waitAtOrigin() {
    if (!origin_) return;
    takenAt_ = origin_->place();
    stepBack();
}

void Carrying::comeAlong() {
    if (step_.empty()) return;
    stop(step_);
    stage().follow(twin());
}

void Carrying::putBack() {
    const Then back = std::exchange(undo, {});
    deliver();
    if (back) back();
}
