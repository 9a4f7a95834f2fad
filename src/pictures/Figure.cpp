#include "pictures/Figure.h"

#include "pictures/FigurePainter.h"

namespace {

// The drawings of who keeps still, a beat each: breathing in and out, and now and then a blink.
constexpr int stillDrawings = 3;
constexpr int beats[] = {0, 0, 0, 0, 0, 0, 0, 1, 1, 1, 1, 1, 1, 0, 0, 0, 2, 0, 0, 0, 1, 1, 1, 1, 1, 1, 1};

FigurePainter::Moment moment(bool still, int drawing) {
    return still ? FigurePainter::Moment{0, drawing == 1, drawing == 2} : FigurePainter::Moment{drawing, false, false};
}

} // namespace

Figure::Figure(std::string words, std::shared_ptr<const Cast> cast, Look look)
    : words_(std::move(words)), cast_(std::move(cast)), look_(std::move(look)) {
    const auto takesPart = [this](std::size_t steps, int ticks) {
        if (steps < 2) return;
        steps_ = std::max(steps_, static_cast<int>(steps));
        ticks_ = std::max(ticks_, ticks);
    };
    const Posture& posture = *look_.posture;
    const Face& face = *look_.face;
    takesPart(posture.feet.size(), posture.ticks);
    takesPart(posture.draws.size(), posture.ticks);
    takesPart(std::max({face.eyes.size(), face.mouth.size(), face.tears.size()}), face.ticks);
    takesPart(look_.eyes.size(), 12);
    for (const Doing& doing : look_.doing) takesPart(doing.action->hand.size(), doing.action->ticks);
    for (const std::string& arms : {posture.arms, face.arms})
        if (const auto action = cast_->actions.find(arms); look_.doing.empty() && action != cast_->actions.end())
            takesPart(action->second.hand.size(), action->second.ticks);

    const std::string& name = posture.movement.empty() ? face.movement : posture.movement;
    if (const auto movement = cast_->movements.find(name); movement != cast_->movements.end())
        movement_ = &movement->second;
}

const Box& Figure::box() const {
    if (!box_) {
        Box all;
        const int count = steps_ > 1 ? steps_ : stillDrawings;
        for (int i = 0; i < count; ++i)
            all = all.joined(FigurePainter(*cast_, look_, moment(steps_ == 1, i)).paint().box());
        const double left = std::floor(all.x), top = std::floor(all.y);
        box_ = Box{left, top, std::ceil(all.x + all.width) - left, std::ceil(all.y + all.height) - top};
    }
    return *box_;
}

int Figure::drawingAt(int age) const {
    const int beat = age / ticks_;
    return steps_ > 1 ? beat % steps_ : beats[beat % std::size(beats)];
}

std::string Figure::svg(int drawing) const {
    return writeSvg({box(), FigurePainter(*cast_, look_, moment(steps_ == 1, drawing)).paint().shapes()});
}

Matrix Figure::motionAt(int age) const { return movement_ ? movement_->at(age) : Matrix{}; }
