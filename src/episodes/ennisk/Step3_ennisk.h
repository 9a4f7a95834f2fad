#pragma once

#include "episodes/ennisk/PartyLevel.h"

// Party games: a balloon bursts, everybody gets a hat, cake and muffins, and cream flies.
class Step3_ennisk : public PartyLevel {
public:
    Step3_ennisk();

protected:
    void init() override;

private:
    void conjureCake();
    void nextHat();
    void allHaveHats();
    void blowCandles();
    void cutSlice();
    void giveGift(Character& who, const std::string& gift, Point to, Then then);
    void throwCream();
    void payBack();
    void wipe(Character& who);
    void cutForAll();
    void nextMuffin(const Character* last);
    void seeGifts();

    std::vector<Character*> bare_{guests_.begin(), guests_.end()}; // who have no hat yet
    std::vector<Character*> hungry_{guests_.begin(), guests_.end()};
    std::map<Character*, int> wiped_;
    bool hasTissue_ = false;
};
