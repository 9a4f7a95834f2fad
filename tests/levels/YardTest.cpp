/*
 * Tries carrying, sitting down, expected wishes, stroking and the pop-up between tasks on a
 * made-up yard. Yard_ fills the tables of places, deeds and rubs, whose names have to match the
 * clips in the movie text. The fixture puts this yard in the place of a real level; the tests then
 * make wishes, press on clips, let ticks pass and look at the clips or at the counter opened.
 */
#include <gtest/gtest.h>

#include "LevelGame.h"
#include "episodes/quillet/QuilletLevel.h"
#include "stage/Members.h"
#include "stage/MovieReader.h"

namespace {

// A small level with what the living room has no use for: two chairs and a bell, a tub with things in it,
// a wish to be stroked.
class Yard_ : public QuilletLevel {
public:
    Yard_() : QuilletLevel(Rules{}) {
        // On a chair she is drawn by the chair itself: it shows fr_baby, with her figure baby1 in
        // it, while she sits there, and blank when she has left.
        heroine.places = {{.name = "baby"},
                          {.name = "chair1", .figure = "chair1.baby1", .taken = "fr_baby", .free = "blank"},
                          {.name = "chair2", .figure = "chair2.baby1", .taken = "fr_baby", .free = "blank"}};
        // A deed ties a wish to what is carried and to where it has to go. For openDoor nothing is
        // carried, so a press on the door is enough, while fr_glass wants tub.glass brought to
        // hitGlass.
        deeds = {{&heroine, "wannaSit", herself, "chair1", [this] { heroine.settle("chair1"); }},
                 {&heroine, "wannaSit", herself, "chair2", [this] { heroine.settle("chair2"); }},
                 {&heroine, "openDoor", "", "door", [this] { ++opened; }},
                 {&heroine, "fr_glass", "tub.glass", "hitGlass", [this] { ++opened; }}};
        rubs = {{&heroine, "moveHand", "", "chair1", 5, [this] { heroine.hush(); }}};
    }

    void init() override { heroine.settle("baby"); }

    using Level::callTaskUp;
    using Level::endPicking;

    Character heroine{*this, {.twin = "Dbaby"}};
    int opened = 0;
};

// Dbaby and Dglass begin off the stage at x = -300. bubble_chair2 gives the place and the
// mirroring that the bubble takes on while she sits on chair2.
const char* const movie = R"(
Yard_:
  children:
    _ground:       zone 0 0 800 480
    baby:          {looks: {normal: zone 20 300 60 100}}
    chair1:        Chair_ at 200 300
    chair2:        Chair_ at 400 300
    door:          zone 600 100 60 100
    tub:           {children: {glass: zone 600 300 50 50}}
    hitGlass:      zone 700 300 50 50, taps none
    Dbaby:         zone -300 0 60 60
    Dglass:        zone -300 0 60 60
    bubble:        Bubble_ at 50 250
    bubble_chair2: zone 380 250 0 0, mirrored
    _frame:        LevelFrame
Chair_:
  taps: whole
  looks:
    blank:   zone 0 0 60 100
    fr_baby: {children: {baby1: {looks: {normal: zone 0 0 60 100}}}}
Bubble_:
  like: WishBubble
  children: {hint: {looks: {wannaSit: zone 0 0 9 9, moveHand: zone 0 0 9 9, fr_glass: zone 0 0 9 9}}}
)";

class Yard : public testing::Test {
protected:
    Yard() {
        // The native class and the clips must be in the library before addNew can make a Yard_
        // from them.
        game.stage.library.native<Yard_>("Yard_");
        MovieReader reader(game.stage.pictures, game.stage.library, "Quillet");
        reader.addClips("yard.yaml", movie);
        reader.finish();
        // Fetched before the drop, as the container is reached through the old level. The new one
        // is set going by hand with init, which seats the heroine.
        Clip& container = *game.level()->parent();
        game.level()->drop();
        container.addNew("Yard_", "Yard_");
        level().init();
    }

    Yard_& level() { return static_cast<Yard_&>(*game.level()); }

