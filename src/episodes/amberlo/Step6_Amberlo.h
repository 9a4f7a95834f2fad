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
        const char* dots;
        const char* praise;
        std::vector<Line> answer; // of the others, or hers
    };

    void beInClass();
    void tieBand();
    void flyTo(const std::string& bird, Point to, Then then = {});
    void birdsCome();
    void giveRose();
    void meetBirds();
    void call();

    void nextTurn();
    void throwDice();
    void readNote();
    void getUp();
    void dance();

    std::vector<Character*> withoutRose_{&renjo_, &pirra_, &quenby_, &pomrey_, &dovan_, &teacher_}; // in their order
    const std::vector<Line> applause_{{children_, "claps", "GCLAP"}};
    std::vector<Turn> turns_{{&quenby_, "4", "TQUENBY", {}},
                             {&dovan_, "4", "TDOVAN1", {{&quenby_, "waves", "ALLWELCOME", "friendship"},
                                                        {&dovan_, "smiles", "KTHANKS", "thanks"},
                                                        {children_, "claps", "GCLAP"}}},
                             {&pomrey_, "1", "TPOMREY", applause_},
                             {&renjo_, "2", "TRENJO", applause_},
                             {&pirra_, "3", "TPIRRA", {{&pirra_, "surprised", "MWOW"}}}};
    Turn turn_{};
    const People all_{&teacher_, &pomrey_, &renjo_, &quenby_, &dovan_, &pirra_};

    Character caller_{*this, {.name = "cira", .voice = "", .patience = 0}}; // and all who are seen on the phone
};
