#pragma once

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

    // In percent, until it is started again. Does nothing while it is not playing.
    void setVolume(double percent);

    bool isPlaying() const { return output_.isPlaying(channel_); }

private:
    SoundRow row_;
    SoundOutput& output_;
    SoundOutput::Handle channel_ = SoundOutput::none;
};
