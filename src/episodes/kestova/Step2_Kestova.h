#pragma once

#include "episodes/kestova/KestovaLevel.h"

// At the beach hut: garlands and a dance, the juice bar, the changing room.
class Step2_Kestova : public KestovaLevel {
public:
    Step2_Kestova();

protected:
    void init() override;
    void lifted(Character& who) override;

private:
    void arrive();
    void admireGarlands();
    void drum();
    void dance();

    void openBar();
    void nextSeat();
    void nextOrder();
    void press(Character& who, const std::string& fruit);
    void drink(Character& who);
    void friendsGo();
    void goInside(const std::string& cabin);

    void undress();
    bool allSpots(const std::string& look) const;
    void putLotion(int spot);
    void rubIn(int spot);
    void comeOut();
    void meetOutside();

    std::vector<Character*> standing_{&varra_, &quenby_, &marvy_}; // who still has to come to the bar
    std::vector<Character*> thirsty_{&marvy_, &lusette_};          // Quenby orders last
};
