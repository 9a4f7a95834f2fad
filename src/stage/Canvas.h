#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "pictures/Picture.h"

struct Colour {
    std::uint8_t red = 0;
    std::uint8_t green = 0;
    std::uint8_t blue = 0;

    friend bool operator==(const Colour&, const Colour&) = default;
};

// How something is laid on the stage: from its own units to stage units, and through what.
struct Paint {
    Matrix where;
    double opacity = 1;
    std::optional<Colour> glow; // a soft rim of light around the outline
    bool rests = false;         // it lies there, and has a shadow
    bool still = false;         // people hold their pose
    bool dressed = false;       // and wear what code has put on them
};

enum class Font { Plain, Title }; // titles are white with a coloured rim, plain words just coloured

enum class Align { Left, Middle, Right };

// One line of text; its point is the middle of the line's height, at the side that `align` names.
struct Words {
    std::string text;
    double size = 20;
    Font font = Font::Plain;
    Align align = Align::Middle;
    Colour colour{90, 74, 66};

    friend bool operator==(const Words&, const Words&) = default;
};

// What the stage draws on, in the order of the calls, always with stage units (800 by 480).
class Canvas {
public:
    virtual ~Canvas() = default;

    virtual void picture(const std::shared_ptr<const Picture>& picture, const Paint& paint) = 0;
    // Something that moves; `who` tells it from others. It is drawn anew whenever it comes with other shapes.
    virtual void living(const void* who, const std::shared_ptr<const Shapes>& shapes, const Paint& paint) = 0;
    virtual void words(const Words& words, const Paint& paint) = 0;
    virtual void fill(const Box& box, Colour colour, const Paint& paint) = 0;

    // From now on only what lies inside this part of the stage is seen; without a box, all of it.
    virtual void clip(const std::optional<Box>& box) = 0;
};
