#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "pictures/Geometry.h"

// A colour as 0xRRGGBB, none at all, or a dye.
using Ink = std::uint32_t;
constexpr Ink noInk = 0xff000000;

// What gets its colour from whoever is drawn: {skin} in the cast's files.
enum class Dye { Skin, Blush, Hair, Shadow, Brows, Band, Near, Main, Light, Dark };
constexpr std::array dyeNames{"skin", "blush", "hair", "shadow", "brows", "band", "near", "main", "light", "dark"};
constexpr Ink ink(Dye dye) { return 0x1000000 + static_cast<Ink>(dye); }

Ink mix(Ink from, Ink to, double share);

class Palette {
public:
    Palette() { inks_.fill(noInk); }
    Ink& operator[](Dye dye) { return inks_[static_cast<std::size_t>(dye)]; }
    Ink operator[](Dye dye) const { return inks_[static_cast<std::size_t>(dye)]; }
    friend bool operator==(const Palette&, const Palette&) = default;
    Ink operator()(Ink ink) const { return ink >= 0x1000000 && ink != noInk ? inks_[ink - 0x1000000] : ink; }

private:
    std::array<Ink, dyeNames.size()> inks_;
};

// An arm or a leg: a soft bend from one point to another.
struct Limb {
    Point from, bend, to;

    // From the first point through an elbow or knee of two halves of the given length together. It bends to the
    // left of the way (`side` 1) or to the right (-1); between them it is straighter.
    static Limb bent(Point from, Point to, double length, double side);

    Point at(double share) const;
    Limb part(double first, double last) const;
};

// A drawing: flat shapes, back to front, and the box that they fill.
class Shapes {
public:
    enum class Step : std::uint8_t { Move, Line, Curve, Close }; // of 1, 1, 3 and no points
    enum class Ends : std::uint8_t { Butt, Round, Square };
    enum class Corners : std::uint8_t { Mitre, Round, Bevel };

    struct Style {
        Ink fill = 0;
        Ink stroke = noInk;
        double width = 1; // of the stroke
        double dash = 0;  // how long its dashes and gaps are; 0: it has none
        double opacity = 1;
        Ends ends = Ends::Butt;
        Corners corners = Corners::Mitre;
        bool evenOdd = false;

        friend bool operator==(const Style&, const Style&) = default;
    };

    struct Shape {
        Style style;
        std::size_t steps = 0; // how many of the path's steps and points are this shape's
        std::size_t points = 0;

        friend bool operator==(const Shape&, const Shape&) = default;
    };

    // --- The path that is being drawn, until `paint` makes a shape of it
    void move(Point to) { step(Step::Move, {to}); }
    void line(Point to) { step(Step::Line, {to}); }
    void curve(Point first, Point second, Point to) { step(Step::Curve, {first, second, to}); }
    void close() { step(Step::Close, {}); }
    void ellipse(Point centre, double rx, double ry);
    void paint(const Style& style, const Matrix& where = {});

    void add(const Limb& limb, double width, Ink colour);
    void add(const Shapes& other, const Matrix& where, const Palette& colours = {});

    const std::vector<Shape>& shapes() const { return shapes_; }
    const std::vector<Step>& steps() const { return steps_; }
    const std::vector<Point>& points() const { return points_; }
    const Box& box() const { return box_; }
    bool empty() const { return shapes_.empty(); }

    friend bool operator==(const Shapes&, const Shapes&) = default;

private:
    void step(Step step, std::initializer_list<Point> points) {
        steps_.push_back(step);
        points_.insert(points_.end(), points);
    }
    void finish(Style style, std::size_t firstPoint, std::size_t steps, const Matrix& where);

    std::vector<Shape> shapes_;
    std::vector<Step> steps_;
    std::vector<Point> points_;
    std::size_t painted_ = 0; // steps that belong to a shape
    std::size_t placed_ = 0;  // points that do
    Box box_;
};
