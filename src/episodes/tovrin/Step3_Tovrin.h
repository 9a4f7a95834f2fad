#pragma once

#include "episodes/tovrin/TovrinLevel.h"

// The garden party: food from the grill, flowers in the tub, a meal, then a bottle chooses who dances with what.
class Step3_Tovrin : public TovrinLevel {
public:
    Step3_Tovrin();

protected:
    void init() override;

private:
    // What the bottle brings: it points at somebody, who stands up to dance. Somebody else hands over what is needed.
    struct Turn {
        Character* who;
        const char* spin;
        const char* stand;
        Character* giver;
        const char* thing;
    };

    // --- The garden
    void addGrilled(Character& who, const std::string& wish, const std::string& food, const std::string& joy);
    void nextGrilled();
    void turnFood();
    void putOut();
    void boysWash();
    void boysHaveWashed();
    void nextBoy();

    // --- The meal
    void sitDown();
    void nextFood();
    void drink();
    void clearAway();
    void addTurn(const Turn& turn);
    void nextTurn();
    void standUp();
    void danceAll();

    const std::vector<Turn> turns_{{&quenby_, "h_spinH", "h_baby4", &pomrey_, "fan"},
                                   {&pomrey_, "h_spinJ", "j_pomrey4", &renjo_, "umbrella"},
                                   {&renjo_, "h_spinA", "a_renjo3", &sennet_, "goggle"},
                                   {&sennet_, "h_spinL", "l_sennet2", &quenby_, "hoop"}};
    std::vector<Then> grilled_{quenby_.asks("h_Dchicken"), quenby_.asks("h_Dkebab"), sennet_.asks("l_Dfish"),
                               sennet_.asks("l_Dfruit")};
    std::vector<Then> toMat_{renjo_.asks("a_renjo2"), pomrey_.asks("j_pomrey3")};
    std::vector<std::string> foods_{"chicken", "kebab", "fish", "fruit"};
    const std::vector<std::string> glasses_{"spread.glass1", "spread.glass2", "spread.glass3", "spread.glass4"};
    std::vector<Character*> hungry_{all_.begin(), all_.end()};
    std::vector<std::string> spins_{"h_spinH", "h_spinJ", "h_spinA", "h_spinL"};
};
