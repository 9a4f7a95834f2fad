#pragma once

#include "episodes/quillet/QuilletLevel.h"

// The yard before the party: Quenby decorates it, plays with water, and her friends come.
class Step2_Quillet : public QuilletLevel {
public:
    Step2_Quillet();

protected:
    void init() override;

private:
    void decorate();
    void sitDown(Character& who, Then then);
    void playWithWater();
    void bathe(const std::string& place);
    void openTap();
    void closeTap();
    void ringBell();
    void openDoor();
    void friendComes();
    void fightWithWater();
    void throwBalloon(Character& who, Character& other);
    void eatAndDrink();
    void guestsCome();

    std::vector<std::string> decorations_{"fr_gun", "fr_glass", "fr_jug", "fr_banana", "fr_bucket", "fr_teddy"};
    std::vector<std::string> later_{"fr_pinata", "fr_pipe"}; // no level begins with these
    std::vector<std::string> plays_{"fillTub", "fillBucket"};
    std::map<Character*, Then> seated_; // what follows when she sits down
    int balloons_ = 0;
    int served_ = 0;
};
