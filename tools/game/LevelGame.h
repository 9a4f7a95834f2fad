#pragma once

#include <memory>

#include "Game.h"
#include "episode/Episode.h"

// The game with one level running, as if the player had come there.
class LevelGame : public Game {
public:
    // `level` as players count them.
    LevelGame(const std::string& episode, int level, std::uint32_t seed = 1, const std::string& movies = MOVIES);

    // Leaves the level for the card before it.
    void showCard();

    // Also once the player is back in the menu.
    Episode& episode() { return *episode_; }
    // The running level, or its running scene; nobody once it has ended.
    Ref level();

    // Whether the player sees this: "bubble giveTeddy": this bubble stands ready with this picture; "door1 closed",
    // "hand1"; several things at once, separated by commas.
    bool sees(const std::string& what);

private:
    bool sees(const std::string& clip, const std::string& look);

    std::shared_ptr<Episode> episode_;
};
