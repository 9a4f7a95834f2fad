#pragma once

#include <fstream>

#include "stage/Machine.h"

struct SDL_Cursor;

// The machine that the game really runs on. A window must be there first.
class SdlMachine : public Machine {
public:
    SdlMachine();

    std::string processor() const override;
    int screenWidth() const override;
    int screenHeight() const override;
    Orientation orientation() const override;
    bool openPage(const std::string& address) override;
    bool hasTracker() const override { return screenViews_.is_open(); }
    void track(const std::string& screenView) override;
    void keepAwake() override;
    void quit() override { quitting_ = true; }
    void showPointer(PointerLook look) override;

    bool quitting() const { return quitting_; }

private:
    std::ofstream screenViews_;
    // SDL frees them when it ends.
    SDL_Cursor* arrow_;
    SDL_Cursor* hand_;
    bool quitting_ = false;
};
