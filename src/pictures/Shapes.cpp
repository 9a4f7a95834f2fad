#include "pictures/Shapes.h"

namespace {

Point between(Point a, Point b, double share) { return a + (b - a) * share; }

} // namespace

Ink mix(Ink from, Ink to, double share) {
    Ink mixed = 0;
    for (const int shift : {16, 8, 0}) {
        const int a = from >> shift & 0xff, b = to >> shift & 0xff;
        mixed |= static_cast<Ink>(std::lround(a + (b - a) * share)) << shift;
    }
    return mixed;
}

Limb Limb::bent(Point from, Point to, double length, double side) {
    const Point middle = between(from, to, 0.5);
    const Point way = to - from;
    const double reach = std::hypot(way.x, way.y);
    if (reach >= length || reach == 0) return {from, middle, to};
    // Nearly stretched it would buckle with every little step, so the bend begins gently.
    const double height = std::sqrt(length * length - reach * reach) / 2 * std::min(1.0, (length - reach) / 5);
    // The curve passes half as far out as its control point lies; 1.5 keeps the elbow soft.
    const double out = 1.5 * height * side / reach;
    return {from, {middle.x - way.y * out, middle.y + way.x * out}, to};
}

Point Limb::at(double share) const { return between(between(from, bend, share), between(bend, to, share), share); }

Limb Limb::part(double first, double last) const {
    return {at(first), between(between(from, bend, first), between(bend, to, first), last), at(last)};
}

void Shapes::ellipse(Point centre, double rx, double ry) {
    constexpr double soft = 0.5522847498; // of a quarter of a circle
    const auto at = [&](double x, double y) { return Point{centre.x + x * rx, centre.y + y * ry}; };
    move(at(1, 0));
    curve(at(1, soft), at(soft, 1), at(0, 1));
    curve(at(-soft, 1), at(-1, soft), at(-1, 0));
    curve(at(-1, -soft), at(-soft, -1), at(0, -1));
    curve(at(soft, -1), at(1, -soft), at(1, 0));
    close();
}

void Shapes::paint(const Style& style, const Matrix& where) {
    finish(style, placed_, steps_.size() - painted_, where);
}

// Moves the points from the first one on to where they belong and makes a shape of them.
void Shapes::finish(Style style, std::size_t firstPoint, std::size_t steps, const Matrix& where) {
    const double size = std::sqrt(std::abs(where.area()));
    style.width *= size;
    style.dash *= size;
    double left = 1e9, top = 1e9, right = -1e9, bottom = -1e9;
    for (std::size_t i = firstPoint; i < points_.size(); ++i) {
        Point& p = points_[i];
        p = where * p;
        left = std::min(left, p.x);
        right = std::max(right, p.x);
        top = std::min(top, p.y);
        bottom = std::max(bottom, p.y);
    }
    shapes_.push_back({style, steps, points_.size() - firstPoint});
    painted_ = steps_.size();
    placed_ = points_.size();
    if (left > right) return;
    const double edge = style.stroke == noInk ? 0 : style.width / 2;
    box_ = box_.joined({left - edge, top - edge, right - left + 2 * edge, bottom - top + 2 * edge});
}

void Shapes::add(const Limb& limb, double width, Ink colour) {
    move(limb.from);
    curve(between(limb.from, limb.bend, 2.0 / 3), between(limb.to, limb.bend, 2.0 / 3), limb.to);
    paint({.fill = noInk, .stroke = colour, .width = width, .ends = Ends::Round});
}

void Shapes::add(const Shapes& other, const Matrix& where, const Palette& colours) {
    auto step = other.steps_.begin();
    auto point = other.points_.begin();
    for (const Shape& shape : other.shapes_) {
        Style style = shape.style;
        style.fill = colours(style.fill);
        style.stroke = colours(style.stroke);
        steps_.insert(steps_.end(), step, step + shape.steps);
        points_.insert(points_.end(), point, point + shape.points);
        step += shape.steps;
        point += shape.points;
        finish(style, placed_, shape.steps, where);
    }
}
