/*
 * Draws shapes with cairo straight into the pixels of an SDL surface and returns it with the place
 * of the drawing's origin in it. First the box is mapped to whole pixels, then paint replays the
 * shapes in order, and at last divide turns cairo's colours into SDL's. That last step has to wait
 * until cairo has finished, since both work on the same memory.
 */
#include "platform/Drawing.h"

#include <cairo/cairo.h>

#include <algorithm>
#include <cmath>
#include <memory>

namespace {

// Keeps an edge that lies on a pixel's border, but for rounding, from taking up one more pixel.
constexpr double slack = 0.01;

void choose(cairo_t* cairo, Ink ink, double opacity) {
    // Red is in bits 16 to 23, green in 8 to 15, blue in 0 to 7: 0x336699 gives 0.2, 0.4 and 0.6.
    const auto part = [ink](int shift) { return (ink >> shift & 0xff) / 255.0; };
    cairo_set_source_rgba(cairo, part(16), part(8), part(0), opacity);
}

void stroke(cairo_t* cairo, const Shapes::Style& style) {
    cairo_set_line_width(cairo, style.width);
    cairo_set_line_cap(cairo, style.ends == Shapes::Ends::Round    ? CAIRO_LINE_CAP_ROUND
                              : style.ends == Shapes::Ends::Square ? CAIRO_LINE_CAP_SQUARE
                                                                   : CAIRO_LINE_CAP_BUTT);
    cairo_set_line_join(cairo, style.corners == Shapes::Corners::Round   ? CAIRO_LINE_JOIN_ROUND
                               : style.corners == Shapes::Corners::Bevel ? CAIRO_LINE_JOIN_BEVEL
                                                                         : CAIRO_LINE_JOIN_MITER);
    // One length serves for dashes and gaps alike. For a solid line the count must be 0, as cairo
    // takes a pattern of nothing but zeros for an error.
    cairo_set_dash(cairo, &style.dash, style.dash > 0 ? 1 : 0, 0);
    choose(cairo, style.stroke, style.opacity);
    cairo_stroke(cairo);
}

void paint(cairo_t* cairo, const Shapes& shapes) {
    cairo_set_miter_limit(cairo, 4);
    // Both run on through all shapes, and a shape knows only its number of steps. So each step
    // must take exactly its own points, or everything after it is drawn from wrong ones.
    auto step = shapes.steps().begin();
    auto p = shapes.points().begin();
    for (const Shapes::Shape& shape : shapes.shapes()) {
        cairo_new_path(cairo);
        for (const auto end = step + static_cast<std::ptrdiff_t>(shape.steps); step != end; ++step) {
            switch (*step) {
            case Shapes::Step::Move:
                cairo_move_to(cairo, p->x, p->y);
                ++p;
                break;
            case Shapes::Step::Line:
                cairo_line_to(cairo, p->x, p->y);
                ++p;
                break;
            case Shapes::Step::Curve:
                cairo_curve_to(cairo, p[0].x, p[0].y, p[1].x, p[1].y, p[2].x, p[2].y);
                p += 3;
                break;
            case Shapes::Step::Close: cairo_close_path(cairo); break;
            }
        }
        const Shapes::Style& style = shape.style;
        if (style.fill != noInk) {
            cairo_set_fill_rule(cairo, style.evenOdd ? CAIRO_FILL_RULE_EVEN_ODD : CAIRO_FILL_RULE_WINDING);
            choose(cairo, style.fill, style.opacity);
            // Keeps the path for the stroke, which comes second and so lies over the fill.
            cairo_fill_preserve(cairo);
        }
        if (style.stroke != noInk) stroke(cairo, style);
    }
}

// Cairo's colours are multiplied by their alpha; SDL wants them as they are.
void divide(SDL_Surface& surface) {
    for (int y = 0; y < surface.h; ++y) {
        auto* row = reinterpret_cast<Uint32*>(static_cast<char*>(surface.pixels) + y * surface.pitch);
        for (int x = 0; x < surface.w; ++x) {
            const Uint32 pixel = row[x];
            const Uint32 alpha = pixel >> 24;
            // Nothing to divide by at 0, and nothing to change at 255.
            if (alpha == 0 || alpha == 255) continue;
            const auto part = [&](int shift) {
                // Half of alpha is added to round: 64 at alpha 128 becomes (16320 + 64) / 128 =
                // 128. The limit keeps a part from spilling into its neighbour.
                return std::min(255u, ((pixel >> shift & 0xff) * 255 + alpha / 2) / alpha) << shift;
            };
            row[x] = alpha << 24 | part(16) | part(8) | part(0);
        }
    }
}

} // namespace

Raster draw(const Shapes& shapes, const Box& box, const Matrix& shape, Edges edges) {
    const Box bounds = shape * box;
    // From 9.995 to 30.005 this gives 10 to 30, so 20 pixels; without the slack it would be 9 to
    // 31.
    const double left = std::floor(bounds.x + slack);
    const double top = std::floor(bounds.y + slack);
    const int width = std::max(1, static_cast<int>(std::ceil(bounds.x + bounds.width - slack) - left));
    const int height = std::max(1, static_cast<int>(std::ceil(bounds.y + bounds.height - slack) - top));
    SdlPointer<SDL_Surface> surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
    if (!surface) return {};

    // Declared after the surface and before the context, so that they are destroyed in the reverse
    // order and the pixels outlive both of cairo's objects.
    const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> target(
        cairo_image_surface_create_for_data(static_cast<unsigned char*>(surface->pixels), CAIRO_FORMAT_ARGB32, width,
                                            height, surface->pitch),
        cairo_surface_destroy);
    const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> cairo(cairo_create(target.get()), cairo_destroy);
    // The drawing's origin falls on (-left, -top) of the raster, the same offset that is returned.
    const cairo_matrix_t matrix{shape.a, shape.b, shape.c, shape.d, -left, -top};
    cairo_set_matrix(cairo.get(), &matrix);
    cairo_set_antialias(cairo.get(), edges == Edges::Quick ? CAIRO_ANTIALIAS_FAST : CAIRO_ANTIALIAS_DEFAULT);
    if (edges == Edges::Quick) cairo_set_tolerance(cairo.get(), 0.25);
    paint(cairo.get(), shapes);
    // Cairo keeps its first error and ignores what follows, so one question at the end covers all
    // calls above.
    if (cairo_status(cairo.get()) != CAIRO_STATUS_SUCCESS) return {};
    // Cairo may hold back drawing until it is flushed; only then may the pixels be touched
    // directly.
    cairo_surface_flush(target.get());
    divide(*surface);
    return {std::move(surface), {-left, -top}};
}
