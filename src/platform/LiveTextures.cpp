/*
 * Keeps one texture per key and draws it again only when its shapes or their matrix have changed.
 * The frame number ties it together: it tells whether a key was already used in this frame, when a
 * texture was last filled, and which ones have gone unused long enough to be dropped.
 */
#include "platform/LiveTextures.h"

#include <algorithm>

namespace {

constexpr int spare = 32; // pixels, so that a wider gesture needs no new texture
constexpr long memory = 25; // frames

bool same(const Matrix& one, const Matrix& other) {
    return one.a == other.a && one.b == other.b && one.c == other.c && one.d == other.d;
}

} // namespace

const LiveTextures::Texture& LiveTextures::find(const void* who, const std::shared_ptr<const Shapes>& shapes,
                                                const Matrix& shape, const std::function<Raster()>& draw) {
    Texture& texture = textures_[who];
    const bool isTaken = texture.used == frame_;
    texture.used = frame_;
    // Shapes are compared by address, which is reliable because the texture shares ownership: no
    // new shapes can take that address meanwhile.
    if (texture.shapes == shapes && same(texture.shape, shape)) return texture;
    // Seen twice in this frame, and in two ways: the other one has a key of its own, too.
    if (isTaken) return find(static_cast<const char*>(who) + 2, shapes, shape, draw);
    texture.filled = frame_;
    texture.shapes = shapes;
    texture.shape = shape;
    if (const Raster raster = draw(); raster.surface) fill(texture, raster);
    return texture;
}

void LiveTextures::fill(Texture& texture, const Raster& raster) const {
    const SDL_Surface& surface = *raster.surface;
    texture.width = surface.w;
    texture.height = surface.h;
    texture.origin = raster.origin;
    if (!texture.image || surface.w > texture.room[0] || surface.h > texture.room[1]) {
        // Room never shrinks: a drawing of 100 by 50 gets 132 by 82, and one of 140 by 60 after it
        // 172 by 92.
        texture.room[0] = std::max(texture.room[0], surface.w + spare);
        texture.room[1] = std::max(texture.room[1], surface.h + spare);
        texture.image.reset(SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STREAMING,
                                              texture.room[0], texture.room[1]));
    }
    const SDL_Rect part{0, 0, surface.w, surface.h};
    SDL_UpdateTexture(texture.image.get(), &part, surface.pixels, surface.pitch);
}

void LiveTextures::nextFrame() {
    // A texture last used in frame 10 goes at the end of frame 36.
    std::erase_if(textures_, [this](const auto& entry) { return entry.second.used < frame_ - memory; });
    ++frame_;
}
