#pragma once

#include <map>
#include <string>

#include "sound/SoundIndex.h"
#include "sound/SoundOutput.h"
#include "stage/Stage.h"

// A sound output without sound that knows what would be heard. What is heard once lasts a second.
class FakeSounds : public SoundOutput {
public:
    struct Sound {
        std::string resource;
        double volume;
        bool loops;
        long until; // the tick in which it has ended
    };

    const std::map<Handle, Sound>& playing() {
        std::erase_if(playing_, [](const auto& sound) { return hasEnded(sound.second); });
        return playing_;
    }

    Handle start(std::string_view resource, double volume, double, bool loops) override {
        playing_[++last_] = {std::string(resource), volume, loops, stage().now() + ticksPerSecond};
        return last_;
    }

    void setVolume(Handle sound, double volume) override {
        if (isPlaying(sound)) playing_[sound].volume = volume;
    }

    void stop(Handle sound) override { playing_.erase(sound); }

    bool isPlaying(Handle sound) const override {
        const auto found = playing_.find(sound);
        return found != playing_.end() && !hasEnded(found->second);
    }

    void stopAll() override { playing_.clear(); }
    double length(std::string_view resource) const override { return index_.length(resource); }

private:
    static bool hasEnded(const Sound& sound) { return !sound.loops && stage().now() >= sound.until; }

    SoundIndex index_{SOUNDS}; // of those that are made
    std::map<Handle, Sound> playing_;
    Handle last_ = none;
};
