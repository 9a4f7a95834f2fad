/*
 * Moves and presses the pointer over small movies and checks three things: the path that
 * Stage::down returns, the events that reach the level, and the look that the machine is given.
 * The Notebook level writes each event down as "kind:name", so one string shows both their order
 * and their targets. Names that begin with "_" are not told; what is hit there counts for the
 * named clip around it, or gives an empty path.
 */
#include <gtest/gtest.h>

#include "TestStage.h"

TEST(Pointer, TellsTheInnermostNamedTarget) {
    TestStage test(R"(
Level:
  children:
    _ground: zone 0 0 800 480
    toy: zone 100 100 50 50
    chair: Chair_ at 200 100
    open: Open_ at 300 100
    glass: "zone 100 100 50 50, taps none"
    unseen: "zone 100 100 50 50, hidden"
    figure: "Figure_ at 500 100, zone -40 0 20 20"
Chair_:
  taps: whole
  children: {seat: zone 0 0 50 50}
Open_:
  taps: parts
  children: {_: zone 0 0 100 50, hit: zone 0 0 50 50}
Figure_:
  shows: zone 0 0 100 100
)");
    // The zone of figure covers 460 to 480 across, left of its drawing at 500 to 600; points in
    // either one hit it. In open, hit ends at 350, so 370 meets only the nameless drawing.
    const struct {
        Point at;
        const char* path;
    } cases[] = {
        {{110, 110}, "toy"},      // through what takes nothing and what is hidden
        {{210, 110}, "chair"},    // hit as a whole
        {{310, 110}, "open.hit"}, // only its parts take the pointer
        {{370, 110}, ""},         // its own drawing lets it through to the ground
        {{470, 110}, "figure"},   // a box of its own, not that of its drawing
        {{550, 150}, "figure"},
        {{700, 400}, ""},
    };
    for (const auto& test_ : cases) EXPECT_EQ(test.stage.down(test_.at), test_.path) << test_.at.x;
}

TEST(Pointer, EventsComeInTheirOrder) {
    TestStage test(R"(
Level:
  children:
    _: zone 0 0 800 480
    a: zone 0 0 50 50
    b: zone 50 0 50 50
)");
    test.stage.move({10, 10});
    test.stage.move({60, 10});
    test.stage.down({60, 10});
    test.stage.up({60, 10});
    test.stage.down({60, 10});
    // Pressed on b, released over a: "up" goes to what lies under the pointer now, and no click
    // follows.
    test.stage.up({10, 10});
    EXPECT_EQ(test.notes(),
              "over:a move:a out:a over:b move:b down:b up:b click:b down:b up:a");
}

// Going from the plate to the sign gives no "out" or "over", and a press on one with a release on
// the other is still a click.
TEST(Pointer, DrawingsOfOneObjectAreOneObject) {
    TestStage test(R"(
Level: {children: {button: Button_}}
Button_: {children: {_plate: zone 0 0 50 50, _sign: zone 20 20 10 10}}
)");
    test.stage.move({5, 5});
    test.stage.move({25, 25});
    test.stage.down({25, 25});
    test.stage.up({5, 5});
    EXPECT_EQ(test.notes(), "over:button move:button move:button down:button up:button click:button");
}

TEST(Pointer, TheFollowerTakesNothing) {
    TestStage test("Level: {children: {toy: zone 0 0 50 50, Dtoy: zone 0 0 50 50}}");
    // Dtoy comes to the pointer and lies above toy, yet toy is found. Once let go it stays at 20
    // 30 and takes the next press.
    test.stage.follow(test.level().child("Dtoy"));
    EXPECT_EQ(test.stage.down({20, 30}), "toy");
    EXPECT_EQ(test.at("Dtoy").place(), (Point{20, 30}));
    test.stage.unfollow();
    EXPECT_EQ(test.stage.down({21, 31}), "Dtoy");
}

TEST(Pointer, LooksAsItShould) {
    TestStage test("Level: {children: {door: Door_}}\nDoor_: {button: true, shows: zone 0 0 50 50}");
    test.stage.move({10, 10});
    test.tick();
    // NoMachine starts with Arrow, so Hand shows that a look was really given.
    EXPECT_EQ(test.machine.look, PointerLook::Hand);
    test.stage.showPointer(false); // also over buttons: who hides it draws a hand
    test.tick();
    EXPECT_EQ(test.machine.look, PointerLook::Hidden);
    test.stage.showPointer(true);
    test.stage.move({100, 100});
    test.tick();
    EXPECT_EQ(test.machine.look, PointerLook::Arrow);
}
