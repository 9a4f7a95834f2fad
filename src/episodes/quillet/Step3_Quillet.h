#pragma once

#include "episodes/quillet/QuilletLevel.h"

// The yard in the afternoon: swings and juice, pool and slide; then water balloons, a shower and a towel.
class Step3_Quillet : public QuilletLevel {
public:
    Step3_Quillet();

protected:
    void init() override;
    void lifted(Character& who) override;
    void step() override;

private:
    void playAlong(Character& who, const std::string& wish);
    void nextGame(Character& who);
    void swing(Character& who);
    void fallDown();
    void swim(Character& who);
    void slide(Character& who, Then then);
    void swimOn();
    void standAtBucket(Character& who);
    void throwBalloon(Character& who, Character& other);
    void standUnderShower(Character& who);
    void sitWet(Character& who);
    void rubDry(Character& who);

    Character& other(const Character& who) { return &who == &quenby_ ? friend_ : quenby_; }
    static bool sits(const Character& who) { return who.isAt("chair1") || who.isAt("chair2"); }

    std::vector<std::string> games_{"fr_swing", "wantPool"};
    std::map<Character*, int> strokes_; // of the towel
    int waited_ = 0;                    // for a push, in ticks
};
