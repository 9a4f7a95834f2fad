/*
 * Takes a Snapshot of a level, changes the clips and then draws the snapshot into a Canvas that
 * writes texts and fills down with their places.
 */
#include <gtest/gtest.h>

#include "TestStage.h"
#include "stage/Snapshot.h"

namespace {

// Writes down what is drawn, and where.
class Notes : public Canvas {
public:
    std::string all;

    void picture(const std::shared_ptr<const Picture>&, const Paint&) override {}
    void living(const void*, const std::shared_ptr<const Shapes>&, const Paint&) override {}
    void words(const Words& words, const Paint& paint) override { note(words.text, paint.where * Point{}); }
    void fill(const Box& box, Colour, const Paint& paint) override {
        note(std::to_string(static_cast<int>(box.width)), paint.where * Point{});
    }
    void clip(const std::optional<Box>& box) override { all += box ? "clip " : "all "; }

private:
    void note(const std::string& what, Point at) {
        all += what + "@" + std::to_string(static_cast<int>(at.x)) + "," + std::to_string(static_cast<int>(at.y)) + " ";
    }
};

TEST(SnapshotTest, KeepsThePictureOfThatMoment) {
    TestStage test(R"(
Level:
  children:
    _ground: plate 10 20 300 100 ffffff
    word:    text "now" at 50 60
)");
    const Snapshot snapshot(test.level());
    // Were the clips read only when drawing, the notes would have "later" at 100.
    test.at("word").text("later");
    test.at("word").x = 0;

    Notes notes;
    snapshot.draw(notes, {Matrix::placed({100, 0})}, 0);
    // The matrix moves everything 100 to the right: the plate from 10 to 110, the word from 50 to
    // 150. A fill 800 wide comes first, beneath the clips.
    EXPECT_EQ(notes.all, "800@100,0 300@110,20 now@150,60 ");
    EXPECT_EQ(snapshot.box(), stageBox);
}

} // namespace
