#pragma once

#include "episodes/pelloma/PellomaLevel.h"

// The kitchen: Quenby cooks strawberry tea with Mom. For a while each of them has a story of her own.
class Step2_Pelloma : public PellomaLevel {
public:
    Step2_Pelloma();
    void init() override;
    void onMove(const PointerEvent& event) override;
    void onDown(const PointerEvent& event) override;

private:
    void makeLeafTea();
    void sweeten();
    void eatWafer();
    void findAnts();
    void putAntDown();
    void momRemembers();
    void brammComes();
    void brammLeaves();
    void askMom();
    void makeBerryTea();
    void teaIsReady();
    void pourTea();
    void nextFood();
    void place(const std::string& food);
    void waitForCookie();

    std::vector<std::string> foods_{"cookies", "cakepop", "cupcake"}; // that Mom has not asked for yet
};
