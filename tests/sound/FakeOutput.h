#pragma once

#include <map>
#include <sstream>
#include <string>

#include "sound/SoundOutput.h"

// Plays nothing, but tells what would be heard.
class FakeOutput : public SoundOutput {
public:
    bool isFull = false; // no further sound can be started

    Handle start(std::string_view resource, double volume, double, bool loops) override {
        if (isFull) return none;
        playing_[++last_] = {std::string(resource), volume, loops};
        return last_;
    }
    void setVolume(Handle sound, double volume) override { playing_.at(sound).volume = volume; }
    void stop(Handle sound) override { playing_.erase(sound); }
    bool isPlaying(Handle sound) const override { return playing_.contains(sound); }
    void stopAll() override { playing_.clear(); }
    double length(std::string_view) const override { return 1; }

    // What is heard once comes to its end.
    void passTime() {
        std::erase_if(playing_, [](const auto& sound) { return !sound.second.loops; });
    }

    // "2 Song 0.4, 5 Click 0.6": the how-manieth start, resource and volume, oldest first.
    std::string heard() const {
        std::ostringstream text;
        for (const auto& [start, sound] : playing_)
            text << (text.tellp() > 0 ? ", " : "") << start << ' ' << sound.resource << ' ' << sound.volume;
        return text.str();
    }

private:
    struct Sound {
        std::string resource;
        double volume;
        bool loops;
    };

    std::map<Handle, Sound> playing_;
    Handle last_ = none;
};
