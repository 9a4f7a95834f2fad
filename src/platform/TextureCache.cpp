#include "platform/TextureCache.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr std::size_t screenfuls = 8; // of textures that are kept
constexpr long memory = 250;          // frames after which a wish is forgotten

// Whether the two shapes put every corner of the box on the same pixel.
bool same(const Matrix& one, const Matrix& other, const Box& box) {
    // Both maps are linear, so agreement within half a pixel at the four corners holds for
    // everything between them.
    for (const double x : {box.x, box.x + box.width})
        for (const double y : {box.y, box.y + box.height}) {
            const Point p = one * Point{x, y};
            const Point q = other * Point{x, y};
            if (std::abs(p.x - q.x) > 0.5 || std::abs(p.y - q.y) > 0.5) return false;
        }
    return true;
}

// Whether the one looks well when it is stretched to the other, up to `most` times its size.
bool near(const Matrix& one, const Matrix& other, double most) {
    // Leads from the one's pixels to the other's. A texture of scale 1 that is wanted at 1.5 gives
    // factors of 1.5, which pass a limit of 1.8. Slanted shapes fail by b and c, mirrored ones by
    // a negative factor.
    const Matrix way = other * one.inverse();
    const auto slight = [most](double factor) { return factor > 0.6 && factor < most; };
    return slight(way.a) && slight(way.d) && std::abs(way.b) < 0.01 && std::abs(way.c) < 0.01;
}

bool isOpaque(const SDL_Surface& surface) {
    for (int y = 0; y < surface.h; ++y) {
        // Alpha is the top byte, so a pixel below 0xff000000 is not fully opaque.
        const auto* row = reinterpret_cast<const Uint32*>(static_cast<const char*>(surface.pixels) + y * surface.pitch);
        if (std::any_of(row, row + surface.w, [](Uint32 pixel) { return pixel < 0xff000000; })) return false;
    }
    return true;
}

} // namespace

const TextureCache::Texture& TextureCache::find(const std::string& what, const Box& box, const Matrix& shape,
                                                const std::function<Raster()>& draw) {
    Entry& entry = entries_[what];
    auto found = std::find_if(entry.textures.begin(), entry.textures.end(),
                              [&](const Texture& texture) { return same(texture.shape, shape, box); });
    if (found == entry.textures.end()) {
        // What had another new size just a frame ago is moving: nobody sees that it is less sharp.
        const bool moves = !entry.wishes.empty() && entry.wishes.back().frame == frame_ - 1;
        found = std::find_if(entry.textures.begin(), entry.textures.end(),
                             [&](const Texture& texture) { return near(texture.shape, shape, moves ? 4 : 1.8); });
        if (found == entry.textures.end() || askedBefore(entry, box, shape)) {
            entry.textures.push_front(texture(draw()));
            found = entry.textures.begin();
            found->shape = shape;
        }
    }
    found->used = frame_;
    return *found;
}

bool TextureCache::askedBefore(Entry& entry, const Box& box, const Matrix& shape) {
    std::erase_if(entry.wishes, [this](const Wish& wish) { return wish.frame < frame_ - memory; });
    // A wish keeps the frame in which it was first noted, so that a picture shown twice in one
    // frame does not pass for one asked again.
    for (const Wish& wish : entry.wishes)
        if (same(wish.shape, shape, box)) return wish.frame < frame_;
    entry.wishes.push_back({shape, frame_});
    return false;
}

TextureCache::Texture TextureCache::texture(const Raster& raster) const {
    Texture made;
    made.made = frame_;
    // Nothing to see is kept too, with no image and 0 bytes, so that it is not drawn anew each
    // time.
    if (!raster.surface) return made;
    const SDL_Surface& surface = *raster.surface;
    made.width = surface.w;
    made.height = surface.h;
    made.origin = raster.origin;
    made.bytes = static_cast<std::size_t>(surface.w) * surface.h * 4;

    // Opaque pictures, the backgrounds above all, are copied without blending.
    made.opaque = isOpaque(surface);
    made.image.reset(SDL_CreateTexture(renderer_, made.opaque ? SDL_PIXELFORMAT_RGB888 : SDL_PIXELFORMAT_ARGB8888,
                                       SDL_TEXTUREACCESS_STATIC, surface.w, surface.h));
    SDL_UpdateTexture(made.image.get(), nullptr, surface.pixels, surface.pitch);
    SDL_SetTextureScaleMode(made.image.get(), SDL_ScaleModeLinear);
    return made;
}

template <class Leaves>
void TextureCache::drop(Leaves leaves) {
    for (auto& [what, entry] : entries_) entry.textures.remove_if(leaves);
    std::erase_if(entries_, [](const auto& entry) { return entry.second.textures.empty(); });
}

void TextureCache::nextFrame(int width, int height) {
    // After a change of size, older textures get two frames to be used in. If it comes while
    // frame_ is 10, resized_ is 11; at the call where frame_ is 12, those made before 11 and not
    // used in 12 go.
    if (resized_ != 0 && frame_ > resized_) {
        drop([this](const Texture& texture) { return texture.made < resized_ && texture.used < frame_; });
        resized_ = 0;
    }
    if (width != width_ || height != height_) resized_ = frame_ + 1;
    width_ = width;
    height_ = height;

    std::size_t bytes = 0;
    for (const auto& [what, entry] : entries_)
        for (const Texture& texture : entry.textures) bytes += texture.bytes;
    const std::size_t room = screenfuls * width * height * 4;
    if (bytes > room) {
        std::vector<const Texture*> oldestFirst;
        for (const auto& [what, entry] : entries_)
            for (const Texture& texture : entry.textures) oldestFirst.push_back(&texture);
        std::sort(oldestFirst.begin(), oldestFirst.end(),
                  [](const Texture* one, const Texture* other) { return one->used < other->used; });
        long lastDropped = 0;
        for (const Texture* texture : oldestFirst) {
            if (bytes <= room || texture->used == frame_) break;
            bytes -= texture->bytes;
            lastDropped = texture->used;
        }
        // Whatever was last used in the same frame as the last one counted goes with it, so more
        // than needed may leave. What the frame just ended has used stays.
        drop([lastDropped](const Texture& texture) { return texture.used <= lastDropped; });
    }
    ++frame_;
}
