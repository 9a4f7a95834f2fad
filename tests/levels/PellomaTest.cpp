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
