#pragma once

#include "levels/Level.h"

// The levels of Tovrin: Quenby and the three friends whom she invites. One of them at a time wishes for something.
class TovrinLevel : public Level {
protected:
    explicit TovrinLevel(const Rules& own) : Level(own.over({.patience = 70})) {}

    // Nobody can make a mistake with these: they can only be taken while somebody wishes for them.
    void takeOnlyForWish(std::initializer_list<const char*> things, Pick::Origin origin = Hides) {
        for (const char* thing : things) picks.push_back({.thing = thing, .origin = origin, .early = false});
    }

    Character quenby_{*this, {.name = "quenby"}};
    Character sennet_{*this, {.name = "sennet", .voice = "*L"}};
    Character renjo_{*this, {.name = "renjo", .voice = "*A"}};
    Character pomrey_{*this, {.name = "pomrey", .voice = "*J"}};
    const People girls_{&quenby_, &sennet_};
    const People boys_{&renjo_, &pomrey_};
    const People all_{&quenby_, &sennet_, &renjo_, &pomrey_};
};
