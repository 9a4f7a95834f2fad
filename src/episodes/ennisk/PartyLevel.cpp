#include "episodes/ennisk/PartyLevel.h"

void PartyLevel::crowd(const std::string& look, const std::vector<std::string>& sounds, const std::string& artists) {
    guests_.show(look);
    People{&juggler_, &magician_}.show(artists);
    for (const std::string& sound : crowdSounds_) silence(sound);
    crowdSounds_ = sounds;
    for (const std::string& sound : sounds) cue(sound);
}

Then PartyLevel::calmDown(Then then) {
    return [=, this] {
        crowd("normal");
        if (then) then();
    };
}

void PartyLevel::settleGuests() {
    for (Character* who : people)
        if (who != &quenby_ && who != &mom_) who->settle(who->name());
}

void PartyLevel::dance(const std::string& player, const std::string& music, const std::string& claps) {
    endPicking();
    send(player, "plays");
    show("lights");
    volume(music, 10);
    cue("DJ");
    crowd("dances", {}, "dances");
    quenby_.act("dances");
    after(60, [=, this] {
        crowd("enjoys", {claps, "LAUGH1", "LAUGH2"}, "claps");
        finale(&quenby_);
        after(*rules.lastLaugh - 1, [=, this] { volume(music, 100); }); // just before the pop-up
    });
}
