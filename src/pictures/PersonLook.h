#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "pictures/Cast.h"
#include "pictures/Outfit.h"
#include "pictures/Picture.h"

struct Worn {
    const Garment* garment = nullptr;
    Palette colours;

    friend bool operator==(const Worn&, const Worn&) = default;
};

struct Doing {
    const Action* action = nullptr;
    std::string verb;  // what the action is called
    std::string name;  // of the thing
    std::shared_ptr<const Picture> thing;
    std::shared_ptr<const Figure> somebody;  // who it is done to; `thing` is then what it is done with, if anything
};

// What the words for a figure say.
struct PersonLook {
    const Person* person = nullptr;
    const Posture* posture = nullptr;
    const Face* face = nullptr;
    std::vector<Doing> doing;
    std::vector<Worn> wears;
    std::vector<Point> eyes;  // where they go; none: nothing says where
    bool back = false;
    const Hair* hair = nullptr;
};

using FindPicture = std::function<std::shared_ptr<const Picture>(const std::string& words, std::string* why)>;

// Reads "quenby sits, laughs, hugs teddy". Throws std::runtime_error that names the word it does not know.
PersonLook readLook(const Cast& cast, const std::string& words, const Outfit& outfit, const FindPicture& find);

// What this person wears besides her usual clothes once `clothes` are put on over what is worn already; the last word
// counts for each place. Throws std::runtime_error for what nobody can wear.
std::string putOn(const Cast& cast, const std::string& person, const std::string& worn, const std::string& clothes);
