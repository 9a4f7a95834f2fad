#pragma once

#include <string>

#include "levels/People.h"

class Level;

// The pop-ups in the middle and at the end of a level, with their buttons, and the pause button.
class PopUps {
public:
    explicit PopUps(Level& level) : level_(level) {}

    bool press(const std::string& button); // false if it is none of theirs
    bool isButton(const std::string& name) const;

    void callTaskUp(Then then);
    void showLevelUp();
    void showStars();

    bool isTask = false; // the one in mid-level is up, and all rests behind it

private:
    void pause();
    void leaveTaskUp();
    int grade() const; // 0 is the best one

    Level& level_;
    Then afterTask_;
    int ticks_ = 0;
};
