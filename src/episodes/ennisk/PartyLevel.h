#pragma once

#include "episodes/ennisk/EnniskLevel.h"

// The party with juggler, magician and six guests: the show, then the games.
class PartyLevel : public EnniskLevel {
protected:
    explicit PartyLevel(const Rules& own) : EnniskLevel(own.over({.seconds = 120, .clockSecond = 31})) {}

    // What the guests do together, with its sounds until they do something else; and juggler and magician meanwhile.
    void crowd(const std::string& look, const std::vector<std::string>& sounds = {}, const std::string& artists = "normal");
    // It looks on again, and then the story goes on.
    [[nodiscard]] Then calmDown(Then then = {});
    // Everybody but Quenby is where she is in both levels.
    void settleGuests();
    // The last game of a party: to this player, and more softly to the music of the level.
    void dance(const std::string& player, const std::string& music, const std::string& claps);

    Character juggler_{*this, {.name = "juggler", .voice = "J*", .patience = 0}};
    Character magician_{*this, {.name = "magician", .voice = "M*", .patience = 0}};
    Character boy1_{*this, {.name = "boy1", .voice = "*2", .patience = 0}};
    Character boy2_{*this, {.name = "boy2", .voice = "*2", .patience = 0}};
    Character boy3_{*this, {.name = "boy3", .voice = "*2", .bubble = "bubble2", .hand = "hand2", .patience = 0}};
    Character boy4_{*this, {.name = "boy4", .voice = "*2", .patience = 0}};
    Character girl1_{*this, {.name = "girl1", .voice = "*1", .bubble = "bubble2", .hand = "hand2", .patience = 0}};
    Character girl2_{*this, {.name = "girl2", .voice = "*1", .patience = 0}};
    const People guests_{&boy1_, &boy2_, &boy3_, &boy4_, &girl1_, &girl2_};

private:
    std::vector<std::string> crowdSounds_;
};
