#pragma once

#include "episodes/pelloma/PellomaLevel.h"

// The tea party itself, with Pirra, Sennet and Cira.
class Step4_Pelloma : public PellomaLevel {
public:
    Step4_Pelloma();
    void init() override;

private:
    void catIsDown();
    void takePhotos();
    void ring();
    void friendsCome();
    void nextDessert();
    void eatTogether();
    void startGame();
    void blindfold(Character& who, const std::string& next, Character& offers);
    void guess(Character& who, const std::string& fruit, bool isRight, Then then);
    void takeFoldOff(Character& who, Then then);
    void dance();
    void nextTea();
    void endTea();
    void thank();

    Character pirra_{*this, {.name = "pirra", .voice = "PIRRA*", .patience = 130}};
    Character sennet_{*this, {.name = "sennet", .voice = "SENNET*", .patience = 130}};
    Character cira_{*this, {.name = "cira", .voice = "CIRA*", .patience = 130}};
    const People all_{&quenby_, &pirra_, &sennet_, &cira_};
    const People friends_{&pirra_, &sennet_, &cira_};
    std::vector<Character*> hungry_{&quenby_, &sennet_, &cira_}; // who still waits for something sweet
    std::vector<Character*> thirsty_{&quenby_, &pirra_, &sennet_, &cira_};
    int presents_ = 0;
};
