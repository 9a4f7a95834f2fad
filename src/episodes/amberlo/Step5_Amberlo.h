#pragma once

#include <set>

#include "episodes/amberlo/AmberloLevel.h"

// The collage: a paper flower with a photo of each of the class.
class Step5_Amberlo : public AmberloLevel {
public:
    Step5_Amberlo();

protected:
    void init() override;
    void step() override { watchClock(); }
    void wrongDrop() override;

private:
    void next(const std::string& wish, const std::string& thing);
    void spreadGlue(const std::string& from);
    void stickPhoto();

    std::set<std::string> dry_; // petals that still need glue
    std::vector<std::string> bare_{"5", "6", "7", "1", "2", "3", "4"}; // petals without a photo, in their order
    bool hasSmiley_ = false;
    int missed_ = 0;
};
