/*
 * Lets one unique_ptr type own surfaces, textures, renderers and windows: the overload for the
 * pointer's type picks the SDL call that frees it.
 */
#pragma once

#include <SDL.h>

#include <memory>

// SDL's objects, freed with their owner.
struct SdlDeleter {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
    void operator()(SDL_Texture* texture) const { SDL_DestroyTexture(texture); }
    void operator()(SDL_Renderer* renderer) const { SDL_DestroyRenderer(renderer); }
    void operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
};

template <class T>
using SdlPointer = std::unique_ptr<T, SdlDeleter>;
