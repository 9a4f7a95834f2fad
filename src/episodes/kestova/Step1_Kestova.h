#pragma once

#include "episodes/kestova/KestovaLevel.h"

// At home: Lusette comes and makes Quenby ready for the beach.
class Step1_Kestova : public KestovaLevel {
public:
    Step1_Kestova();

protected:
    void init() override;
    void onDown(const PointerEvent& event) override;
    void help() override;

private:
    void playWithKitty();
    void lusetteComes();
    void askForHairstyle();
    void chooseHairstyle();
    void cutHair();
    void openWardrobe(const std::string& wish);
    void shutWardrobe();
    void likeRed();
    void likeBlue();

    void paintNails();
    void paint(const std::string& nail);
    bool isBare(const std::string& nail) const { return shows("artNails." + nail, "bare"); }
    bool allPainted() const;
    void showNails();

    void packNext();
    void cheer();

    std::vector<std::string> toPack_{"towel", "perfume", "dress1"};
};
