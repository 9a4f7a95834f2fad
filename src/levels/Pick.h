#pragma once

#include <functional>
#include <optional>
#include <string>

#include "levels/Then.h"

// How a thing is carried, where that differs. Without a row it can be taken at any time, is hidden while it is away,
// and flies back after a wrong drop. What is not said is as in the rules of the level.
struct Pick {
    enum class Origin {
        Hides,
        StepsOn, // one is taken out: it shows its next look; on its last one nothing is left
        Stays    // nothing changes there
    };

    std::string thing;
    Origin origin = Origin::Hides;
    std::string twin = "D" + thing;    // what is seen on the pointer
    std::optional<bool> early = {};    // it can be taken before an open row needs it
    std::optional<bool> keeps = {};    // it can not, and stays on the pointer until it is where it belongs
    std::function<bool()> when = {};   // it can be taken
    Then picked = {};                  // at the press that takes it
};
