#pragma once

#include <SDL.h>

#include <optional>

#include "stage/Stage.h"

// Passes on to the stage what happens to a window and to the whole device.
class StageEvents {
public:
    // The stage is active, and knows it.
    StageEvents(Stage& stage, SDL_Window* window);

    void take(const SDL_Event& event);
    // Whether the player is here, and not in another window.
    bool active() const { return active_; }

private:
    void takeWindow(const SDL_WindowEvent& event);
    void takeFinger(const SDL_TouchFingerEvent& event);
    void activate(bool active);
    void limitTurns() const;
    Point place(int x, int y) const;

    Stage& stage_;
    SDL_Window* window_;
    bool active_ = true;
    std::optional<SDL_FingerID> finger_; // the one that plays, which is the newest: others may rest on the screen
};
