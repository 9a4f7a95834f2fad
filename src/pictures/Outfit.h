#pragma once

#include <map>
#include <string>

// What somebody has put on, holds and feels, beyond what the words of her pictures say.
struct Outfit {
    std::string wears; // "yellow gown, tiara", "no shoes", "curls hair", "wet"
    std::string holds; // "teddy", or how: "hugs teddy"
    std::string feels; // a face, while she would only smile
};
using Outfits = std::map<std::string, Outfit>; // by person
