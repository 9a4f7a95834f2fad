#pragma once

#include <array>
#include <string>

// The values in which levels differ. Times are ticks.
struct Rules {
    int seconds = 300;
    int clockSecond = 25; // ticks a second of the level clock

    std::string ready = "canAct"; // the label of a bubble that stands ready
    int bubbleDelay = 8;

    int barStep = 6;    // a good deed moves the happiness bar every so many ticks,
    int barWindow = 20; // for so long
    int happyPause = 40;

    int bonus = 10;                   // points for every second left
    std::array<int, 2> swift{30, 15}; // the best grade with more seconds left than the first, the second
    std::array<int, 3> grades{1, 2, 3}; // with more than the other one, then the last

    bool calmSavesBar = false;    // a wrong drop costs nothing while everybody is content
    bool pausesInFinale = false;  // the pause button still works during the closing laugh
    bool goodDropPicks = true;    // the press that gives something may at once pick what lies there
};
