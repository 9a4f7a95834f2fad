#pragma once

#include <functional>

#include "stage/Ref.h"

enum class Ease {
    Quadratic, // fast at first, slowing to the end
    Back       // runs a tenth past its end and settles back on it
};

// One number of a clip on its way from a start to an end value.
class Tween {
public:
    enum class Property { X, Y, Opacity };

    struct Plan {
        Ref clip;
        Property property;
        double from;
        double to;
        double seconds;
        Ease ease = Ease::Quadratic;
        std::function<void()> ended = {};
    };

    Tween(Plan plan, long now);

    bool running() const { return running_; }
    void move(long now);
    void stop() { running_ = false; } // where it is; it does not tell its end

private:
    void set(double value) const;

    Plan plan_;
    long started_;
    int ticks_;
    bool running_ = true;
};
