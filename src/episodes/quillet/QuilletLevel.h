#pragma once

#include "levels/Level.h"

// The four levels of Quillet: Quenby, and the friend who comes to her party.
class QuilletLevel : public Level {
protected:
    explicit QuilletLevel(const Rules& own) : Level(own.over({.bubbleDelay = 8, .happyPause = 40})) {}

    // She asks for juice with "openCap": out of the jug on the table, which looks so when it is open, and so afterwards.
    // `served`: as she begins to drink.
    void addJuice(Character& who, const std::string& open, const std::string& left, Then served);

    Character quenby_{*this, {.name = "quenby"}};
    Character friend_{*this, {.name = "friend", .voice = "*1", .bubble = "bubble2", .hand = "hand2", .patience = 90}};
    const People both_{&quenby_, &friend_};
};
