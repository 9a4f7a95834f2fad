#pragma once

#include "levels/Deed.h"

// A wish for which the pointer moves to and fro over something. So many moves make a step, and a tap makes one after the
// other; the wish lasts until a step calls `grant`, or asks for something else.
struct Rub {
    Character* who;
    std::string wish;
    std::string thing; // what is carried meanwhile, which such a tap does not put down; or ""
    Target over;
    int moves;
    Then step;
    std::function<bool()> when = {};
    int counted = 0;
};
