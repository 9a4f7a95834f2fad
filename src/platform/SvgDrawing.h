#pragma once

#include <string>

#include "platform/Raster.h"

// Draws an SVG document whose viewBox is `box`, turned, mirrored and stretched as `shape` says, which
// maps its units to pixels. Without a surface if it can not be read.
Raster drawSvg(const std::string& svg, const Box& box, const Matrix& shape);
