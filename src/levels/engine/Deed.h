#pragma once

#include <functional>
#include <string>

class Character;

// Where a hint hand helps with a deed.
enum class Hint {
    None,
    Thing, // at what is to be taken, or tapped
    Goal,  // at where it goes, once it is carried
    Both
};

// In place of a thing: who wishes is carried herself. In place of a goal: it is brought to her, or she is
// tapped, wherever she is.
inline const std::string herself = "herself";

// How a wish is fulfilled: something is carried to where it belongs, or something is tapped. Every deed
// scores. What the player does next follows from the rows and from what stands ready, so zones and
// hint hands need no code of their own.
struct Deed {
    Character* who;
    std::string wish;
    std::string thing; // what is carried; nothing if `to` is just tapped
    std::string to;    // a child of the level, also inside another one: "chair1.baby1"
    std::function<void()> then;
    Hint hint = Hint::None;
    std::function<bool()> when = {}; // a condition besides the wish
    Character* fills = nullptr;      // whose bar fill it starts, if not that of who wishes
};
