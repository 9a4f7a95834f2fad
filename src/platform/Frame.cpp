/*
 * Collects the pieces of a frame and redraws only the rectangles in which it differs from the
 * frame before. A frame goes through begin, then clip and add from the bottom piece to the top
 * one, then draw. Draw compares the list with that of the last frame, paints the changed parts and
 * keeps the new list for next time. This needs a target that still shows the last frame; otherwise
 * `all` must be set.
 */
#include "platform/Frame.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

bool same(const SDL_Rect& one, const SDL_Rect& other) { return SDL_RectEquals(&one, &other) == SDL_TRUE; }

bool same(const SDL_Color& one, const SDL_Color& other) {
    return one.r == other.r && one.g == other.g && one.b == other.b && one.a == other.a;
}

bool same(const Frame::Piece& one, const Frame::Piece& other) {
    // A texture counts by its pointer and by `filled`; its pixels are not read, so new content has
    // to show in one of these.
    return one.texture == other.texture && one.filled == other.filled && same(one.part, other.part) &&
           same(one.place, other.place) && same(one.clip, other.clip) && same(one.colour, other.colour) && one.slanted == other.slanted &&
           std::ranges::equal(one.corners, other.corners,
                              [](SDL_FPoint p, SDL_FPoint q) { return p.x == q.x && p.y == q.y; });
}

// SDL draws the pixels of a stretched or slanted piece a little otherwise when a part of it is left out.
bool isWhole(const Frame::Piece& piece) {
    return piece.slanted || (piece.texture && (piece.part.w != piece.place.w || piece.part.h != piece.place.h));
}

bool meet(const SDL_Rect& one, const SDL_Rect& other) { return SDL_HasIntersection(&one, &other) == SDL_TRUE; }

SDL_Rect common(const SDL_Rect& one, const SDL_Rect& other) {
    SDL_Rect both;
    SDL_IntersectRect(&one, &other, &both);
    return both;
}

// SDL stretches all of a piece that leaves the window, however little of it is seen. So what is far outside is left out.
void trim(Frame::Piece& piece, const SDL_Rect& window) {
    // One axis at a time. A part of 100 stretched to 400 from -200, in a window from 0 to 100, has
    // a stretch of 4: first is 49 and last is 77, so 28 pixels are drawn from -4 on, 112 wide. The
    // spare pixels at either end keep the visible edge from being cut.
    const auto along = [](int& from, int& length, int& at, int& size, int begin, int end) {
        const double stretch = static_cast<double>(size) / length;
        const int first = std::max(0, static_cast<int>((begin - at) / stretch) - 1);
        const int last = std::min(length, static_cast<int>((end - at) / stretch) + 2);
        // Both ends are rounded from the old start, as `at` is overwritten before `size` is worked
        // out.
        const int start = at;
        from += first;
        length = last - first;
        at = start + static_cast<int>(std::lround(first * stretch));
        size = start + static_cast<int>(std::lround(last * stretch)) - at;
    };
    along(piece.part.x, piece.part.w, piece.place.x, piece.place.w, window.x, window.x + window.w);
    along(piece.part.y, piece.part.h, piece.place.y, piece.place.h, window.y, window.y + window.h);
}

void drawPiece(SDL_Renderer* renderer, const Frame::Piece& piece) {
    const SDL_BlendMode blend = piece.opaque ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND;
    const SDL_Color& colour = piece.colour;
    if (piece.texture) {
        SDL_SetTextureBlendMode(piece.texture, blend);
        // Of the colour, a texture takes only the alpha.
        SDL_SetTextureAlphaMod(piece.texture, colour.a);
        SDL_RenderCopy(renderer, piece.texture, &piece.part, &piece.place);
        return;
    }
    SDL_SetRenderDrawBlendMode(renderer, blend);
    if (piece.slanted) {
        std::array<SDL_Vertex, 4> corners;
        std::ranges::transform(piece.corners, corners.begin(), [&](SDL_FPoint p) { return SDL_Vertex{p, colour, {}}; });
        // Two triangles with the side from 0 to 2 in common, so the corners must be given in order
        // around the piece.
        const int triangles[] = {0, 1, 2, 0, 2, 3};
        SDL_RenderGeometry(renderer, nullptr, corners.data(), 4, triangles, 6);
    } else {
        SDL_SetRenderDrawColor(renderer, colour.r, colour.g, colour.b, colour.a);
        SDL_RenderFillRect(renderer, &piece.place);
    }
}

} // namespace

