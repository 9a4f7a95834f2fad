#pragma once

#include <SDL.h>

#include <array>
#include <optional>
#include <vector>

// The pieces of a picture, from back to front. It is drawn when all are there, and then only where it differs from the
// last one: without a GPU, drawing is most of the work.
class Frame {
public:
    struct Piece {
        SDL_Texture* texture = nullptr; // none if it is filled with its colour
        long filled = 0;                // the frame in which the texture got what it shows
        SDL_Rect part{};                // of the texture
        SDL_Rect place{};               // in pixels, as all that follows
        SDL_Color colour{255, 255, 255, 255};
        bool opaque = false;
        bool slanted = false;                // a fill with these corners; `place` is the box around them
        std::array<SDL_FPoint, 4> corners{};
        SDL_Rect clip{};                     // what may be seen of it
    };

    // An empty one, of this many pixels.
    void begin(int width, int height);
    void clip(const std::optional<SDL_Rect>& part);
    void add(Piece piece);

    // Draws all, or what the last frame did not show. Returns which parts of the picture are new.
    const std::vector<SDL_Rect>& draw(SDL_Renderer* renderer, bool all);

private:
    void change(SDL_Rect part);
    void compare();

    SDL_Rect window_{};
    SDL_Rect clip_{};
    std::vector<Piece> pieces_;
    std::vector<Piece> before_;
    std::vector<SDL_Rect> changed_; // none touches another
};
