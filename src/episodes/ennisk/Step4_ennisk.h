#pragma once

#include "episodes/ennisk/EnniskLevel.h"

// The car ride: Dad has not wished Quenby a happy birthday, and neither lolly nor presents help.
class Step4_ennisk : public EnniskLevel {
public:
    Step4_ennisk();

protected:
    void init() override;

private:
    void drive();
    void missDad();
    void refuseLolly();
    void refuseGift(const std::string& gift, const std::string& offers);
    void dadCalls();
    void tellCat();
    void comfort();
    void eatLolly();
    void thankCat(const std::string& gift);

    Character cat_{*this, {.name = "cat", .voice = "C*", .patience = 0}};
};
