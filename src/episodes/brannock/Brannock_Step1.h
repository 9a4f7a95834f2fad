#pragma once

#include "episodes/brannock/BrannockLevel.h"

// The living room, twice: before the card house, and when Aunty comes.
class Brannock_Step1 : public BrannockLevel {
public:
    Brannock_Step1();

protected:
    void init() override;
    void lifted(Character& who) override;

private:
    void drive();
    void turnOnTelevision();

    void auntyRings();
    void auntyComesIn();
    void chat();
    void fetchJuice();
    void drinkJuice();
    void readInvitation();
    void goToParty();
};
