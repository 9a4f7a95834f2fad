#include "sound/CustomSound.h"

void CustomSound::playSound(double master) {
    if (row_.resource.empty()) return;
    // Asked of the output, as a sound can also have been ended by stopping all.
    if (row_.loops && isPlaying()) return;
    stopSound();
    channel_ = output_.start(row_.resource, loudness(master) * row_.gain, row_.gain, row_.loops);
}

void CustomSound::stopSound() {
    if (isPlaying()) output_.stop(channel_);
    channel_ = SoundOutput::none;
}

void CustomSound::setVolume(double percent) {
    if (isPlaying()) output_.setVolume(channel_, loudness(percent / 100) * row_.gain);
}
