#pragma once

#include "episodes/quillet/QuilletLevel.h"
#include "levels/engine/Join.h"

// The yard before the party: Quenby decorates it and plays with water, then her friends come.
class Step2_Quillet : public QuilletLevel {
public:
    Step2_Quillet();
    static void describe(Members& members);
    void init() override;

    // --- Called by the clips when their animations end
    void thinkDone();
    void arrangeItems();
    void treeSeen();
    void itemsArranged();
    void teddyDone();
    void waterDone();
    void waterChanged();
    void ringBell();
    void setNext();
    void girlReached();
    void wantMyFreind();
    void juiceDroped();
    void juiceDone();
    void juiceDone1();
    void girlBananaDone();
    void quenbyThrown();
    void girlThrown();
    void callCorrin();
    void endLevel1();

protected:
    void won() override;

private:
    void seat(const std::string& chair);
    void seatGirl(const std::string& chair);
    void bathe(const std::string& place);
    void openTap();
    void closeTap();
    void playOn();
    void openDoor();
    void openCap(Character& who);
    void pour(Character& who, const std::string& look);
    void drinkFirst();
    void waitAtBucket();
    void joinAtBucket();
    void throwBalloon(Character& who, Character& other);
    void addBalloon();
    void serve(Character& who, const std::string& look);
    void callPomrik();

    Character heroine_{*this, {.twin = "Dbaby"}};
    Character girl_{*this, {.bubble = "bubble1", .hand = "hand2", .twin = "Dgirl", .moodInterval = 90}};
    std::vector<std::string> decorations_{"fr_gun", "fr_glass", "fr_jug", "fr_banana", "fr_bucket", "fr_teddy"};
    std::vector<std::string> later_{"fr_pinata", "fr_pipe"}; // never the first one
    std::vector<std::string> plays_{"fillTub", "fillBucket"};
    int sitCnt_ = 0; // how often she has been seated, and her friend
    int sitCnt1_ = 0;
    Join toFight_{{"she is there", "her friend has drunk"}};
    Join served_{{"bananaAnim", "juiceAnim"}};
    int balloons_ = 0;        // in the bucket
    std::string nextAction3_; // "openDoor" once the last visitors have rung
};
