#include <gtest/gtest.h>

#include <algorithm>

#include "AutomaticChild.h"

namespace {

using Moves = std::vector<AutomaticChild::Move>;

// Who gets her sweet first, at the clown's and out of the pinata.
struct Whims {
    bool friendsCandyFirst = true;
    bool friendsLollyFirst = true;
};

Moves party(const Whims& whims = {}) {
    Moves moves = {
        {"bubble1 makeMeStand", {"girl", "placeGirl"}},
        {"bubble fr_skipping", {"skipping", "baby"}},
        {"bubble1 wantStick", {"stick", "girl1"}},
        {"bubble1 wantTap", {"tap", "girl1"}},
        {"bubble1 clickPinata", {"pinata"}},
        {"bubble1 removeTap", {"girl1.hit", "hitTap"}},
        {"bubble makeMeStand", {"baby", "placeQuenby"}},
        {"bubble wantBat", {"hitBat", "baby1"}},
        {"bubble wantTap", {"tap", "baby1"}},
        {"bubble1 giveBasket", {"basket", "girl1"}},
        {"bubble clickPinata", {"pinata"}},
        {"bubble1 takeBasket", {"basketHit", "hitBasket"}},
        {"bubble removeTap", {"baby1.hit1", "hitTap"}},
        {"bubble takeBat", {"baby1", "hitBat1"}},
        {"bubble fr_fire2", {"fire2", "placeFireWork"}},
        {"bubble fr_fire1", {"fire1", "placeFireWork"}},
        {"bubble callJoker", {"joker1"}},
        {"bubble1 openDoor", {"door"}},
        {"bubble1 pickMe", {"girl", "hitDoor"}},
    };
    const auto serve = [&moves](bool friendFirst, const AutomaticChild::Move& friends, const AutomaticChild::Move& hers) {
        moves.push_back(friendFirst ? friends : hers);
        moves.push_back(friendFirst ? hers : friends);
    };
    serve(whims.friendsCandyFirst, {"bubble1 wantCandy", {"hitCandy", "girl1"}}, {"bubble wantCandy", {"hitCandy", "baby1"}});
    serve(whims.friendsLollyFirst, {"bubble1 wantCandy1", {"basket1", "girl"}}, {"bubble wantCandy1", {"basket1", "baby1"}});
    return moves;
}

class Party : public testing::Test {
protected:
    void playUntil(const std::string& what) { ASSERT_TRUE(child.playUntil(what)) << what; }

    void press(const std::string& path) {
        const Box box = game.level()->child(path)->box();
        game.down({box.x + box.width / 2, box.y + box.height / 2});
    }

    bool shows(const std::string& path, const std::string& look) { return game.level()->child(path)->at(look); }
    int bar() { return game.level()->child("gameBar")->frame(); }

    LevelGame game{"Quillet", 4};
    AutomaticChild child{game, party()};
};

} // namespace

TEST(EveningParty, IsWonWhoeverEatsFirst) {
    for (const Whims& whims : {Whims{true, true}, Whims{true, false}, Whims{false, true}, Whims{false, false}}) {
        LevelGame game("Quillet", 4);
        AutomaticChild child(game, party(whims));
        ASSERT_TRUE(child.playUntil("levelUp 15")) << "after " << child.done().back();
        EXPECT_EQ(game.level()->child("scoreText")->text(), "2400");
        EXPECT_TRUE(child.play());
    }
}

TEST(EveningParty, EndsForNaughtyChildren) {
    int won = 0;
    for (std::uint32_t seed = 1; seed <= 20; ++seed) {
        LevelGame game("Quillet", 4, seed);
        AutomaticChild child(game, party());
        child.mischief = static_cast<int>(seed % 11);
        won += child.play();
        EXPECT_FALSE(game.level()) << "seed " << seed;
    }
    EXPECT_GT(won, 0);
    EXPECT_LT(won, 20);
}

// Each is taken from somebody, and can not be lost on the way to where it belongs.
TEST_F(Party, WhatIsTakenFromSomebodyStaysOnThePointer) {
    struct {
        const char* wish;
        const char* taken;
        const char* goal;
    } const cases[] = {
        {"bubble1 removeTap", "girl1.hit", "hitTap"},
        {"bubble1 wantCandy", "hitCandy", "girl1"},
        {"bubble wantBat", "hitBat", "baby1"},
        {"bubble1 takeBasket", "basketHit", "hitBasket"},
        {"bubble removeTap", "baby1.hit1", "hitTap"},
        {"bubble takeBat", "baby1", "hitBat1"},
    };
    for (const auto& [wish, taken, goal] : cases) {
        playUntil(wish);
        game.tick(25); // until the bar stands still
        const int before = bar();
        const std::string score = game.level()->child("scoreText")->text();
        press(taken);
        press("fire1");
        game.tick(15);
        EXPECT_EQ(bar(), before) << wish;
        press(goal);
        game.tick();
        EXPECT_GT(std::stoi(game.level()->child("scoreText")->text()), std::stoi(score)) << wish;
    }
}

TEST_F(Party, ThePinataBreaksAtTheSecondSwingOfTheHeroine) {
    playUntil("bubble clickPinata");
    press("pinata");
    EXPECT_TRUE(shows("pinata", "quenby"));
    game.tick(11);
    EXPECT_TRUE(shows("pinata", "hangs"));
    press("pinata"); // nobody has asked yet
    EXPECT_TRUE(shows("pinata", "hangs"));
    playUntil("bubble clickPinata");
    press("pinata");
    EXPECT_TRUE(shows("pinata", "breaks"));
    playUntil("pinata broken");
    press("pinata");
    EXPECT_TRUE(shows("pinata", "broken"));
}

TEST_F(Party, ALollyThatNobodyGetsGoesBackIntoTheBasket) {
    playUntil("bubble wantCandy1");
    press("basket1");
    EXPECT_TRUE(shows("basket1", "fewer"));
    press("boy1");
    game.tick(15);
    EXPECT_TRUE(shows("basket1", "full"));

    playUntil("bubble fr_fire2"); // one is left
    press("basket1");
    press("boy1");
    game.tick(15);
    EXPECT_TRUE(shows("basket1", "least"));
}

// Nobody waits for the other one with an empty mouth.
TEST_F(Party, TheFriendEatsOnUntilTheHeroineHasFinishedToo) {
    const auto isHeard = [this](const std::string& sound) {
        return std::ranges::any_of(game.sounds.playing(), [&](const auto& playing) { return playing.second.resource == sound; });
    };
    playUntil("bubble1 wantCandy1");
    press("basket1");
    press("girl");
    game.tick(200);
    EXPECT_TRUE(shows("girl", "lollyAnim"));
    while (!isHeard("lollySound")) game.tick();
    playUntil("baby1 laugh5");
    EXPECT_FALSE(isHeard("lollySound"));
}

TEST_F(Party, TheClockCanNotLoseItOnceTheClownSaysGoodbye) {
    playUntil("bubble1 pickMe");
    while (game.level()->child("txtTime")->text() > "00:04") game.tick();
    EXPECT_TRUE(child.play());
    EXPECT_EQ(game.episode().run.totalScore[4], 2400);
    EXPECT_EQ(game.episode().run.star[4], 3);
}

TEST_F(Party, EveryThingFitsAFingerAndIsInReach) {
    game.tick(30);
    game.expectThingsInReach();
    playUntil("bubble removeTap"); // the basket is full
    game.expectThingsInReach();
}
