#pragma once

#include "levels/Level.h"

// The four levels of Orvelle: Quenby, Calira, Renjo and Corrin get ready for the pumpkin party, and celebrate it.
class OrvelleLevel : public Level {
protected:
    explicit OrvelleLevel(const Rules& own)
        : Level(own.over({.bubbleDelay = 3, .happyPause = 40, .barSteps = 3, .dropTouches = true, .bonus = 8, .swift = {{60, 30}}})) {}

    // What the cards show.
    void dressUp() {
        quenby_.wear("purple gown, orange witch hat, orange shoes");
        cira_.wear("bunny ears");
    }

    // Quenby works on it, and it changes under her hands.
    void work(const std::string& thing, const std::string& does, const std::string& into, Then then) {
        quenby_.act(does);
        change(thing, does, into, {[this] { quenby_.show("normal"); }, then});
    }
    Then works(const std::string& thing, const std::string& does, const std::string& into, Then then) {
        return [=, this] { work(thing, does, into, then); };
    }

    Character quenby_{*this, {.name = "quenby"}};
    Character cira_{*this, {.name = "cira", .voice = "J*", .bubble = "bubble2", .hand = "hand2"}};
};
