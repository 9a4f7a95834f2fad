#pragma once

#include "episodes/quillet/QuilletLevel.h"

// The yard in the evening: a pinata, a clown and fireworks.
class Step4_Quillet : public QuilletLevel {
public:
    Step4_Quillet();

protected:
    void init() override;

private:
    void boys(const std::string& look);
    void strike(Character& who, const std::string& pinata, Then then);
    void takeOffBlindfold(Character& who, Then then);
    void missQuenby();
    void meetClown();
    void hitPinata();
    void gatherSweets();
    void eatLollies();
    void lightFireWorks();
    void callHome();
    void driveHome();

    Character clown_{*this, {.name = "clown", .voice = "J*", .patience = 0}};
    int hits_ = 0; // of Quenby
};
