#include <gtest/gtest.h>

#include <algorithm>

#include "AllPoints.h"
#include "AutomaticChild.h"

// What only Ennisk's levels tell; what holds for all levels is in LevelsTest.cpp.

namespace {

// A wish for everybody who gets something: "quenby: hat-boy1".
std::set<std::string> oneFor(const std::string& wish, const std::vector<std::string>& names) {
    std::set<std::string> all;
    for (const std::string& name : names) all.insert("quenby: " + wish + name);
    return all;
}

const std::vector<std::string> guests{"boy1", "boy2", "boy3", "boy4", "girl1", "girl2"};

} // namespace

TEST(Ennisk, IsWonWithAllPointsWhateverIsDrawnFirst) {
    winAll("Ennisk", {{1, "2900", {{"quenby: wantBlusher", "quenby: wantEyeLasher"}}},
                      {2, "1700", {}},
                      {3, "3300", {oneFor("hat-", guests), oneFor("muffin-", guests)}},
                      {4, "1300", {}},
                      {5, "4200", {{"quenby: wantB1", "quenby: wantB2", "quenby: wantB3"}}}});
}

TEST(Ennisk, AHatFitsOnlyWhoseTurnItIs) {
    LevelGame game("Ennisk", 3);
    AutomaticChild child(game);
    const auto turn = [&](const std::string& guest) { return game.sees("bubble hat-" + guest); };
    ASSERT_TRUE(child.playUntil("cake lit"));
    while (std::none_of(guests.begin(), guests.end(), turn)) game.tick();
    const std::string other = turn("boy1") ? "boy2" : "boy1";
    const int hats = game.level()->child("hats")->frame();
    child.press("hats");
    EXPECT_EQ(game.level()->child("hats")->frame(), hats + 1);
    child.press(other);
    game.tick(15);
    EXPECT_EQ(game.level()->child("hats")->frame(), hats);
    EXPECT_EQ(game.level()->child("scoreText")->text(), "100");
}

TEST(Ennisk, TheFairyIsInTheLastBalloonWhicheverItIs) {
    std::set<std::string> last;
    for (std::uint32_t seed = 1; seed <= 12; ++seed) {
        LevelGame game("Ennisk", 5, seed);
        AutomaticChild child(game, seed);
        ASSERT_TRUE(child.playUntil("fairy flies"));
        for (const char* balloon : {"b1", "b2", "b3"}) EXPECT_FALSE(game.sees(balloon)) << seed;
        last.insert(child.done().back());
    }
    EXPECT_EQ(last.size(), 3u);
}

// Whoever takes a glass twice finds it empty.
TEST(Ennisk, EachGlassIsDrunkOnce) {
    for (const auto& [moms, quenbys] : {std::pair{"glass1", "glass2"}, {"glass2", "glass1"}}) {
        LevelGame game("Ennisk", 5);
        AutomaticChild child(game);
        while (!game.sees("bubble wantJuice")) game.tick();
        child.press(moms);
        child.press("sofaMom");
        while (!game.sees("bubble wantJuice1") || !game.sees(moms + std::string(" empty"))) game.tick();
        child.press(moms);
        child.press("sofa");
        EXPECT_TRUE(game.sees("bubble wantJuice1"));
        child.press(quenbys);
        child.press("sofa");
        game.tick(2);
        EXPECT_TRUE(game.sees("sofa drinks"));
    }
}

// On the ride there is sky and street all around, and Mom gives back only what she was given.
TEST(Ennisk, AGiftInTheHandFliesBackFromTheSky) {
    LevelGame game("Ennisk", 4);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("bubble wantGift"));
    child.press("gift");
    child.press("mom");
    child.press("gift1");
    while (!game.sees("gift")) game.tick();
    EXPECT_FALSE(game.sees("gift1"));
    child.press(Point{300, 100});
    game.tick(15);
    EXPECT_TRUE(game.sees("gift1"));
}

TEST(Ennisk, OneTapOnWhatRingsAnswersIt) {
    struct Call {
        int level;
        const char *wish, *phone, *answered;
    };
    for (const Call& call : {Call{1, "bubble givePhone", "phone", "inBed phones"},
                             Call{4, "bubble wantPhone", "mobile", "mom talks"}}) {
        LevelGame game("Ennisk", call.level);
        AutomaticChild child(game);
        ASSERT_TRUE(child.playUntil(call.wish));
        child.press(call.phone);
        game.tick(20);
        EXPECT_TRUE(game.sees(call.answered)) << call.level;
    }
}
