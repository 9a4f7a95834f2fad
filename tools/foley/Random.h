#pragma once

#include <cstdint>
#include <string>

// Chance that comes out the same each time the same sound is made.
class Random {
public:
    explicit Random(const std::string& seed) {
        for (const unsigned char letter : seed) state_ = (state_ ^ letter) * 0x100000001b3;
    }

    double between(double low, double high) {
        state_ ^= state_ << 13;
        state_ ^= state_ >> 7;
        state_ ^= state_ << 17;
        return low + (high - low) * static_cast<double>(state_ >> 11) / 9007199254740992.0;
    }

private:
    std::uint64_t state_ = 0xcbf29ce484222325;
};
