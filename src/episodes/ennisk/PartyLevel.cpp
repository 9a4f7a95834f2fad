#include "episodes/ennisk/PartyLevel.h"

void PartyLevel::crowd(const std::string& look, const std::vector<std::string>& sounds, const std::string& artists) {
    for (Character* guest : guests_) guest->show(look);
    for (Character* artist : {&juggler_, &magician_}) artist->show(artists);
    for (const std::string& sound : crowdSounds_) silence(sound);
    crowdSounds_ = sounds;
    for (const std::string& sound : sounds) cue(sound);
}
