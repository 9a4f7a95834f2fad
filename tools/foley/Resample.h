#pragma once

#include <cmath>

#include "Wave.h"

// Plays a sound faster or slower: `speed` is asked with the part of it that has been played.
template <class Speed>
Samples resample(const Samples& sound, Speed speed) {
    const auto sample = [&](long i) { return i < 0 || i >= std::ssize(sound) ? 0 : sound[i]; };
    const auto length = static_cast<double>(sound.size());
    Samples result;
    for (double place = 0; place < length; place += speed(place / length)) {
        const long i = static_cast<long>(place);
        const double t = place - static_cast<double>(i);
        const double a = sample(i - 1), b = sample(i), c = sample(i + 1), d = sample(i + 2);
        result.push_back(b + t / 2 * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a))));
    }
    return result;
}
