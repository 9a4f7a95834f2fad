#pragma once

#include <algorithm>
#include <cmath>

struct Point {
    double x = 0;
    double y = 0;

    friend bool operator==(const Point&, const Point&) = default;
    friend Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
    friend Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
    friend Point operator*(Point a, double factor) { return {a.x * factor, a.y * factor}; }
};

// An upright rectangle; without width or height it holds and meets nothing.
struct Box {
    double x = 0;
    double y = 0;
    double width = 0;
    double height = 0;

    bool empty() const { return width <= 0 || height <= 0; }

    bool holds(Point p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }

    bool meets(const Box& other) const {
        return !empty() && !other.empty() && x < other.x + other.width && other.x < x + width &&
               y < other.y + other.height && other.y < y + height;
    }

    Box joined(const Box& other) const {
        if (other.empty()) return *this;
        if (empty()) return other;
        const double left = std::min(x, other.x);
        const double top = std::min(y, other.y);
        return {left, top, std::max(x + width, other.x + other.width) - left,
                std::max(y + height, other.y + other.height) - top};
    }

    // What both of them cover.
    Box common(const Box& other) const {
        if (!meets(other)) return {};
        const double left = std::max(x, other.x);
        const double top = std::max(y, other.y);
        return {left, top, std::min(x + width, other.x + other.width) - left,
                std::min(y + height, other.y + other.height) - top};
    }

    friend bool operator==(const Box&, const Box&) = default;
};

// Maps a point (x, y) to (a x + c y + dx, b x + d y + dy).
struct Matrix {
    double a = 1;
    double b = 0;
    double c = 0;
    double d = 1;
    double dx = 0;
    double dy = 0;

    static Matrix placed(Point at, double scaleX = 1, double scaleY = 1, double degrees = 0) {
        const double angle = degrees * 3.14159265358979323846 / 180;
        return {std::cos(angle) * scaleX, std::sin(angle) * scaleX, -std::sin(angle) * scaleY,
                std::cos(angle) * scaleY, at.x, at.y};
    }

    Point operator*(Point p) const { return {a * p.x + c * p.y + dx, b * p.x + d * p.y + dy}; }

    // First the right one, then the left one.
    Matrix operator*(const Matrix& m) const {
        return {a * m.a + c * m.b, b * m.a + d * m.b, a * m.c + c * m.d, b * m.c + d * m.d,
                a * m.dx + c * m.dy + dx, b * m.dx + d * m.dy + dy};
    }

    Box operator*(const Box& box) const {
        if (box.empty()) return {};
        const Point corners[] = {*this * Point{box.x, box.y}, *this * Point{box.x + box.width, box.y},
                                 *this * Point{box.x, box.y + box.height},
                                 *this * Point{box.x + box.width, box.y + box.height}};
        double left = corners[0].x, right = left, top = corners[0].y, bottom = top;
        for (const Point p : corners) {
            left = std::min(left, p.x);
            right = std::max(right, p.x);
            top = std::min(top, p.y);
            bottom = std::max(bottom, p.y);
        }
        return {left, top, right - left, bottom - top};
    }

    // How many times as large an area becomes, less than 0 if it is mirrored.
    double area() const { return a * d - b * c; }

    // Of a matrix that flattens everything there is none; then every point maps to far outside.
    Matrix inverse() const {
        const double size = area();
        if (size == 0) return {0, 0, 0, 0, -1e9, -1e9};
        return {d / size, -b / size, -c / size, a / size, (c * dy - d * dx) / size, (b * dx - a * dy) / size};
    }
};
