/*
 * Shows one scene on two screens, drawing all of it on one and only what has changed on the other,
 * and compares their pixels. show turns things_ into canvas calls between begin and end, and keeps
 * the changed rectangles that end returns. A test therefore changes things_, shows it again and
 * looks at the pixels or at changed_.
 */
#include <gtest/gtest.h>

#include <cstring>
#include <fstream>
#include <random>
#include <sstream>

#include "pictures/Svg.h"
#include "platform/SdlCanvas.h"
#include "platform/SdlPointers.h"

namespace {

std::string bytesOf(const char* file) {
    std::ostringstream bytes;
    bytes << std::ifstream(file, std::ios::binary).rdbuf();
    return bytes.str();
}

class Ball : public Picture {
public:
    const std::string& words() const override { return words_; }
    const Box& box() const override { return box_; }
    const Shapes& shapes() const override { return *shapes_; }
    const std::shared_ptr<const Shapes>& shared() const { return shapes_; }

private:
    std::string words_ = "ball";
    Box box_{-20, -20, 40, 40};
    std::shared_ptr<const Shapes> shapes_ =
        std::make_shared<Shapes>(readShapes("<circle cx='0' cy='0' r='19' fill='#ff8800' stroke='#223344'/>"));
};

// Keeps the last picture, as a window without a GPU does.
class Screen {
public:
    explicit Screen(const FontFiles& fonts) : canvas(renderer_.get(), fonts, {0, 0, 400, 240}) {}

    std::vector<SDL_Rect> end(bool all) {
        const std::vector<SDL_Rect> changed = canvas.end(all);
        // SDL may hold drawing commands back. Flushed, they have reached the surface before shows
        // reads its pixels.
        SDL_RenderFlush(renderer_.get());
        return changed;
    }
    bool shows(const Screen& other) const {
        // Comparing whole rows works because both surfaces are made with the same size and format.
        return std::memcmp(surface_->pixels, other.surface_->pixels, std::size_t(surface_->h) * surface_->pitch) == 0;
    }

private:
    // Surface, renderer and canvas each need the one before, so they must be declared in this
    // order; they are then destroyed the other way round. With 500 by 300 pixels for a stage of
    // 400 by 240, a unit is 1.25 pixels.
    SdlPointer<SDL_Surface> surface_{SDL_CreateRGBSurfaceWithFormat(0, 500, 300, 32, SDL_PIXELFORMAT_RGB888)};
    SdlPointer<SDL_Renderer> renderer_{SDL_CreateSoftwareRenderer(surface_.get())};

public:
    SdlCanvas canvas;
};

class FrameTest : public testing::Test {
protected:
    struct Thing {
        int kind;
        Paint paint;
        bool cut;
    };

    void show(Screen& screen, bool all) {
        SdlCanvas& canvas = screen.canvas;
        canvas.begin();
        canvas.fill({0, 0, 400, 240}, {200, 220, 240}, {});
        for (const Thing& thing : things_) {
            if (thing.cut) canvas.clip(Box{90, 50, 200, 130});
            if (thing.kind == 0) canvas.picture(ball_, thing.paint);
            // The first argument tells the canvas who is drawn. The address of a thing belongs to
            // its place in the list and stays when the thing there is replaced.
            if (thing.kind == 1) canvas.living(&thing, ball_->shared(), thing.paint);
            if (thing.kind == 2) canvas.living(this, ball_->shared(), thing.paint); // one who is seen several times
            if (thing.kind == 3) canvas.words({.text = "Ball"}, thing.paint);
            if (thing.kind == 4) canvas.fill({-30, -3, 60, 6}, {90, 10, 30}, thing.paint);
            // Without this the next thing would be cut as well.
            canvas.clip(std::nullopt);
        }
        changed_ = screen.end(all);
    }

    // About a third of the things are turned, a third are half transparent and a quarter glow.
    // Scales go from 0.6 to 1.7.
    Thing thing() {
        const auto any = [this](int count) { return static_cast<int>(random_() % count); };
        const double scale = 0.6 + 0.1 * any(12);
        const Point at{1.0 * any(400), 1.0 * any(240)};
        Thing made{any(5), {Matrix::placed(at, scale, scale, any(3) ? 0 : any(90))}, any(4) == 0};
        if (any(3) == 0) made.paint.opacity = 0.5;
        if (any(4) == 0) made.paint.glow = Colour{255, 255, 0};
        return made;
    }

    const std::string plain_ = bytesOf(PLAIN_FONT);
    const std::string title_ = bytesOf(TITLE_FONT);
    Screen drawn_{{plain_, title_}};
    Screen kept_{{plain_, title_}};
    std::shared_ptr<Ball> ball_ = std::make_shared<Ball>();
    // A fixed seed gives the same scenes in each run, so a frame that fails will fail again.
    std::mt19937 random_{7};
    std::vector<Thing> things_;
    std::vector<SDL_Rect> changed_;
};

} // namespace

TEST_F(FrameTest, WhatIsDrawnOnlyWhereItChangesLooksTheSame) {
    for (int i = 0; i < 16; ++i) things_.push_back(thing());
    for (int frame = 0; frame < 400; ++frame) {
        // Every third frame replaces nothing, so scenes at rest are tried too.
        if (frame % 3 != 0) things_[random_() % things_.size()] = thing();
        // Trading the first for the last changes who covers whom.
        if (frame % 20 == 0) std::swap(things_.front(), things_.back());
        show(drawn_, true);
        // Only the first frame is drawn whole on this screen, so a change missed later stays in
        // its pixels and is found by the comparison.
        show(kept_, frame == 0);
        ASSERT_TRUE(kept_.shows(drawn_)) << "frame " << frame;
    }
}

TEST_F(FrameTest, NothingIsDrawnAtRestNorUnderWhatCoversAll) {
    // The fill is 60 by 6 before it is scaled by 20 and 100. At (200, 100) it then reaches from x
    // = -400 to 800 and from y = -200 to 400, which covers the whole stage and the ball under it.
    things_ = {{0, {Matrix::placed({100, 100})}, false}, {4, {Matrix::placed({200, 100}, 20, 100)}, false}};
    show(kept_, true);
    show(kept_, false);
    EXPECT_TRUE(changed_.empty());
    things_[0].paint.where.dx = 120; // under the fill
    show(kept_, false);
    EXPECT_TRUE(changed_.empty());
    things_.push_back({0, {Matrix::placed({100, 100})}, false});
    show(kept_, false);
    ASSERT_EQ(changed_.size(), 1u);
    // The ball's 40 units make 50 pixels, so the rectangle must be close round the ball and not
    // the whole screen.
    EXPECT_LT(changed_[0].w, 60);
}
