#pragma once

#include <cstdint>
#include <random>
#include <vector>

// Where every random choice of the game comes from, so that a test can repeat it.
class Random {
public:
    explicit Random(std::uint32_t seed) : engine_(seed) {}

    // A whole number from 0 to count - 1.
    int below(int count) { return static_cast<int>(static_cast<double>(engine_()) / 4294967296.0 * count); }

    // Takes one entry out of a list that is not empty.
    template <class T>
    T draw(std::vector<T>& list) {
        const auto chosen = list.begin() + below(static_cast<int>(list.size()));
        T entry = std::move(*chosen);
        list.erase(chosen);
        return entry;
    }

private:
    std::mt19937 engine_;
};
