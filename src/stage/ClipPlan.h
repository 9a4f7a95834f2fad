#pragma once

#include <functional>
#include <limits>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "stage/Graphic.h"
#include "stage/Script.h"

// Who of a clip answers the pointer: the clip for its own drawing, its named children for theirs.
struct Taps {
    bool takes = true;
    bool lets = true;
};

// A steady change of a child between two frames of its holder.
struct Motion {
    enum class Kind { Place, Scale, Turn, Fade };

    Kind kind = Kind::Place;
    int from = 1;
    int to = 1;
    double x = 0; // the value reached; only a place and a scale have a second one
    double y = 0;
};

struct Look {
    double x = 0;
    double y = 0;
    double scaleX = 1;
    double scaleY = 1;
    double rotation = 0;
    double opacity = 1;
};

struct ClipPlan;

// A child that a timeline places.
struct Placement {
    std::string name; // empty: drawing that belongs to the clip itself
    std::string key;  // what it was called where it was placed, also without a name: "_floor"
    std::shared_ptr<const ClipPlan> clip; // the class of the child; without one it draws a graphic of its own
    std::function<std::unique_ptr<Graphic>()> graphic;
    std::string picture; // the words of that graphic, if it is a picture
    int first = 1; // it is one and the same object from its first to its last frame,
    int last = std::numeric_limits<int>::max();
    int seenFrom = 1; // and may be seen on fewer of them
    int seenTo = std::numeric_limits<int>::max();
    Look look;
    std::vector<Motion> motions;
    bool visible = true;
    std::optional<Taps> taps;
    bool mute = false; // a silent copy: its scripts act on itself alone
    std::optional<Box> zone;
    bool rests = false; // a thing that lies there until it is carried away
};

// Where a clip stops by itself.
enum class Rest { Nowhere, AtEnd, Everywhere };

// What a movie says about a class of clips.
struct ClipPlan {
    std::string name;
    std::string movie;
    Source source;
    int frames = 1;
    Rest rest = Rest::Everywhere;
    bool holdsLooks = false;
    bool broken = false; // there are mistakes in it that hide what it is
    std::map<int, std::string> labels;
    std::vector<Placement> children; // back to front
    std::map<int, Script> scripts;
    Taps taps;
    bool button = false; // the system pointer is a hand over it
    Script tapped;

    // The frame of a label or of a number in words; none if there is no such label.
    std::optional<int> frameOf(const std::string& label) const;
};
