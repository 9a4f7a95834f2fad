#pragma once

#include <string>

// The seconds that are left of a level.
class LevelClock {
public:
    explicit LevelClock(int seconds = 0) : seconds_(seconds) {}

    int seconds() const { return seconds_; }

    // Whether a second has just passed.
    bool tick(int ticksASecond) {
        if (seconds_ <= 0 || ++ticks_ < ticksASecond) return false;
        ticks_ = 0;
        --seconds_;
        return true;
    }

    // "02:00"
    std::string text() const {
        const auto two = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
        return two(seconds_ / 60) + ":" + two(seconds_ % 60);
    }

private:
    int seconds_;
    int ticks_ = 0;
};
