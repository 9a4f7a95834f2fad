#pragma once

#include "episodes/amberlo/AmberloLevel.h"

// The swinging ship, the last stop of the bus: after the food stall (Step10).
class Step9_Amberlo : public AmberloLevel {
public:
    Step9_Amberlo();

protected:
    void init() override;
    void step() override;

private:
    void getOn();

    const People all_{&teacher_, &pirra_, &quenby_, &dovan_, &pomrey_, &renjo_};
    int swings_ = 0; // ticks since the lever was pulled; 0 while it rests
};
