#pragma once

#include <cmath>
#include <vector>

// A moment of a movement: `ticks` since it began, or exactly the step of this number in all its lists.
struct Beat {
    double ticks = 0;
    int step = -1;

    Beat earlier(double by) const { return {ticks - by, step}; }
};

// The place on a soft closed curve through all the places, each of which is reached after so many ticks.
template <class T>
T onCurve(const std::vector<T>& places, double ticks, Beat beat) {
    const int count = static_cast<int>(places.size());
    if (count == 0) return {};
    if (beat.step >= 0) return places[beat.step % count];
    const double way = beat.ticks / ticks;
    const double whole = std::floor(way);
    const double t = way - whole;
    const int first = static_cast<int>(whole) % count + count;
    const T& a = places[(first - 1) % count];
    const T& b = places[first % count];
    const T& c = places[(first + 1) % count];
    const T& d = places[(first + 2) % count];
    const double t2 = t * t, t3 = t2 * t;
    return a * ((2 * t2 - t3 - t) / 2) + b * ((3 * t3 - 5 * t2 + 2) / 2) + c * ((4 * t2 - 3 * t3 + t) / 2) +
           d * ((t3 - t2) / 2);
}

// Which of several drawings is seen in turn.
inline int turn(std::size_t count, double ticks, Beat beat) {
    if (count < 2) return 0;
    if (beat.step >= 0) return beat.step % static_cast<int>(count);
    return static_cast<int>(std::fmod(beat.ticks / ticks, static_cast<double>(count)));
}
