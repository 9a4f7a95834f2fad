#include <gtest/gtest.h>

#include "AllPoints.h"
#include "AutomaticChild.h"

// What only Kestova's levels tell; what holds for all levels is in LevelsTest.cpp.

TEST(Kestova, IsWonWithAllPointsWhateverIsDrawnFirst) {
    winAll("Kestova", {{1, "3300", {{"quenby: fr_towel", "quenby: fr_perfume", "quenby: fr_dress1"}}},
                       {2, "2500", {{"varra: pickMe", "marvy: pickMe1", "quenby: pickMe"}, {"marvy: fr_mango", "lusette: fr_strawberry"}}},
                       {3, "4500", {{"quenby: shareVarra", "quenby: shareMarvy", "quenby: shareLusette"},
                                    {"varra: wantTube", "marvy: wantTube", "quenby: wantTube"}}}});
}

TEST(Kestova, TheOpeningSceneLeadsToTheFirstCard) {
    LevelGame game("Kestova", 0);
    AutomaticChild child(game);
    EXPECT_TRUE(child.play());
    EXPECT_TRUE(game.episode().child("Tutorial_Kestova"));
}

TEST(Kestova, ANailCanBePaintedAgainAndAllOfThemHaveToBe) {
    LevelGame game("Kestova", 1);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("artNails 6"));
    game.tick(2);
    child.press("artNails.bottles.nail3");
    child.press("hitN1");
    EXPECT_TRUE(game.sees("artNails.N1 nail3"));
    child.press("artNails.bottles.nail5"); // another colour, without putting the first one back
    child.press("hitN1");
    EXPECT_TRUE(game.sees("artNails.N1 nail5"));
    for (int nail = 2; nail <= 10; ++nail) {
        EXPECT_FALSE(game.sees("artNails.btnDone"));
        child.press("hitN" + std::to_string(nail));
    }
    EXPECT_TRUE(game.sees("artNails.btnDone"));
    child.press("artNails.bottles.nail1");
    child.press("hitN10");
    EXPECT_TRUE(game.sees("artNails.N10 nail1"));
    child.press("artNails.btnDone");
    game.tick(10);
    EXPECT_TRUE(game.sees("artNails 10"));
}

TEST(Kestova, NothingIsTakenThroughTheNailPanel) {
    LevelGame game("Kestova", 1);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("artNails 6"));
    game.tick(2);
    for (const char* thing : {"kitty", "book", "scissor", "gogs", "cap"}) {
        const Box box = game.level()->child(thing)->box();
        for (const double share : {0.5, 0.9}) {
            child.press(Point{box.x + box.width / 2, box.y + box.height * share});
            game.tick(10);
            EXPECT_TRUE(game.level()->child(thing)->visible) << thing;
        }
    }
}

TEST(Kestova, TheDrumMayBeBroughtToMarvy) {
    LevelGame game("Kestova", 2);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("bubble4 pickMe"));
    game.tick(10);
    child.press("drum");
    child.press("marvy1");
    EXPECT_TRUE(game.sees("marvy1 drums"));
    ASSERT_TRUE(child.playUntil("quenbyDances dances")); // for which she makes room
    EXPECT_TRUE(game.sees("marvyDrums drums"));
}

TEST(Kestova, WhoWaitsAtTheWayOnLosesHeart) {
    LevelGame game("Kestova", 2);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("bubble wannaGoOut"));
    game.tick(200);
    EXPECT_TRUE(game.sees("quenby4 tense") || game.sees("quenby4 sobbing"));
}

TEST(Kestova, AJuiceIsOnlyForWhoHasOrderedIt) {
    LevelGame game("Kestova", 2);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("bubble fr_orange"));
    child.press("orange");
    ASSERT_TRUE(child.playUntil("bubble wantJuice"));
    game.tick(4);
    const auto seatOf = [&](const std::string& who) {
        for (const char* stool : {"stool1", "stool2"})
            if (game.sees(std::string(stool) + " " + who)) return std::string(stool);
        return std::string("stool3");
    };
    child.press("glass");
    child.press(seatOf("lusette"));
    EXPECT_FALSE(game.sees(seatOf("lusette") + ".figure drinks"));
    child.press(seatOf("quenby"));
    EXPECT_TRUE(game.sees(seatOf("quenby") + ".figure drinks"));
}

TEST(Kestova, WhoIsPutOnAStoolSitsOnThatOne) {
    LevelGame game("Kestova", 2);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("bubble2 pickMe"));
    game.tick(10);
    child.press("lusette2");
    child.press("stool3");
    EXPECT_TRUE(game.sees("stool3 lusette"));
}

TEST(Kestova, LaughterEndsAndNobodyLaughsWhileMarvyCries) {
    LevelGame game("Kestova", 3);
    AutomaticChild child(game);
    for (const char* moment : {"bubble4 pickMe", "marvy2 crying"}) {
        ASSERT_TRUE(child.playUntil(moment));
        for (const auto& [handle, sound] : game.sounds.playing()) {
            EXPECT_EQ(sound.resource.find("Happy"), std::string::npos) << sound.resource;
            EXPECT_NE(sound.resource, "LaughSound_Kestova") << moment;
        }
    }
    EXPECT_TRUE(game.sees("lusette1 worries"));
}
