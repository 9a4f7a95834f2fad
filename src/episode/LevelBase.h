#pragma once

#include "episode/Episode.h"
#include "stage/Clip.h"

// What every level is to the episode: a clip that is made for the current level on the stage and then
// told to begin. Pointer and frame events reach it as they reach every clip.
class LevelBase : public Clip {
public:
    LevelBase() { dressed = true; }

    // Before `init`: what all levels do first.
    virtual void prepare() {}
    virtual void init() {}

    // The pause screen is about to come over a picture of the level: what follows the pointer hides.
    virtual void onPause() {}

    // The running episode above the level, from its making on, and until the story has run to its end that left it.
    Episode& episode() const {
        if (Episode* running = above<Episode>()) episode_ = running;
        return *episode_;
    }

private:
    mutable Episode* episode_ = nullptr;
};
