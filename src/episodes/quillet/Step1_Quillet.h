#pragma once

#include "episodes/quillet/QuilletLevel.h"

// The living room: Quenby alone with her rabbit.
class Step1_Quillet : public QuilletLevel {
public:
    Step1_Quillet();

protected:
    void init() override;
    void tapped(const std::string& name) override;

private:
    void nextWish();
    void runAbout();
    void feedRabbit();
    void bothAreHungry();
    void watchTelevision();
    void phoneFriend();

    Character rabbit_{*this, {.name = "rabbit", .voice = "", .bubble = "bubble2", .hand = "hand2", .patience = 0}};
    std::vector<std::string> wishes_{"giveTeddy", "giveLolly", "giveRabbit"};
};
