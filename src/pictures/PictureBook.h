#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "pictures/Outfit.h"
#include "pictures/Picture.h"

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

    // --- What people wear and hold on all their pictures, in the places of which the picture's own words say
    // nothing.
    Outfits outfits;
    // Puts these on, in addition to what she wears already: a garment takes the place of the one that is worn in
    // the same place, "no shoes" takes it off. False if a word is unknown; `why` then says which.
    bool wear(const std::string& person, const std::string& clothes, std::string* why = nullptr);
    // "teddy", or how: "hugs teddy". While her hands have nothing else to do; "" is nothing.
    bool hold(const std::string& person, const std::string& thing, std::string* why = nullptr);
    // A picture of this book as it looks now. Its box for taps is that of the picture itself.
    std::shared_ptr<const Picture> dressed(const std::shared_ptr<const Picture>& picture) const;

    // All words there are, for a sheet that shows them: "people", "postures", "faces", "views",
    // "actions", "actions with things", "actions with somebody", "clothes" and "pictures".
    std::map<std::string, std::vector<std::string>> vocabulary() const;

private:
    struct Contents;
    std::unique_ptr<Contents> contents_;
};
