#pragma once

#include "episodes/orvelle/OrvelleLevel.h"

// The afternoon before the party: a pumpkin is carved, table and garden are decorated.
class Step3_Orvelle : public OrvelleLevel {
public:
    Step3_Orvelle();

protected:
    void init() override;

private:
    void goInside();
    void wishTool(const std::string& wish, const std::string& tool);
    void carve(const std::string& changes, const std::string& into, const std::string& next, const std::string& tool);
    void lightCandle();
    void laughAtPumpkin();

    void bringTrolley();
    void closePumpkin();
    void layTable();
    void decorate(const std::string& wish, const std::string& thing, const std::string& place, Then then);
    void nextDecoration();
    void bringCandies();

    std::vector<std::string> decorations_{"h_swingdecor", "h_doordecor", "h_lamp", "h_grass"};
    bool carved_ = false;
};
