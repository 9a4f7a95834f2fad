#pragma once

#include <cstdint>
#include <string_view>

// What sounds ask of the machine. Without a device everything starts, lasts and stops in silence.
class SoundOutput {
public:
    // One sound that was started. It dies with its sound and never comes to stand for another one, so
    // whoever still holds it can do no harm.
    using Handle = std::uint32_t;
    static constexpr Handle none = 0;

    virtual ~SoundOutput() = default;

    // Starts a resource from its beginning, `none` if that is not possible. The volume contains the
    // gain of the sound's row. It evens out nothing here, as all sounds are made equally loud: what
    // is heard is volume / gain, at the loudness of the resource's family (SoundIndex).
    virtual Handle start(std::string_view resource, double volume, double gain, bool loops) = 0;

    virtual void setVolume(Handle sound, double volume) = 0;
    virtual void stop(Handle sound) = 0;
    virtual bool isPlaying(Handle sound) const = 0;
    virtual void stopAll() = 0;

    // How many seconds it lasts, also where nothing can be heard; 0 if it was not made.
    virtual double length(std::string_view resource) const = 0;
};
