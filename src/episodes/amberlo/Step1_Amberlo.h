#pragma once

#include "episodes/amberlo/AmberloLevel.h"

// The first lesson of the new boy, before and after the quiz.
class Step1_Amberlo : public AmberloLevel {
public:
    Step1_Amberlo();

protected:
    void init() override;

private:
    // A desk that gets a worksheet.
    struct Desk {
        Character* who;
        const char* zone;
        const char* paper;
    };

    void teacherComes();
    void introduceNext();
    void explainWork();
    void handOutNext();
    void showWork();
    void ringBell();
    void collectNext();
    void teacherLeaves();
    void planParty();
    void cheer();

    std::vector<Desk> desks_{{&quenby_, "hitTable1", "paper1"},
                             {&pomrey_, "hitTable2", "paper2"},
                             {&renjo_, "hitTable3", "paper3"},
                             {&pirra_, "hitTable4", "paper4"}};
    std::vector<Character*> unknown_{&quenby_, &pomrey_, &renjo_, &pirra_}; // who have not yet said their names
    std::vector<Desk> empty_ = desks_;
    int collected_ = 0;
};
