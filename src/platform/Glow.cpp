/*
 * Makes a rim of light from the opacity of a drawing. The top byte of each pixel is copied into a
 * larger field with an empty margin, the field is softened along its rows and columns, and what
 * comes out is the opacity of a surface in one colour. The origin moves by the margin, so both
 * line up when laid at the same point.
 */
#include "platform/Glow.h"

#include <algorithm>
#include <vector>

namespace {

// Softens one row or column: each value becomes the mean of those up to `reach` around it.
void soften(std::uint8_t* first, int count, int step, int reach, std::vector<std::uint8_t>& before) {
    // Copied first, as the running sum still needs old values that the loop has overwritten.
    for (int i = 0; i < count; ++i) before[i] = first[i * step];
    int sum = 0;
    for (int i = 0; i < std::min(reach, count); ++i) sum += before[i];
    for (int i = 0; i < count; ++i) {
        // What lies beyond the ends counts as zero: with a reach of 1, the row 0 90 90 becomes 30
        // 60 60.
        if (i + reach < count) sum += before[i + reach];
        if (i - reach > 0) sum -= before[i - reach - 1];
        first[i * step] = static_cast<std::uint8_t>(sum / (2 * reach + 1));
    }
}

} // namespace

Raster glowAround(const Raster& drawing, Colour colour, int rim) {
    const SDL_Surface& inner = *drawing.surface;
    const int width = inner.w + 2 * rim;
    const int height = inner.h + 2 * rim;
    std::vector<std::uint8_t> light(static_cast<std::size_t>(width) * height);
    for (int y = 0; y < inner.h; ++y) {
        const auto* row = reinterpret_cast<const Uint32*>(static_cast<const char*>(inner.pixels) + y * inner.pitch);
        for (int x = 0; x < inner.w; ++x)
            light[static_cast<std::size_t>(y + rim) * width + x + rim] = static_cast<std::uint8_t>(row[x] >> 24);
    }

    std::vector<std::uint8_t> before(std::max(width, height));
    // Two passes carry light twice this far: a rim of 8 gives a reach of 4, and the light fades
    // out where the margin ends.
    const int reach = std::max(1, rim / 2);
    for (int pass = 0; pass < 2; ++pass) {
        for (int y = 0; y < height; ++y) soften(&light[static_cast<std::size_t>(y) * width], width, 1, reach, before);
        for (int x = 0; x < width; ++x) soften(&light[x], height, width, reach, before);
    }

    SdlPointer<SDL_Surface> surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
    const Uint32 tint = colour.red << 16 | colour.green << 8 | colour.blue;
    for (int y = 0; y < height; ++y) {
        auto* row = reinterpret_cast<Uint32*>(static_cast<char*>(surface->pixels) + y * surface->pitch);
        // Strong at the outline itself, where softening has left half of the light.
        for (int x = 0; x < width; ++x)
            row[x] = static_cast<Uint32>(std::min(255, 2 * light[static_cast<std::size_t>(y) * width + x])) << 24 | tint;
    }
    return {std::move(surface), {drawing.origin.x + rim, drawing.origin.y + rim}};
}
