#pragma once

#include <cstddef>
#include <functional>
#include <list>
#include <string>
#include <unordered_map>
#include <vector>

#include "platform/Raster.h"

// Keeps what was drawn in pixels as textures, so that each size is drawn once.
//
// A size that passes (a pop-up that grows) is not worth drawing: the first time that it is asked for, a
// near one stands in for it and is stretched. What is asked for again rests or comes back, and gets a
// texture of its own.
class TextureCache {
public:
    struct Texture {
        SdlPointer<SDL_Texture> image; // none if nothing is to be seen
        int width = 0;
        int height = 0;
        Point origin;
        bool opaque = false;
        Matrix shape; // from own units to pixels, without the place
        std::size_t bytes = 0;
        long made = 0;
        long used = 0;
    };

    explicit TextureCache(SDL_Renderer* renderer) : renderer_(renderer) {}

    // `what` stands for everything but the shape; `box` is the part of its own units that it fills.
    const Texture& find(const std::string& what, const Box& box, const Matrix& shape,
                        const std::function<Raster()>& draw);

    // A new frame of this many pixels. Lets go of what no longer fits, and of the textures that were
    // not used for the longest time when there are too many.
    void nextFrame(int width, int height);

    void clear() { entries_.clear(); }

private:
    struct Wish {
        Matrix shape;
        long frame;
    };
    struct Entry {
        std::list<Texture> textures;
        std::vector<Wish> wishes;
    };

    bool askedBefore(Entry& entry, const Box& box, const Matrix& shape);
    Texture texture(const Raster& raster) const;
    template <class Leaves>
    void drop(Leaves leaves);

    SDL_Renderer* renderer_;
    std::unordered_map<std::string, Entry> entries_;
    long frame_ = 1;
    int width_ = 0;
    int height_ = 0;
    long resized_ = 0;
};
