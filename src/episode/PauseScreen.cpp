#include "episode/PauseScreen.h"

#include "episode/Host.h"
#include "stage/Stage.h"

void PauseScreen::created() {
    stage().showPointer(!hand());
    child("picture")->still = true;
    onEnter();
}

void PauseScreen::onEnter() {
    const Host* host = above<Host>();
    visible = !host || !host->asks();
    moveHand();
}

Ref PauseScreen::hand() const {
    const Ref hand = child("bigHand");
    return hand ? hand : child("bighand");
}

void PauseScreen::moveHand() const {
    const Point here = fromStage(stage().pointer());
    hand()->x = here.x;
    hand()->y = here.y;
    hand()->visible = !stage().finger;
}
