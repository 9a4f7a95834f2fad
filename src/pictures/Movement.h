#pragma once

#include <vector>

#include "pictures/Geometry.h"

// How a picture moves as a whole: through some places, over and over.
struct Movement {
    struct Step {
        Point at;
        double degrees = 0;
        double scale = 1;
    };

    int ticks = 0;  // from one place to the next
    std::vector<Step> steps;

    Matrix at(int age) const;
};
