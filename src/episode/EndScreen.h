#pragma once

#include "episode/Screen.h"

// The win and the lose screen: they show the score, and after a while the shell's menu comes back.
class EndScreen : public Screen {
public:
    using Screen::Screen;

protected:
    void created() override;
    void onEnter() override;
    void onActivate() override { isActive_ = true; }
    void onDeactivate() override { isActive_ = false; }

private:
    int winCounter_ = 0;
    bool isActive_ = true; // nobody comes back to the game and finds it gone
};
