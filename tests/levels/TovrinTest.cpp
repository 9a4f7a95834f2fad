/*
 * Plays Tovrin's levels through and checks the scores they end with. The first test hands winAll
 * its expected scores together with groups of steps; the second lets an AutomaticChild play under
 * thirty seeds and works out the expected score from what the child did.
 */
#include <gtest/gtest.h>

#include "AllPoints.h"
#include "AutomaticChild.h"

// What only Tovrin's levels tell; what holds for all levels is in LevelsTest.cpp.

TEST(Tovrin, IsWonWithAllPointsWhateverIsDrawnFirst) {
    winAll("Tovrin",
           {{2, "3600", {{"renjo: a_Dbrush1", "pomrey: j_Dcolor3"},
                         {"quenby: glass", "sennet: glass", "renjo: glass", "pomrey: glass"},
                         {"quenby: paper", "sennet: paper", "renjo: paper", "pomrey: paper"},
                         {"quenby: h_Dclick", "quenby: h_Dclick1"}}},
            {3, "5300", {{"quenby: h_Dchicken", "quenby: h_Dkebab", "sennet: l_Dfish", "sennet: l_Dfruit"},
                         {"renjo: a_renjo2", "pomrey: j_pomrey3"},
                         {"quenby: h_spinH", "quenby: h_spinL", "quenby: h_spinA", "quenby: h_spinJ"}}}});
}

// Who invites her friends one by one has more to do, and gets points for it.
TEST(Tovrin, InvitationsMayBeSentOneByOne) {
    std::set<std::string> first;
    std::set<std::string> points;
    for (std::uint32_t seed = 1; seed <= 30; ++seed) {
        LevelGame game("Tovrin", 1, seed);
        AutomaticChild child(game, seed);
        // Odd seeds play without a wait and even ones with 75, so both paces are tried.
        child.wait = seed % 2 ? 0 : 75;
        ASSERT_TRUE(child.playUntil("levelUp 15")) << "seed " << seed;
        // Each sending is worth 500 points: with two of them in the log the score must be 2100 + 2
        // * 500 = 3100.
        const auto sendings = std::count(child.done().begin(), child.done().end(), "quenby: browse");
        const std::string score = game.level()->child("scoreText")->text();
        EXPECT_EQ(score, std::to_string(2100 + 500 * sendings)) << "seed " << seed;
        points.insert(score);
        first.insert(child.done().front());
    }
    // Taken together, the thirty games must have begun in just these three ways and ended with
    // three different scores.
    EXPECT_EQ(first, (std::set<std::string>{"quenby: h_Dremote", "quenby: h_Dsalad", "quenby: h_Dmobile"}));
    EXPECT_EQ(points.size(), 3u);
}
