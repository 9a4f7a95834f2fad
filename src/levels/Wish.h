#pragma once

#include <string>

#include "stage/Ref.h"

class Character;
class Level;

// What somebody wishes for, one thing at a time, and the bubble that shows it.
class Wish {
public:
    Wish(Level& level, const Character& who) : level_(level), who_(who) {}

    void ask(const std::string& what);    // in her bubble, after the bubble delay
    void expect(const std::string& what); // without a bubble
    void end();
    void hide();  // the bubble, until it is shown again
    void place(); // the bubble, where she is now
    bool tick();  // whether it has just come into view

    const std::string& what() const { return what_; } // "" if nothing
    bool isOpen() const { return state_ != State::None; }
    bool hasBubble() const { return isOpen() && state_ != State::Expected; }
    bool isSeen() const { return state_ == State::Shown || state_ == State::Expected; } // the player can meet it

private:
    enum class State {
        None,
        Due,   // its bubble is still to come
        Rises, // the bubble comes into view
        Shown,
        Expected
    };

    Ref bubble() const;
    void show();

    Level& level_;
    const Character& who_;
    std::string what_;
    State state_ = State::None;
    int delay_ = 0;
};
