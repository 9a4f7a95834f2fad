#pragma once

#include <SDL_ttf.h>

#include <memory>
#include <string>

#include "platform/FontFiles.h"
#include "platform/Raster.h"
#include "stage/Canvas.h"

// Writes lines of text.
class Writing {
public:
    // Throws std::runtime_error when a font can not be read.
    explicit Writing(const FontFiles& files);

    // In letters of this many pixels, whatever size the words ask for. The origin is the point of the
    // words. Without a surface if there is nothing to see.
    Raster write(const Words& words, int height) const;

private:
    // Has to outlive the fonts.
    struct Library {
        Library();
        ~Library() { TTF_Quit(); }
        Library(const Library&) = delete;
        Library& operator=(const Library&) = delete;
    };
    struct Closer {
        void operator()(TTF_Font* font) const { TTF_CloseFont(font); }
    };
    using FontPointer = std::unique_ptr<TTF_Font, Closer>;

    static FontPointer open(const std::string& bytes);

    Library library_;
    FontPointer plain_;
    FontPointer title_;
};
