#pragma once

#include "episodes/orvelle/OrvelleLevel.h"

class LetterPage;

// The craft room: Quenby practises three letters, makes a pot of sweets and dresses up, until Mom brings a cupcake.
class Step1_Orvelle : public OrvelleLevel {
public:
    Step1_Orvelle();

    LetterPage* letterPage() const; // while a letter is traced

protected:
    void init() override;
    void onDown(const PointerEvent& event) override;
    void onMove(const PointerEvent& event) override;
    void help() override;

private:
    void openLetter(char letter);
    void trace(Point at);
    void writeLetter();
    void turnPage(char letter);

    void phoneCalira();

    void momComes();
    void sayThanks();

    Character mom_{*this, {.name = "mom", .twin = "", .voice = "MOM*", .bubble = "bubble2", .patience = 0}};
    char letter_ = 0;
};
