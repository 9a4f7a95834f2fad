#pragma once

#include <string>

#include "pictures/Geometry.h"

// A drawing without its outermost tag, so that it can become a part of another one.
struct SvgDrawing {
    Box viewBox;
    std::string shapes;
};

// Throws std::runtime_error when there is no svg element with a viewBox.
SvgDrawing readSvg(const std::string& text);

std::string writeSvg(const SvgDrawing& drawing);

// A box around some shapes (circles, ellipses, rectangles, paths). It may be a little too large
// where curves bend, never too small. Throws std::runtime_error on what it does not know.
Box extentOf(const std::string& shapes);

// A number as short as it can be written without a visible difference.
std::string svgNumber(double value);
