#pragma once

#include <optional>

#include "sound/SoundOutput.h"
#include "sound/SoundTable.h"

// One slot of a sound table at work: it plays one sound at a time.
class CustomSound {
public:
    CustomSound(const SoundRow& row, SoundOutput& output) : row_(row), output_(output) {}

    // Starts it at the master volume of its kind. What is heard once begins anew; a loop that is
    // playing goes on as it is, its volume included.
    void playSound(double master);
    void stopSound();

    // The master volume of its kind, in percent. Does nothing while it is not playing.
    void setVolume(double percent);
    // A volume of its own, in percent, whatever the master volume is, as long as that is not 0.
    void keepVolume(std::optional<double> percent) { own_ = percent; }

    bool isPlaying() const { return output_.isPlaying(channel_); }

private:
    double loudness(double master) const { return own_ && master > 0 ? *own_ / 100 : master; }

    SoundRow row_;
    SoundOutput& output_;
    SoundOutput::Handle channel_ = SoundOutput::none;
    std::optional<double> own_;
};
