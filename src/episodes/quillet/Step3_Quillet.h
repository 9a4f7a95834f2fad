#pragma once

#include "episodes/quillet/QuilletLevel.h"

// The yard in the afternoon: swings and juice, pool and slide, in either order; then water balloons, a
// shower and a towel.
class Step3_Quillet : public QuilletLevel {
public:
    Step3_Quillet();
    static void describe(Members& members);
    void init() override;

    // --- Called by the clips when their animations end
    void babyFallen();
    void juiceDroped();
    void juiceDone();
    void sliderDone();
    void quenbyBaloon();
    void girlBaloon();

protected:
    void wishShown(Character& who) override;
    void wrongDrop() override;
    void lifted(Character& who) override;
    void step() override;

private:
    void playWithTeddy();
    void playAlong(Character& who, const std::string& wish);
    void goOn(Character& who);
    void sitOnSwing(Character& who, const std::string& swing);
    void pushGirl();
    void cryOn(const std::string& chair);
    void comfort();
    void openJug();
    void pour();
    void swim(Character& who, const std::string& place, const std::string& cue);
    void slide();
    void waitAtBucket();
    void joinAtBucket();
    void waitUnderShower();
    void dance();
    void sitWet(Character& who, const std::string& chair);
    void rub(Character& who);

    Character heroine_{*this, {.twin = "Dbaby"}};
    Character girl_{*this, {.bubble = "bubble1", .hand = "hand2", .twin = "Dgirl", .moodInterval = 90}};
    std::vector<std::string> actArray_{"fr_swing", "wantPool"}; // what begins with these is still to come
    int dried_ = 0; // how many of the two
};
