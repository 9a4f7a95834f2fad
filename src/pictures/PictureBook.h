#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "pictures/Picture.h"

// What somebody has put on and holds, beyond what the words of her pictures say.
struct Outfit {
    std::string wears;
    std::string holds;
};
using Outfits = std::map<std::string, Outfit>; // by person

// All pictures that the loaded movies brought along, found by words: "teddy", "rabbit hops",
// "quenby sits, laughs, hugs teddy".
class PictureBook {
public:
    PictureBook();
    ~PictureBook();

    // Takes in one file of a movie: a drawing (*.svg), a list of things or of people (*.yaml).
    // A name that is there already keeps its first meaning. Throws std::runtime_error, naming file
    // and line, when the file can not be understood.
    void add(const std::string& file, const std::string& text);

    // Null when the words mean nothing; `why` then says which word is unknown.
    std::shared_ptr<const Picture> find(const std::string& words, std::string* why = nullptr) const;

    Outfits outfits;
    bool wear(const std::string& person, const std::string& clothes, std::string* why = nullptr) { (void)why; outfits[person].wears += clothes; return true; }
    bool hold(const std::string& person, const std::string& thing, std::string* why = nullptr) { (void)why; outfits[person].holds = thing; return true; }

    // All words there are, for a sheet that shows them: "people", "postures", "faces", "views",
    // "actions", "actions with things", "clothes" and "pictures".
    std::map<std::string, std::vector<std::string>> vocabulary() const;

private:
    struct Contents;
    std::unique_ptr<Contents> contents_;
};
