#include <gtest/gtest.h>

#include <set>

#include "AutomaticChild.h"

namespace {

using Moves = std::vector<AutomaticChild::Move>;

// How a level can be played otherwise.
struct Whims {
    bool swapped = false;      // they come from the level before the other way round
    bool secondSwing = false;  // the friend sits on the second swing
    bool friendFirst = false;  // she leaves the shower first
    bool towelFirst = false;   // who sits is rubbed dry before the other one leaves the shower
};

// Follows the hint hands; where there is none, the picture tells.
Moves yard(const Whims& whims = {}) {
    Moves towel;
    Moves moves;
    for (const std::string number : {"1", "2"}) {
        const std::string chair = "chair" + number;
        moves.push_back({"bubble giveTeddy, " + chair + " fr_baby", {"teddy", chair}});
        moves.push_back({"bubble moveHand, " + chair + " fr_baby", {chair}});
        moves.push_back({"bubble giveJuice, " + chair + " fr_baby", {"glass", chair}});
        for (const std::string wish : {"rubWater", "cleanWater"}) {
            towel.push_back({"bubble " + wish + ", " + chair + " fr_baby1", {"towel", chair}});
            towel.push_back({"bubble1 " + wish + ", " + chair + " fr_girl1", {"towel", chair}});
        }
    }
    if (whims.towelFirst) moves.insert(moves.end(), towel.begin(), towel.end());
    if (whims.friendFirst) moves.push_back({"bubble makeMeStand, girl", {"girl", "hand2"}});
    if (whims.secondSwing) moves.push_back({"bubble1 fr_swing", {"hand2", "swing2"}});
    moves.push_back({"bubble makeMeStand", {"baby", "hand1"}});
    moves.push_back({"bubble1 makeMeStand", {"girl", "hand2"}});
    moves.push_back({"bubble fillGlass", {"jug", "hand1"}});
    for (const std::string wish : {"wannaSit", "openCap", "wantSlide"})
        moves.push_back({"bubble " + wish, {"hand1", "hand1"}});
    for (const std::string wish : {"fr_swing", "wantPool", "wantBucket", "wantBaloon", "wantDance"}) {
        moves.push_back({"bubble " + wish, {"hand1", "hand1"}});
        moves.push_back({"bubble1 " + wish, {"hand2", "hand2"}});
    }
    if (!whims.towelFirst) moves.insert(moves.end(), towel.begin(), towel.end());
    moves.push_back({"hand1", {"hand1"}}); // a push on the swing
    moves.push_back({"hand2", {"hand2"}});
    return moves;
}

class Swings : public LevelGame {
public:
    explicit Swings(std::uint32_t seed, const Whims& whims = {})
        : LevelGame("Quillet", 3, seed), child(*this, yard(whims)) {
        if (!whims.swapped) return;
        episode().run.notes["chair1Stat"] = "fr_girl";
        episode().run.notes["chair2Stat"] = "fr_baby";
        episode().startLevel();
    }

    AutomaticChild child;
};

} // namespace

TEST(SwingsAndPool, AreWonInBothOrdersWhateverTheWhim) {
    std::set<std::string> firstGames;
    for (std::uint32_t seed = 1; seed <= 32; ++seed) {
        Swings game(seed, {bool(seed & 1), bool(seed & 2), bool(seed & 4), bool(seed & 8)});
        ASSERT_TRUE(game.child.play()) << "seed " << seed << " after " << game.child.done().back();
        EXPECT_EQ(game.episode().run.totalScore[3] % 10, 0);
        EXPECT_GT(game.episode().run.totalScore[3], 2300 + 10 * 240) << "23 good deeds, and most of the time is left";
        firstGames.insert(game.child.done()[1]);
    }
    EXPECT_EQ(firstGames, (std::set<std::string>{"bubble1 fr_swing", "bubble1 wantPool"}));
}

TEST(SwingsAndPool, EndForNaughtyChildren) {
    int won = 0;
    for (std::uint32_t seed = 1; seed <= 20; ++seed) {
        Swings game(seed);
        game.child.mischief = static_cast<int>(seed % 11);
        won += game.child.play();
        EXPECT_FALSE(game.level()) << "seed " << seed;
    }
    EXPECT_GT(won, 0);
    EXPECT_LT(won, 20);
}

TEST(SwingsAndPool, TheySitAsTheLevelBeforeHasLeftThem) {
    Swings game(1, {.swapped = true});
    EXPECT_TRUE(game.level()->child("chair1")->at("fr_girl"));
    EXPECT_TRUE(game.level()->child("chair2")->at("fr_baby"));
    EXPECT_FALSE(game.episode().run.notes["chair2Stat"].isSet());
    game.episode().startLevel();
    EXPECT_TRUE(game.level()->child("chair1")->at("fr_baby"));
}

// She plays on, splashed or in the pool, while her friend has a wish.
TEST(SwingsAndPool, WhoIsNotAskedAboutAnythingIsContent) {
    struct {
        const char* wish;
        const char* other;
        const char* look;
    } const cases[] = {{"bubble1 fr_swing", "tub.baby3", "normal"}, {"bubble wantDance", "girl2", "normal1"}};
    Swings game(4); // the pool comes first
    for (const auto& [wish, other, look] : cases) {
        ASSERT_TRUE(game.child.playUntil(wish));
        for (int glance = 0; glance < 20; ++glance, game.tick(10))
            EXPECT_TRUE(game.level()->child(other)->at(look)) << game.level()->child(other)->label();
    }
}

// Twelve strokes dry her; then the towel goes back by itself, as nobody else waits for it.
TEST(SwingsAndPool, TheTowelDriesWithTwelveStrokes) {
    Swings game(1, {.towelFirst = true});
    ASSERT_TRUE(game.child.playUntil("bubble rubWater"));
    const Ref level = game.level();
    const auto middle = [&](const char* path) {
        const Box box = level->child(path)->box();
        return Point{box.x + box.width / 2, box.y + box.height / 2};
    };
    game.down(middle("towel"));
    for (int stroke = 1; stroke <= 12; ++stroke) {
        EXPECT_TRUE(level->child("chair1.mc2")->visible) << "after " << stroke - 1;
        EXPECT_TRUE(level->child("towel")->at("taken"));
        game.down(middle("chair1")); // does not put it down
        game.move(middle("chair1"));
        game.move(middle("glass"));
    }
    EXPECT_FALSE(level->child("chair1.mc2")->visible);
    EXPECT_TRUE(level->child("towel")->at("hangs"));
}

TEST(SwingsAndPool, EveryThingFitsAFingerAndIsInReach) {
    Swings game(1);
    game.tick(30);
    game.expectThingsInReach();
}
