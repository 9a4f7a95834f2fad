#pragma once

#include <optional>
#include <string>

#include "pictures/Shapes.h"

class Figure;

// Something that can be drawn: a thing, a room, a person in a pose. Sizes are in stage units, and
// its registration point lies at (0, 0).
class Picture {
public:
    virtual ~Picture() = default;

    // The words by which it was asked for. Two pictures with the same words look the same.
    virtual const std::string& words() const = 0;

    // The outline box; it is what taps and drops are tested against, whatever moves at the moment.
    virtual const Box& box() const = 0;

    virtual const Shapes& shapes() const = 0;

    // The part of the box that anything is drawn on.
    virtual const Box& drawn() const { return box(); }

    // A movement of the whole picture, `age` ticks after it appeared: a hop, a swing, a shake.
    virtual Matrix motionAt(int /*age*/) const { return {}; }

    // Of a picture that fills the stage: where things can stand, from there down.
    virtual std::optional<double> floor() const { return {}; }

    // Who it shows, if it is a person: she moves in more ways than a picture.
    virtual const Figure* figure() const { return nullptr; }
};
