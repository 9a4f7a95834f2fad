#pragma once

#include "levels/Level.h"

// The four levels of Pelloma: Quenby prepares a tea party with Mom, dresses up, and has her friends to tea.
class PellomaLevel : public Level {
public:
    // A hand helps with every deed.
    void prepare() override {
        for (Deed& deed : deeds)
            if (deed.wish != "h_glue" && deed.wish != "h_tissue") deed.hint = Hint::Both;
        Level::prepare();
    }

protected:
    explicit PellomaLevel(const Rules& own) : Level(own.over({.seconds = 240, .dropTouches = true, .grades = {{3, 2, 1}}})) {}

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

    // Who comes or goes is seen walking.
    void comeIn(Character& who, const std::string& place, Then then) {
        who.settle(place);
        who.act("comes", "APPEAR", std::move(then));
    }
    void goOut(Character& who, Then then) {
        who.act("goes", "APPEAR", [&who, then = std::move(then)] {
            who.leave();
            then();
        });
    }

    Character quenby_{*this, {.name = "quenby"}};
    Character mom_{*this, {.name = "mom", .voice = "MOM*", .bubble = "bubble2", .hand = "hand2", .patience = 0}};
};
