#pragma once

#include "pictures/Shapes.h"
#include "platform/Raster.h"

// The part of a drawing that lies in `box`, in pixels as `shape` maps them, without its place.
Raster draw(const Shapes& shapes, const Box& box, const Matrix& shape);
