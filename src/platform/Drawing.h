#pragma once

#include "pictures/Shapes.h"
#include "platform/Raster.h"

// Quick edges have fewer steps between a colour and the next one; on what moves nobody sees it.
enum class Edges { Fine, Quick };

// The part of a drawing that lies in `box`, in pixels as `shape` maps them, without its place.
Raster draw(const Shapes& shapes, const Box& box, const Matrix& shape, Edges edges = Edges::Fine);
