#pragma once

#include "levels/engine/Level.h"

// The levels of Kestova: Quenby and her three friends.
class KestovaLevel : public Level {
protected:
    explicit KestovaLevel(const Rules& own) : Level(own.over({.seconds = 240})) {}

    Character quenby_{*this, {.name = "quenby"}};
    Character lusette_{*this, {.name = "lusette", .voice = "A*", .bubble = "bubble2", .patience = 70}};
};
