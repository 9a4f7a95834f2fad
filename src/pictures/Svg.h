#pragma once

#include <optional>
#include <string>

#include "pictures/Shapes.h"

struct SvgDrawing {
    Box viewBox;
    Shapes shapes;
    std::optional<double> floor; // of a background: where things can stand, from there down
};

// These read rectangles, circles, ellipses, paths and groups. They throw std::runtime_error for all else, and
// the first one when there is no svg element with a viewBox.
SvgDrawing readSvg(const std::string& text);
Shapes readShapes(const std::string& text);
