#include "AllPoints.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "AutomaticChild.h"

void winAll(const std::string& episode, const std::vector<AllPoints>& levels) {
    for (const auto& [level, points, drawn] : levels) {
        std::vector<std::set<std::string>> first(drawn.size());
        for (std::uint32_t seed = 1; seed <= 30; ++seed) {
            LevelGame game(episode, level, seed);
            AutomaticChild child(game, seed);
            child.pause = seed % 2 ? 0 : 75;
            ASSERT_TRUE(child.playUntil("levelUp 15")) << level << " seed " << seed;
            EXPECT_EQ(game.level()->child("scoreText")->text(), points) << level << " seed " << seed;
            for (std::size_t i = 0; i < drawn.size(); ++i)
                first[i].insert(*std::find_if(child.done().begin(), child.done().end(),
                                              [&](const std::string& wish) { return drawn[i].contains(wish); }));
        }
        EXPECT_EQ(first, drawn) << level;
    }
}
