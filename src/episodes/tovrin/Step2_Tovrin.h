#pragma once

#include "episodes/tovrin/TovrinLevel.h"

// The garden before the party: a birdhouse, friends who come, paint and drinks, then clues that girls and boys follow
// against each other.
class Step2_Tovrin : public TovrinLevel {
public:
    Step2_Tovrin();

protected:
    void init() override;

private:
    void friendsCome();
    void greet();
    void sitDown();
    void paint(Character& who, const std::string& what);
    void tieString();
    void clear(const std::vector<std::string>& things);
    void hangSecondHouse();
    void nextDrink();
    void nextPaper();
    void nextClue();
    void read(const std::string& clue, Then then);
    void showPalette();
    void showApple();
    void winPot();

    const People guests_{&sennet_, &renjo_, &pomrey_};
    std::vector<Then> paintings_{renjo_.asks("a_Dbrush1"), pomrey_.asks("j_Dcolor3")};
    std::vector<Character*> thirsty_{all_.begin(), all_.end()};
    std::vector<Character*> players_ = thirsty_; // who have no paper yet
    std::vector<std::string> clues_{"h_Dclick", "h_Dclick1"};
};
