#pragma once

#include <array>
#include <optional>

#include "levels/Deed.h"

// The values in which levels differ; times are ticks, if nothing else is said. What a level leaves out, the class of
// its episode fills in: `EnniskLevel(const Rules& own) : Level(own.over({.lastLaugh = 20, .bonus = 5})) {}`. What that
// leaves out, too, is as told here.
struct Rules {
    std::optional<int> seconds = {};     // 300; 0: a scene without a clock and without a frame
    std::optional<int> clockSecond = {}; // 25: ticks a second of the level's clock

    std::optional<int> bubbleDelay = {}; // 5: from the wish to its bubble
    std::optional<int> patience = {};    // 60: until the mood of who wishes gets worse; 0: never
    std::optional<int> happyPause = {};  // 20: how long a look without an end of its own lasts if something follows
    std::optional<int> lastLaugh = {};   // 40

    std::optional<double> barSteps = {};     // 4: by which a deed lifts the happiness bar
    std::optional<bool> wrongDropCosts = {}; // yes: 2 steps of the bar, and a mood
    std::optional<bool> dropTouches = {};    // no: a drop counts where the pointer is; yes: where the thing touches
    std::optional<bool> wisherTakes = {};    // yes: who wishes for a thing may be given it, wherever it belongs
    std::optional<Hint> hint = {};           // Goal: where hands help with a deed that does not say it
    std::optional<int> helpsAfter = {};      // 0: hands help after so many ticks without a press
    std::optional<bool> early = {};          // yes: things can be taken before anybody wishes for them, as Pick::early
    std::optional<bool> keeps = {};          // no: things fly back; yes: they stay on the pointer, as Pick::keeps

    std::optional<int> bonus = {};                 // 10 points for every second left
    std::optional<int> bonusBelow = {};            // none: a bonus that reaches the points becomes the points less this
    std::optional<std::array<int, 2>> swift = {};  // 30, 15: the best grade with more seconds left, the second
    std::optional<std::array<int, 3>> grades = {}; // 1, 2, 3: as they are stored, the best one first

    // These rules, with the gaps filled from others.
    Rules over(const Rules& others) const;

    static const Rules usual;
};
