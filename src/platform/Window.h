#pragma once

#include <memory>
#include <string>

#include "platform/FontFiles.h"

class SdlMachine;
class Stage;

// The game's window. It can have any size; the stage is stretched over it.
class Window {
public:
    // Throws std::runtime_error if there is no display.
    explicit Window(const std::string& title);
    ~Window();

    // Plays until the window is closed or the machine is asked to quit.
    void run(Stage& stage, SdlMachine& machine, const FontFiles& fonts);

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
