#pragma once

#include "levels/Level.h"

// The levels of Tovrin: Quenby and the three friends whom she invites. One of them at a time wishes for something.
class TovrinLevel : public Level {
protected:
    explicit TovrinLevel(const Rules& own) : Level(own.over({.patience = 70})) {}

    // What she wishes for may be brought to where it belongs, and to her as well.
    void addBrought(Character& who, const std::string& wish, const std::string& thing, const std::string& place, const Then& then,
                    Hint hint = Hint::Goal) {
        deeds.push_back({&who, wish, thing, place, then, hint});
        deeds.push_back({&who, wish, thing, &who, then});
    }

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
