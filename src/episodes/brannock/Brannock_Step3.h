#pragma once

#include "episodes/brannock/BrannockLevel.h"

// The bedroom, twice: before the bath, and when Tobrin is dressed up after it.
class Brannock_Step3 : public BrannockLevel {
public:
    Brannock_Step3();

protected:
    void init() override;

private:
    void playWithRattle();
    void momGoes(const std::string& from);

    void comeFromBath();
    void powderSpot(int spot);
    void rubIn();
    void openWardrobe();
    void likeDungarees();
    void wearBowTie();
    void spray();
    void momPraises();

    int powdered_ = 0;
    int rubbed_ = 0;
};
