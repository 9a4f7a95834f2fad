#include "platform/SdlCanvas.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "platform/Drawing.h"
#include "platform/Glow.h"
#include "platform/LiveTextures.h"
#include "platform/TextureCache.h"
#include "platform/Writing.h"

namespace {

constexpr double glowWidth = 8; // in stage units

Uint8 alphaOf(const Paint& paint) { return static_cast<Uint8>(std::lround(255 * std::clamp(paint.opacity, 0.0, 1.0))); }

Matrix withoutPlace(Matrix matrix) {
    matrix.dx = matrix.dy = 0;
    return matrix;
}

double sizeOf(const Matrix& matrix) { return std::sqrt(std::abs(matrix.a * matrix.d - matrix.b * matrix.c)); }

std::string named(Colour colour) {
    return std::to_string(colour.red << 16 | colour.green << 8 | colour.blue);
}

SDL_FPoint pixel(Point p) { return {static_cast<float>(p.x), static_cast<float>(p.y)}; }

SDL_Rect pixels(const Box& box) {
    const int left = static_cast<int>(std::lround(box.x));
    const int top = static_cast<int>(std::lround(box.y));
    return {left, top, static_cast<int>(std::lround(box.x + box.width)) - left,
            static_cast<int>(std::lround(box.y + box.height)) - top};
}

} // namespace

SdlCanvas::SdlCanvas(SDL_Renderer* renderer, const FontFiles& fonts, const Box& stage)
    : renderer_(renderer), stage_(stage), writing_(std::make_unique<Writing>(fonts)),
      textures_(std::make_unique<TextureCache>(renderer)), living_(std::make_unique<LiveTextures>(renderer)) {
    begin();
}

SdlCanvas::~SdlCanvas() = default;

void SdlCanvas::begin() {
    int width = 0;
    int height = 0;
    SDL_GetRendererOutputSize(renderer_, &width, &height);
    const double scaleX = width / stage_.width;
    const double scaleY = height / stage_.height;
    toPixels_ = {scaleX, 0, 0, scaleY, -stage_.x * scaleX, -stage_.y * scaleY};
    output_ = {0, 0, static_cast<double>(width), static_cast<double>(height)};
    textures_->nextFrame(width, height);
    living_->nextFrame();
    clip(std::nullopt);
}

void SdlCanvas::renew() {
    textures_->clear();
    living_->clear();
}

int SdlCanvas::glowPixels() const { return static_cast<int>(std::lround(glowWidth * sizeOf(toPixels_))); }

bool SdlCanvas::isSeen(const Box& box, const Paint& paint) const {
    const double margin = paint.glow ? glowPixels() : 0;
    const Box bounds = toPixels_ * paint.where * box;
    return output_.meets({bounds.x - margin, bounds.y - margin, bounds.width + 2 * margin, bounds.height + 2 * margin});
}

void SdlCanvas::lay(const std::string& what, const Box& box, const Paint& paint, const Matrix& shape, Point at,
                    const std::function<Raster()>& draw) {
    const TextureCache::Texture& texture = textures_->find(what, box, shape, draw);
    if (!texture.image) return;
    const Matrix stretch = shape * texture.shape.inverse();
    const bool exact = std::abs(stretch.a - 1) * texture.width < 1 && std::abs(stretch.d - 1) * texture.height < 1;
    const double x = exact ? 1 : stretch.a;
    const double y = exact ? 1 : stretch.d;
    const SDL_Rect place{static_cast<int>(std::lround(at.x - texture.origin.x * x)),
                         static_cast<int>(std::lround(at.y - texture.origin.y * y)),
                         static_cast<int>(std::lround(texture.width * x)),
                         static_cast<int>(std::lround(texture.height * y))};
    const Uint8 alpha = alphaOf(paint);
    SDL_BlendMode usual;
    SDL_GetTextureBlendMode(texture.image.get(), &usual);
    if (alpha < 255) SDL_SetTextureBlendMode(texture.image.get(), SDL_BLENDMODE_BLEND);
    SDL_SetTextureAlphaMod(texture.image.get(), alpha);
    SDL_RenderCopy(renderer_, texture.image.get(), nullptr, &place);
    SDL_SetTextureBlendMode(texture.image.get(), usual);
}

void SdlCanvas::picture(const std::shared_ptr<const Picture>& picture, const Paint& paint) {
    // Pennants over the whole stage are not worth a texture as large as the stage.
    const Box& box = picture->drawn();
    if (!isSeen(box, paint)) return;
    const Matrix where = toPixels_ * paint.where;
    const Matrix shape = withoutPlace(where);
    const Point at = where * Point{};
    const auto draw = [&] { return ::draw(picture->shapes(), box, shape); };
    if (paint.glow)
        lay(picture->words() + " glows " + named(*paint.glow), box, paint, shape, at,
            [&] { return glowAround(draw(), *paint.glow, glowPixels()); });
    lay(picture->words(), box, paint, shape, at, draw);
}

