#pragma once

#include "episode/Screen.h"

// The win and the lose screen: they show the score, and after a while the shell's menu comes back.
class EndScreen : public Screen {
public:
    using Screen::Screen;

protected:
    void created() override;
    void onEnter() override;

private:
    int winCounter_ = 0;
};
