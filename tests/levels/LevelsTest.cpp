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
        child.wait = seed % 3 ? 0 : 75; // three seconds for each deed
        game.stage.finger = seed % 2;
        EXPECT_TRUE(child.play()) << "seed " << seed << " after " << (child.done().empty() ? "nothing" : child.done().back());
        complaints.insert(child.complaints().begin(), child.complaints().end());
        complaints.insert(game.stage.mistakes.begin(), game.stage.mistakes.end());
    }
    EXPECT_TRUE(complaints.empty()) << join(complaints);
}

TEST_P(Levels, AreWonByChildrenWithHabits) {
    const std::pair<const char*, std::function<void(AutomaticChild&)>> habits[] = {
        {"taps twice", [](AutomaticChild& child) { child.tapsTwice = true; }},
        {"gives to who wishes", [](AutomaticChild& child) { child.givesToWisher = true; }},
        {"follows hands", [](AutomaticChild& child) { child.followsHands = true; }},
        {"is clumsy", [](AutomaticChild& child) { child.clumsiness = 4; }},
        {"taps anywhere, too", [](AutomaticChild& child) { child.mischief = 3; }},
    };
    std::set<std::string> complaints;
    for (const auto& [habit, learn] : habits)
        for (std::uint32_t seed = 1; seed <= 4; ++seed) {
            LevelGame game(GetParam().first, GetParam().second, seed);
            AutomaticChild child(game, seed);
            learn(child);
            child.hasTime = child.clumsiness || child.mischief;
            game.stage.finger = seed % 2;
            EXPECT_TRUE(child.play()) << "who " << habit << ", seed " << seed << " after "
                                      << (child.done().empty() ? "nothing" : child.done().back());
            if (!child.hasTime) complaints.insert(child.complaints().begin(), child.complaints().end());
            complaints.insert(game.stage.mistakes.begin(), game.stage.mistakes.end());
        }
    EXPECT_TRUE(complaints.empty()) << join(complaints);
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

struct Place {
    AnyLevel level;
    const char* wish;
    const char* what;
    Point where;
};

class Places : public testing::TestWithParam<Place> {};

TEST_P(Places, TakeWhatSeemsToBelongThere) {
    const auto& [level, wish, what, where] = GetParam();
    LevelGame game(level.first, level.second);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil(wish));
    const int points = game.episode().progress.score;
    child.press(what);
    game.tick(10);
    child.press(where);
    EXPECT_EQ(game.episode().progress.score, points + 100);
}

INSTANTIATE_TEST_SUITE_P(, Places,
                         testing::Values(Place{{"Amberlo", 1}, "bubble collectPaper", "renjo", {84, 340}},  // who has one
                                         Place{{"Amberlo", 2}, "bubble wantBall", "ball", {400, 150}},      // the board
                                         Place{{"Amberlo", 2}, "bubble wantSpray", "spray2", {300, 150}},
                                         Place{{"Amberlo", 2}, "bubble wantPen", "pen", {350, 410}},         // the table
                                         Place{{"Amberlo", 2}, "bubble wantScissor", "scissor", {450, 384}}, // the papers
                                         Place{{"Amberlo", 3}, "bubble pickAll", "hitDance", {400, 150}},  // the music
                                         Place{{"Brannock", 2}, "bubble fr_toy", "toy", {400, 340}},        // his bed
                                         Place{{"Brannock", 2}, "bubble fr_liquidSoap", "sponge", {308, 108}}, // or the other way round
                                         Place{{"Brannock", 2}, "bubble fr_tobrin2", "inTub", {200, 440}},  // the rug
                                         Place{{"Brannock", 3}, "bubble fr_comb", "comb", {516, 360}},      // her hair
                                         Place{{"Brannock", 3}, "bubble fr_spray", "spray", {516, 360}},
                                         Place{{"Brannock", 3}, "bubble fr_pickBoth", "atTable", {330, 300}}, // the wardrobe
                                         Place{{"Ennisk", 2}, "bubble wantBunny", "rabbit", {228, 380}},      // who asked for it
                                         Place{{"Ennisk", 4}, "bubble wantCat", "back", {412, 280}},          // beside her
                                         Place{{"Orvelle", 1}, "bubble h_table", "atStart", {450, 300}},    // its middle
                                         Place{{"Orvelle", 1}, "bubble h_askfloor", "atTable", {700, 300}}, // the wardrobe
                                         Place{{"Orvelle", 2}, "bubble h_chair", "atDoor", {430, 300}},
                                         Place{{"Orvelle", 2}, "bubble h_askfloor", "quenbyAtTable", {504, 440}}, // other leaves
                                         Place{{"Orvelle", 2}, "bubble h_windleaf", "basket", {430, 228}}, // to the leaf
                                         Place{{"Orvelle", 3}, "bubble2 h_chair1", "ciraBeside", {430, 260}},
                                         Place{{"Orvelle", 4}, "bubble h_askcorrinrenjo", "corrinByDoor", {400, 300}},
                                         Place{{"Orvelle", 4}, "bubble h_askfloor", "quenbyAtTable", {100, 440}}, // the path
                                         Place{{"Tovrin", 2}, "bubble glass", "glass", {418, 360}}, // the table
                                         Place{{"Pelloma", 1}, "bubble h_comb", "comb", {270, 340}},     // beside her
                                         Place{{"Pelloma", 1}, "bubble h_ribbon", "ribbon", {634, 282}}, // the card
                                         Place{{"Pelloma", 1}, "bubble h_sofaquenby", "atTable", {330, 340}},
                                         Place{{"Pelloma", 2}, "bubble2 h_hibbiscus", "hibbiscus", {566, 225}}, // the pot
                                         Place{{"Pelloma", 2}, "bubble h_wafer", "wafer", {566, 225}},
                                         Place{{"Pelloma", 2}, "bubble h_berry", "strawberry", {356, 290}}, // Mom
                                         Place{{"Pelloma", 2}, "bubble h_quenby", "atTable", {590, 340}},       // the stove
                                         Place{{"Pelloma", 2}, "bubble h_sieve", "sieve", {416, 290}},          // the teapot
                                         Place{{"Pelloma", 4}, "bubble h_quenby", "seat1", {730, 260}},         // the door
                                         Place{{"Pelloma", 4}, "bubble h_quenby1", "atDoor", {400, 390}},       // the table
                                         Place{{"Pelloma", 4}, "bubble h_cup-sennet", "princessbag1", {384, 230}}),    // Sennet
                         [](const auto& info) {
                             const Place& place = info.param;
                             std::string name = place.level.first + std::to_string(place.level.second) + place.wish;
                             std::erase_if(name, [](char c) { return !std::isalnum(static_cast<unsigned char>(c)); });
                             return name;
                         });
