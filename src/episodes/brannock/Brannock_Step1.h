#pragma once

#include "episodes/brannock/BrannockLevel.h"

// The living room, twice: before the card house, and when Aunty comes.
class Brannock_Step1 : public BrannockLevel {
public:
    Brannock_Step1();

protected:
    void init() override;

private:
    void auntyRings();
    void auntyComesIn();
    void fetchJuice();
    void readInvitation();
    void goToParty();
};
