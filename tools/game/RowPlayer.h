#pragma once

#include <functional>
#include <string>

#include "LevelGame.h"
#include "levels/Level.h"

// Plays a level by its own tables: whatever row is open is done, whether it can be reached or not. It shows that a
// story comes to its end and that nothing is missing; whether a child can play it, only the automatic child sees.
class RowPlayer {
public:
    // `pace`: ticks from a wish that can be met to its deed.
    explicit RowPlayer(LevelGame& game, int pace = 50) : game_(game), pace_(pace) {}

    // Told of each deed before anything has been taken for it, and again just before it is done.
    std::function<void(Level&, const Deed&)> chooses = [](Level&, const Deed&) {};
    std::function<void(const std::string& deed)> about = [](const std::string&) {};
    // After each tick.
    std::function<void()> watches = [] {};

    // Until the level has ended; whether it was won.
    bool play();
    // Until the player sees this; false if the level has ended before. Throws if there is nothing that can be done.
    bool playUntil(const std::string& what);

private:
    Level* level();
    bool act(Level& level);
    bool act(Level& level, const Deed& deed);
    bool act(Level& level, const Rub& rub);
    std::string why(Level& level) const;

    LevelGame& game_;
    int pace_;
    int rests_ = 0;
};
