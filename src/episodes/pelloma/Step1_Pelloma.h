#pragma once

#include "episodes/pelloma/PellomaLevel.h"

// The parlour: Quenby makes invitations for her tea party, and Mom brings home what it needs.
class Step1_Pelloma : public PellomaLevel {
public:
    Step1_Pelloma();
    void init() override;

private:
    void comeIn(Character& who, const std::string& place, Then then);
    void goOut(Character& who, Then then);
    void craft(const std::string& look, const std::string& card, const std::string& next);

    void askForInvitations();
    void catComes();
    void dadComes();
    void giveToDad();
    void watchTelevision();
    void momComesHome();
    void unpack();
    void eatCake();
    void findNoSet();
    void fetchSet();

    Character dad_{*this, {.name = "dad", .voice = "DAD*", .bubble = "bubble2"}};
};
