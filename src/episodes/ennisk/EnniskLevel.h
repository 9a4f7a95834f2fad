#pragma once

#include "levels/Level.h"

// The five levels of Ennisk: Quenby's birthday.
class EnniskLevel : public Level {
protected:
    explicit EnniskLevel(const Rules& own)
        : Level(own.over({.lastLaugh = 20, .bonus = 5, .swift = {{50, 30}}, .grades = {{3, 2, 1}}})) {}

    // As she is dressed from the first level on.
    void dressUp() { quenby_.wear("yellow dress, necklace, hair pins, crown, pink blush, lashes, lipstick"); }

    Character quenby_{*this, {.name = "quenby"}};
    Character mom_{*this, {.name = "mom", .voice = "MO*"}};
};
