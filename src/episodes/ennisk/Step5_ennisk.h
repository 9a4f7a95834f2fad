#pragma once

#include "episodes/ennisk/EnniskLevel.h"

// The family party: Purlo and two musicians visit, who are Dad, Grandpa and Granny.
class Step5_ennisk : public EnniskLevel {
public:
    Step5_ennisk();

protected:
    void init() override;

private:
    void everybody(const std::string& look);
    void laughTogether(Then then);
    void putOnTable(const std::vector<std::string>& things);

    void drinkUp();
    void meetPurlo();
    void order();
    void talkOfTrain();
    void playViolins();
    void stopViolins();
    void ride();
    void dance();
    void greetMusicians();
    void listenToViolin();
    void nextBalloon();
    void burst(const std::string& look);
    void flyFairy();

    void bringCake();
    void unmaskDad();
    void unmaskGrandparents();
    void kissAll();
    void openRobot();
    void walkRobot();
    void standUp();
    void greetTobrin();
    void cutCake();
    void tasteCake();
    void takePhoto();

    // Who only looks "normal" until they take their costumes off.
    Character purlo_{*this, {.name = "purlo", .voice = "D*", .patience = 0}};
    Character grandpaGuest_{*this, {.name = "grandpa-guest", .twin = "Dguest1", .voice = "G*", .patience = 0}};
    Character grannyGuest_{*this, {.name = "granny-guest", .twin = "Dguest2", .voice = "GY*", .patience = 0}};
    const People musicians_{&grandpaGuest_, &grannyGuest_};

    Character dad_{*this, {.name = "dad", .voice = "D*"}};
    Character grandpa_{*this, {.name = "grandpa", .voice = "G*"}};
    Character granny_{*this, {.name = "granny", .voice = "GY*"}};
    Character tobrin_{*this, {.name = "tobrin", .voice = "MT*", .patience = 120}};
    Character cat_{*this, {.name = "cat", .voice = "C*", .patience = 0}};

    std::vector<std::string> balloons_{"wantB1", "wantB2", "wantB3"};
};
