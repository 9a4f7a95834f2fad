#pragma once

#include "episodes/orvelle/OrvelleLevel.h"

// The afternoon before the party: a pumpkin is carved, table and garden are decorated.
class Step3_Orvelle : public OrvelleLevel {
public:
    Step3_Orvelle();

protected:
    void init() override;

private:
    struct Tool {
        std::string wish;
        std::string thing;
    };

    void goInside();
    void wishTool(const Tool& tool);
    void addCut(const std::string& wish, const std::string& tool, const std::string& changes, const std::string& into,
                const Tool& next);
    void lightCandle();
    void laughAtPumpkin();

    void bringTrolley();
    void closePumpkin();
    void layTable();
    void addDecoration(const std::string& wish, const std::string& thing, const Target& place, Then then);
    void nextDecoration();
    void bringCandies();

    std::vector<std::string> decorations_{"h_swingdecor", "h_doordecor", "h_lamp", "h_grass"};
    bool carved_ = false;
};
