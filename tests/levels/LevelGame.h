#pragma once

#include <memory>

#include "Game.h"
#include "episode/Episode.h"

// The game with one level running, as if the player had come there.
class LevelGame : public Game {
public:
    LevelGame(const std::string& episode, int level, std::uint32_t seed = 1);

    // Also once the player is back in the menu.
    Episode& episode() { return *episode_; }
    // The running level; nobody once it has ended.
    Ref level();

    // What can be taken now is on the stage, large enough for a finger, and not covered.
    void expectThingsInReach();

private:
    std::shared_ptr<Episode> episode_;
};
