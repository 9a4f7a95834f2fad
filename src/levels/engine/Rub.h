#pragma once

#include <functional>
#include <string>

class Character;

// A wish that is fulfilled by moving the pointer to and fro over something.
struct Rub {
    Character* who;
    std::string wish;
    std::string thing; // what is carried meanwhile, and where her hint hand helps; or nothing
    std::string over;  // or `herself`
    int moves;         // that make a step
    std::function<void()> step;
    int counted = 0;
};
