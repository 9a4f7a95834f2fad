#pragma once

#include <map>
#include <string>

#include "pictures/Geometry.h"
#include "pictures/Svg.h"

// What a name like {skin} in a shape stands for.
using Colours = std::map<std::string, std::string>;

// Some shapes out of the cast's files, with {names} in place of colours.
struct Fragment {
    Fragment() = default;
    explicit Fragment(std::string shapes) : shapes(std::move(shapes)), box(extentOf(this->shapes)) {}

    std::string shapes;
    Box box;
};

// An arm or a leg: a soft bend from one point to another.
struct Limb {
    Point from, bend, to;

    // From the first point through an elbow or knee of two halves of the given length together.
    // It bends to the side of `towards`.
    static Limb bent(Point from, Point to, double length, Point towards);

    Point at(double share) const;
    Limb part(double first, double last) const;
};

// A drawing that grows shape by shape and knows its outline.
class Sketch {
public:
    void add(const Fragment& fragment, const Colours& colours, const Matrix& place = {});
    void add(const SvgDrawing& drawing, const Matrix& place);
    void add(const Limb& limb, double width, const std::string& colour);
    void ellipse(Point centre, double rx, double ry, double degrees, const std::string& colour);

    // Everything in `other`, on top, moved as one.
    void add(const Sketch& other, const Matrix& place);

    const std::string& shapes() const { return shapes_; }
    const Box& box() const { return box_; }

private:
    void group(const std::string& shapes, const Box& box, const Matrix& place);

    std::string shapes_;
    Box box_;
};
