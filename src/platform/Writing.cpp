/*
 * Renders a line of text to a surface with SDL_ttf. The two fonts are opened once, and write()
 * sets size and outline at each call, since these stay with the font. A title is made of two
 * renderings: an outlined one in the words' colour, and white letters laid on it.
 */
#include "platform/Writing.h"

#include <algorithm>
#include <stdexcept>

Writing::Library::Library() {
    if (TTF_Init() != 0) throw std::runtime_error(std::string("can not write texts: ") + TTF_GetError());
}

Writing::FontPointer Writing::open(const std::string& bytes) {
    // SDL reads from these bytes without copying them, so they must outlive the font. The size of
    // 20 holds until write() sets another.
    TTF_Font* font = TTF_OpenFontRW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, 20);
    if (!font) throw std::runtime_error(std::string("can not read a font: ") + TTF_GetError());
    return FontPointer(font);
}

Writing::Writing(const FontFiles& files) : plain_(open(files.plain)), title_(open(files.title)) {}

Raster Writing::write(const Words& words, int height) const {
    const bool isTitle = words.font == Font::Title;
    TTF_Font* font = isTitle ? title_.get() : plain_.get();
    TTF_SetFontSize(font, std::max(1, height));

    // At height 40 the rim is 40 / 13 = 3 pixels. The outlined surface is larger by it on each
    // side, hence the offset of the letters and of the origin.
    const int rim = isTitle ? std::max(1, height / 13) : 0;
    TTF_SetFontOutline(font, rim);
    const SDL_Color colour{words.colour.red, words.colour.green, words.colour.blue, 255};
    SdlPointer<SDL_Surface> surface(TTF_RenderUTF8_Blended(font, words.text.c_str(), colour));
    if (!surface) return {};
    if (isTitle) {
        TTF_SetFontOutline(font, 0);
        const SdlPointer<SDL_Surface> letters(TTF_RenderUTF8_Blended(font, words.text.c_str(), {255, 255, 255, 255}));
        if (!letters) return {};
        SDL_Rect place{rim, rim, letters->w, letters->h};
        SDL_BlitSurface(letters.get(), nullptr, surface.get(), &place);
    }

    Point origin{surface->w / 2.0, surface->h / 2.0};
    if (words.align == Align::Left) origin.x = rim;
    if (words.align == Align::Right) origin.x = surface->w - rim;
    return {std::move(surface), origin};
}
