/*
 * Turns what is drawn in stage units into pieces in pixels, which are collected in the frame and
 * drawn together by end(). begin() must come first for each picture, as it sets the scale from the
 * output's size and empties the frame. Pictures and words get their textures from the cache by
 * name, moving shapes by the address of their owner, and fills need none. Opacity and place are
 * left out of the textures and go into the piece, so fading or moving something does not call for
 * drawing it anew.
 */
#include "platform/SdlCanvas.h"

#include <algorithm>
#include <cmath>

#include "platform/Drawing.h"
#include "platform/Frame.h"
#include "platform/Glow.h"
#include "platform/LiveTextures.h"
#include "platform/TextureCache.h"
#include "platform/Writing.h"

namespace {

constexpr double glowWidth = 8; // in stage units

// Clamped, as the cast would wrap: an opacity of 1.2 would give 306, and so 50.
Uint8 alphaOf(const Paint& paint) { return static_cast<Uint8>(std::lround(255 * std::clamp(paint.opacity, 0.0, 1.0))); }

// What is left decides how the pixels look, so a picture that only moves keeps its shape.
Matrix withoutPlace(Matrix matrix) {
    matrix.dx = matrix.dy = 0;
    return matrix;
}

// The root of the factor by which areas grow: 4 for a scale of 2 by 8.
double sizeOf(const Matrix& matrix) { return std::sqrt(std::abs(matrix.a * matrix.d - matrix.b * matrix.c)); }

std::string named(Colour colour) {
    return std::to_string(colour.red << 16 | colour.green << 8 | colour.blue);
}

SDL_FPoint pixel(Point p) { return {static_cast<float>(p.x), static_cast<float>(p.y)}; }

// Edges are rounded, not sizes, so that boxes side by side meet without a gap: from 0.4 with a
// width of 1.2 the edges are 0 and 2, so it is 2 wide, not 1.
SDL_Rect pixels(const Box& box) {
    const int left = static_cast<int>(std::lround(box.x));
    const int top = static_cast<int>(std::lround(box.y));
    return {left, top, static_cast<int>(std::lround(box.x + box.width)) - left,
            static_cast<int>(std::lround(box.y + box.height)) - top};
}

} // namespace

SdlCanvas::SdlCanvas(SDL_Renderer* renderer, const FontFiles& fonts, const Box& stage)
    : renderer_(renderer), stage_(stage), writing_(std::make_unique<Writing>(fonts)),
      textures_(std::make_unique<TextureCache>(renderer)), living_(std::make_unique<LiveTextures>(renderer)),
      frame_(std::make_unique<Frame>()) {
    begin();
}

SdlCanvas::~SdlCanvas() = default;

void SdlCanvas::begin() {
    int width = 0;
    int height = 0;
    SDL_GetRendererOutputSize(renderer_, &width, &height);
    // Both scales are taken anew each time, so a resized output is followed. If a stage that
    // starts at -200 and is 400 wide gets 800 pixels, the scale is 2 and the shift 400, which puts
    // its left edge at 0.
    const double scaleX = width / stage_.width;
    const double scaleY = height / stage_.height;
    toPixels_ = {scaleX, 0, 0, scaleY, -stage_.x * scaleX, -stage_.y * scaleY};
    output_ = {0, 0, static_cast<double>(width), static_cast<double>(height)};
    textures_->nextFrame(width, height);
    living_->nextFrame();
    frame_->begin(width, height);
}

const std::vector<SDL_Rect>& SdlCanvas::end(bool all) { return frame_->draw(renderer_, all); }

void SdlCanvas::renew() {
    textures_->clear();
    living_->clear();
}

int SdlCanvas::glowPixels() const { return static_cast<int>(std::lround(glowWidth * sizeOf(toPixels_))); }

// Light reaches beyond the box, so something just outside the output may still show its rim.
bool SdlCanvas::isSeen(const Box& box, const Paint& paint) const {
    const double margin = paint.glow ? glowPixels() : 0;
    const Box bounds = toPixels_ * paint.where * box;
    return output_.meets({bounds.x - margin, bounds.y - margin, bounds.width + 2 * margin, bounds.height + 2 * margin});
}

