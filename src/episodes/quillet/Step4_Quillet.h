#pragma once

#include "episodes/quillet/QuilletLevel.h"
#include "levels/engine/Join.h"

// The party: a pinata for two, a clown with sweets and a lighter, and a friend who must go home.
class Step4_Quillet : public QuilletLevel {
public:
    Step4_Quillet();
    static void describe(Members& members);
    void init() override;

    // --- Called by the clips when their animations end
    void thinkDone();
    void showGirlHit();
    void girlTried();
    void callQuenby();
    void quenbySeen();
    void jokerAppeared();
    void quenbyAfraid();
    void offerCandy();
    void quenbyCandyDone();
    void girlCandyDone();
    void quenbyTried();
    void goGirl();
    void pickBasket();
    void girlReached();
    void quenbyJumpDone();
    void lollyDone();
    void lollyDone1();
    void jokerCameAhead();
    void setJokerBack();
    void startWorks();
    void haveToGoHome();
    void seeWatch();
    void momCame();
    void checkHome();

protected:
    void wishShown(Character& who) override { who.restartMood(); } // moods run by the story alone
    void lifted(Character& who) override;

private:
    void decideFirstAction();
    void goToPinata();
    void skip();
    void aim();
    void see(Character& who, const std::string& look);
    void meetClown();
    void laughWithClown();
    void takeBat();
    void wearBlindfold();
    void holdBasket();
    void hitPinata();
    void putBasketDown();
    void wantLollies();
    void laughAboutLollies();
    void setUp(int fireWorks, const std::string& next);
    void lightFireWorks();
    void worksDone();
    void callCar();
    void driveHome();
    void sendJoker();
    void boys(const std::string& first, const std::string& second);

    Character heroine_{*this, {.twin = "Dbaby"}};
    Character girl_{*this, {.bubble = "bubble1", .hand = "hand2", .twin = "Dgirl", .moodInterval = 90}};
    Join candies_{{"heroine", "girl"}};
    Join lollies_{{"heroine", "girl"}};
    int swings_ = 0; // of the heroine's bat
    int sadCnt_ = 0; // of the clown's sobs
};
