#pragma once

#include <string>

#include "pictures/Geometry.h"

// Something that can be drawn: a thing, a room, a person in a pose. Sizes are in stage units, and
// its registration point lies at (0, 0).
//
// A picture that moves consists of a few drawings. `age` counts the ticks since it appeared.
class Picture {
public:
    virtual ~Picture() = default;

    // The words by which it was asked for. Two pictures with the same words look the same.
    virtual const std::string& words() const = 0;

    // The outline box, the same for all drawings; it is what taps and drops are tested against.
    virtual const Box& box() const = 0;

    virtual int drawingAt(int /*age*/) const { return 0; }

    // An SVG document whose viewBox is box().
    virtual std::string svg(int drawing) const = 0;

    // A movement of the whole picture: a hop, a swing, a shake.
    virtual Matrix motionAt(int /*age*/) const { return {}; }
};
