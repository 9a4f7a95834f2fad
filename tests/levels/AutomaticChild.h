#pragma once

#include <string>
#include <vector>

#include "LevelGame.h"

// A child that plays a level by looking at it: which bubble stands ready, which picture is in it, where
// things stand. It knows the game only through the stage and its own presses.
class AutomaticChild {
public:
    // What it does when it sees something.
    struct Move {
        std::string sees;                 // "bubble giveTeddy": this bubble stands ready with this picture;
                                          // "bubble giveDress, door1 closed": several things at once;
                                          // "hand1": it is there
        std::vector<std::string> presses; // what is taken and where it goes, or what is tapped; "hand1":
                                          // where this hint hand points
    };

    AutomaticChild(LevelGame& game, std::vector<Move> moves) : game_(game), moves_(std::move(moves)) {}

    // So many of its presses in ten go anywhere, the pause button included.
    int mischief = 0;

    // Plays until the level has ended; whether it was won. Throws if the level never ends.
    bool play();
    // Plays until it sees this; false if the level has ended before.
    bool playUntil(const std::string& what);

    // What it has seen and acted on, in order.
    const std::vector<std::string>& done() const { return done_; }

private:
    void act();
    std::string carried();
    bool somethingFliesBack();
    bool sees(const std::string& what);
    bool sees(const std::string& clip, const std::string& look);
    void press(const std::string& path, bool isTaken);
    void pressAnywhere();
    Point spotOf(const std::string& path, bool isTaken);

    LevelGame& game_;
    std::vector<Move> moves_;
    std::vector<Move>::iterator now_ = moves_.begin(); // what it is about
    std::vector<std::string> done_;
    Random whim_{1};
};
