#pragma once

#include "levels/Level.h"

// The levels of Brannock: Quenby with her family, and her friends at the party.
class BrannockLevel : public Level {
protected:
    explicit BrannockLevel(const Rules& own)
        : Level(own.over({.patience = 50, .happyPause = 40, .barSteps = 2, .keeps = true, .bonusBelow = 80, .grades = {{3, 2, 1}}})) {}

    // The strip with three places comes with these things on it, and goes.
    void bringStrip(const std::vector<std::string>& things, const Then& then) {
        play("strip", 2, [=, this] {
            for (const std::string& thing : things) show(thing);
            then();
        });
    }
    void takeStrip(Then then = {}) { play("strip", 9, std::move(then)); }

    Character quenby_{*this, {.name = "quenby"}};
    Character mom_{*this, {.name = "mom", .voice = "MOM*"}};
    Character tobrin_{*this, {.name = "tobrin", .voice = "TOBRIN*", .cries = true, .criesOn = true}};
    Character aunty_{*this, {.name = "aunty", .voice = "AUNTY*"}};
};
