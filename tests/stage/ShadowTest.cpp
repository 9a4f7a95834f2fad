/*
 * Draws the level into a Canvas that writes down picture names, and for a ground shadow its place,
 * to check which pictures get a shadow and how wide it is. The fixture registers the pictures and
 * a movement as text, place() adds clips in drawing order, and drawn() returns one pass as a
 * string.
 */
#include <gtest/gtest.h>

#include "TestStage.h"

namespace {

// Writes down which pictures are drawn, and where shadows lie.
class Notes : public Canvas {
public:
    std::string all;
    double width = 0; // of the last shadow

    void picture(const std::shared_ptr<const Picture>& picture, const Paint& paint) override {
        const Point at = paint.where * Point{};
        if (picture->words() != "ground-shadow") return note(picture->words());
        width = (paint.where * picture->box()).width;
        note("(" + std::to_string(std::lround(at.x)) + "," + std::to_string(std::lround(at.y)) + ")");
    }
    void living(const void*, const std::shared_ptr<const Shapes>&, const Paint&) override {}
    void words(const Words&, const Paint&) override {}
    void fill(const Box&, Colour, const Paint&) override {}
    void clip(const std::optional<Box>&) override {}

private:
    void note(const std::string& what) { all += (all.empty() ? "" : " ") + what; }
};

struct ShadowTest : testing::Test {
    ShadowTest() {
        const auto draw = [this](const std::string& name, const std::string& box) {
            test.stage.pictures.add(name + ".svg", "<svg viewBox='" + box + "'><rect x='-10' y='-20' width='20' height='20'/></svg>");
        };
        // The quotes in this text end the viewBox and begin a second attribute, data-floor='300'.
        draw("room", "0 0 800 480' data-floor='300");
        draw("crate", "-10 -20 20 20");
        draw("lid", "-10 -20 20 20");
        // The box of the lamp begins at its origin and hangs down from it, while crate and lid end
        // at theirs and so stand on it.
        draw("lamp", "-10 0 20 20");
        draw("ground-shadow", "-50 -5 100 10");
        test.stage.pictures.add("movements.yaml", "hops: {ticks: 10, leaps: 30}");
    }

    std::string drawn() {
        Notes notes;
        test.stage.draw(notes);
        // Kept in the fixture, as the canvas is gone after the return.
        width = notes.width;
        return notes.all;
    }

    void place(const std::string& words, double x, double y) {
        const auto clip = std::make_shared<Clip>();
        clip->graphic(std::make_unique<PictureGraphic>(test.stage.pictures.find(words)));
        clip->x = x;
        clip->y = y;
        test.level().add(clip);
    }

    TestStage test{"Level: {children: {}}"};
    double width = 0;
};

TEST_F(ShadowTest, WhatStandsOnTheFloorHasOne) {
    place("crate", 50, 400);
    place("room", 0, 0);
    place("crate", 100, 400);
    place("lid", 100, 400);  // a part of the same thing
    place("crate", 200, 250); // on a shelf
    place("lamp", 300, 350);  // hangs
    // The first crate is drawn before the room and gets no shadow. The lid shares that of the
    // crate at the same place, and 250 is above the floor at 300.
    EXPECT_EQ(drawn(), "crate room (100,400) crate lid crate lamp");
}

TEST_F(ShadowTest, ItIsSmallerWhileItsOwnerIsInTheAir) {
    place("room", 0, 0);
    place("crate hops", 100, 400);
    double least = 1e9, most = 0;
    // Ten ticks are one whole movement, so both the ground and the highest point are seen.
    for (int i = 0; i < 10; ++i, test.tick()) {
        EXPECT_TRUE(drawn().starts_with("room (100,400)"));
        least = std::min(least, width);
        most = std::max(most, width);
    }
    EXPECT_LT(least, 0.8 * most);
}

} // namespace
