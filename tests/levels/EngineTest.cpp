#include <gtest/gtest.h>

#include "LevelGame.h"
#include "levels/engine/BarFill.h"
#include "levels/engine/LevelClock.h"

TEST(BarFill, CarriesItsStepIntoTheNextRun) {
    struct Case {
        int step;
        int window;
        std::vector<int> moves; // of the bar, one deed after the other
    };
    for (const Case& c : {Case{8, 65, {8, 8, 8}}, Case{6, 15, {3, 2, 2, 3, 2}}, Case{6, 26, {5, 4, 4, 4, 4, 4, 5}},
                          Case{6, 20, {4, 3, 3, 3, 3, 3, 4}}}) {
        BarFill fill;
        for (const int expected : c.moves) {
            int moves = 0;
            fill.start();
            for (int tick = 0; tick < 100; ++tick) moves += fill.steps(c.step, c.window);
            EXPECT_EQ(moves, expected) << c.step << " in " << c.window;
        }
    }
}

TEST(BarFill, IsNotLengthenedByADeedMeanwhile) {
    BarFill fill;
    int moves = 0;
    for (int tick = 0; tick < 200; ++tick) {
        if (tick == 0 || tick == 40) fill.start();
        moves += fill.steps(8, 65);
    }
    EXPECT_EQ(moves, 8);
}

TEST(LevelClock, CountsDownAndStandsAtZero) {
    for (const auto& [seconds, text] : {std::pair{300, "05:00"}, {119, "01:59"}, {9, "00:09"}, {0, "00:00"}})
        EXPECT_EQ(LevelClock(seconds, 25).text(), text);
    LevelClock clock(1, 25);
    for (int tick = 1; tick <= 60; ++tick) EXPECT_EQ(clock.tick(), tick == 25) << tick;
    EXPECT_EQ(clock.seconds(), 0);
}

// The first wish with this seed is the teddy.
class Waiting : public testing::Test {
protected:
    Clip& at(const std::string& path) { return *game.level()->child(path); }

    void press(const std::string& path) {
        const Box box = at(path).box();
        game.down({box.x + box.width / 2, box.y + box.height / 2});
    }

    LevelGame game{"Quillet", 1, 5};
};

TEST_F(Waiting, SheGrowsImpatientByTheMoodInterval) {
    game.tick(10); // then she makes her wish
    for (const char* look : {"normal", "watch", "tense", "sobbing", "tense"}) {
        EXPECT_TRUE(at("baby").at(look)) << look << " " << at("baby").label();
        game.tick(80);
    }
}

TEST_F(Waiting, AWrongDropCostsAStepAndFliesBack) {
    at("gameBar").go(10);
    press("lolly");
    EXPECT_FALSE(at("lolly").seen());
    press("tv");
    EXPECT_EQ(at("gameBar").frame(), 8);
    EXPECT_TRUE(at("baby").at("tense"));
    game.tick(10);
    press("teddy"); // ignored
    EXPECT_TRUE(at("teddy").seen());
    EXPECT_FALSE(at("lolly").seen());
    game.tick(1);
    EXPECT_TRUE(at("lolly").seen());
    press("teddy");
    EXPECT_FALSE(at("teddy").seen());
}

TEST_F(Waiting, AWishIsGrantedOnlyOnceItsBubbleStands) {
    game.tick(18); // her bubble is coming into view
    press("teddy");
    press("baby");
    game.tick(11); // it has come and the teddy has flown back
    EXPECT_EQ(at("scoreText").text(), "0");
    press("teddy");
    press("baby");
    game.tick();
    EXPECT_EQ(at("scoreText").text(), "100");
    EXPECT_TRUE(at("baby").at("teddyAnim"));
}
