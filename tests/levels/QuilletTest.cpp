#include <gtest/gtest.h>

#include <map>

#include "AutomaticChild.h"

// What only Quillet's levels tell; what holds for all levels is in LevelsTest.cpp.

namespace {

std::string scoreOf(LevelGame& game) { return game.level()->child("scoreText")->text(); }

std::size_t stepOf(const AutomaticChild& child, const std::string& wish) {
    const auto found = std::find(child.done().begin(), child.done().end(), wish);
    EXPECT_NE(found, child.done().end()) << wish;
    return static_cast<std::size_t>(found - child.done().begin());
}

} // namespace

TEST(Quillet, EveryGoodDeedCountsOnceInWhateverOrder) {
    for (const auto& [level, points] : {std::pair{1, "1200"}, {2, "3700"}, {3, "2300"}, {4, "2400"}})
        for (std::uint32_t seed = 1; seed <= 8; ++seed) {
            LevelGame game("Quillet", level, seed);
            AutomaticChild child(game, seed);
            ASSERT_TRUE(child.playUntil("levelUp 15")) << level << " seed " << seed;
            EXPECT_EQ(scoreOf(game), points) << level << " seed " << seed;
        }
}

TEST(Quillet, TheFirstWishesComeInEveryOrder) {
    std::set<std::vector<bool>> orders;
    for (std::uint32_t seed = 1; seed <= 30; ++seed) {
        LevelGame game("Quillet", 1, seed);
        AutomaticChild child(game, seed);
        ASSERT_TRUE(child.playUntil("bubble giveRemote"));
        const std::size_t teddy = stepOf(child, "quenby: giveTeddy");
        const std::size_t lolly = stepOf(child, "quenby: giveLolly");
        const std::size_t rabbit = stepOf(child, "quenby: giveRabbit");
        orders.insert({teddy < lolly, lolly < rabbit, teddy < rabbit});
    }
    EXPECT_EQ(orders.size(), 6u);
}

TEST(Quillet, ADropSwitchesNoSound) {
    LevelGame game("Quillet", 1);
    game.tick(40);
    const auto tap = [&](const char* what) {
        const Box box = game.level()->child(what)->box();
        const Point middle{box.x + box.width / 2, box.y + box.height / 2};
        game.move(middle);
        game.down(middle);
        game.up(middle);
        game.tick(20); // no double tap
    };
    tap("teddy");
    tap("soundBn");
    EXPECT_EQ(game.level()->child("soundBn")->frame(), 1);
    tap("soundBn");
    EXPECT_EQ(game.level()->child("soundBn")->frame(), 2);
}

TEST(Quillet, TheSecondsThatAreLeftAreGraded) {
    std::map<int, int> grades; // by seconds left
    for (int left = 44; left > 14; --left) { // some pass until the pop-up comes
        LevelGame game("Quillet", 1, 2);
        AutomaticChild child(game);
        ASSERT_TRUE(child.playUntil("bubble giveShoes"));
        const std::string time = (left < 10 ? "00:0" : "00:") + std::to_string(left);
        while (game.level()->child("txtTime")->text() > time) game.tick();
        ASSERT_TRUE(child.play());
        const int bonus = game.episode().run.totalScore[1] - 1200;
        EXPECT_EQ(bonus % 10, 0);
        grades[bonus / 10] = game.episode().run.star[1];
    }
    for (const auto& [seconds, grade] : grades) EXPECT_EQ(grade, seconds > 30 ? 1 : seconds > 15 ? 2 : 3) << seconds;
    EXPECT_TRUE(grades.contains(31) && grades.contains(30) && grades.contains(16) && grades.contains(15));
}

TEST(Quillet, ALostLevelHasItsPointsAlone) {
    LevelGame game("Quillet", 1, 2);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("bubble givePhone"));
    const std::string score = scoreOf(game);
    game.tick(120 * 25);
    EXPECT_FALSE(game.level());
    EXPECT_EQ(std::to_string(game.episode().run.totalScore[1]), score);
    EXPECT_TRUE(game.episode().run.star.empty());
}

TEST(Quillet, TheyStillSitInTheNextLevelWhereTheySat) {
    std::set<std::string> chairs;
    for (std::uint32_t seed = 1; seed <= 6; ++seed) {
        LevelGame game("Quillet", 2, seed);
        AutomaticChild child(game, seed);
        ASSERT_TRUE(child.playUntil("levelUp 15"));
        const std::string hers = game.sees("chair1 quenby") ? "chair1" : "chair2";
        game.episode().visit.sceneCode = 3;
        game.episode().startLevel();
        EXPECT_TRUE(game.sees(hers + " quenby"));
        chairs.insert(hers);
    }
    EXPECT_EQ(chairs.size(), 2u);
}

