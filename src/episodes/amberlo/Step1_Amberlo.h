#pragma once

#include "episodes/amberlo/AmberloLevel.h"

// The first lesson of the new boy, before and after the quiz.
class Step1_Amberlo : public AmberloLevel {
public:
    Step1_Amberlo();

protected:
    void init() override;

private:
    struct Pupil {
        Character* who;
        const char* name; // as she says it
        Target table;     // that gets a worksheet
        const char* paper;
    };

    void introduceNext();
    void handOutNext();
    void showWork();
    void collectNext();

    // Who have not yet said their names. Dovan works with Quenby, on her sheet.
    std::vector<Pupil> unknown_{{&quenby_, "QUENBY", {"hitTable1", "hitQuenby", "hitTable5", "hitDovan"}, "paper1"},
                                {&pomrey_, "POMREY", "hitTable2", "paper2"},
                                {&renjo_, "RENJO", "hitTable3", "paper3"},
                                {&pirra_, "PIRRA", "hitTable4", "paper4"}};
    std::vector<Pupil> withoutPaper_ = unknown_;
    int collected_ = 0;
};
