#pragma once

#include <vector>

#include "pictures/Curve.h"
#include "pictures/Geometry.h"

// How something moves as a whole, over and over: through some places, in leaps, or round and round.
struct Movement {
    struct Step {
        Point at;
        double degrees = 0;
        double scale = 1;
        double flat = 0; // 1: pressed together by its landing

        friend Step operator*(const Step& s, double f) {
            return {s.at * f, s.degrees * f, s.scale * f, s.flat * f};
        }
        friend Step operator+(const Step& a, const Step& b) {
            return {a.at + b.at, a.degrees + b.degrees, a.scale + b.scale, a.flat + b.flat};
        }
    };

    double ticks = 0;      // from one place to the next, or from leap to leap
    std::vector<Step> steps;
    double leaps = 0;      // so high
    double spins = 0;      // so many degrees a tick

    Step at(Beat beat) const;
    // Of something that stands on the lower edge of this box.
    Matrix at(int age, const Box& box) const;
};