void Frame::begin(int width, int height) {
    window_ = {0, 0, width, height};
    clip_ = window_;
    pieces_.clear();
}

// Replaces the last clip instead of narrowing it; nothing stands for the whole window.
void Frame::clip(const std::optional<SDL_Rect>& part) { clip_ = part ? common(*part, window_) : window_; }

void Frame::add(Piece piece) {
    // Clipping and comparing go by `place`, so that of a slanted piece must enclose its corners.
    // It is read before trimming, which leaves the visible part alone.
    piece.clip = common(piece.place, clip_);
    if (SDL_RectEmpty(&piece.clip)) return;
    if (piece.texture && isWhole(piece)) trim(piece, window_);
    // Nobody sees what lies under it.
    if (piece.opaque && !piece.slanted && same(piece.clip, window_)) pieces_.clear();
    pieces_.push_back(piece);
}

const std::vector<SDL_Rect>& Frame::draw(SDL_Renderer* renderer, bool all) {
    changed_.clear();
    if (all) changed_.push_back(window_);
    else compare();
    // The changed parts never overlap, or translucent pieces would be blended twice where they do.
    for (const SDL_Rect& part : changed_)
        for (const Piece& piece : pieces_) {
            if (!meet(piece.clip, part)) continue;
            const SDL_Rect seen = common(piece.clip, part);
            // Only the clip is narrowed. The piece itself is drawn with its full place, so its
            // stretching stays the same.
            SDL_RenderSetClipRect(renderer, &seen);
            drawPiece(renderer, piece);
        }
    SDL_RenderSetClipRect(renderer, nullptr);
    // Leaves pieces_ empty for the next frame. The returned list lasts until the next draw.
    before_ = std::exchange(pieces_, {});
    return changed_;
}

// Pieces that are in both frames, in the same order, have not changed.
void Frame::compare() {
    auto next = before_.cbegin();
    for (const Piece& piece : pieces_) {
        // Searches only behind the last match. From A B C to A C D, A is found, C is found after
        // B, whose place is then marked, and D is marked as new. Pieces that swap places are
        // therefore redrawn.
        const auto found = std::find_if(next, before_.cend(), [&](const Piece& other) { return same(piece, other); });
        if (found == before_.cend()) {
            change(piece.clip);
            continue;
        }
        for (; next != found; ++next) change(next->clip);
        ++next;
    }
    for (; next != before_.cend(); ++next) change(next->clip);

    // A part that grows may cut into another whole piece, so this repeats until none is cut. It
    // ends because the parts only grow and stay within the window.
    for (bool grows = true; grows;) {
        grows = false;
        for (const Piece& piece : pieces_) {
            if (!isWhole(piece)) continue;
            const bool cut = std::ranges::any_of(changed_, [&](const SDL_Rect& part) {
                return meet(piece.clip, part) && !same(common(piece.clip, part), piece.clip);
            });
            if (cut) change(piece.clip);
            grows = grows || cut;
        }
    }
}

// Keeps the parts free of overlaps by merging: 0 to 10 and 5 to 15 on both axes become 0 to 15.
void Frame::change(SDL_Rect part) {
    for (auto other = changed_.begin(); other != changed_.end();) {
        if (!meet(*other, part)) {
            ++other;
            continue;
        }
        SDL_UnionRect(&part, &*other, &part);
        changed_.erase(other);
        // The grown part may now meet one that was passed already, so the search starts again.
        other = changed_.begin();
    }
    changed_.push_back(part);
}
