/*
 * Answers the game's questions about the device and carries out its requests through SDL. Size and
 * orientation are asked of the first display at each call, and nothing is kept. Screen views go to
 * a file that the constructor opens.
 */
#include "platform/SdlMachine.h"

#include <SDL.h>

#include <cstdlib>
#include <iostream>

#include "platform/WebAddress.h"

namespace {

SDL_DisplayMode screen() {
    SDL_DisplayMode mode{};
    SDL_GetDesktopDisplayMode(0, &mode);
    return mode;
}

} // namespace

SdlMachine::SdlMachine()
    : arrow_(SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_ARROW)), hand_(SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_HAND)) {
    // Unset or empty, it leaves the file closed; hasTracker() is then false, and SWCClass::track()
    // skips the call. Earlier lines stay, as the file is appended to.
    const char* file = std::getenv("FESTWYN_SCREEN_VIEWS");
    if (!file || !*file) return;
    screenViews_.open(file, std::ios::app);
    if (!screenViews_) std::cerr << "Screen views are not recorded: " << file << " can not be written.\n";
}

std::string SdlMachine::processor() const {
#if defined(__arm__) || defined(__aarch64__)
    return "ARM";
#else
    return "x86";
#endif
}

int SdlMachine::screenWidth() const { return screen().w; }

int SdlMachine::screenHeight() const { return screen().h; }

Orientation SdlMachine::orientation() const {
    switch (SDL_GetDisplayOrientation(0)) {
    case SDL_ORIENTATION_LANDSCAPE: return Orientation::TurnedLeft;
    case SDL_ORIENTATION_LANDSCAPE_FLIPPED: return Orientation::TurnedRight;
    case SDL_ORIENTATION_PORTRAIT_FLIPPED: return Orientation::UpsideDown;
    default: return Orientation::Upright;
    }
}

// An address that isWebAddress() turns down never reaches SDL; false lets SWCClass::openPage() try
// the next one.
bool SdlMachine::openPage(const std::string& address) {
    return isWebAddress(address) && SDL_OpenURL(address.c_str()) == 0;
}

// Flushes each line, so that it does not wait in a buffer.
void SdlMachine::track(const std::string& screenView) { screenViews_ << screenView << std::endl; }

void SdlMachine::keepAwake() { SDL_DisableScreenSaver(); }

void SdlMachine::showPointer(PointerLook look) {
    SDL_ShowCursor(look == PointerLook::Hidden ? SDL_DISABLE : SDL_ENABLE);
    if (look != PointerLook::Hidden) SDL_SetCursor(look == PointerLook::Hand ? hand_ : arrow_);
}
