#pragma once

#include <string>
#include <vector>

constexpr int rate = 32000; // samples a second of all that foley makes

using Samples = std::vector<double>; // from -1 to 1

// A sound file in 16 bits.
struct Wave {
    int rate = 0;
    std::vector<Samples> channels;

    static Wave read(const std::string& path); // throws std::runtime_error
    void write(const std::string& path) const;
};
