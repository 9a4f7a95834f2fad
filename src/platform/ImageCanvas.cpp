/*
 * Runs an SdlCanvas on a software renderer whose target is a surface in memory. A picture is
 * begun, drawn on the canvas it returns, and drawn into the surface by end(), which save() calls
 * itself before writing.
 */
#include "platform/ImageCanvas.h"

#include <SDL_image.h>

#include <stdexcept>

#include "platform/SdlPointers.h"

struct ImageCanvas::Memory {
    Memory(int width, int height)
        : surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGB888)),
          renderer(surface ? SDL_CreateSoftwareRenderer(surface.get()) : nullptr) {
        if (!renderer) throw std::runtime_error(std::string("can not draw a picture: ") + SDL_GetError());
    }

    // Declared before the renderer that draws into it, so that it is freed after it.
    SdlPointer<SDL_Surface> surface;
    SdlPointer<SDL_Renderer> renderer;
};

ImageCanvas::ImageCanvas(int width, int height, const FontFiles& fonts, const Box& stage)
    : memory_(std::make_unique<Memory>(width, height)), canvas_(memory_->renderer.get(), fonts, stage) {}

ImageCanvas::~ImageCanvas() = default;

Canvas& ImageCanvas::begin() {
    canvas_.begin();
    SDL_SetRenderDrawColor(memory_->renderer.get(), 255, 255, 255, 255);
    SDL_RenderClear(memory_->renderer.get());
    return canvas_;
}

void ImageCanvas::end() {
    canvas_.end(true);
    // SDL may hold drawing commands back; the surface must have them before it is read.
    SDL_RenderFlush(memory_->renderer.get());
}

void ImageCanvas::save(const std::string& file) {
    end();
    if (IMG_SavePNG(memory_->surface.get(), file.c_str()) != 0)
        throw std::runtime_error("can not write " + file + ": " + SDL_GetError());
}
