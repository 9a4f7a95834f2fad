#pragma once

#include "levels/Level.h"

// The four levels of Pelloma: Quenby prepares a tea party with Mom, dresses up, and has her friends to tea.
class PellomaLevel : public Level {
protected:
    explicit PellomaLevel(const Rules& own)
        : Level(own.over({.seconds = 240, .dropTouches = true, .hint = Hint::Thing, .grades = {{3, 2, 1}}})) {}

    // A pet is heard now and then.
    void meow(const std::string& cat) {
        after(150, [=, this] {
            if (shows(cat, "normal"))
                send(cat, "meows", [=, this] {
                    if (shows(cat, "meows")) send(cat, "normal"); // else it has something better to do
                });
            meow(cat);
        });
    }

    Character quenby_{*this, {.name = "quenby"}};
    Character mom_{*this, {.name = "mom", .voice = "MOM*", .bubble = "bubble2", .hand = "hand2", .patience = 0}};
};
