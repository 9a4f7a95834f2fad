#pragma once

#include "episodes/tovrin/TovrinLevel.h"

// At home: Quenby invites her friends by phone, chooses a dress, and makes herself up.
class Step1_Tovrin : public TovrinLevel {
public:
    Step1_Tovrin();

protected:
    void init() override;
    void step() override;

private:
    void nextWish();
    void flyPlane();
    void momCalls();
    void openPhone();
    void choosePaper(const std::string& paper);
    void chooseContacts();
    void choose(const std::string& contact);
    void sendInvitations();
    void nextDress();
    void putOn(const std::string& dress, const std::string& clothes);
    void nextMakeUp();

    std::vector<std::string> wishes_{"h_Dremote", "h_Dsalad", "h_Dmobile"};
    std::vector<std::string> contacts_{"contact1", "contact2", "contact3"}; // still to be invited
    std::vector<std::string> chosen_;                                       // on the phone, for the next sending
    std::vector<std::string> dresses_{"h_DdressY", "h_DdressR"};
    std::string dress_; // that she has on
    std::vector<std::string> makeUp_{"h_Dpowder", "h_Dlipstick"};
};
