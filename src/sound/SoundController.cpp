/*
 * Turns indexes and names into calls on one CustomSound per table row, made once in table order.
 * Names are looked up in the table and then go the same way as indexes. The two master volumes are
 * kept here as fractions and handed over at each start, and the last index played of each kind is
 * remembered so that a later stop can find it.
 */
#include "sound/SoundController.h"

#include <algorithm>

SoundController::SoundController(const SoundTable& table, SoundOutput& output) : table_(table), output_(output), nothing_({}, output) {
    for (const SoundRow& row : table.musics) musics_.emplace_back(row, output);
    for (const SoundRow& row : table.effects) effects_.emplace_back(row, output);
}

// Takes the -1 of a failed lookup too: nothing_ has no resource, so its playSound returns at once.
CustomSound& SoundController::slot(std::vector<CustomSound>& slots, int index) {
    return index >= 0 && index < std::ssize(slots) ? slots[index] : nothing_;
}

void SoundController::playSound(int index) {
    currentSound_ = index;
    effect(index).playSound(soundMaster_);
}

void SoundController::stopSound(int index) { effect(index).stopSound(); }

void SoundController::stopAllSoundEffects() {
    for (CustomSound& effect : effects_) effect.stopSound();
}

void SoundController::stopCurrentSound() { stopSound(currentSound_); }

void SoundController::playMusic(int index) {
    // A new music first ends the old one; the same index skips this, and its running loop ignores
    // the new start.
    if (index != currentMusic_) stopCurrentMusic();
    currentMusic_ = index;
    music(index).playSound(musicMaster_);
    // Does nothing but for a second try if there was no way to start it.
    music(index).playSound(musicMaster_);
}

void SoundController::stopMusic(int) { stopCurrentMusic(); }

void SoundController::stopCurrentMusic() { music(currentMusic_).stopSound(); }

void SoundController::stopAllMusics() {
    for (CustomSound& music : musics_) music.stopSound();
}

void SoundController::setMusicVolume(int percent) {
    percent = std::clamp(percent, 0, 100);
    musicMaster_ = percent / 100.0;
    // Only the current music needs telling, as another one gets musicMaster_ when playMusic starts
    // it.
    music(currentMusic_).setVolume(percent);
}

void SoundController::setSoundVolume(int percent) {
    percent = std::max(percent, 0);
    soundMaster_ = percent / 100.0;
    for (CustomSound& effect : effects_) effect.setVolume(percent);
}

void SoundController::setVolume(std::string_view name, int percent) {
    const int music = table_.music(name);
    CustomSound& sound = music >= 0 ? this->music(music) : effect(table_.effect(name));
    sound.keepVolume(percent);
    // Sends the master again so that the volume just kept is heard at once: with 30 kept and a
    // master of 0.6, loudness gives 0.3; with a master of 0 it stays 0.
    sound.setVolume((music >= 0 ? musicMaster_ : soundMaster_) * 100);
}

void SoundController::levelVolumes() {
    for (std::vector<CustomSound>* all : {&musics_, &effects_})
        for (CustomSound& sound : *all) sound.keepVolume({});
}

void SoundController::sound(std::string_view name) {
    if (const int music = table_.music(name); music >= 0)
        playMusic(music);
    else
        playSound(table_.effect(name));
}

void SoundController::silence(std::string_view name) {
    if (name == "all")
        stopAllSoundEffects();
    else if (name == "music" || table_.music(name) >= 0)
        stopCurrentMusic();
    else
        stopSound(table_.effect(name));
}

double SoundController::length(std::string_view name) const {
    const int effect = table_.effect(name);
    if (effect < 0) return 0;
    const SoundRow& row = table_.effects[static_cast<std::size_t>(effect)];
    return row.loops ? 0 : output_.length(row.resource);
}
