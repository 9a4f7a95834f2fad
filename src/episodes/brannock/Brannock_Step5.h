#pragma once

#include "episodes/brannock/BrannockLevel.h"

// Mom does Quenby's hair; jewels, and what else belongs to a lady.
class Brannock_Step5 : public BrannockLevel {
public:
    Brannock_Step5();

protected:
    void init() override;

private:
    void comb();
    void pinBrooch();
    void wearNecklace();
    void pose();
    void bringTobrin();
};
