#pragma once

#include <limits>
#include <memory>
#include <vector>

#include "stage/Canvas.h"

// Where things can stand in the frame that is being drawn, and which shadows lie there.
class Ground {
public:
    // The shadow of something that stands `at` that point of its own units, so wide, and `lift` above its place.
    // Above the floor there is none, nor a second one at the same spot: what stands there is one thing in parts.
    void shade(Canvas& canvas, const std::shared_ptr<const Picture>& shadow, const Paint& paint, Point at, double width,
               double lift);

    // Something fills the stage, and all that was seen before is behind it.
    void begin(double floor) {
        floor_ = floor;
        shadows_.clear();
    }

private:
    double floor_ = std::numeric_limits<double>::max(); // in stage units
    std::vector<Point> shadows_;
};
