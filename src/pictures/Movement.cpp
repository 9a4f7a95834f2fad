#include "pictures/Movement.h"

#include <algorithm>

namespace {

constexpr double onTheGround = 0.3; // this share of a leap

} // namespace

Movement::Step Movement::at(Beat beat) const {
    if (spins != 0) return {.degrees = std::fmod(spins * beat.ticks, 360)};
    if (leaps == 0) return steps.empty() ? Step{} : onCurve(steps, ticks, beat);
    const double way = beat.ticks / ticks;
    const double part = way - std::floor(way);
    if (part < onTheGround) return {.flat = std::sin(part / onTheGround * 3.14159265358979323846)};
    const double air = (part - onTheGround) / (1 - onTheGround);
    return {{0, -leaps * 4 * air * (1 - air)}};
}

Matrix Movement::at(int age, const Box& box) const {
    const Step step = at(Beat{static_cast<double>(age)});
    const Point foot{0, box.y + box.height};
    return Matrix::placed(step.at, step.scale, step.scale, step.degrees) * Matrix::placed(foot) *
           Matrix::placed({}, 1 + 0.1 * step.flat, 1 - 0.14 * step.flat) * Matrix::placed(foot * -1);
}
