#pragma once

#include "episodes/pelloma/PellomaLevel.h"

// The tea party itself, with Pirra, Sennet and Cira.
class Step4_Pelloma : public PellomaLevel {
public:
    Step4_Pelloma();
    void init() override;

private:
    // A turn of the guessing game.
    struct Taste {
        Character* drinks;
        std::string juice;
        std::string names; // what she takes it for
        bool isRight;
        Character* offers;
        std::string wish;
        People deny = {}; // with their thumbs down; nobody: who offers it says what it was
    };

    void catIsDown();
    void petsJoin();
    void petsLeave();
    void momGoes();
    void ring();
    void friendsCome();
    void sitDown();
    void nextDessert();
    void startGame();
    void nextPlayer();
    void offerJuice();
    void drink();
    void guess(const Taste& taste);
    void dance();
    void nextTea();
    void endTea();
    void nextPresent();
    void thank();

    Character pirra_{*this, {.name = "pirra", .voice = "PIRRA*", .patience = 130}};
    Character sennet_{*this, {.name = "sennet", .voice = "SENNET*", .patience = 130}};
    Character cira_{*this, {.name = "cira", .voice = "CIRA*", .patience = 130}};
    const People all_{&quenby_, &pirra_, &sennet_, &cira_};
    const People friends_{&pirra_, &sennet_, &cira_};
    const std::vector<Taste> game_{{&pirra_, "milk", "lemon", false, &quenby_, "h_milk"},
                                   {&sennet_, "applejuice", "apple", true, &quenby_, "h_apple"},
                                   {&sennet_, "orangejuice", "strawberry", false, &quenby_, "h_orange", &quenby_},
                                   {&cira_, "berryjuice", "orange", false, &quenby_, "h_strawberry",
                                    {&quenby_, &pirra_, &sennet_}},
                                   {&quenby_, "cranberryjuice", "cherries", true, &sennet_, "h_cranberry"},
                                   {&quenby_, "pinejuice", "pineapple", true, &cira_, "h_pine"}};
    std::size_t guessed_ = 0;
    std::vector<Character*> hungry_{&quenby_, &sennet_, &cira_}; // who still waits for something sweet
    std::vector<Character*> thirsty_{&quenby_, &pirra_, &sennet_, &cira_};
};
