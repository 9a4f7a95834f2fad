/*
 * Feeds hand-made SDL events to StageEvents and checks what reaches a clip on the stage. The
 * fixture opens a window on SDL's dummy video driver and adds a listening clip, which writes the
 * calls it gets into one shared text. Tests send events through the small helpers and compare the
 * whole text at the end, so a call too many fails them just as one that is missing or out of
 * order.
 */
#include "platform/StageEvents.h"

#include <gtest/gtest.h>

#include <sstream>

#include "platform/SdlMachine.h"
#include "platform/SdlPointers.h"

namespace {

std::ostringstream heard;

class Listener : public Clip {
    void onDown(const PointerEvent& event) override { heard << "down " << event.at.x << ' ' << event.at.y << ", "; }
    void onUp(const PointerEvent&) override { heard << "up, "; }
    void onMove(const PointerEvent& event) override { heard << "move " << event.at.x << ' ' << event.at.y << ", "; }
    void onActivate() override { heard << "active, "; }
    void onDeactivate() override { heard << "inactive, "; }
    void onBackKey() override { heard << "back, "; }
};

class StageEventsTest : public testing::Test {
protected:
    StageEventsTest() {
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "dummy", SDL_HINT_OVERRIDE);
        SDL_Init(SDL_INIT_VIDEO);
        // Half as wide as the stage but just as high, so that window and stage coordinates cannot
        // be mixed up unnoticed.
        window_.reset(SDL_CreateWindow("", 0, 0, 400, 480, 0));
        machine_ = std::make_unique<SdlMachine>();
        stage_ = std::make_unique<Stage>(*machine_, "", 1);
        const auto listener = std::make_shared<Listener>();
        // With the whole stage as its zone, the listener gets a press at 0 0 as well as one in the
        // middle.
        listener->zone = stageBox;
        stage_->root().add(Ref(listener));
        events_ = std::make_unique<StageEvents>(*stage_, window_.get());
        // The text outlives the fixtures. This drops what an earlier test left in it and what the
        // listener heard during the set-up.
        heard.str("");
    }
    ~StageEventsTest() override {
        // Members would be destroyed only after this body, and so after SDL_Quit. The stage and
        // the window have to go before it.
        stage_.reset();
        window_.reset();
        SDL_Quit();
    }

    void window(Uint8 what) {
        SDL_Event event{SDL_WINDOWEVENT};
        event.window.event = what;
        events_->take(event);
    }
    void finger(Uint32 what, SDL_FingerID which, float x, float y) {
        SDL_Event event{what};
        event.tfinger.fingerId = which;
        event.tfinger.x = x;
        event.tfinger.y = y;
        events_->take(event);
    }
    void key(SDL_Keycode which, Uint8 repeat = 0) {
        SDL_Event event{SDL_KEYDOWN};
        event.key.keysym.sym = which;
        event.key.repeat = repeat;
        events_->take(event);
    }

    SdlPointer<SDL_Window> window_;
    std::unique_ptr<SdlMachine> machine_;
    std::unique_ptr<Stage> stage_;
    std::unique_ptr<StageEvents> events_;
};

} // namespace

TEST_F(StageEventsTest, ActivationComesInPairs) {
    window(SDL_WINDOWEVENT_FOCUS_GAINED); // the stage has been active since its start
    // Minimizing and losing the focus both mean leaving, yet only one "inactive" is heard for the
    // two. Likewise, restoring and gaining the focus give one "active" together.
    window(SDL_WINDOWEVENT_MINIMIZED);
    window(SDL_WINDOWEVENT_FOCUS_LOST);
    window(SDL_WINDOWEVENT_RESTORED);
    window(SDL_WINDOWEVENT_FOCUS_GAINED);
    window(SDL_WINDOWEVENT_HIDDEN);
    finger(SDL_FINGERDOWN, 1, 0, 0); // the window is there again, but without the focus
    EXPECT_EQ(heard.str(), "inactive, active, inactive, active, down 0 0, ");
}

TEST_F(StageEventsTest, TheMouseIsStretchedWithTheStage) {
    SDL_Event event{SDL_MOUSEBUTTONDOWN};
    // The right button must leave no trace in the text.
    event.button.button = SDL_BUTTON_RIGHT;
    events_->take(event);
    // x is doubled and y is kept: 100 of 400 becomes 200 of 800, while 240 of 480 stays 240.
    event.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 100, .y = 240};
    events_->take(event);
    EXPECT_EQ(heard.str(), "down 200 240, ");
}

TEST_F(StageEventsTest, TheNewestFingerPlaysWhileOthersRestOnTheScreen) {
    // Fingers come as fractions of the window: 0.25 and 0.5 are 200 and 240 on the stage. The
    // second finger takes over without an "up" in between. From then on the first one counts for
    // nothing, so its move to 400 120 is not heard, and the two lifts give a single "up".
    finger(SDL_FINGERDOWN, 1, 0.5f, 0.5f);
    finger(SDL_FINGERDOWN, 2, 0.25f, 0.5f);
    finger(SDL_FINGERMOTION, 1, 0.5f, 0.25f);
    finger(SDL_FINGERMOTION, 2, 0.25f, 0.25f);
    finger(SDL_FINGERUP, 1, 0.5f, 0.25f);
    finger(SDL_FINGERUP, 2, 0.25f, 0.25f);
    finger(SDL_FINGERDOWN, 3, 0, 0);
    EXPECT_EQ(heard.str(), "down 400 240, down 200 240, move 200 120, up, down 0 0, ");
}

TEST_F(StageEventsTest, AFingerThatLeftWithTheWindowIsForgotten) {
    finger(SDL_FINGERDOWN, 1, 0.5f, 0.5f);
    window(SDL_WINDOWEVENT_FOCUS_LOST);
    window(SDL_WINDOWEVENT_FOCUS_GAINED);
    // Leaving has ended the press, so this move of the same finger is not heard, and no "up" is
    // made up for it.
    finger(SDL_FINGERMOTION, 1, 0.5f, 0.25f);
    EXPECT_EQ(heard.str(), "down 400 240, inactive, active, ");
}

TEST_F(StageEventsTest, EscapeIsTheBackKey) {
    key(SDLK_ESCAPE);
    key(SDLK_ESCAPE, 1); // still held
    key(SDLK_SPACE);
    key(SDLK_AC_BACK);
    EXPECT_EQ(heard.str(), "back, back, ");
}
