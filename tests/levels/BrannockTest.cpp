#include <gtest/gtest.h>

#include "AllPoints.h"
#include "AutomaticChild.h"

// What only Brannock's levels tell; what holds for all levels is in LevelsTest.cpp.

TEST(Brannock, IsWonWithAllPointsWhateverIsDrawnFirst) {
    winAll("Brannock",
           {{1, "1800", {}},
            {2, "3800", {}},
            {3, "5200", {}},
            {4, "3700", {{"pirra: fr_balloon1", "pirra: fr_balloon2"},
                         {"quenby: fr_juice", "marvy: fr_juice", "pirra: fr_juice", "tobrin: fr_juice"},
                         {"aunty: fr_quenbyCake", "aunty: fr_marvyCake", "aunty: fr_pirraCake", "aunty: fr_tobrinCake"}}}});
}

TEST(Brannock, NailToolsLieInAnyOrder) {
    std::set<double> places;
    for (std::uint32_t seed = 1; seed <= 30; ++seed) {
        LevelGame game("Brannock", 3, seed);
        AutomaticChild child(game, seed);
        ASSERT_TRUE(child.playUntil("nails"));
        game.tick();
        places.insert(game.level()->child("nails.tips")->x);
    }
    EXPECT_EQ(places.size(), 4u);
}

TEST(Brannock, TheFirstNailIsCoveredWithTheTool) {
    LevelGame game("Brannock", 3);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("nails"));
    game.tick(10);
    child.press("nails.nail1");
    game.tick(10);
    EXPECT_TRUE(game.sees("nails.nail1 bare"));
}

TEST(Brannock, TheEarringsThatDoNotMatchGoBack) {
    LevelGame game("Brannock", 3);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("bubble fr_earRing2"));
    EXPECT_FALSE(game.sees("earRing1"));
    ASSERT_TRUE(child.playUntil("bubble fr_necklace"));
    EXPECT_TRUE(game.sees("earRing1"));
    EXPECT_FALSE(game.sees("earRing2"));
}

TEST(Brannock, OnlyTheSprayIsTakenBeforeMomWishesForIt) {
    LevelGame game("Brannock", 3);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("bubble fr_removeHairBow"));
    for (const char* thing : {"comb", "curler", "brooch", "box", "spray"}) {
        child.press(thing);
        EXPECT_EQ(game.sees(thing), thing != std::string("spray")) << thing;
        game.tick(10);
    }
}

TEST(Brannock, CurlersMayBePutBackWhereTheyCameFrom) {
    LevelGame game("Brannock", 3);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("bubble fr_spray"));
    child.press("spray");
    child.press("atTable");
    game.tick(15);
    ASSERT_TRUE(child.playUntil("spray")); // Mom has put it down
    child.press("hitHair");
    child.press(Point{690, 440});
    game.tick(5);
    EXPECT_TRUE(game.sees("curler"));
}

TEST(Brannock, OnlyWhatCanBeDroppedAnywhereFliesBack) {
    LevelGame game("Brannock", 1);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("bubble fr_remote"));
    child.press("remote");
    child.press(Point{300, 100});
    game.tick(15);
    EXPECT_TRUE(game.sees("remote"));
    ASSERT_TRUE(child.playUntil("bubble fr_playingCard"));
    child.press("playingCard");
    child.press(Point{300, 100});
    game.tick(15);
    EXPECT_FALSE(game.sees("playingCard"));
}

TEST(Brannock, GuestsSitWhereTheyArePutAndNobodyBehindTheCake) {
    LevelGame game("Brannock", 4);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("bubble fr_wannaSeat"));
    child.press("start");
    game.tick(10);
    child.press("seat4");
    EXPECT_TRUE(game.sees("seat4 pirra, seat3 aunty"));
    ASSERT_TRUE(child.playUntil("bubble fr_juice"));
    EXPECT_TRUE(game.sees("seat4 pirra, seat3 empty"));
    ASSERT_TRUE(child.playUntil("cake"));
    EXPECT_TRUE(game.sees("seat1 empty, seat2 empty, seat3 quenby, seat4 marvy"));
}

TEST(Brannock, WhoIsThirstyMayDrinkOutOfTurn) {
    for (std::uint32_t seed = 1; seed <= 4; ++seed) {
        LevelGame game("Brannock", 4, seed);
        AutomaticChild child(game, seed);
        ASSERT_TRUE(child.playUntil("bubble fr_juice"));
        for (const std::string guest : {"sitTobrin", "seat1", "seat2", "seat3", "seat4"}) {
            if (game.sees(guest + " empty")) continue; // Aunty is away
            game.tick(20);
            child.press("juiceTray");
            game.tick(10);
            child.press(guest);
        }
        EXPECT_EQ(game.episode().progress.score, 1200);
        EXPECT_TRUE(child.play());
    }
}

TEST(Brannock, AFanfareTellsThatALevelIsWon) {
    LevelGame game("Brannock", 1);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("levelUp 15"));
    std::set<std::string> heard;
    for (const auto& [handle, sound] : game.sounds.playing()) heard.insert(sound.resource);
    EXPECT_TRUE(heard.contains("LevelCompleteSound_Brann"));
}
