#pragma once

#include "levels/Level.h"

// The levels of Tovrin: Quenby and the three friends whom she invites. One of them at a time wishes for something.
class TovrinLevel : public Level {
protected:
    explicit TovrinLevel(const Rules& own) : Level(own.over({.patience = 70})) {}

    // Where she has been carried to; then the story goes on.
    static Then settles(Character& who, const std::string& place, Then next) {
        return [=, &who] {
            who.settle(place);
            next();
        };
    }

    Character quenby_{*this, {.name = "quenby"}};
    Character sennet_{*this, {.name = "sennet", .voice = "*L"}};
    Character renjo_{*this, {.name = "renjo", .voice = "*A"}};
    Character pomrey_{*this, {.name = "pomrey", .voice = "*J"}};
    const People all_{&quenby_, &sennet_, &renjo_, &pomrey_};
};
