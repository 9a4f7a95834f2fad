#include "pictures/Sketch.h"

namespace {

std::string coloured(const std::string& shapes, const Colours& colours) {
    std::string text;
    text.reserve(shapes.size());
    for (std::size_t i = 0; i < shapes.size();) {
        const std::size_t open = shapes.find('{', i);
        if (open == shapes.npos) return text.append(shapes, i);
        text.append(shapes, i, open - i);
        const std::size_t close = shapes.find('}', open);
        const auto colour = colours.find(shapes.substr(open + 1, close - open - 1));
        text += colour == colours.end() ? "none" : colour->second;
        i = close + 1;
    }
    return text;
}

std::string pair(Point p) { return svgNumber(p.x) + " " + svgNumber(p.y); }

Point between(Point a, Point b, double share) { return {a.x + (b.x - a.x) * share, a.y + (b.y - a.y) * share}; }

} // namespace

Limb Limb::bent(Point from, Point to, double length, Point towards) {
    const Point middle = between(from, to, 0.5);
    const double dx = to.x - from.x;
    const double dy = to.y - from.y;
    const double reach = std::hypot(dx, dy);
    if (reach >= length || reach == 0) return {from, middle, to};
    const double height = std::sqrt(length * length - reach * reach) / 2;
    const double side = (-dy * towards.x + dx * towards.y) < 0 ? -1 : 1;
    // The curve passes half as far out as its control point lies; 1.5 keeps the elbow soft.
    const double out = 1.5 * height * side / reach;
    return {from, {middle.x - dy * out, middle.y + dx * out}, to};
}

Point Limb::at(double share) const { return between(between(from, bend, share), between(bend, to, share), share); }

Limb Limb::part(double first, double last) const {
    const Point tangent = between(from, bend, first);
    const Point after = between(bend, to, first);
    return {at(first), between(tangent, after, last), at(last)};
}

void Sketch::group(const std::string& shapes, const Box& box, const Matrix& place) {
    if (shapes.empty()) return;
    box_ = box_.joined(place * box);
    const bool still = place.a == 1 && place.b == 0 && place.c == 0 && place.d == 1 && place.dx == 0 && place.dy == 0;
    if (still) {
        shapes_ += shapes;
        return;
    }
    shapes_ += "<g transform=\"matrix(";
    for (const double value : {place.a, place.b, place.c, place.d}) shapes_ += std::to_string(value).substr(0, 7) + " ";
    shapes_ += pair({place.dx, place.dy}) + ")\">" + shapes + "</g>";
}

void Sketch::add(const Fragment& fragment, const Colours& colours, const Matrix& place) {
    group(coloured(fragment.shapes, colours), fragment.box, place);
}

void Sketch::add(const SvgDrawing& drawing, const Matrix& place) { group(drawing.shapes, drawing.viewBox, place); }

void Sketch::add(const Sketch& other, const Matrix& place) { group(other.shapes_, other.box_, place); }

void Sketch::add(const Limb& limb, double width, const std::string& colour) {
    const double left = std::min({limb.from.x, limb.bend.x, limb.to.x}) - width / 2;
    const double top = std::min({limb.from.y, limb.bend.y, limb.to.y}) - width / 2;
    const double right = std::max({limb.from.x, limb.bend.x, limb.to.x}) + width / 2;
    const double bottom = std::max({limb.from.y, limb.bend.y, limb.to.y}) + width / 2;
    group("<path d=\"M" + pair(limb.from) + "Q" + pair(limb.bend) + " " + pair(limb.to) + "\" fill=\"none\" stroke=\"" +
              colour + "\" stroke-width=\"" + svgNumber(width) + "\" stroke-linecap=\"round\"/>",
          {left, top, right - left, bottom - top}, {});
}

void Sketch::ellipse(Point centre, double rx, double ry, double degrees, const std::string& colour) {
    group("<ellipse rx=\"" + svgNumber(rx) + "\" ry=\"" + svgNumber(ry) + "\" fill=\"" + colour + "\"/>",
          {-rx, -ry, 2 * rx, 2 * ry}, Matrix::placed(centre, 1, 1, degrees));
}
