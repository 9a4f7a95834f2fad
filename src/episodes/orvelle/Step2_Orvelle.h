#pragma once

#include "episodes/orvelle/OrvelleLevel.h"

// The backyard: Quenby visits Calira. Four games in any order, then all is made clean for the party.
class Step2_Orvelle : public OrvelleLevel {
public:
    Step2_Orvelle();

protected:
    void init() override;

private:
    void quenbyComes();
    void nextGame();

    void offerJuice();
    void rumboComes();
    void throwBall();

    void playBoard();
    void move(Character& who);
    void nextMove();

    void windBlows();
    void haveIdea();
    void nextLeaf();
    void layLeaf(int leaf);
    void pressCollage();
    void showCollage();
    void eatPear();

    void startCleaning();
    void sweep();
    Then putsLeaves(const std::string& basket, Then then);
    void nextPlace();
    void sweepAgain();

    Then gives(const std::string& present, const std::string& gives, const std::string& takes, Then then);

    const People both_{&quenby_, &cira_};
    std::vector<void (Step2_Orvelle::*)()> games_{&Step2_Orvelle::offerJuice, &Step2_Orvelle::rumboComes,
                                                  &Step2_Orvelle::playBoard, &Step2_Orvelle::windBlows};
    std::vector<int> leaves_{1, 2, 3, 4};
    std::vector<std::string> places_{"h_swing", "h_askpumpkin"};
    int moves_ = 0; // on the board
};
