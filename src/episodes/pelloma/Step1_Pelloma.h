#pragma once

#include "episodes/pelloma/PellomaLevel.h"

// The parlour: Quenby makes invitations for her tea party, and Mom brings home what it needs.
class Step1_Pelloma : public PellomaLevel {
public:
    Step1_Pelloma();
    void init() override;

private:
    void craft(const std::string& work, const std::string& card, Then then);

    void combHair();
    void spillGlue();
    void dadComes();
    void kissDad();
    void sitOnSofa();
    void momComesHome();
    void eatCake();
    void missSet();
    void fetchSet();

    Character dad_{*this, {.name = "dad", .voice = "DAD*", .bubble = "bubble2"}};
};
