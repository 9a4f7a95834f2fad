#pragma once

#include <optional>
#include <string>
#include <vector>

#include "levels/Deed.h"
#include "levels/Pick.h"
#include "levels/Rub.h"
#include "stage/Ref.h"

class Level;

// The tables of a level, and what is open in them: what the player can do now.
class Rows {
public:
    explicit Rows(const Level& level) : level_(level) {}

    std::vector<Deed> deeds;
    std::vector<Pick> picks;
    std::vector<Rub> rubs;
    std::vector<std::string> calm; // wishes over which nobody loses heart

    bool isOpen(const Deed& deed) const;
    bool isOpen(const Rub& rub) const;
    bool isFor(const Deed& deed) const;           // what is carried now
    bool isFor(const Character& who) const;       // for a wish of hers
    bool isNamed(const std::string& thing) const; // by an open row
    bool isTap(const Character& who, const std::string& wish) const; // nothing is to be taken for it
    bool isRub(const Character& who, const std::string& wish) const; // with a thing
    bool isPlaceOf(const std::string& path, const Character& who) const;
    bool keeps(const Pick& pick) const;
    std::optional<Pick> pickOf(const std::string& thing) const;    // how it can be taken now
    std::optional<Pick> pickRowOf(const std::string& thing) const; // what the table says of it

    std::vector<Ref> clipsOf(const Target& target) const;
    bool means(const Ref& clip, const Target& target) const;
    // Who wishes for the thing of this row, and so may be given it.
    People wishersOf(const Deed& deed) const;

private:
    bool isAsked(const Character* who, const std::string& wish) const;

    const Level& level_;
};
