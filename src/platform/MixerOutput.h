#pragma once

#include <array>
#include <condition_variable>
#include <deque>
#include <map>
#include <memory>
#include <mutex>
#include <set>
#include <string>
#include <thread>

#include "sound/SoundIndex.h"
#include "sound/SoundOutput.h"

struct Mix_Chunk;

// Plays the made sounds. Each is decoded when it is first wanted, aside from the game, which never waits for it, and
// music aside from the rest, as it takes longer.
class MixerOutput : public SoundOutput {
public:
    // `folder` is where the sounds and their index lie.
    explicit MixerOutput(const std::string& folder);
    ~MixerOutput() override;

    Handle start(std::string_view resource, double volume, double gain, bool loops) override;
    void setVolume(Handle sound, double volume) override;
    void stop(Handle sound) override;
    bool isPlaying(Handle sound) const override;
    void stopAll() override;
    double length(std::string_view resource) const override { return index_.length(resource); }

private:
    struct Sound {
        const SoundIndex::Entry* entry;
        double volume;
        double gain;
        bool loops;
        int channel; // none while it is being decoded
    };
    struct Decoded {
        std::shared_ptr<Mix_Chunk> chunk; // none if the file can not be played
        Handle used; // by which sound it was last wanted
    };

    void decode(std::deque<std::string>& wanted);
    bool play(Handle handle, Sound& sound, Mix_Chunk* chunk);
    void makeRoom();
    static int loudness(const Sound& sound);
    static bool lasts(const Sound& sound);

    static constexpr int channels = 48;

    SoundIndex index_;
    std::set<std::string> missing_; // resources of which that has been told
    double gain_ = 1; // of the sum, while it would be too loud
    std::array<bool, channels> isOver_{}; // what was stopped there has faded away
    mutable std::mutex mutex_; // guards all that follows
    std::map<Handle, Sound> sounds_;
    std::map<std::string, Decoded> decoded_; // by file
    std::deque<std::string> wantedSounds_, wantedMusic_;
    Handle last_ = none;
    bool ending_ = false;
    std::condition_variable work_;
    std::thread soundDecoder_, musicDecoder_;
};
