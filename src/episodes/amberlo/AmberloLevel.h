#pragma once

#include "levels/Level.h"

// The chapters of Amberlo: Quenby, the new boy Dovan, their friends, and the teacher.
class AmberloLevel : public Level {
protected:
    explicit AmberloLevel(const Rules& own)
        : Level(own.over({.happyPause = 20, .lastLaugh = 20, .barSteps = 2, .hint = Hint::Thing, .bonusBelow = 50})) {}

    // A flash, the picture, and it flies away.
    void takePhoto(const std::string& name, Then then) { change("photo", name, "none", std::move(then)); }

    // Who is meant laughs, the others clap.
    void applaud(const People& meant, const People& others, Then then) {
        tell({{others, "claps", "GCLAP"}});
        tell({{meant, "laugh"}}, [=, this] { afterAll(others, then); });
    }

    // In a game without bubbles nobody loses heart, but Quenby looks at the clock every now and then.
    void watchClock() {
        if (!quenby_.wishes() || quenby_.isBusy() || !picking.carried.isEmpty()) waits_ = 0;
        if (++waits_ % 120 == 0) quenby_.act(quenby_.look() == "watch" ? "normal" : "watch");
    }

    Character quenby_{*this, {.name = "quenby", .patience = 50}};
    Character dovan_{*this, {.name = "dovan", .voice = "*K"}};
    Character pomrey_{*this, {.name = "pomrey", .voice = "*J"}};
    Character renjo_{*this, {.name = "renjo", .voice = "*A"}};
    Character pirra_{*this, {.name = "pirra", .voice = "*M"}};
    Character teacher_{*this, {.name = "teacher", .voice = "T*"}};

    const People friends_{&pomrey_, &renjo_, &pirra_};
    const People oldPupils_{&quenby_, &pirra_, &renjo_, &pomrey_}; // who were there before Dovan
    const People classmates_{&dovan_, &pomrey_, &renjo_, &pirra_}; // of Quenby
    const People children_{&quenby_, &dovan_, &pomrey_, &renjo_, &pirra_};

private:
    int waits_ = 0; // ticks since Quenby has looked at the clock
};