void SdlCanvas::lay(const std::string& what, const Box& box, const Paint& paint, const Matrix& shape, Point at,
                    const std::function<Raster()>& draw) {
    const TextureCache::Texture& texture = textures_->find(what, box, shape, draw);
    if (!texture.image) return;
    // The texture may have been made for another shape than the one wanted; this is what leads
    // from that one to this.
    const Matrix stretch = shape * texture.shape.inverse();
    // A stretch that changes the size by less than a pixel is left out, so that the texture is
    // copied as it is: 200 pixels at 1.004 stay 200, at 1.01 they become 202.
    const bool exact = std::abs(stretch.a - 1) * texture.width < 1 && std::abs(stretch.d - 1) * texture.height < 1;
    const double x = exact ? 1 : stretch.a;
    const double y = exact ? 1 : stretch.d;
    // The registration point within the texture is stretched along with it, so that it still falls
    // on `at`.
    const SDL_Rect place{static_cast<int>(std::lround(at.x - texture.origin.x * x)),
                         static_cast<int>(std::lround(at.y - texture.origin.y * y)),
                         static_cast<int>(std::lround(texture.width * x)),
                         static_cast<int>(std::lround(texture.height * y))};
    const Uint8 alpha = alphaOf(paint);
    frame_->add({.texture = texture.image.get(),
                .filled = texture.made,
                .part = {0, 0, texture.width, texture.height},
                .place = place,
                .colour = {255, 255, 255, alpha},
                .opaque = texture.opaque && alpha == 255});
}

void SdlCanvas::picture(const std::shared_ptr<const Picture>& picture, const Paint& paint) {
    // Pennants over the whole stage are not worth a texture as large as the stage.
    const Box& box = picture->drawn();
    if (!isSeen(box, paint)) return;
    const Matrix where = toPixels_ * paint.where;
    const Matrix shape = withoutPlace(where);
    const Point at = where * Point{};
    const auto draw = [&] { return ::draw(picture->shapes(), box, shape); };
    // Added before the picture, and so behind it. The colour is part of the name, as the same
    // picture may glow in several.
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
    // Nothing is stretched here: the texture is made for just this shape, so its place has its own
    // size. Only the part that was filled is shown, as the texture may have more room.
    const auto show = [&](const void* key, const std::function<Raster()>& draw) {
        const LiveTextures::Texture& texture = living_->find(key, shapes, shape, draw);
        frame_->add({.texture = texture.image.get(),
                    .filled = texture.filled,
                    .part = {0, 0, texture.width, texture.height},
                    .place = {static_cast<int>(std::lround(at.x - texture.origin.x)),
                              static_cast<int>(std::lround(at.y - texture.origin.y)), texture.width, texture.height},
                    .colour = {255, 255, 255, alphaOf(paint)}});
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
    // Letters are written in whole pixels: a size of 12 at a scale of 1.3 gives 15.6, so 16.
    // Leaving below 1 also keeps a size of zero from the division that follows.
    const int height = static_cast<int>(std::lround(words.size * scale));
    if (height < 1) return;
    // The scale that belongs to the rounded height, 16 / 12 in that case, so that the shape tells
    // the size really written.
    const double exact = height / words.size;
    const std::string what = words.text + "\n" + std::to_string(words.size) + ' ' + named(words.colour) + ' ' +
                             std::to_string(static_cast<int>(words.font)) + std::to_string(static_cast<int>(words.align));
    lay(what, {0, 0, words.size, words.size}, paint, {exact, 0, 0, exact, 0, 0}, where * Point{},
        [&] { return writing_->write(words, height); });
}

void SdlCanvas::fill(const Box& box, Colour colour, const Paint& paint) {
    const Matrix where = toPixels_ * paint.where;
    const Uint8 alpha = alphaOf(paint);
    Frame::Piece piece{.colour = {colour.red, colour.green, colour.blue, alpha}, .opaque = alpha == 255};
    // Without a slant the box stays a rectangle in whole pixels. A quarter turn counts as slanted
    // too, since its b and c are not zero.
    if (std::abs(where.b) < 1e-6 && std::abs(where.c) < 1e-6) {
        piece.place = pixels(where * box);
    } else {
        const Box around = where * box;
        // The corners are not rounded, so the box around them gets a pixel more on each side, lest
        // rounding cut off an edge.
        piece.place = pixels({around.x - 1, around.y - 1, around.width + 2, around.height + 2});
        piece.slanted = true;
        // In order around the box, so that neighbours in the array share an edge.
        piece.corners = {pixel(where * Point{box.x, box.y}), pixel(where * Point{box.x + box.width, box.y}),
                         pixel(where * Point{box.x + box.width, box.y + box.height}),
                         pixel(where * Point{box.x, box.y + box.height})};
    }
    frame_->add(piece);
}

void SdlCanvas::clip(const std::optional<Box>& box) {
    // The box is in stage units, so only the stage's own scale applies, and no paint's matrix.
    frame_->clip(box ? std::optional(pixels(toPixels_ * *box)) : std::nullopt);
}