TEST(Quillet, WhatShePutsOnForThePartyStaysOn) {
    LevelGame game("Quillet", 1);
    AutomaticChild child(game);
    ASSERT_TRUE(child.play());
    game.episode().startLevel(); // the next one
    const std::string wears = game.stage.pictures.outfits["quenby"].wears;
    EXPECT_NE(wears.find("necklace"), wears.npos) << wears;
    EXPECT_EQ(wears.find("pyjamas"), wears.npos) << wears;
}

TEST(Quillet, ShePlaysWithHerTeddyUntilHerFriendSwingsOrSwims) {
    for (std::uint32_t seed = 1; seed <= 4; ++seed) {
        LevelGame game("Quillet", 3, seed);
        AutomaticChild child(game, seed);
        ASSERT_TRUE(child.playUntil("chair1.figure drums"));
        game.tick(200);
        EXPECT_TRUE(game.sees("chair1.figure drums")) << seed;
        EXPECT_FALSE(game.level()->child("teddy")->visible);
        ASSERT_TRUE(child.playUntil("chair1 empty"));
        EXPECT_TRUE(game.sees("teddy"));
    }
}

TEST(Quillet, ThePinataBreaksAtTheSecondStrikeOfTheHeroine) {
    LevelGame game("Quillet", 4);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("bubble clickPinata"));
    child.press("pinata");
    game.tick(30);
    EXPECT_TRUE(game.sees("pinata swings"));
    child.press("pinata"); // nobody has asked yet
    ASSERT_TRUE(child.playUntil("bubble clickPinata"));
    child.press("pinata");
    game.tick(30);
    EXPECT_TRUE(game.sees("pinata breaks"));
}

// Twelve strokes dry her, and after every third she is less wet.
TEST(Quillet, TheTowelDriesWithTwelveStrokes) {
    LevelGame game("Quillet", 3);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("bubble rubWater"));
    child.press("towel");
    const Box box = game.level()->child(game.sees("chair1 quenby") ? "chair1" : "chair2")->box();
    const std::string& wears = game.stage.pictures.outfits["quenby"].wears;
    for (const std::string drops : {"wet", "less wet", "little wet", "hardly wet"}) {
        EXPECT_EQ(wears, drops);
        EXPECT_TRUE(game.sees("bubble rubWater")) << drops;
        for (int stroke = 1; stroke <= 3; ++stroke) game.move({box.x + box.width / 2 + stroke, box.y + 40});
    }
    EXPECT_EQ(wears, "");
    EXPECT_FALSE(game.sees("bubble rubWater"));
}

TEST(Quillet, TwoHandsLieApartAndOneIsEnoughForOneThing) {
    struct Case {
        int level;
        std::string moment;
        std::vector<std::string> pressed;
        int hands;
    };
    for (const auto& [level, moment, pressed, hands] :
         {Case{3, "bubble makeMeStand", {}, 1},
          {3, "bubble makeMeStand", {"quenbyShowers", "chair1", "friendShowers", "chair2", "towel"}, 2},
          {4, "bubble wantCandy", {}, 1}}) {
        LevelGame game("Quillet", level);
        AutomaticChild child(game);
        ASSERT_TRUE(child.playUntil(moment));
        for (const std::string& what : pressed) {
            child.press(what);
            game.tick(20);
        }
        const Ref one = game.level()->child("hand1");
        const Ref other = game.level()->child("hand2");
        EXPECT_EQ(one->visible + other->visible, hands) << moment;
        EXPECT_FALSE(one->visible && other->visible && one->box().meets(other->box())) << moment;
    }
}

TEST(Quillet, WhoWantsToSwimMaySlideIntoThePool) {
    for (const auto& [bubble, who] : {std::pair{"bubble wantPool", "quenby"}, {"bubble2 wantPool", "friend"}}) {
        LevelGame game("Quillet", 3);
        AutomaticChild child(game);
        ASSERT_TRUE(child.playUntil(bubble));
        for (const std::string seat : {"chair1", "chair2", "swing1", "swing2"})
            if (game.sees(seat + " " + who)) child.press(seat);
        child.press("hitSlide");
        EXPECT_TRUE(game.sees(std::string("pool.") + who + " slides"));
        game.tick(30);
        EXPECT_TRUE(game.sees(std::string("pool.") + who + " swims"));
    }
}