    void press(const std::string& path) {
        const Box box = level().child(path)->box();
        game.down({box.x + box.width / 2, box.y + box.height / 2});
    }

    void wish(const std::string& wish) {
        level().heroine.ask(wish);
        game.tick(12);
    }

    LevelGame game{"Quillet", 1};
};

} // namespace

TEST_F(Yard, ACarriedCharacterStaysOnThePointerUntilSheSitsOnAFreeChair) {
    wish("wannaSit");
    press("baby");
    EXPECT_FALSE(level().heroine.place());
    press("door");
    EXPECT_FALSE(level().heroine.place());
    press("chair1");
    EXPECT_TRUE(level().heroine.isAt("chair1"));
    EXPECT_TRUE(level().child("chair1.baby1")->at("normal"));

    wish("wannaSit");
    // This press picks her up from the chair she sits on, so chair1 has to show blank even before
    // she sits elsewhere.
    press("chair1");
    EXPECT_TRUE(level().child("chair1")->at("blank"));
    press("chair2");
    EXPECT_TRUE(level().heroine.isAt("chair2"));
    EXPECT_EQ(level().child("bubble")->x, 380);
    wish("fr_glass");
    EXPECT_EQ(level().child("bubble")->scaleX, -1);
    // The hint is mirrored inside a mirrored bubble, and -1 * -1 = 1 shows its picture the right
    // way round.
    EXPECT_EQ(level().child("bubble.hint")->scaleX, -1) << "its picture is not mirrored";
}

TEST_F(Yard, AnExpectedWishNeedsNoBubbleAndIsMetOnce) {
    press("door");
    EXPECT_EQ(level().opened, 0);
    level().heroine.expect("openDoor");
    press("door");
    // The first press has used up the expected wish, so this one must not count.
    press("door");
    EXPECT_EQ(level().opened, 1);
}

TEST_F(Yard, AThingInsideAnotherOneIsCarriedAndFliesBack) {
    wish("fr_glass");
    press("tub.glass");
    EXPECT_FALSE(level().child("tub.glass")->seen());
    // The door is not where the glass belongs, so it flies back and lies in the tub again 11 ticks
    // later. Nobody wished for openDoor, so opened stays 0 here.
    press("door");
    game.tick(11);
    EXPECT_TRUE(level().child("tub.glass")->seen());
    press("tub.glass");
    press("hitGlass");
    EXPECT_EQ(level().opened, 1);
}

TEST_F(Yard, WhatIsFlyingBackWhenPickingEndsIsBackForGood) {
    press("tub.glass");
    press("door");
    // Three ticks leave the glass in mid-flight. endPicking must still end with the glass seen in
    // the tub and Dglass off the stage.
    game.tick(3);
    level().endPicking();
    game.tick(12);
    EXPECT_TRUE(level().child("tub.glass")->seen());
    EXPECT_LT(level().child("Dglass")->x, 0);
}

TEST_F(Yard, StrokingCountsMovesOverTheRightPlace) {
    wish("moveHand");
    // chair1 reaches from x = 200 to 260, so 410 is over chair2 and does not count, but it does
    // not undo the count either. 210, 211, 212 and 213 make four moves, and 214 below is the fifth
    // that the rub asks for.
    for (const double x : {210, 410, 211, 212, 213}) game.move({x, 350});
    EXPECT_TRUE(level().heroine.wants("moveHand"));
    game.move({214, 350});
    EXPECT_FALSE(level().heroine.wants("moveHand"));
}

TEST_F(Yard, TheStoryGoesOnWithTheNextOfTheTaskUpPopUp) {
    level().callTaskUp([this] { ++level().opened; });
    game.tick(5);
    // Five ticks after the call the button does not answer yet; the same press 15 ticks later runs
    // the callback.
    press("taskUp.btnNextTS");
    EXPECT_EQ(level().opened, 0);
    game.tick(15);
    press("taskUp.btnNextTS");
    EXPECT_EQ(level().opened, 1);
    EXPECT_EQ(game.episode().taskupStar(), 1);
}
