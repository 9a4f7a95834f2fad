#pragma once

#include "episodes/kestova/KestovaLevel.h"

// A day at the beach: castle and barbecue, a tug of war, and into the sea.
class Step3_Kestova : public KestovaLevel {
public:
    Step3_Kestova();

protected:
    void init() override;

private:
    void bring(const std::vector<std::string>& things, const std::string& from);
    void putAway(const std::vector<std::string>& things);

    void friendsCome();
    void blast();
    void toCastle();
    void cook();
    void sitTogether();
    void nextPiece();
    void eat(Character& who);

    void waveComes();
    void marvyCries();
    void buildAgain();
    void fillBucket();
    void plantFlag();
    void thankForNecklace();

    void planGame();
    void tugOfWar();
    void flyAway();
    void throwStone();
    void floatInRing();

    void enterSea();
    void nextRing();
    void jumpIn(Character& who);
    void sharkComes();
    void varraComesBack();

    std::vector<Character*> hungry_{&marvy_, &lusette_, &varra_}; // Quenby eats last
    std::vector<Character*> onShore_{&marvy_, &quenby_, &varra_};
};
