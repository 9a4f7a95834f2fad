#pragma once

#include "episode/Screen.h"

// Lies over a picture of the level, and gives way to a question. Where it has a hand, that takes the place of the
// system pointer.
class PauseScreen : public Screen {
public:
    PauseScreen() : Screen(ScreenKind::Pause) {}

protected:
    void created() override;
    void onEnter() override;

private:
    Ref hand() const;
    void moveHand() const;
};
