#pragma once

#include <functional>
#include <string>

class Character;

// A wish that is fulfilled by moving the pointer to and fro over something.
struct Rub {
    Character* who;
    std::string wish;
    std::string thing; // what is carried meanwhile, and where her hint hand helps; or nothing
    std::string over;
    int moves;         // that make a step
    std::function<void()> step;
    std::function<bool()> when = {}; // a condition besides the wish
    int counted = 0;
};
