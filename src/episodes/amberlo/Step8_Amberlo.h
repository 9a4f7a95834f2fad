#pragma once

#include "episodes/amberlo/AmberloLevel.h"

// The bus: on the way to the food stall, to the ship with a gift for everybody, and home.
class Step8_Amberlo : public AmberloLevel {
public:
    Step8_Amberlo();

protected:
    void init() override;

private:
    // Whose gift it is, as the teacher describes her, and who knows it.
    struct Gift {
        Character* owner;
        const char* described;
        People know;
        const char* answer;
        const char* toy;
        const char* sound;
    };

    void halt();
    void stopAt(const std::string& place, Character& who);
    void nextGift();
    void describeOwner();
    void nextEars();

    std::vector<Gift> gifts_{{&quenby_, "TQUENBY2", &quenby_, "HITS", "bus.teddy", "TEDDY"},
                             {&dovan_, "TDOVAN2", oldPupils_, "ALLDOVAN", "bus.guitar", "GUITAR"},
                             {&pomrey_, "TPOMREY2", &quenby_, "HPOMREY", "bus.piano", "PIANO"},
                             {&renjo_, "TRENJO2", {&quenby_, &dovan_, &pomrey_, &pirra_}, "ALLRENJO", "bus.toy-car", ""},
                             {&pirra_, "TPIRRA2", &pirra_, "MITS", "bus.volleyball", "BALL1"}};
    Gift gift_{};
    std::vector<Character*> withoutEars_{children_.begin(), children_.end()};
    const People all_{&quenby_, &dovan_, &pomrey_, &renjo_, &pirra_, &teacher_};
};
