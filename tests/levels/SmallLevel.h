#pragma once

#include <gtest/gtest.h>

#include "LevelGame.h"
#include "levels/Level.h"

// A level for tests: two people, a few things, and a story that each test tells itself.
class SmallLevel : public Level {
public:
    // What the next one is made with.
    static inline Rules rules;
    static inline std::function<void(SmallLevel&)> tables = [](SmallLevel&) {};
    static inline std::function<void(SmallLevel&)> story = [](SmallLevel&) {};

    SmallLevel() : Level(rules) { tables(*this); }

    void init() override {
        quenby.settle("quenby");
        mom.settle("mom");
        story(*this);
    }

    using Level::after, Level::afterAll, Level::appears, Level::callTaskUp, Level::calm, Level::carried, Level::carry,
        Level::deeds, Level::end, Level::endPicking, Level::finale, Level::glow, Level::grant, Level::lay,
        Level::nextScene, Level::picks, Level::play, Level::prepare, Level::rubs, Level::scene, Level::score, Level::send,
        Level::sends, Level::tell, Level::tells;

    Character quenby{*this, {.name = "quenby"}};
    Character mom{*this, {.name = "mom", .bubble = "bubble2", .hand = "hand2"}};
};

// The game with a small level running in the place of the first scene of an episode.
class SmallLevelTest : public testing::Test {
protected:
    SmallLevelTest();
    ~SmallLevelTest() override;

    // After the tables and the story have been set.
    void start(const std::string& episode = "Quillet");

    SmallLevel& level() { return dynamic_cast<SmallLevel&>(*game_->level()); }
    Clip& at(const std::string& path) { return *game_->level()->child(path); }
    void tick(int count = 1) { game_->tick(count); }
    void press(const std::string& path);
    void press(Point at);
    int points() { return game_->episode().progress.score; }

    std::unique_ptr<LevelGame> game_;
};
