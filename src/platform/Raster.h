#pragma once

#include "pictures/Geometry.h"
#include "platform/SdlPointers.h"

// Something drawn in pixels, and where its registration point lies among them.
struct Raster {
    SdlPointer<SDL_Surface> surface; // ARGB8888
    Point origin;
};
