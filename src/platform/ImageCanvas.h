#pragma once

#include <memory>
#include <string>

#include "platform/SdlCanvas.h"

struct SDL_Surface;

// Draws in memory, without a window, what can then be saved as a picture.
class ImageCanvas {
public:
    // In pixels; `stage` is what is seen, in stage units.
    ImageCanvas(int width, int height, const FontFiles& fonts, const Box& stage);
    ~ImageCanvas();

    // An empty white picture to draw on.
    Canvas& begin();
    // Draws it now.
    void end();

    // As a PNG; throws std::runtime_error if the file can not be written.
    void save(const std::string& file);

private:
    struct Memory;
    std::unique_ptr<Memory> memory_;
    SdlCanvas canvas_;
};
