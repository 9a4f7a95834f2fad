#include <gtest/gtest.h>

#include <algorithm>

#include "AutomaticChild.h"
#include "episodes/Rules.h"

// What holds for every level of every episode: children of all kinds come to its end, and nothing is in
// their way.

namespace {

using AnyLevel = std::pair<std::string, int>; // its episode, and its number as players count

std::vector<AnyLevel> allLevels() {
    std::vector<AnyLevel> all;
    for (const EpisodeRules* rules : {&quilletRules, &kestovaRules, &brannockRules, &enniskRules, &amberloRules,
                                      &tovrinRules, &orvelleRules, &pellomaRules}) {
        const int first = rules->levels.front().card ? 1 : 0; // an opening scene is no level to the player
        for (int i = 0; i < std::ssize(rules->levels); ++i) all.push_back({std::string(rules->name), first + i});
    }
    return all;
}

class Levels : public testing::TestWithParam<AnyLevel> {};

std::string join(const std::set<std::string>& all) {
    std::string text;
    for (const std::string& one : all) text += "\n  " + one;
    return text;
}

} // namespace

TEST_P(Levels, AreWonInAnyOrderAlsoSlowly) {
    std::set<std::string> complaints;
    for (std::uint32_t seed = 1; seed <= 12; ++seed) {
        LevelGame game(GetParam().first, GetParam().second, seed);
        AutomaticChild child(game, seed);
        child.pause = seed % 3 ? 0 : 75;
        game.stage.finger = seed % 2;
        EXPECT_TRUE(child.play()) << "seed " << seed << " after " << (child.done().empty() ? "nothing" : child.done().back());
        complaints.insert(child.complaints().begin(), child.complaints().end());
        complaints.insert(game.stage.mistakes.begin(), game.stage.mistakes.end());
    }
    EXPECT_TRUE(complaints.empty()) << join(complaints);
}

TEST_P(Levels, AreWonByWhoGivesAllToTheWisherOrTapsTwice) {
    for (std::uint32_t seed = 1; seed <= 6; ++seed) {
        LevelGame game(GetParam().first, GetParam().second, seed);
        AutomaticChild child(game, seed);
        child.givesToWisher = seed % 2;
        child.tapsTwice = !child.givesToWisher;
        EXPECT_TRUE(child.play()) << "seed " << seed << " after " << (child.done().empty() ? "nothing" : child.done().back());
        EXPECT_TRUE(game.stage.mistakes.empty()) << join(game.stage.mistakes);
    }
}

TEST_P(Levels, EndForNaughtyChildren) {
    for (std::uint32_t seed = 1; seed <= 10; ++seed) {
        LevelGame game(GetParam().first, GetParam().second, seed);
        AutomaticChild child(game, seed);
        child.mischief = static_cast<int>(seed);
        child.play();
        EXPECT_FALSE(game.level()) << "seed " << seed;
        EXPECT_TRUE(game.stage.mistakes.empty()) << join(game.stage.mistakes);
    }
}

INSTANTIATE_TEST_SUITE_P(, Levels, testing::ValuesIn(allLevels()),
                         [](const auto& info) { return info.param.first + std::to_string(info.param.second); });
