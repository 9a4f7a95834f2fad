#pragma once

#include "episodes/amberlo/AmberloLevel.h"

// A morning at school: a short film.
class Step3_Amberlo : public AmberloLevel {
public:
    Step3_Amberlo() : AmberloLevel({.seconds = 0}) {}

protected:
    void init() override {
        cue("AMB1");
        play("film", [this] { nextScene(); });
    }
};
