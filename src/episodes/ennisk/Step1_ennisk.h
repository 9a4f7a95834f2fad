#pragma once

#include "episodes/ennisk/EnniskLevel.h"

// Quenby's bedroom, from the dark morning until she is dressed for the party.
class Step1_ennisk : public EnniskLevel {
public:
    Step1_ennisk();

protected:
    void init() override;

private:
    void wishHappyBirthday();
    void blowCandles();
    void friendsLeave();
    void talkOnPhone();
    void openGift(const std::string& opens);
    void comeFromBath();
    void makeUp();
    void dip(const std::string& look, const std::string& brush);
    void leaveMirror();

    std::vector<std::string> callers_{"pirra", "renjo"};
    std::vector<std::string> makeUp_{"wantBlusher", "wantEyeLasher"};
};
