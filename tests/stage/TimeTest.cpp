/*
 * Plays small movies and compares their notes, tick numbers included, with an exact string, so
 * that a clip one tick early or late is found. The Time cases consist of a movie, a number of
 * ticks and the notes expected. The tests after them act on clips between the ticks: they jump,
 * take a clip off the display, or read places and opacity while a tween or motion runs. Time goes
 * on only by calls of tick(), so no real time is waited for.
 */
#include <gtest/gtest.h>

#include "TestStage.h"

// When what happens, told as "tick:what". The first tick has the number 1, and a clip that is there
// from the start shows its frame 1 in it.
struct TimeCase {
    // Becomes part of the test's name, so it has to be unique and made of letters and digits.
    const char* name;
    const char* movie;
    // May go beyond the last note, as 10 does for a story that ends on frame 4, so that notes too
    // many are caught.
    int ticks;
    const char* notes;
};

void PrintTo(const TimeCase& test, std::ostream* out) { *out << test.name; }

class Time : public testing::TestWithParam<TimeCase> {};

TEST_P(Time, IsExactToTheFrame) {
    TestStage test(GetParam().movie);
    test.tick(GetParam().ticks);
    EXPECT_EQ(test.notes(), GetParam().notes);
}

// In PassesAreCounted, frame 5 comes in tick 5 and sends the clip back to 1 within that tick, so
// the second ding is noted at 5 and not at 6. Frame 1 then stays for tick 6, and frame 5 comes
// again in ticks 10 and 15, the third pass. In EachClipCountsItsOwnPasses, a comes to frame 5 in
// ticks 5 and 10, goes on, and is on frame 7 in tick 12; b comes to frame 4 in ticks 4, 8 and 12.
INSTANTIATE_TEST_SUITE_P(Clips, Time, testing::Values(
    TimeCase{"PlaysOneFrameATickAndStandsAtTheEnd", R"(
Level: {children: {a: Story_}}
Story_: {1: call note one, 3: call note three, 4: call note four})", 10, "1:one 3:three 4:four"},

    TimeCase{"LoopsFromTheLastFrameToTheFirst", R"(
Level: {children: {a: Story_}}
Story_: {loops: true, 1: call note one, 3: call note three})", 7, "1:one 3:three 4:one 6:three 7:one"},

    TimeCase{"ACopyOfALoopLoops", R"(
Level: {children: {a: Story_}}
Story_: {like: Loop_, 1: call note one}
Loop_: {loops: true, frames: 3, children: {_: "zone 0 0 9 9, 1-3 to 9 9"}})", 7, "1:one 4:one 7:one"},

    // Entered on 30, then frames 2 to 30 again and again: 29 ticks a pass.
    TimeCase{"AJumpOfItselfStaysATickLonger", R"(
Level: {children: {a: Bell_}}
Bell_: {30: "self >> 2, call note ring"})", 90, "30:ring 59:ring 88:ring"},

    // Played from 2 in tick 3, it comes to frame 47 after 45 more.
    TimeCase{"AJumpFromOutsideShowsItsFrameInThatTick", R"(
Level: {children: {b: Held_, a: Starter_}}
Starter_: {3: "b >> 2, call note start"}
Held_: {waits: true, 47: call note end})", 60, "3:start 48:end"},

    // Without the other clip it would be on 2 for two ticks.
    TimeCase{"AJumpFromOutsideWinsOverOneOfItself", R"(
Level: {children: {b: Bell_, a: Starter_}}
Starter_: {3: "b >> 5, call note start"}
Bell_: {3: self >> 2, 6: call note end})", 9, "3:start 4:end"},

    TimeCase{"PassesAreCounted", R"(
Level: {children: {a: Lolly_}}
Lolly_: {1: cue ding, 5: "after 3 count, call note done"})", 40, "1:ding 5:ding 10:ding 15:done"},

    TimeCase{"EachClipCountsItsOwnPasses", R"(
Level:
  children:
    a: zone 0 0 1 1; 5 after 2 passes, call note a; 8; 7 call note b; 7 call note c
    b: zone 0 0 1 1; 4 after 3 passes, call note d)", 40, "10:a 12:b 12:c 12:d"},

    TimeCase{"HoldersEnterBeforeWhatTheyHoldButItsScriptsComeFirst", R"(
Level: {children: {a: Holder_}}
Holder_: {children: {b: "Child_, on 2"}, 2: call note holder}
Child_: {1: call note child, 2: call note second})", 5, "2:child 2:holder 3:second"},

    // The child of frame 2 is made new each time the frame is entered; the other one is one object.
    TimeCase{"ChildrenLiveAsLongAsTheirFrames", R"(
Level: {children: {a: Holder_}}
Holder_:
  loops: true
  frames: 3
  children: {short: "Short_, on 2", long: "Long_, on 1-3"}
Short_: {1: call note new}
Long_: {1: call note once})", 9, "1:once 2:new 5:new 8:new"},

    TimeCase{"AScriptMayDropItsOwnClipAndRunsToItsEnd", R"(
Level: {children: {box: Box_}}
Box_: {2: "call dropBox, call note after", 3: call note never})", 6, "2:after"},

    TimeCase{"WhatIsDroppedInTheSameTickStaysSilent", R"(
Level: {children: {a: Dropper_, box: Box_}}
Dropper_: {3: "call dropBox, call note dropped"}
Box_: {3: call note never, 4: call note never})", 6, "3:dropped"},

    TimeCase{"ASoundLastsFromFrameToFrame", R"(
Level: {children: {a: Story_}}
Story_: {2-4: cue ding})", 6, "2:ding 4:ding"}),
    [](const auto& info) { return info.param.name; });

TEST(Jump, IsCompleteWhenItReturns) {
    TestStage test(R"(
Level:
  children:
    chair: Chair_
Chair_:
  looks:
    blank:
    seated: {children: {baby: Baby_}}
Baby_: {looks: {normal: zone 0 0 10 10, watch: zone 0 0 20 20}, normal: stop}
)");
    // There is no tick between this and the next check: go() itself has to build the children of
    // the new frame.
    test.at("chair").go("seated");
    ASSERT_EQ(test.at("chair.baby").label(), "normal");
    // The baby now differs from a new one, which would show "normal". The label read after the
    // second go() thus tells whether it is still the same baby.
    test.at("chair.baby").playFrom("watch");
    test.tick(3);
    EXPECT_EQ(test.at("chair.baby").label(), "watch");

    // To the frame already shown: nothing is rebuilt.
    test.at("chair").go("seated");
    EXPECT_EQ(test.at("chair.baby").label(), "watch");

    test.at("chair").go("blank");
    // Asks child(), which gives an empty Ref for a path that leads nowhere; at() would dereference
    // it.
    EXPECT_FALSE(test.level().child("chair.baby"));
    EXPECT_TRUE(test.at("chair").box().empty());
    // An unknown label is no error here: the clip stays where it is.
    test.at("chair").go("no such label");
    EXPECT_EQ(test.at("chair").label(), "blank");
}

TEST(Child, RestsOffTheDisplayAndComesBackAsItWas) {
    TestStage test("Level: {children: {a: Story_, b: zone 0 0 5 5}}\nStory_: {5: call note five}");
    test.tick(2);
    // The Ref keeps the clip alive while no parent holds it.
    const Ref child = test.level().child("a");
    child->leave();
    test.tick(10);
    EXPECT_EQ(child->frame(), 2);
    test.level().add(child, 0);
    EXPECT_EQ(test.level().positionOf(child), 0);
    // The ten ticks off the display did not count. It goes on from frame 2, with 3, 4 and 5 in
    // ticks 13, 14 and 15.
    test.tick(3);
    EXPECT_EQ(test.notes(), "15:five");
}

TEST(Tween, RunsOnTheTickClock) {
    TestStage test("Level: {children: {panel: zone 0 0 10 10}}");
    Clip& panel = test.at("panel");
    int ended = 0;
    // The first tick shows the start and 15 steps follow, as 0.6 seconds are 15 ticks of 0.04.
    // After 6 ticks a third of the time is over and y is at 228. After 10 it is three fifths, and
    // Back has carried the panel beyond its goal of 250 to 299. The 16th tick sets the exact end
    // and calls "ended" once.
    const auto tween = test.stage.tween({.clip = test.level().child("panel"),
                                         .property = Tween::Property::Y,
                                         .from = -240,
                                         .to = 250,
                                         .seconds = 0.6,
                                         .ease = Ease::Back,
                                         .ended = [&] { ++ended; }});
    test.tick();
    EXPECT_NEAR(panel.y, -240, 0.001);
    test.tick(5);
    EXPECT_NEAR(panel.y, 228, 0.5);
    test.tick(4);
    EXPECT_NEAR(panel.y, 299, 0.5);
    test.tick(5);
    EXPECT_TRUE(tween->running());
    test.tick();
    EXPECT_EQ(panel.y, 250);
    EXPECT_FALSE(tween->running());
    EXPECT_EQ(ended, 1);
}

TEST(Motion, BringsChildrenToTheirPlaceOfTheFrame) {
    TestStage test(R"(
Level: {children: {a: Hop_}}
Hop_:
  children:
    rabbit: "zone 0 0 10 10 at 0 100, 3-7 to 80 100, 7-9 faded 0.5"
)");
    test.tick(5);
    // Frame 5 is halfway from 3 to 7, so x is half of 80.
    EXPECT_EQ(test.at("a.rabbit").x, 40);
    test.tick(10);
    EXPECT_EQ(test.at("a.rabbit").x, 80);
    EXPECT_EQ(test.at("a.rabbit").opacity(), 0.5);
    // Going back also takes the motion back: the place belongs to the frame and is not added up.
    test.at("a").go(1);
    EXPECT_EQ(test.at("a.rabbit").x, 0);
}

TEST(Opacity, IsCutDownToStepsOf256) {
    Clip clip;
    clip.opacity(0.3);
    // 0.3 of 256 is 76.8, cut to 76. Taking 0.1 away then leads to 50, to 24 and at last below the
    // limit.
    EXPECT_EQ(clip.opacity(), 76 / 256.0);
    for (int i = 0; i < 3; ++i) clip.opacity(clip.opacity() - 0.1);
    EXPECT_LT(clip.opacity(), 0.001);
}
