#pragma once

#include <string>
#include <vector>

// From one look to the next, with the cue that is heard as long as the new look is shown.
struct MoodStep {
    std::string from;
    std::string to;
    std::string cue = {};
};

// How somebody's mood goes at one place. A look that no step leaves is kept.
struct Moods {
    std::vector<MoodStep> waiting;   // at every mood interval
    std::vector<MoodStep> wrongDrop; // at once
    std::vector<MoodStep> calm = {}; // in place of `waiting` while content

    // The same moods in another outfit or pose: "tense" becomes "tense1". Content, she stands still in it.
    Moods in(const std::string& suffix) const;
    Moods operator+(const Moods& more) const;
};
