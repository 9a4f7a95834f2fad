#pragma once

#include "levels/Level.h"

// The levels of Kestova: Quenby and her three friends.
class KestovaLevel : public Level {
protected:
    explicit KestovaLevel(const Rules& own) : Level(own.over({.seconds = 240})) {}

    // An icon comes into view, and with it a wish; its row leads on.
    void offerWay(Then wish);
    void takeWay(Then then);
    // A wave rolls over the stage, and behind it another of its frames appears.
    void rollTo(const std::string& frame, Then then);

    Character quenby_{*this, {.name = "quenby"}};
    Character lusette_{*this, {.name = "lusette", .voice = "A*", .bubble = "bubble2", .patience = 70}};
    Character varra_{*this, {.name = "varra", .voice = "E*", .bubble = "bubble3", .patience = 70}};
    Character marvy_{*this, {.name = "marvy", .voice = "K*", .bubble = "bubble4", .patience = 70}};
    const People all_{&quenby_, &lusette_, &varra_, &marvy_};
};
