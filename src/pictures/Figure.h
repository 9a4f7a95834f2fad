#pragma once

#include <optional>

#include "pictures/Look.h"

// A person in a pose. What moves in turn (feet, hands, mouth, tears) takes a drawing for each step;
// who keeps still breathes and blinks.
class Figure : public Picture {
public:
    Figure(std::string words, std::shared_ptr<const Cast> cast, Look look);

    const std::string& words() const override { return words_; }
    const Box& box() const override;
    int drawingAt(int age) const override;
    std::string svg(int drawing) const override;
    Matrix motionAt(int age) const override;
    const Look& look() const { return look_; }

private:
    std::string words_;
    std::shared_ptr<const Cast> cast_;
    Look look_;
    int steps_ = 1;  // drawings of a movement
    int ticks_ = 4;  // how long each is seen
    const Movement* movement_ = nullptr;
    mutable std::optional<Box> box_;
};
