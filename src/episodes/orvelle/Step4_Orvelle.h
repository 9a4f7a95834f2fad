#pragma once

#include "episodes/orvelle/OrvelleLevel.h"

// The party at night: dice that draw a pumpkin's face and bean bags, in either order, then cupcakes.
class Step4_Orvelle : public OrvelleLevel {
public:
    Step4_Orvelle();
    static void describe(Members& members);

protected:
    void init() override;

private:
    // --- At the table
    void boysCome();
    void nextGame();
    void proposeDice();
    void addTurn(Character& who, const std::string& face, const std::string& part, const std::string& sound);
    void nextTurn();
    void throwDie(Character& who, const std::string& face, Then then);
    void draw(Character& who, const std::string& part, const std::string& sound);

    // --- On the floor
    void proposeBags();
    void sitDown();
    void addThrow(Character& who, const std::string& wish, Then then);
    void nextThrow();
    void miss(Character& who, const std::string& look, const std::string& sound, Then then = {});
    void hitBoard();
    void eatCandies();
    void backToTable();

    // --- Cupcakes
    void praisePumpkin();
    void nextCupcake();
    void praiseCupcakes();

    void settleAll(const std::string& where);
    void placeInHand(const std::string& thing, const Character& who, const std::string& where);

    Character renjo_{*this, {.name = "renjo", .voice = "A*", .bubble = "bubble3"}};
    Character corrin_{*this, {.name = "corrin", .voice = "L*", .bubble = "bubble4"}};
    const People all_{&quenby_, &cira_, &corrin_, &renjo_};

    std::vector<void (Step4_Orvelle::*)()> games_{&Step4_Orvelle::proposeDice, &Step4_Orvelle::proposeBags};
    std::vector<Then> turns_{renjo_.asks("h_renjodice"), corrin_.asks("h_corrindice"), cira_.asks("h_ciradice"),
                             quenby_.asks("h_quenbydice1")};
    std::vector<Then> throws_{renjo_.asks("h_renjoball"), corrin_.asks("h_corrinball"), quenby_.asks("h_quenbyball")};
    std::vector<Then> cupcakes_{renjo_.asks("h_acake"), quenby_.asks("h_hcake"), cira_.asks("h_jcake")};
    // What is drawn on the pumpkin by now: the movie sets it.
    bool reyeDraw_ = false;
    bool leyeDraw_ = false;
    bool noseDraw_ = false;
    bool mouthDraw_ = false;
};
