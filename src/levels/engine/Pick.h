#pragma once

#include <functional>
#include <string>

// How a thing is carried, where that differs: by rule it can be taken at any time, is hidden while it is
// away, and flies back after a wrong drop.
struct Pick {
    enum class Origin { Hides, StepsOn, Stays };

    std::string thing;
    Origin origin = Origin::Hides;
    std::string twin = {};             // if it is not "D" and the thing's name
    bool keeps = false;                // it stays on the pointer until it is where it belongs
    std::function<bool()> when = {};
    std::function<void()> picked = {};
};
