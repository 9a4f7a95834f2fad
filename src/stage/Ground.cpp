/*
 * Draws shadows under what stands on the floor, one to a spot, remembering the spots until begin()
 * clears them.
 */
#include "stage/Ground.h"

namespace {

constexpr double sameSpot = 8; // stage units

} // namespace

void Ground::shade(Canvas& canvas, const std::shared_ptr<const Picture>& shadow, const Paint& paint, Point at,
                   double width, double lift) {
    const Point place = paint.where * at;
    const bool upright = std::abs(paint.where.b) + std::abs(paint.where.c) < 0.05;
    // Until begin() sets a floor, floor_ is the largest double, so nothing gets a shadow.
    if (!shadow || !upright || place.y < floor_) return;
    for (const Point other : shadows_)
        if (std::hypot(other.x - place.x, other.y - place.y) < sameSpot) return;
    shadows_.push_back(place);

    // A lift of 60 halves width and opacity; 0 keeps both.
    const double smaller = 1 / (1 + lift / 60);
    const double scale = width * smaller / shadow->box().width;
    const Matrix there = Matrix::placed(at, scale, std::clamp(scale, 0.45 * smaller, 1.1));
    canvas.picture(shadow, {paint.where * there, paint.opacity * smaller});
}
