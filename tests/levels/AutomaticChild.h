#pragma once

#include <functional>
#include <set>
#include <string>
#include <vector>

#include "LevelGame.h"
#include "levels/Level.h"

// A child that plays a level as players do: it understands every wish that it can see, and all that it does are presses
// and strokes on the stage. What is hidden, covered or too small for a finger stops it, or is complained about. Which
// of several wishes comes first is its whim.
class AutomaticChild {
public:
    explicit AutomaticChild(LevelGame& game, std::uint32_t whim = 1) : game_(game), whim_(whim) {}

    int wait = 0;     // ticks that it needs before each deed; 100 is a slow child
    int mischief = 0; // so many of its presses in ten go anywhere, the pause button included
    int clumsiness = 0; // so many in ten things that it takes go astray at first: dropped, put back, forgotten in a pause
    bool givesToWisher = false; // each thing to who wishes for it, at any part of her body, wherever it belongs
    bool followsHands = false;  // presses where one points
    bool tapsTwice = false;     // everything
    bool hasTime = false;       // the clock never runs out
    // What it does where a level has a game of its own, without rows; else it is helped through it.
    std::function<void()> plays;

    // Plays until the level has ended; whether it was won.
    bool play();
    // Plays until it sees this ("bubble giveTeddy"); false if the level has ended before.
    bool playUntil(const std::string& what);

    // In the middle of a child of the level, or from point to point with the finger down.
    void press(const std::string& path);
    void press(Point at);
    void draw(const std::vector<Point>& way);

    // The wishes that it has met, in order.
    const std::vector<std::string>& done() const { return done_; }
    // What no child could find or hit: "remote is covered".
    const std::set<std::string>& complaints() const { return complaints_; }

private:
    // Something that can be done now: what is taken, tapped or rubbed, or where the thing in its hand goes.
    struct Chance {
        std::string wish;
        Target what;
        Ref clip; // of it
        bool rubs = false;
    };

    Level* level();
    void act(Level& level);
    std::vector<Chance> look(Level& level);
    void judge(Level& level, const Chance& chance);
    void judgeBubble(Level& level, const Character& who, const Deed& deed);
    void rub(const Ref& clip);
    void pressAnywhere();
    void pause();
    void resume();
    void fumble();
    bool follow(Level& level);
    bool give(Level& level);
    std::vector<Point> spots(Level& level, const Chance& chance);
    std::vector<Point> seenSpots(const Clip& clip);
    static std::string sight(const Clip& clip);

    LevelGame& game_;
    Random whim_;
    std::vector<std::string> done_;
    std::set<std::string> judged_;
    std::set<std::string> complaints_;
    std::string wish_; // that it is about
    int rests_ = 0;
    bool carried_ = false;
    Point tookAt_;
    long pressed_ = 0; // the tick of the last press
};
