#pragma once

#include "platform/Raster.h"
#include "stage/Canvas.h"

// A soft rim of light, `width` pixels wide, to be laid under what it surrounds.
Raster glowAround(const Raster& drawing, Colour colour, int width);
