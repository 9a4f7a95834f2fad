#pragma once

#include "episodes/ennisk/PartyLevel.h"

// The show: a juggler, a magician and a machine full of confetti.
class Step2_ennisk : public PartyLevel {
public:
    Step2_ennisk();

protected:
    void init() override;

private:
    void comeToStage(Character& who, const std::string& place, Then then = {});
    void goTo(const std::string& place, const std::string& way, Then then);

    void beginShow();
    void juggle();
    void takeBalls();
    void juggleHerself();
    void greetMagician();
    void turnIntoChocolate();
    void emptyHat();
    void fly();
    void rainSweets();
    void bringMachine();
    void throwConfetti();
};
