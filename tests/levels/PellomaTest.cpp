#include <gtest/gtest.h>

#include "AllPoints.h"
#include "AutomaticChild.h"

// What only Pelloma's levels tell; what holds for all levels is in LevelsTest.cpp.

TEST(Pelloma, IsWonWithAllPointsWhateverIsDrawnFirst) {
    winAll("Pelloma", {{1, "2900", {}},
                       {3, "2100", {}},
                       {4, "3700", {{"quenby: h_pcookies", "cira: h_pcookies", "sennet: h_cakepop"},
                                    {"quenby: h_tea", "pirra: h_tea", "sennet: h_tea", "cira: h_tea"}}}});
}

// Mom and Quenby have a story each. Who is quick with Quenby's finds Mom somewhere else, or on the pointer.
TEST(Pelloma, MomIsInOnePlaceOnlyWhenQuenbysStoryOvertakesHers) {
    for (const bool isCarried : {false, true}) {
        LevelGame game("Pelloma", 2);
        AutomaticChild child(game);
        ASSERT_TRUE(child.playUntil("bubble h_magnifier"));
        game.tick(40);
        const auto give = [&](const std::string& thing, const std::string& place) {
            child.press(thing);
            child.press(place);
            game.tick(80);
        };
        give("magnifier", "atPot");
        give("scube", "atPot");
        child.press("atPot");
        child.press("byPlant");
        game.tick(20);
        if (isCarried) child.press("atStove");
        game.tick(60);
        int moms = 0;
        for (const char* place : {"atStove", "mixing", "serving"}) moms += game.level()->child(place)->seen();
        EXPECT_EQ(moms, 1);
        EXPECT_TRUE(child.play());
    }
}

// Two of Mom's wishes are forgotten if Quenby is faster; the three foods come in any order.
TEST(Pelloma, TheTeaIsCookedWhoeverIsFaster) {
    std::set<std::string> points, first;
    for (std::uint32_t seed = 1; seed <= 30; ++seed) {
        LevelGame game("Pelloma", 2, seed);
        AutomaticChild child(game, seed);
        child.wait = seed % 2 ? 0 : 75;
        ASSERT_TRUE(child.playUntil("levelUp 15")) << "seed " << seed;
        points.insert(game.level()->child("scoreText")->text());
        const std::set<std::string> foods{"mom: h_cookies", "mom: h_cakepop", "mom: h_cupcake"};
        first.insert(*std::find_if(child.done().begin(), child.done().end(), [&](const auto& wish) { return foods.contains(wish); }));
    }
    EXPECT_GE(*points.begin(), "2500");
    EXPECT_EQ(*points.rbegin(), "2700");
    EXPECT_EQ(first.size(), 3u);
}

TEST(Pelloma, TheTissueStaysInHandAndNothingIsTakenWhileTheBrushDips) {
    LevelGame game("Pelloma", 3);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("bubble h_tissue"));
    child.press("tissue");
    child.press(Point{200, 80});
    game.tick(30);
    EXPECT_FALSE(game.level()->child("tissue")->visible);
    EXPECT_TRUE(game.sees("bubble h_move"));
    ASSERT_TRUE(child.playUntil("bubble h_brush"));
    child.press("brush");
    child.press("dressing"); // from her it flies on to the box
    game.tick(20);
    child.press("lipstick");
    EXPECT_TRUE(game.sees("lipstick"));
    child.press("dressing");
    EXPECT_TRUE(child.play());
}

TEST(Pelloma, AMouseIsToldWhatThingsAreCalledAFingerIsNot) {
    for (const bool finger : {false, true}) {
        LevelGame game("Pelloma", 2);
        game.stage.finger = finger;
        const Ref sugar = game.level()->child("sugar");
        game.stage.move({sugar->x, sugar->y});
        EXPECT_EQ(game.level()->child("tag")->visible, !finger);
        EXPECT_EQ(game.level()->child("tag.word")->text(), finger ? "" : "sugar");
        game.tick(20);
        game.stage.down({sugar->x, sugar->y}); // it is taken
        EXPECT_FALSE(game.level()->child("tag")->visible);
        game.stage.move({400, 100});
        EXPECT_FALSE(game.level()->child("tag")->visible);
    }
}