void SdlCanvas::living(const void* who, const std::shared_ptr<const Shapes>& shapes, const Paint& paint) {
    if (!isSeen(shapes->box(), paint)) return;
    const Matrix where = toPixels_ * paint.where;
    const Matrix shape = withoutPlace(where);
    const Point at = where * Point{};
    const auto show = [&](const void* key, const std::function<Raster()>& draw) {
        const LiveTextures::Texture& texture = living_->find(key, shapes, shape, draw);
        const SDL_Rect part{0, 0, texture.width, texture.height};
        const SDL_Rect place{static_cast<int>(std::lround(at.x - texture.origin.x)),
                             static_cast<int>(std::lround(at.y - texture.origin.y)), texture.width, texture.height};
        SDL_SetTextureAlphaMod(texture.image.get(), alphaOf(paint));
        SDL_RenderCopy(renderer_, texture.image.get(), &part, &place);
    };
    const auto draw = [&] { return ::draw(*shapes, shapes->box(), shape, Edges::Quick); };
    // Its light has a key of its own: the next address.
    if (paint.glow)
        show(static_cast<const char*>(who) + 1, [&] { return glowAround(draw(), *paint.glow, glowPixels()); });
    show(who, draw);
}

void SdlCanvas::words(const Words& words, const Paint& paint) {
    const Matrix where = toPixels_ * paint.where;
    // Letters are never mirrored, and keep their ratio when the stage does not.
    const double scale = std::min(std::hypot(where.a, where.b), std::hypot(where.c, where.d));
    const int height = static_cast<int>(std::lround(words.size * scale));
    if (height < 1) return;
    const double exact = height / words.size;
    const std::string what = words.text + "\n" + std::to_string(words.size) + ' ' + named(words.colour) + ' ' +
                             std::to_string(static_cast<int>(words.font)) + std::to_string(static_cast<int>(words.align));
    lay(what, {0, 0, words.size, words.size}, paint, {exact, 0, 0, exact, 0, 0}, where * Point{},
        [&] { return writing_->write(words, height); });
}

void SdlCanvas::line(Point from, Point to, double width, Colour colour, const Paint& paint) {
    const Matrix where = toPixels_ * paint.where;
    const Point ends[] = {where * from, where * to};
    const double radius = width * sizeOf(where) / 2;
    const double along = std::atan2(ends[1].y - ends[0].y, ends[1].x - ends[0].x);

    // Round ends, so that lines join, and an edge that fades over one pixel.
    constexpr int steps = 8;
    constexpr int corners = 2 * (steps + 1);
    constexpr double half = 3.14159265358979323846;
    const SDL_Color full{colour.red, colour.green, colour.blue, alphaOf(paint)};
    const SDL_Color none{colour.red, colour.green, colour.blue, 0};
    std::array<SDL_Vertex, 2 * corners> points;
    std::array<int, 3 * (corners - 2) + 6 * corners> triangles;
    int next = 0;
    for (int i = 0; i < corners; ++i) {
        const int end = i <= steps ? 1 : 0;
        const double angle = along - half / 2 + half * (i - (end ? 0 : 1)) / steps;
        const Point way{std::cos(angle), std::sin(angle)};
        const double inner = std::max(0.0, radius - 0.5);
        points[i] = {pixel({ends[end].x + way.x * inner, ends[end].y + way.y * inner}), full, {}};
        points[i + corners] = {
            pixel({ends[end].x + way.x * (radius + 0.5), ends[end].y + way.y * (radius + 0.5)}), none, {}};
        if (i >= 2)
            for (const int corner : {0, i - 1, i}) triangles[next++] = corner;
        const int after = (i + 1) % corners;
        for (const int corner : {i, after, i + corners, after, after + corners, i + corners}) triangles[next++] = corner;
    }
    SDL_SetRenderDrawBlendMode(renderer_, SDL_BLENDMODE_BLEND);
    SDL_RenderGeometry(renderer_, nullptr, points.data(), static_cast<int>(points.size()), triangles.data(), next);
}

void SdlCanvas::fill(const Box& box, Colour colour, const Paint& paint) {
    const Matrix where = toPixels_ * paint.where;
    const Uint8 alpha = alphaOf(paint);
    SDL_SetRenderDrawBlendMode(renderer_, alpha < 255 ? SDL_BLENDMODE_BLEND : SDL_BLENDMODE_NONE);
    if (std::abs(where.b) < 1e-6 && std::abs(where.c) < 1e-6) {
        const SDL_Rect place = pixels(where * box);
        SDL_SetRenderDrawColor(renderer_, colour.red, colour.green, colour.blue, alpha);
        SDL_RenderFillRect(renderer_, &place);
        return;
    }
    const SDL_Color tint{colour.red, colour.green, colour.blue, alpha};
    const SDL_Vertex corners[] = {{pixel(where * Point{box.x, box.y}), tint, {}},
                                  {pixel(where * Point{box.x + box.width, box.y}), tint, {}},
                                  {pixel(where * Point{box.x + box.width, box.y + box.height}), tint, {}},
                                  {pixel(where * Point{box.x, box.y + box.height}), tint, {}}};
    const int triangles[] = {0, 1, 2, 0, 2, 3};
    SDL_RenderGeometry(renderer_, nullptr, corners, 4, triangles, 6);
}

void SdlCanvas::clip(const std::optional<Box>& box) {
    if (!box) {
        SDL_RenderSetClipRect(renderer_, nullptr);
        return;
    }
    const SDL_Rect place = pixels(toPixels_ * *box);
    SDL_RenderSetClipRect(renderer_, &place);
}
