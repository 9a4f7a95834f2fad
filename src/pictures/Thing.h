#pragma once

#include <string>

#include "pictures/Movement.h"
#include "pictures/Picture.h"
#include "pictures/Svg.h"

// A single drawing, which may move as a whole.
class Thing : public Picture {
public:
    Thing(std::string words, SvgDrawing drawing, Movement movement)
        : words_(std::move(words)), drawing_(std::move(drawing)), movement_(std::move(movement)),
          drawn_(drawing_.viewBox.common(drawing_.shapes.box())) {}

    const std::string& words() const override { return words_; }
    const Box& box() const override { return drawing_.viewBox; }
    const Shapes& shapes() const override { return drawing_.shapes; }
    const Box& drawn() const override { return drawn_; }
    Matrix motionAt(int age) const override { return movement_.at(age, drawing_.viewBox); }
    std::optional<double> floor() const override { return drawing_.floor; }

private:
    std::string words_;
    SvgDrawing drawing_;
    Movement movement_;
    Box drawn_;
};

// How a drawing of the Twemoji package becomes a thing of our own: "1f9f8 60", "1f415 60 mirrored".
struct ThingLine {
    std::string drawing;
    double width = 0;
    double degrees = 0;
    bool mirrored = false;

    // Throws std::runtime_error.
    static ThingLine read(const std::string& text);

    // With the registration point in the middle.
    SvgDrawing apply(const SvgDrawing& drawing) const;
};
