/*
 * Checks how figures behave from tick to tick: sitting down, bobbing, following the pointer and
 * reaching for one another. The troupe plays a figure for a Role and remembers who was seen where,
 * so these tests play phrases one after another on a clock, now, that only runs forward. Where one
 * moment is enough, the pose is asked of the Figure itself.
 */
#include "pictures/Troupe.h"

#include <gtest/gtest.h>

#include "pictures/PictureBook.h"
#include "stage/MovieFile.h"

namespace {

struct TroupeTest : testing::Test {
    TroupeTest() {
        for (const auto& [name, text] : MovieFile::read(MOVIES "/Festwyn.movie").files)
            if (name.starts_with("cast/") || name.starts_with("pictures/")) book.add(name, text);
    }

    // The reference outlives the shared pointer it is taken from, so it relies on the book keeping
    // the pictures it has found.
    const Figure& figure(const std::string& words) { return *book.find(words)->figure(); }

    // How far her head is from the registration point at each of the next ticks.
    std::vector<double> heights(const std::string& words, Point at, int ticks) {
        // Each call has a new Role, so what carries over from one phrase to the next is what the
        // troupe remembers.
        Role role;
        std::vector<double> all;
        // age begins at 0 with each phrase while now goes on, so the next call follows without a
        // gap.
        for (int age = 0; age < ticks; ++age, ++now)
            all.push_back(-troupe.play(role, figure(words), Matrix::placed(at), age, now)->box().y);
        return all;
    }

    PictureBook book;
    Troupe troupe;
    long now = 1000;
};

TEST_F(TroupeTest, SheSitsDownWhereSheStood) {
    const double stands = heights("quenby", {100, 400}, 30).back();
    // Only 10 units from where she stood she is taken to be sitting down: she begins between the
    // two heights and is down by tick 8. Below, at 200 units away, she sits from the first tick.
    const std::vector<double> here = heights("quenby sits", {110, 400}, 30);
    const double sits = here.back();
    ASSERT_GT(stands, sits + 20);
    EXPECT_GT(here[0], sits + 10);
    EXPECT_LT(here[0], stands);
    EXPECT_NEAR(here[8], sits, 3);

    heights("quenby", {100, 400}, 3);
    EXPECT_NEAR(heights("quenby sits", {300, 400}, 1)[0], sits, 3); // there she has not been before
    heights("mom", {100, 400}, 3);
    EXPECT_NEAR(heights("quenby sits", {100, 400}, 1)[0], sits, 3); // that was somebody else
}

TEST_F(TroupeTest, FeetStayWhileTheHipsBob) {
    for (const char* words : {"quenby laughs", "dad claps", "tobrin cries", "mom dances"}) {
        const Figure& who = figure(words);
        // With more than one entry for the feet the posture itself steps, so only the others are
        // held to feet that stay as they were at tick 0.
        const bool steps = who.look().posture->feet.size() > 1;
        double highest = -1e9, lowest = 1e9;
        for (int tick = 0; tick < 50; ++tick) {
            const Pose pose = who.pose({static_cast<double>(tick)}, {}, nullptr);
            highest = std::max(highest, pose.hips.y);
            lowest = std::min(lowest, pose.hips.y);
            EXPECT_EQ(pose.lift, 0) << words;
            if (!steps) {
                EXPECT_EQ(pose.feet, who.pose({0}, {}, nullptr).feet) << words;
            }
        }
        EXPECT_GT(highest - lowest, 2) << words;
    }
}

TEST_F(TroupeTest, EyesFollowThePointerUnlessWordsOrTheFaceSayWhere) {
    const auto looksTo = [this](const std::string& words, Point pointer) {
        Role role;
        troupe.pointerMoved(pointer, now);
        for (int age = 0; age < 10; ++age, ++now) troupe.play(role, figure(words), Matrix::placed({400, 400}), age, now);
        now += 10;
        return role.eyes();
    };
    // She stands at x = 400, so a pointer at 0 is to her left and one at 800 to her right.
    EXPECT_LT(looksTo("quenby", {0, 300}).x, -0.5);
    EXPECT_GT(looksTo("quenby", {800, 300}).x, 0.5);
    EXPECT_EQ(looksTo("quenby looks up", {800, 300}), (Point{0, -1}));
    EXPECT_EQ(looksTo("quenby sleeps", {800, 300}), Point{});
}

TEST_F(TroupeTest, InAMovementOfTwoTheHandReachesTheOther) {
    for (const char* words : {"mom combs quenby", "aunty feeds tessaly sits", "quenby washes tobrin", "dad ties band on pirra"}) {
        const Figure& who = figure(words);
        ASSERT_TRUE(who.other()) << words;
        // The other's pose comes first, because the one who acts needs it to know where to reach.
        const Pose hers = who.other()->pose({0}, {}, nullptr);
        // Hands are counted in sizes of the build, so they are scaled before they are compared
        // with a box. placeOfOther brings the other's box into the same coordinates, and the
        // square round the hand allows it to miss by 15 to each side.
        const Point hand = who.pose({0}, {}, &hers).hands[0] * who.build().size;
        const Box other = who.placeOfOther() * who.other()->box();
        EXPECT_TRUE(other.meets({hand.x - 15, hand.y - 15, 30, 30})) << words;
    }
}

TEST_F(TroupeTest, WhoHoldsSomethingStillRaisesHerHandToAHighFive) {
    const auto answer = [this] {
        const auto picture = book.dressed(book.find("quenby high fives sennet"));
        return picture->figure()->other()->look().doing[0].action;
    };
    const Action* free = answer();
    book.hold("sennet", "balloon");
    // Compares addresses: the balloon in her hand must not have led to another action.
    EXPECT_EQ(answer(), free);
}

} // namespace
