#pragma once

#include "episodes/amberlo/AmberloLevel.h"

// A surprise for Dovan: the class is decorated before the collage; after it he comes.
class Step4_Amberlo : public AmberloLevel {
public:
    Step4_Amberlo();

protected:
    void init() override;
    void step() override {
        if (quenby_.wants("colloectPapers")) watchClock();
    }

private:
    void friendsCome();
    void decorate();
    void papersFly();
    void collectNext();
    void count();

    void pirraWorries();
    void hideInTheDark();
    void surprise();

    std::vector<Then> tasks_; // in any order
    bool isHalfDone_ = false;
    int hung_ = 0;
    int collected_ = 0;
};
