#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "AutomaticChild.h"

namespace {

using Moves = std::vector<AutomaticChild::Move>;

// She always sits on this chair, and her friend on the other one.
Moves yard(const std::string& hers, const std::string& friends) {
    return {
        {"bubble fr_glass", {"tub.glass", "hitGlass"}},
        {"bubble fr_jug", {"tub.jug", "hitJug"}},
        {"bubble fr_banana", {"tub.banana", "hitBanana"}},
        {"bubble fr_teddy", {"tub.teddy", "hitTeddy"}},
        {"bubble fr_bucket", {"tub.bucket", "hitBucket"}},
        {"bubble fr_gun", {"tub.gun", "hitBucket"}},
        {"bubble fr_pipe", {"pipe", "hitPipe"}},
        {"bubble fr_pinata", {"pinata", "hitPinata"}},
        {"bubble wannaSit", {"hand1", hers}},
        {"bubble giveTeddy", {"teddy1", hers}},
        {"bubble fillTub", {"hand1", "hitTub"}},
        {"bubble fillBucket", {"hand1", "hitBucket1"}},
        {"bubble openTap", {"hitPipe"}},
        {"bubble closeTap", {"hitPipe"}},
        {"bubble putColor", {"color", "bucket1"}},
        {"taskUp end", {"taskUp.btnNextTS"}},
        {"bubble giveBanana", {"banana1", hers}},
        {"bubble1 wannaSit", {"hand2", friends}},
        {"bubble1 openCap", {"jug1"}},
        {"bubble1 fillGlass", {"jug1", "glass1"}},
        {"bubble1 giveJuice", {"glass1", friends}},
        {"bubble makeMeStand", {hers, "hitBucket1"}},
        {"bubble1 makeMeStand", {friends, "hitBucket1"}},
        {"bubble giveGun", {"gun1", "baby2"}},
        {"bubble1 giveGun", {"gun1", "girl2"}},
        {"bubble1 giveBanana", {"banana1", friends}},
        {"bubble openCap", {"jug1"}},
        {"bubble fillGlass", {"jug1", "glass1"}},
        {"bubble giveJuice", {"glass1", hers}},
        {"hand1", {"door"}}, // the bell rings
    };
}

} // namespace

TEST(YardBeforeTheParty, IsWonInEveryOrder) {
    std::set<std::string> firsts;
    std::set<std::string> plays;
    for (std::uint32_t seed = 1; seed <= 40; ++seed) {
        LevelGame game("Quillet", 2, seed);
        const bool left = seed % 2;
        Moves moves = left ? yard("chair1", "chair2") : yard("chair2", "chair1");
        for (AutomaticChild::Move& move : moves) {
            // She comes to the bucket only when her friend has drunk; her friend eats only when she has drunk.
            if (seed % 4 < 2 && move.sees == "bubble makeMeStand") move.sees += ", glass1 empty";
            if (seed % 8 < 4 && move.sees == "bubble1 giveBanana") move.sees += ", glass1 empty, jug1 empty";
        }
        AutomaticChild child(game, moves);
        ASSERT_TRUE(child.playUntil("levelUp 15")) << "seed " << seed << " after " << child.done().back();
        EXPECT_EQ(game.level()->child("scoreText")->text(), "3700") << "seed " << seed;
        EXPECT_EQ(game.episode().taskupStar(), 1);
        EXPECT_EQ(game.episode().run.notes["chair1Stat"].text(), left ? "fr_baby" : "fr_girl");
        EXPECT_EQ(game.episode().run.notes["chair2Stat"].text(), left ? "fr_girl" : "fr_baby");
        ASSERT_TRUE(child.play());
        firsts.insert(child.done().front());
        const auto isPlay = [](const std::string& wish) { return wish.starts_with("bubble fill"); };
        plays.insert(*std::ranges::find_if(child.done(), isPlay));
    }
    EXPECT_EQ(firsts.size(), 6u);
    EXPECT_FALSE(firsts.contains("bubble fr_pipe") || firsts.contains("bubble fr_pinata"));
    EXPECT_EQ(plays.size(), 2u);
}

TEST(YardBeforeTheParty, EndsForNaughtyChildren) {
    int won = 0;
    for (std::uint32_t seed = 1; seed <= 20; ++seed) {
        LevelGame game("Quillet", 2, seed);
        AutomaticChild child(game, yard("chair1", "chair2"));
        child.mischief = static_cast<int>(seed % 11);
        won += child.play();
        EXPECT_FALSE(game.level()) << "seed " << seed;
    }
    EXPECT_GT(won, 0);
    EXPECT_LT(won, 20);
}

class Decorating : public testing::Test {
protected:
    // Until this is seen. Quenby always sits on the left.
    void play(const std::string& what) { ASSERT_TRUE(child.playUntil(what)); }

    void press(const std::string& path) {
        const Box box = game.level()->child(path)->box();
        game.down({box.x + box.width / 2, box.y + box.height / 2});
    }

    bool shows(const std::string& path, const std::string& look) { return game.level()->child(path)->at(look); }

    LevelGame game{"Quillet", 2, 3};
    AutomaticChild child{game, yard("chair1", "chair2")};
};

TEST_F(Decorating, EveryThingFitsAFingerAndIsInReach) {
    game.expectThingsInReach();
    for (const char* toy : {"glass", "jug", "banana", "gun", "bucket", "teddy"}) {
        const Box box = game.level()->child("tub")->child(toy)->box();
        EXPECT_GE(std::min(box.width, box.height), 44) << toy;
        EXPECT_TRUE(game.move({box.x + box.width / 2, box.y + box.height / 2}).ends_with(toy)) << toy;
    }
    play("bubble giveTeddy");
    game.expectThingsInReach();
}

TEST_F(Decorating, SheStaysInTheWaterWhileSheThinks) {
    play("bucket1 thinking"); // with this seed she has been in the bucket first
    press("bucket1");
    EXPECT_TRUE(shows("bucket1", "thinking"));
    play("tub normal");
}

TEST_F(Decorating, HerFriendHasNoWishWhenTheLastVisitorsCome) {
    play("freind");
    while (!shows("chair1.baby1", "endLaugh1")) {
        game.tick();
        EXPECT_EQ(game.level()->child("bubble1")->frame(), 1);
    }
}

TEST_F(Decorating, ALostLevelLeavesNoSeats) {
    play("bubble giveBanana");
    game.tick(300 * 25);
    EXPECT_FALSE(game.level());
    EXPECT_FALSE(game.episode().run.notes["chair1Stat"].isSet());
}
