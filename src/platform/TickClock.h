#pragma once

#include <algorithm>
#include <cstdint>

// Tells when the stage's ticks are due, in milliseconds of any clock.
class TickClock {
public:
    TickClock(int ticksPerSecond, std::uint64_t now) : period_(1000 / ticksPerSecond), next_(now) {}

    // How many ticks have come due since the last time. A late frame is caught up by a few of them; what
    // is later still, as after a long sleep, is forgotten.
    int due(std::uint64_t now) {
        if (now < next_) return 0;
        const std::uint64_t ticks = (now - next_) / period_ + 1;
        next_ += ticks * period_;
        return static_cast<int>(std::min<std::uint64_t>(ticks, 3));
    }

    int untilNext(std::uint64_t now) const { return now < next_ ? static_cast<int>(next_ - now) : 0; }

private:
    std::uint64_t period_;
    std::uint64_t next_;
};
