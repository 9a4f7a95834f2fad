#include <gtest/gtest.h>

#include "AllPoints.h"
#include "AutomaticChild.h"
#include "episodes/orvelle/LetterPage.h"
#include "episodes/orvelle/Step1_Orvelle.h"

// What only Orvelle's levels tell; what holds for all levels is in LevelsTest.cpp.

namespace {

LetterPage* pageOf(LevelGame& game) {
    auto* level = dynamic_cast<Step1_Orvelle*>(&*game.level());
    return level ? level->letterPage() : nullptr;
}

std::vector<Point> firstHalf(std::vector<Point> way) {
    way.resize(way.size() / 2);
    return way;
}

} // namespace

TEST(Orvelle, IsWonWithAllPointsWhateverIsDrawnFirst) {
    winAll("Orvelle",
           {{1, "3400", {}},
            {2, "4400", {{"cira: h_juice", "quenby: h_ball", "cira: h_tic", "quenby: h_windleaf"},
                         {"quenby: h_leaf1", "quenby: h_leaf2", "quenby: h_leaf3", "quenby: h_leaf4"},
                         {"quenby: h_swing", "quenby: h_askpumpkin"}}},
            {3, "2600", {{"quenby: h_swingdecor", "quenby: h_doordecor", "quenby: h_lamp", "quenby: h_grass"}}},
            {4, "3000", {{"cira: h_dicegame", "quenby: h_askfloor"},
                         {"renjo: h_renjodice", "corrin: h_corrindice", "cira: h_ciradice", "quenby: h_quenbydice1"},
                         {"renjo: h_renjoball", "corrin: h_corrinball", "quenby: h_quenbyball"},
                         {"renjo: h_acake", "quenby: h_hcake", "cira: h_jcake"}}}});
}

TEST(Orvelle, LettersAreTracedWithAFinger) {
    LevelGame game("Orvelle", 1);
    AutomaticChild child(game);
    int strokes = 0;
    child.plays = [&] {
        if (!pageOf(game)) return;
        child.draw(pageOf(game)->way());
        ++strokes;
    };
    EXPECT_TRUE(child.play());
    EXPECT_EQ(strokes, 2 + 2 + 3);
}

TEST(Orvelle, WhatHasBeenTracedStaysAndTapsCountToo) {
    LevelGame game("Orvelle", 1);
    AutomaticChild child(game);
    child.plays = [] {};
    ASSERT_TRUE(child.playUntil("letters x"));
    game.tick(5);
    const std::size_t whole = pageOf(game)->way().size();
    child.draw(firstHalf(pageOf(game)->way()));
    const std::vector<Point> left = pageOf(game)->way();
    EXPECT_LT(left.size(), whole);
    child.press(Point{60, 300}); // beside it
    EXPECT_EQ(pageOf(game)->way().size(), left.size());
    game.move(left.back()); // without a press
    EXPECT_EQ(pageOf(game)->way().size(), left.size());
    for (const Point at : left) child.press(at);
    EXPECT_NE(pageOf(game)->way().front(), left.front()); // the next stroke
    EXPECT_TRUE(game.sees("letters x"));
}

TEST(Orvelle, TheClockRunsOutOverALetter) {
    LevelGame game("Orvelle", 1);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("letters x"));
    game.tick(300 * ticksPerSecond);
    EXPECT_FALSE(game.level());
}

// It appears on the pointer a moment before it is wished for.
TEST(Orvelle, TheCandleStaysInHandWhenSomebodyTapsAtOnce) {
    LevelGame game("Orvelle", 3);
    AutomaticChild child(game);
    ASSERT_TRUE(child.playUntil("bubble h_lighter"));
    const Picking& picking = dynamic_cast<Level&>(*game.level()).picking;
    child.press("lighter");
    for (int i = 0; i < 100 && picking.carried.isEmpty(); ++i) game.tick();
    child.press(Point{60, 120});
    game.tick(30);
    EXPECT_EQ(picking.carried.thing(), "candle");
    EXPECT_TRUE(child.play());
}
