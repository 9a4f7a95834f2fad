#include <gtest/gtest.h>

#include "AllPoints.h"
#include "AutomaticChild.h"

// What only Amberlo's chapters tell; what holds for all levels is in LevelsTest.cpp.

namespace {

const std::vector<std::string> children{"quenby", "dovan", "pomrey", "renjo", "pirra"};

// Their names with something before and behind: "quenby: burger" and so on.
std::set<std::string> each(const std::vector<std::string>& who, const std::string& before, const std::string& behind) {
    std::set<std::string> all;
    for (const std::string& one : who) all.insert(before + one + behind);
    return all;
}

int points(LevelGame& game) { return game.episode().progress.score; }

} // namespace

TEST(Amberlo, IsWonWithAllPointsWhateverIsDrawnFirst) {
    const std::vector<std::string> pupils{"quenby", "pomrey", "renjo", "pirra"};
    std::vector<std::string> customers = children;
    customers.push_back("teacher");
    winAll("Amberlo",
           {{1, "2700", {each(pupils, "teacher: intro-", ""), each(pupils, "teacher: paper-", "")}},
            {2, "3700", {{"pirra: wantBowl", "renjo: wantSpray"}, {"quenby: placeLights", "quenby: placeDisco"}}},
            {3, "4000", {{"quenby: wantJuice", "quenby: wantCandy"}, each(children, "", ": clickBox")}},
            {4, "3600",
             {each(customers, "", ": burger"), each(children, "teacher: gift-", ""), each(children, "teacher: ears-", "")}}});
}

TEST(Amberlo, AWrongToolIsCrossedOutAndTheRightOneStaysInTheHand) {
    LevelGame game("Amberlo", 1);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("option1 chef"));
    game.tick(60); // until Quenby has asked
    const int before = points(game);
    child.press("option1");
    EXPECT_TRUE(game.sees("wrong1"));
    child.press("option2");
    child.press("quenby"); // it is not for her
    EXPECT_EQ(points(game), before);
    child.press("figure");
    EXPECT_EQ(points(game), before + 100);
}

TEST(Amberlo, AStrokeOfGlueRunsOnToTheNextPetalAndTheGlueStaysInTheHand) {
    LevelGame game("Amberlo", 2);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("glue shakes"));
    game.tick(30); // until Quenby has praised
    child.press("glue");
    child.press("p7");
    for (const char* petal : {"p7 sticks", "p8 sticks", "p1 loose"}) EXPECT_TRUE(game.sees(petal)) << petal;
    child.press("p6");
    for (const char* petal : {"p6 sticks", "p1 sticks", "p2 loose"}) EXPECT_TRUE(game.sees(petal)) << petal;
}

TEST(Amberlo, APhotoComesToThePetalThatShines) {
    LevelGame game("Amberlo", 2);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("photo5"));
    EXPECT_FALSE(game.sees("photo6"));
}

TEST(Amberlo, TheBandIsTheOneThatWasChosen) {
    LevelGame game("Amberlo", 3);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("bandBox fr_1"));
    game.tick(60);
    EXPECT_FALSE(game.sees("Prev"));
    for (int i = 0; i < 3; ++i) {
        child.press("Next");
        game.tick(8);
    }
    EXPECT_FALSE(game.sees("Next"));
    child.press("Prev");
    EXPECT_TRUE(game.sees("bandBox fr_3"));
    EXPECT_TRUE(child.playUntil("bubble fr_3"));
}

TEST(Amberlo, WhoWaitsTooLongAtTheStallGoesAwayAngry) {
    LevelGame game("Amberlo", 4);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("heart h5"));
    const int before = points(game);
    game.tick(5 * 200);
    EXPECT_EQ(points(game), before - 50);
    EXPECT_TRUE(child.play());
}

TEST(Amberlo, AfterAWrongLayerAHandPointsAtTheRightOneAtOnce) {
    LevelGame game("Amberlo", 4);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("food bun1"));
    child.press("patti");
    child.press("hitPlate");
    game.tick(12); // while it flies back
    EXPECT_TRUE(game.sees("hand1 taps"));
}

TEST(Amberlo, WhoChoosesAToolForLongSeesQuenbyLookAtTheClock) {
    LevelGame game("Amberlo", 1);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("option1 chef"));
    game.tick(60); // until Quenby has asked
    EXPECT_FALSE(game.sees("quenby watch"));
    game.tick(120);
    EXPECT_TRUE(game.sees("quenby watch"));
}
