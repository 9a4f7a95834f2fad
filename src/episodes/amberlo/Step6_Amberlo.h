#pragma once

#include "episodes/amberlo/AmberloLevel.h"

// The day of the bands: before the workshop, and after it with birds, a call, a game and a dance.
class Step6_Amberlo : public AmberloLevel {
public:
    Step6_Amberlo();

protected:
    void init() override;

private:
    // A child's turn in the game: the dots of the dice, and what the teacher reads.
    struct Turn {
        Character* who;
        int dots;
        const char* praise;
    };

    void beInClass();
    void thankQuenby();
    void tieBand();
    void teacherComes();
    void birdsCome();
    void flyTo(const std::string& bird, Point to, Then then = {});
    void giveRose();
    void meetBirds();
    void phoneRings();
    void call();

    void sitAtTable();
    void nextTurn();
    void throwDice();
    void readNote();
    void dance();
    void cheer();

    std::vector<Character*> withoutRose_{&renjo_, &pirra_, &quenby_, &pomrey_, &dovan_, &teacher_}; // in their order
    std::vector<Turn> turns_{{&quenby_, 4, "TQUENBY"},
                             {&dovan_, 4, "TDOVAN1"},
                             {&pomrey_, 1, "TPOMREY"},
                             {&renjo_, 2, "TRENJO"},
                             {&pirra_, 3, "TPIRRA"}};
    Turn turn_{};
    const People all_{&teacher_, &pomrey_, &renjo_, &quenby_, &dovan_, &pirra_};

    Character caller_{*this, {.name = "cira", .voice = "", .patience = 0}}; // and all who are seen on the phone
};
