#pragma once

#include <functional>
#include <memory>
#include <unordered_map>

#include "pictures/Shapes.h"
#include "platform/Raster.h"

// A texture for each of those who move. It is filled anew whenever its owner looks different, as making a new one
// takes longer.
class LiveTextures {
public:
    struct Texture {
        SdlPointer<SDL_Texture> image; // at least as large as what is seen of it
        int room[2] = {0, 0};
        int width = 0;
        int height = 0;
        Point origin;
        std::shared_ptr<const Shapes> shapes;
        Matrix shape;
        long filled = 0; // in which frame
        long used = 0;
    };

    explicit LiveTextures(SDL_Renderer* renderer) : renderer_(renderer) {}

    const Texture& find(const void* who, const std::shared_ptr<const Shapes>& shapes, const Matrix& shape,
                        const std::function<Raster()>& draw);

    // Lets go of those who have left.
    void nextFrame();
    void clear() { textures_.clear(); }

private:
    void fill(Texture& texture, const Raster& raster) const;

    SDL_Renderer* renderer_;
    std::unordered_map<const void*, Texture> textures_;
    long frame_ = 1;
};
