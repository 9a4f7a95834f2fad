/*
 * Draws on an ImageCanvas, saves it to a file and reads single pixels back to check placing,
 * cutting out, opacity and text; another test counts how often a picture is drawn. The two colours
 * and the empty half of Flag show which way it was turned. The first call of at() saves the canvas
 * and later calls read the same copy, so a test has to finish drawing before it looks.
 */
#include <SDL_image.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "pictures/Svg.h"
#include "platform/ImageCanvas.h"
#include "platform/SdlPointers.h"

namespace {

std::string bytesOf(const char* file) {
    std::ostringstream bytes;
    bytes << std::ifstream(file, std::ios::binary).rdbuf();
    return bytes.str();
}

// Red on the left, blue on the right, empty in the lower half; it counts how often it is drawn anew.
class Flag : public Picture {
public:
    const std::string& words() const override { return words_; }
    const Box& box() const override { return box_; }
    const Shapes& shapes() const override {
        ++drawn;
        return shapes_;
    }

    mutable int drawn = 0;

private:
    std::string words_ = "flag";
    Box box_{-20, -10, 40, 20};
    Shapes shapes_ = readShapes("<rect x='-20' y='-10' width='20' height='10' fill='#ff0000'/>"
                                "<rect x='0' y='-10' width='20' height='10' fill='#0000ff'/>");
};

constexpr Uint32 white = 0xffffff;
constexpr Uint32 red = 0xff0000;
constexpr Uint32 blue = 0x0000ff;

class CanvasTest : public testing::Test {
protected:
    // Also runs after tests that saved nothing; remove then finds no file, which is no error.
    ~CanvasTest() override { std::filesystem::remove(file_); }

    // Of the saved picture, at a point of a stage of 80 by 48 that is shown 10 times as wide and 5 times as high.
    Uint32 at(int x, int y) {
        if (!saved_) {
            canvas_.save(file_);
            const SdlPointer<SDL_Surface> loaded(IMG_Load(file_.c_str()));
            // One known format, whatever the file was loaded as, lets a pixel be read as a Uint32.
            saved_.reset(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_ARGB8888, 0));
        }
        // pitch counts bytes, hence the char pointer. A unit of the stage is 10 by 5 pixels, and +
        // 5 and + 2 take its middle: at(1, 1) reads the pixel (15, 7). The mask drops the alpha.
        const auto* row = static_cast<const char*>(saved_->pixels) + (5 * y + 2) * saved_->pitch;
        return reinterpret_cast<const Uint32*>(row)[10 * x + 5] & 0xffffff;
    }

    // The bytes of the fonts are declared before the canvas, so they are there when it is built
    // and still there when it is destroyed.
    const std::string plain_ = bytesOf(PLAIN_FONT);
    const std::string title_ = bytesOf(TITLE_FONT);
    ImageCanvas canvas_{800, 240, {plain_, title_}, {0, 0, 80, 48}};
    std::shared_ptr<Flag> flag_ = std::make_shared<Flag>();
    // The process number keeps test runs at the same time from sharing a file.
    const std::string file_ = testing::TempDir() + "festwyn-canvas-" + std::to_string(getpid()) + ".png";
    SdlPointer<SDL_Surface> saved_;
};

} // namespace

TEST_F(CanvasTest, APictureIsStretchedMirroredAndTurned) {
    Canvas& canvas = canvas_.begin();
    canvas.picture(flag_, {Matrix::placed({20, 10})});
    canvas.picture(flag_, {Matrix::placed({60, 10}, -1)});
    // Halved, the flag is 20 by 10. The quarter turn brings its left side to the top and its upper
    // half to the right, so red fills x from 20 to 25 and y from 24 to 34, blue lies below it, and
    // left of x = 20 it is empty.
    canvas.picture(flag_, {Matrix::placed({20, 34}, 0.5, 0.5, 90)});
    EXPECT_EQ(at(1, 1), red);
    EXPECT_EQ(at(38, 8), blue);
    EXPECT_EQ(at(20, 12), white);
    EXPECT_EQ(at(42, 1), blue);
    EXPECT_EQ(at(78, 8), red);
    EXPECT_EQ(at(22, 26), red);
    EXPECT_EQ(at(22, 42), blue);
    EXPECT_EQ(at(17, 34), white);
}

TEST_F(CanvasTest, OnlyWhatIsCutOutIsSeenAndOpacityMixes) {
    Canvas& canvas = canvas_.begin();
    canvas.clip(Box{10, 10, 20, 20});
    canvas.fill({0, 0, 80, 48}, {0, 0, 255}, {});
    canvas.clip(std::nullopt);
    canvas.picture(flag_, {Matrix::placed({60, 30}), 0.5});
    EXPECT_EQ(at(9, 15), white);
    EXPECT_EQ(at(10, 10), blue);
    EXPECT_EQ(at(29, 29), blue);
    EXPECT_EQ(at(30, 30), white);
    // Half of red over white leaves the red channel at 255 and brings the blue one to about 128.
    EXPECT_EQ(at(45, 25) >> 16, 0xffu);
    EXPECT_NEAR(at(45, 25) & 0xff, 0x80, 2);
}

TEST_F(CanvasTest, WordsStandAtTheirPoint) {
    Canvas& canvas = canvas_.begin();
    canvas.words({.text = "MMMM", .size = 16, .align = Align::Right, .colour = {0, 0, 255}}, {Matrix::placed({40, 24})});
    // Looks for ink in the rows from 16 to 31, on both sides of y = 24 where the words are placed.
    const auto inked = [this](int from, int to) {
        for (int x = from; x < to; ++x)
            for (int y = 16; y < 32; ++y)
                if (at(x, y) != white) return true;
        return false;
    };
    EXPECT_TRUE(inked(20, 40));
    EXPECT_FALSE(inked(40, 80));
}

TEST_F(CanvasTest, PassingSizesAreNotDrawnAnew) {
    const auto show = [this](double scale) { canvas_.begin().picture(flag_, {Matrix::placed({40, 24}, scale, scale)}); };
    // Eleven sizes from 1 to 1.5 must all come from the first drawing, or a growing picture would
    // be drawn anew in each frame.
    for (int i = 0; i <= 10; ++i) show(1 + 0.05 * i);
    EXPECT_EQ(flag_->drawn, 1);
    for (int i = 0; i < 5; ++i) show(1.5); // it rests, so it becomes crisp
    EXPECT_EQ(flag_->drawn, 2);
}
