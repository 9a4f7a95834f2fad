#pragma once

#include "episodes/quillet/QuilletLevel.h"
#include "levels/engine/Join.h"

// The living room: Quenby alone with her rabbit.
class Step1_Quillet : public QuilletLevel {
public:
    Step1_Quillet();
    static void describe(Members& members);
    void init() override;

    // --- Called by the clips when their animations end
    void teddyDone();
    void lollyDone();
    void carrotDone();
    void jumpDone();
    void callWater();
    void lollyDone1();
    void rabbitWaterDone();
    void tvDone();
    void whatNext();
    void startThinking();
    void callFriend();
    void startTalk();
    void convoDone();
    void phoneDone();
    void shoesDone();
    void setRabbit();

protected:
    void tapped(const std::string& name) override;
    void wishShown(Character&) override {} // her mood runs on from when the wish was made
    bool isSilent() const override { return !hasBegun() || QuilletLevel::isSilent(); }

private:
    bool hasBegun() const { return frame() == 2; }
    void decideRandomAction();
    void drink();
    void bothServed();
    void dressUp();
    void wearShoes();
    void toggleDoor(const std::string& door);
    void holdRabbit();

    Character heroine_{*this, {.twin = "Dbaby", .moodInterval = 80}};
    Character rabbit_{*this, {.bubble = "bubble1", .hand = ""}};
    std::vector<std::string> actArr_{"giveTeddy", "giveLolly", "giveRabbit"};
    Join treats_{{"lolly", "water"}};
    bool canRun_ = true; // the rabbit runs about
    int rabbitCnt_ = 0;  // how often it has looked about
    int turn_ = 0;       // of the phone call
};
