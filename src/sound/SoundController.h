#pragma once

#include <string_view>
#include <vector>

#include "sound/CustomSound.h"

// Plays the sounds of one episode: one music and any number of effects at a time. It takes the
// constants of that episode's table; an empty slot or an index outside the table is silent.
// Muting is a volume of 0, never a stop: what is started meanwhile is heard once the volume is raised.
class SoundController {
public:
    SoundController(const SoundTable& table, SoundOutput& output);

    void playSound(int effect);
    void stopSound(int effect);
    void stopAllSoundEffects();
    void stopCurrentSound(); // the one played last

    // The music that is playing already goes on as it is, its volume included.
    void playMusic(int music);
    void stopMusic(int music); // stops the current music, whichever is named
    void stopCurrentMusic();
    void stopAllMusics();

    // In percent. They reach what is playing and all that is started later.
    void setMusicVolume(int percent);
    void setSoundVolume(int percent);
    // One sound apart from the others, until they are all alike again. What is muted stays so.
    void setVolume(std::string_view name, int percent);
    void levelVolumes();

    CustomSound& music(int index) { return slot(musics_, index); }
    CustomSound& effect(int index) { return slot(effects_, index); }

    // By name, as movies do. "all" silences all effects, "music" the music.
    void sound(std::string_view name);
    void silence(std::string_view name);
    // In seconds; 0 if it lasts until it is silenced.
    double length(std::string_view name) const;

private:
    CustomSound& slot(std::vector<CustomSound>& slots, int index);

    const SoundTable& table_;
    SoundOutput& output_;
    std::vector<CustomSound> musics_;
    std::vector<CustomSound> effects_;
    CustomSound nothing_;
    int currentMusic_ = -1;
    int currentSound_ = -1;
    double musicMaster_ = 0.6;
    double soundMaster_ = 0.6;
};
