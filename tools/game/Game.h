#pragma once

#include <cstdint>
#include <string>

#include "FakeMachine.h"
#include "FakeSounds.h"
#include "stage/Stage.h"

// The whole game without a window, on a clock that stands still between ticks. What a player can do, see
// and hear, for tests.
class Game {
public:
    struct Settings {
        std::uint32_t seed = 1;
        std::string movies = MOVIES; // the folder
        FakeMachine::Device device = {};
    };

    Game() : Game(Settings{}) {}
    explicit Game(Settings settings);

    void tick(int count = 1);

    // In stage units. They tell who was there, as a path of names.
    std::string down(Point at) { return stage.down(at); }
    std::string up(Point at) { return stage.up(at); }
    std::string move(Point at) { return stage.move(at); }

    // Presses and releases in the middle of a clip, which may be covered. After a change of screen it waits until
    // taps count again.
    std::string tap(const std::string& path);

    // What stands there; nobody if nothing does.
    Clip& at(const std::string& path) { return *stage.root().child(path); }
    bool shows(const std::string& path) { return bool(stage.root().child(path)); }

    FakeMachine machine;
    FakeSounds sounds;
    Stage stage;
};
