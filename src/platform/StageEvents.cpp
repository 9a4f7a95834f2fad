/*
 * Turns SDL events into calls on the stage, with positions converted to stage units. Each event
 * enters by take(), which first settles whether finger or mouse is in use and whether the player
 * is here, then hands on the press, move, key or window change. Of several fingers one is
 * followed, by its id in finger_. The constructor and each change of orientation tell SDL to which
 * sides the picture may turn.
 */
#include "platform/StageEvents.h"

#include <string>

StageEvents::StageEvents(Stage& stage, SDL_Window* window) : stage_(stage), window_(window) { limitTurns(); }

void StageEvents::take(const SDL_Event& event) {
    // Window tells SDL not to make mouse events out of touches or the reverse, so each event names
    // the real device. The activation below comes before the switch because activate() resets
    // finger_: done later, it would forget a finger that has just come down.
    if (event.type == SDL_FINGERDOWN) stage_.finger = true;
    if (event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_MOUSEMOTION) stage_.finger = false;
    // Whoever presses is here, also on systems that give no window the focus.
    if (event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_FINGERDOWN) activate(true);
    switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT) stage_.down(place(event.button.x, event.button.y));
        break;
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) stage_.up(place(event.button.x, event.button.y));
        break;
    case SDL_MOUSEMOTION: stage_.move(place(event.motion.x, event.motion.y)); break;
    case SDL_FINGERDOWN:
    case SDL_FINGERUP:
    case SDL_FINGERMOTION: takeFinger(event.tfinger); break;
    case SDL_KEYDOWN:
        if (event.key.repeat == 0 && (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK))
            stage_.backKey();
        break;
    case SDL_WINDOWEVENT: takeWindow(event.window); break;
    case SDL_APP_WILLENTERBACKGROUND: activate(false); break;
    case SDL_APP_DIDENTERFOREGROUND: activate(true); break;
    case SDL_DISPLAYEVENT:
        if (event.display.event == SDL_DISPLAYEVENT_ORIENTATION) limitTurns();
        break;
    default: break;
    }
}

void StageEvents::takeWindow(const SDL_WindowEvent& event) {
    switch (event.event) {
    case SDL_WINDOWEVENT_FOCUS_LOST:
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN: activate(false); break;
    case SDL_WINDOWEVENT_FOCUS_GAINED: activate(true); break;
    default: break;
    }
}

void StageEvents::takeFinger(const SDL_TouchFingerEvent& event) {
    const Point at{event.x * stageBox.width, event.y * stageBox.height};
    if (event.type == SDL_FINGERDOWN) {
        // A newer finger takes over without an up() for the older one, whose later moves and lift
        // no longer match.
        finger_ = event.fingerId;
        stage_.down(at);
    } else if (finger_ == event.fingerId) {
        if (event.type == SDL_FINGERMOTION) {
            stage_.move(at);
        } else {
            finger_.reset();
            stage_.up(at);
        }
    }
}

void StageEvents::activate(bool active) {
    // Losing a window can send several events in a row; the stage hears of the first.
    if (active == active_) return;
    active_ = active;
    finger_.reset(); // nobody may tell when it is lifted
    if (active)
        stage_.activate();
    else
        stage_.deactivate();
}

// The system turns the picture by itself, but only to sides that it was told before.
void StageEvents::limitTurns() const {
    std::string sides;
    if (stage_.mayTurn(Orientation::Upright)) sides += "Portrait ";
    if (stage_.mayTurn(Orientation::UpsideDown)) sides += "PortraitUpsideDown ";
    if (stage_.mayTurn(Orientation::TurnedLeft)) sides += "LandscapeLeft ";
    if (stage_.mayTurn(Orientation::TurnedRight)) sides += "LandscapeRight ";
    SDL_SetHint(SDL_HINT_ORIENTATIONS, sides.c_str());
}

Point StageEvents::place(int x, int y) const {
    // Mouse positions come in window units, not in the pixels of a dense screen: x 400 in a window
    // 800 wide is half the stage's width.
    int width = 1;
    int height = 1;
    SDL_GetWindowSize(window_, &width, &height);
    return {x * stageBox.width / width, y * stageBox.height / height};
}
