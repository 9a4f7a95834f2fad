#pragma once

#include <string>

#include "levels/engine/Moods.h"

// Where a character can be. Her bubble goes to where the movie has a spot for it: for "bubble" at the
// place "chair1" that is the child "bubble_chair1".
struct Place {
    std::string name;        // the child of the level that stands there, and that is tapped to take her away
    Moods moods = {};
    std::string figure = {}; // the clip that shows her moods, if it is not that child itself: "chair1.baby1"
    std::string taken = {};  // what the place shows with her
    std::string free = {};   // and without her; else it is hidden then. Only a free place can be taken
    std::string carried = {}; // the look of her twin when she is taken from here
};
