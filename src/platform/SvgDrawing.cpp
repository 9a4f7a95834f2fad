#include "platform/SvgDrawing.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <sstream>

namespace {

// Keeps an edge that lies on a pixel's border, but for rounding, from taking up one more pixel.
constexpr double slack = 0.01;

} // namespace

Raster drawSvg(const std::string& svg, const Box& box, const Matrix& shape) {
    const Box bounds = shape * box;
    const double left = std::floor(bounds.x + slack);
    const double top = std::floor(bounds.y + slack);
    const int width = std::max(1, static_cast<int>(std::ceil(bounds.x + bounds.width - slack) - left));
    const int height = std::max(1, static_cast<int>(std::ceil(bounds.y + bounds.height - slack) - top));

    // The document becomes a group in a document of ours that is as large as the pixels. So every
    // shape comes out crisp, and the ratio need not be kept.
    const std::size_t start = svg.find("<svg");
    const std::size_t end = svg.rfind("</svg>");
    if (start == std::string::npos || end == std::string::npos) return {};
    std::ostringstream document;
    document << "<svg viewBox=\"0 0 " << width << ' ' << height << "\" width=\"" << width << "\" height=\"" << height
             << "\"><g transform=\"matrix(" << shape.a << ' ' << shape.b << ' ' << shape.c << ' ' << shape.d << ' '
             << -left << ' ' << -top << ")\"><g" << svg.substr(start + 4, end - start - 4) << "</g></g></svg>";
    const std::string text = document.str();

    SDL_RWops* stream = SDL_RWFromConstMem(text.data(), static_cast<int>(text.size()));
    const SdlPointer<SDL_Surface> drawn(IMG_LoadSizedSVG_RW(stream, width, height));
    SDL_RWclose(stream);
    if (!drawn) return {};
    return {SdlPointer<SDL_Surface>(SDL_ConvertSurfaceFormat(drawn.get(), SDL_PIXELFORMAT_ARGB8888, 0)),
            {-left, -top}};
}
