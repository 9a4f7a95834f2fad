#pragma once

#include <array>
#include <bit>
#include <cmath>

#include "pictures/Geometry.h"

// Where all of somebody's body is, seen from the registration point in the figure's own units. Only numbers, so
// that she can be on her way from one pose to another.
struct Pose {
    Point hips;
    Point shoulders; // the middle between them
    Point head;
    double tilt = 0; // of the head, in degrees
    std::array<Point, 2> feet;  // the left one of the picture first
    std::array<Point, 2> hands; // the right one first
    std::array<double, 2> knees{1, -1}; // which way they bend, as Limb::bent takes it
    std::array<double, 2> elbows{-1, 1};
    std::array<double, 2> turned{}; // what the hands hold, in degrees
    Point thighs{11, 0};  // where the legs begin, from the hips: outwards and down
    double legs = 0;      // how long they are; shorter ones are bent, and those of no length stretched
    double seated = 0;    // 1: the legs come towards us
    Point skirt{1, 1};    // how far it is stretched
    double sway = 0;      // of its hem, to the right
    double hair = 0;      // how far it swings, in degrees
    double leans = 0;     // the whole figure, in degrees
    double lift = 0;      // from the ground
    Point eyes;           // where they look, up to 1 to the right and down
    double lids = 0;      // 1: shut
    double mouth = 1;     // how far it is open
    double tears = 0;     // how far they have run

    using Numbers = std::array<double, 36>;
    Numbers numbers() const { return std::bit_cast<Numbers>(*this); }

    friend Pose mix(const Pose& from, const Pose& to, double share) {
        Numbers mixed = from.numbers();
        const Numbers end = to.numbers();
        for (std::size_t i = 0; i < mixed.size(); ++i) mixed[i] += (end[i] - mixed[i]) * share;
        return std::bit_cast<Pose>(mixed);
    }

    // Whether nobody would see the difference, drawn in this size, if it lasts for so many ticks.
    bool like(const Pose& other, double scale, long ticks) const {
        const Numbers one = numbers(), two = other.numbers();
        for (std::size_t i = 0; i < one.size(); ++i)
            if (std::abs(one[i] - two[i]) * scale * static_cast<double>(ticks) > 0.5) return false;
        return true;
    }
};
