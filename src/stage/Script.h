#pragma once

#include <memory>
#include <string>
#include <vector>

#include "stage/Mistakes.h"
#include "stage/Value.h"

// The frame scripts of movies, read once into steps. How they are written stands in movies/README.md.

// Whom a step means, as seen from the clip whose script it is.
struct Address {
    enum class From { Level, Self, Holder };

    From from = From::Level;
    std::vector<std::string> path; // names of children, outermost first
};

struct Test {
    enum class Kind {
        Set,     // the field is neither 0 nor empty
        Equal,   // the field has this value
        Reached, // the field is at least this number
        At,      // the clip shows this label or frame
        Shown,   // the clip is visible
        In       // the level is of this class
    };

    Kind kind = Kind::Set;
    bool wanted = true; // false behind "not"
    std::string name;   // the field, or the class
    Address who;
    std::string value;
};

struct Step {
    enum class Kind {
        Send,    // who to the label or frame `text`, and stand
        SendOn,  // the same, and play on
        Play,
        Stop,
        Next,
        Back,
        Show,
        Hide,
        ShowPointer,
        HidePointer,
        Place,   // who to x, y; `text` tells how it is turned
        Flip,
        Over,    // who directly in front of `other`
        Under,
        Raise,
        Taps,    // `text`: whole, parts, all, none
        Cue,
        Sound,
        Silence, // a sound, "all" or "music"
        Call,
        Set,     // the field `name` becomes `text`
        Add,     // 1 to the field `name`
        After,   // passes counted in the field `name`, or by the clip itself: `text` of them, again from `label` until then
        If,
        Open     // an outbound link
    };

    Kind kind;
    Source source = {}; // for messages
    std::vector<Address> who;
    Address other;
    std::string name;
    std::string text;
    std::string label;
    double x = 0;
    double y = 0;
    std::vector<Test> tests;
    std::vector<Step> then;
    std::vector<Step> otherwise;
};

using Script = std::vector<Step>;
