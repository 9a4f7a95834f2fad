/*
 * Runs the steps of movies and checks what they leave behind: notes, labels, places and the order
 * of children. In the Phrase cases the steps stand on frame 2 of Story_, which is inside hero,
 * which is in the level. A plain name such as tv therefore means a child of the level, ".head" a
 * child of Story_ itself, and "holder" is hero.
 */
#include <gtest/gtest.h>

#include "TestStage.h"

// What a frame's steps do, seen from the level afterwards.
struct PhraseCase {
    const char* steps;
    const char* notes;
};

void PrintTo(const PhraseCase& test, std::ostream* out) { *out << test.steps; }

class Phrase : public testing::TestWithParam<PhraseCase> {};

TEST_P(Phrase, DoesWhatItSays) {
    // The steps go between double quotes in the movie, so they may hold commas and braces but no
    // double quote.
    TestStage test(std::string(R"(
Level:
  children:
    tv: {looks: {off: zone 0 0 1 1, on: zone 0 0 1 1}}
    bowl: "zone 0 0 10 10, hidden"
    hero: Holder_
Holder_:
  looks:
    normal: Story_
    laugh: zone 0 0 10 10
Story_:
  children: {head: {looks: {fr_1: zone 0 0 1 1, fr_2: zone 0 0 1 1}}}
  2: ")") + GetParam().steps + "\"\n");
    test.tick(2);
    EXPECT_EQ(test.notes(), GetParam().notes);
}

// A comma continues a branch and a semicolon ends the whole "if", hence "2:two 2:end". An "else"
// belongs to the nearest "if": with word hello and flag false, y is noted.
INSTANTIATE_TEST_SUITE_P(Steps, Phrase, testing::Values(
    PhraseCase{"tv > on, if tv at on then call note on else call note off", "2:on"},
    PhraseCase{"tv + 1, if tv at 2 then call note two; call note end", "2:two 2:end"},
    PhraseCase{"holder > laugh, if hero at laugh then call note laughs", "2:laughs"},
    PhraseCase{"count := 2, .head > fr_{count}, if .head at fr_2 then call note fr_{count}", "2:fr_2"},
    PhraseCase{"add count, add count, if count >= 2 and not flag then call note a, call note b else call note c", "2:a 2:b"},
    PhraseCase{"word := hello, if word = hello then if flag then call note x else call note y", "2:y"},
    PhraseCase{"show bowl when flag, if bowl shown then call note x else call note hidden", "2:hidden"},
    PhraseCase{"flag := true, show bowl when flag, if bowl shown and in Level then call note shown", "2:shown"},
    PhraseCase{"hide tv bowl, if not tv shown then call note {holder}", "2:hero"},
    PhraseCase{"cue ding, taps tv none, place bowl 5 6 mirrored, flip tv, raise bowl, tv over bowl", "2:ding"}));

TEST(Steps, PlaceTurnAndOrder) {
    TestStage test(R"(
Level:
  children:
    a: zone 0 0 10 10
    b: zone 0 0 10 10
    c: zone 0 0 10 10
    _: {1: "place a 50 60 mirrored, place b 1 2 overturned, a over c, c under b, taps b parts"}
)");
    // No tick is needed: the steps of frame 1 have run when the constructor returns.
    EXPECT_EQ(test.at("a").place(), (Point{50, 60}));
    EXPECT_EQ(test.at("a").scaleX, -1);
    EXPECT_EQ(test.at("b").scaleY, -1);
    EXPECT_FALSE(test.at("b").taps.takes);
    // From a b c, "a over c" makes b c a, and "c under b" then makes c b a.
    EXPECT_EQ(test.level().positionOf(test.level().child("c")), 0);
    EXPECT_EQ(test.level().positionOf(test.level().child("b")), 1);
    EXPECT_EQ(test.level().positionOf(test.level().child("a")), 2);
}

TEST(Steps, OfASilentCopyActOnItselfAlone) {
    TestStage test(R"(
Level:
  children:
    tv: {looks: {off: zone 0 0 1 1, on: zone 0 0 1 1}}
    mirror: Story_ at 0 0, mute
Story_:
  children: {head: {looks: {up: zone 0 0 1 1, down: zone 0 0 1 1}}}
  2: tv > on, call note x, cue ding, .head > down
)");
    test.tick(3);
    EXPECT_EQ(test.notes(), "");
    EXPECT_EQ(test.at("tv").label(), "off");
    // Only the step on its own child works in a mute copy.
    EXPECT_EQ(test.at("mirror.head").label(), "down");
}
