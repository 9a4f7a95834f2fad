#include "episodes/ennisk/PartyLevel.h"

void PartyLevel::crowd(const std::string& look, const std::string& sound) {
    for (Character* guest : guests_) guest->show(look);
    if (!crowdSound_.empty()) silence(crowdSound_);
    crowdSound_ = sound;
    if (!sound.empty()) cue(sound);
}
