#pragma once

#include <memory>

#include "pictures/Troupe.h"
#include "stage/Canvas.h"

// What a clip itself draws, in its own units.
class Graphic {
public:
    virtual ~Graphic() = default;
    virtual Box box() const = 0;
    virtual void draw(Canvas& canvas, const Paint& paint, int age) const = 0;
};

class PictureGraphic : public Graphic {
public:
    explicit PictureGraphic(std::shared_ptr<const Picture> picture) : picture_(std::move(picture)) {}

    Box box() const override { return picture_->box(); }
    const std::string& words() const { return picture_->words(); }
    const Figure* figure() const { return picture_->figure(); }

    void draw(Canvas& canvas, const Paint& paint, int age) const override;

private:
    std::shared_ptr<const Picture> picture_;
    mutable Role role_; // of who is seen on it
};

// Invisible; it is there to be tapped and dropped on.
class ZoneGraphic : public Graphic {
public:
    explicit ZoneGraphic(const Box& box) : box_(box) {}
    Box box() const override { return box_; }
    void draw(Canvas&, const Paint&, int) const override {}

private:
    Box box_;
};

// A plain plate of one colour.
class PlateGraphic : public Graphic {
public:
    PlateGraphic(const Box& box, Colour colour) : box_(box), colour_(colour) {}
    Box box() const override { return box_; }
    void draw(Canvas& canvas, const Paint& paint, int) const override { canvas.fill(box_, colour_, paint); }

private:
    Box box_;
    Colour colour_;
};

class TextGraphic : public Graphic {
public:
    explicit TextGraphic(Words words) : words_(std::move(words)) {}

    const std::string& text() const { return words_.text; }
    void text(std::string text) { words_.text = std::move(text); }

    // Near enough for hits and tests without knowing the font.
    Box box() const override {
        if (words_.text.empty()) return {};
        const double width = 0.6 * words_.size * static_cast<double>(words_.text.size());
        const double left = words_.align == Align::Left ? 0 : words_.align == Align::Right ? -width : -width / 2;
        return {left, -0.6 * words_.size, width, 1.2 * words_.size};
    }

    void draw(Canvas& canvas, const Paint& paint, int) const override {
        if (!words_.text.empty()) canvas.words(words_, paint);
    }

private:
    Words words_;
};
