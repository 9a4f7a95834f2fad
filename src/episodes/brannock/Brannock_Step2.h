#pragma once

#include "episodes/brannock/BrannockLevel.h"

// The bath, in the middle of the second level: the bedroom (Step3) comes before it and after it.
class Brannock_Step2 : public BrannockLevel {
public:
    Brannock_Step2();

protected:
    void init() override;

private:
    void fillTub();
    void stopWater();
    void splash();
    void makeBubbles();
    bool isRubbed(const std::vector<std::string>& looks);
    void rubSponge();
    void rubTears();
    void swimTurtle();
    void shower(Then then);
    void rubShampoo();
    void dryOff();

    const People both_{&quenby_, &tobrin_};
    int rubbed_ = 0; // so many strokes
};
