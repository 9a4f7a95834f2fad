#pragma once

#include <string>

#include "Game.h"
#include "episode/Episode.h"

// The game with an episode opened from the shell's menu.
class EpisodeGame : public Game {
public:
    explicit EpisodeGame(const std::string& name);

    // Null once the shell's menu is back.
    Episode* episode();

    // What stands on the screen on top.
    Clip& on(const std::string& path) { return *episode()->children().back()->child(path); }
    // Taps it; it must be in reach of a finger.
    void press(const std::string& button);
    // Says yes to the panel that asks.
    void agree();

    // The screen on top, a card with its frame, and a level.
    std::string screen();
    // "MUSIC_WELCOME 60/60, CLICK": the music, the volumes of music and effects, then the effects that go
    // on and those that have begun since the last call of listen(). Of a running level only the clicks count.
    std::string heard();
    void listen();
    // What the game has asked of the machine since the last time.
    std::string asked();

private:
    int effectsVolume();

    SoundOutput::Handle heardUpTo_ = SoundOutput::none;
};
