#pragma once

#include "levels/engine/Level.h"

// What the four levels of Quillet share: their cues, and how the moods of the children go.
class QuilletLevel : public Level {
public:
    static void describe(Members& members);

protected:
    using Level::Level;

    std::string_view soundOf(const std::string& cue) const override;

    static const Moods quenby;
    static const Moods quenbyShort; // where she does not look about first
    static const Moods girl;        // her friend never sobs
};
