#include "AllPoints.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "AutomaticChild.h"

void winAll(const std::string& episode, const std::vector<AllPoints>& levels) {
    for (const auto& [level, points, drawn] : levels) {
        std::vector<std::set<std::string>> first(drawn.size());
        LevelGame game(episode, level); // played again and again, as loading takes longer than playing
        for (std::uint32_t round = 1; round <= 30; ++round) {
            AutomaticChild child(game, round);
            child.wait = round % 2 ? 0 : 75;
            ASSERT_TRUE(child.playUntil("levelUp 15")) << level << " round " << round;
            EXPECT_EQ(game.level()->child("scoreText")->text(), points) << level << " round " << round;
            for (std::size_t i = 0; i < drawn.size(); ++i)
                first[i].insert(*std::find_if(child.done().begin(), child.done().end(),
                                              [&](const std::string& wish) { return drawn[i].contains(wish); }));
            game.episode().replayLevel();
        }
        EXPECT_EQ(first, drawn) << level;
    }
}
