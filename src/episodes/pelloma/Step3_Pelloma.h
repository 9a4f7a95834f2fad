#pragma once

#include "episodes/pelloma/PellomaLevel.h"

// The bedroom: Quenby dresses up as a princess, piece by piece.
class Step3_Pelloma : public PellomaLevel {
public:
    Step3_Pelloma();
    void init() override;

private:
    Then putsOn(const std::string& clothes, const std::string& next);
    void paintNails();
    void scoldBramm();
    void momBringsDress();
    void momLeaves();
    void dance();
    void bindBow();
    void smearLips();
    void rubLips();
    void missTiara();
    void momBringsWand();
};
