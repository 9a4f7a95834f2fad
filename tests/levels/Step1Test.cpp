#include <gtest/gtest.h>

#include <map>
#include <set>

#include "AutomaticChild.h"

namespace {

const std::vector<AutomaticChild::Move> livingRoom = {
    {"bubble giveTeddy", {"teddy", "baby"}},
    {"bubble giveLolly", {"lolly", "baby"}},
    {"bubble giveRabbit", {"rabbit", "baby"}},
    {"bubble giveCarrot", {"basket", "baby"}},
    {"bubble giveLolly1", {"lolly1", "baby"}},
    {"bubble1 fr_water", {"bowl", "placeRabbit"}},
    {"bubble giveRemote", {"remote", "baby"}},
    {"bubble givePhone", {"phone", "baby"}},
    {"bubble pickMe", {"baby", "hitBaby1"}},
    {"bubble giveDress, door1 closed", {"door1"}},
    {"bubble giveNecklace, door1 closed", {"door1"}},
    {"bubble giveShoes, door1 closed", {"door1"}},
    {"bubble giveDress", {"dress", "baby1"}},
    {"bubble giveNecklace", {"necklace", "baby1"}},
    {"bubble giveShoes", {"shoes", "baby1"}},
};

std::vector<AutomaticChild::Move> waterFirst() {
    std::vector<AutomaticChild::Move> moves = livingRoom;
    std::swap(moves[4], moves[5]);
    // The lolly is asked for long before the water.
    moves[5].sees += ", bowl1 empty";
    return moves;
}

} // namespace

TEST(LivingRoom, IsWonInEveryOrder) {
    std::set<std::string> orders;
    for (std::uint32_t seed = 1; seed <= 30; ++seed) {
        LevelGame game("Quillet", 1, seed);
        AutomaticChild child(game, seed % 2 ? livingRoom : waterFirst());
        EXPECT_TRUE(child.play()) << "seed " << seed << " after " << child.done().back();
        std::string order;
        for (const std::string& wish : child.done())
            if (wish == "bubble giveTeddy" || wish == "bubble giveLolly" || wish == "bubble giveRabbit") order += wish;
        orders.insert(order);
    }
    EXPECT_EQ(orders.size(), 6u);
}

// Whatever a child does, the level ends: the clock sees to it.
TEST(LivingRoom, EndsForNaughtyChildren) {
    int won = 0;
    for (std::uint32_t seed = 1; seed <= 20; ++seed) {
        LevelGame game("Quillet", 1, seed);
        AutomaticChild child(game, livingRoom);
        child.mischief = static_cast<int>(seed % 11);
        won += child.play();
        EXPECT_FALSE(game.level()) << "seed " << seed;
    }
    EXPECT_GT(won, 0);
    EXPECT_LT(won, 20);
}

TEST(LivingRoom, GradesTheSecondsLeft) {
    std::map<int, int> grades; // by seconds left
    // The last clip and the closing laugh take some three seconds more.
    for (const int left : {35, 34, 33, 32, 20, 19, 18, 17, 2}) {
        LevelGame game("Quillet", 1, 2);
        AutomaticChild child(game, livingRoom);
        ASSERT_TRUE(child.playUntil("bubble giveShoes"));
        const std::string time = (left < 10 ? "00:0" : "00:") + std::to_string(left);
        while (game.level()->child("txtTime")->text() > time) game.tick();
        ASSERT_TRUE(child.play());
        const int bonus = game.episode().run.totalScore[1] - 1200;
        EXPECT_EQ(bonus % 10, 0);
        grades[bonus / 10] = game.episode().run.star[1];
    }
    for (const auto& [seconds, grade] : std::map<int, int>{{31, 1}, {30, 2}, {16, 2}, {15, 3}, {0, 3}})
        EXPECT_EQ(grades.at(seconds), grade) << seconds << " seconds left";
}

TEST(LivingRoom, IsLostWithThePointsAloneWhenTheClockRunsOut) {
    LevelGame game("Quillet", 1, 2);
    AutomaticChild child(game, livingRoom);
    ASSERT_TRUE(child.playUntil("bubble givePhone"));
    const std::string score = game.level()->child("scoreText")->text();
    game.tick(120 * 25);
    EXPECT_FALSE(game.level());
    EXPECT_EQ(std::to_string(game.episode().run.totalScore[1]), score);
    EXPECT_TRUE(game.episode().run.star.empty());
}

TEST(LivingRoom, EveryThingFitsAFingerAndIsInReach) {
    LevelGame game("Quillet", 1);
    game.tick(30);
    for (const char* door : {"door1", "door2"}) game.level()->child(door)->go("open");
    game.expectThingsInReach();
}
