#include "pictures/Movement.h"

Matrix Movement::at(int age) const {
    if (steps.empty()) return {};
    const int count = static_cast<int>(steps.size());
    const Step& from = steps[age / ticks % count];
    const Step& to = steps[(age / ticks + 1) % count];
    // Slower at both ends, as what swings or bounces.
    const double share = (1 - std::cos(age % ticks * 3.14159265358979323846 / ticks)) / 2;
    const auto mix = [share](double a, double b) { return a + (b - a) * share; };
    const double scale = mix(from.scale, to.scale);
    return Matrix::placed({mix(from.at.x, to.at.x), mix(from.at.y, to.at.y)}, scale, scale,
                          from.degrees + std::remainder(to.degrees - from.degrees, 360) * share);
}
