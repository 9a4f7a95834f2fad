#include "platform/MixerOutput.h"

#include <SDL.h>
#include <SDL_mixer.h>
#if defined(__unix__)
#include <fcntl.h>
#include <unistd.h>
#endif

#include <algorithm>
#include <cmath>
#include <iostream>
#include <vector>

namespace {

constexpr int waiting = -1;
constexpr int fading = 60; // milliseconds, more than the device takes at once
constexpr std::size_t room = 32 << 20; // bytes of decoded sounds that are kept; 10 MB of them are a tune

// A sound that is cut off would click. So what the device takes next of it fades away, and nothing follows.
void fadeAway(int, void* stream, int bytes, void* isOver) {
    auto* samples = static_cast<Sint16*>(stream);
    const int count = bytes / static_cast<int>(sizeof(Sint16));
    for (int i = 0; i < count; ++i)
        samples[i] = *static_cast<bool*>(isOver) ? Sint16{0} : static_cast<Sint16>(samples[i] * (count - i) / count);
    *static_cast<bool*>(isOver) = true;
}

constexpr double headroom = 2;  // sounds are mixed this much softer, so that their sum has room
constexpr double ceiling = 0.97; // of full scale
constexpr double recovery = 1 / (0.1 * 2 * 44100); // a tenth of a second

// Makes the sum as loud as it should be. Where it would be too loud it is turned down, and comes back slowly: speech
// and music alike.
void limit(void* gain, Uint8* stream, int bytes) {
    auto* const samples = reinterpret_cast<Sint16*>(stream);
    double& now = *static_cast<double*>(gain);
    std::transform(samples, samples + bytes / sizeof(Sint16), samples, [&now](Sint16 sample) {
        const double loud = headroom * sample;
        now += (1 - now) * recovery;
        if (std::abs(loud) * now > ceiling * 32767) now = ceiling * 32767 / std::abs(loud);
        return static_cast<Sint16>(loud * now);
    });
}

bool openDevice() { return Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) == 0; }

// The system's libraries fill the terminal with what they have tried.
class Hush {
public:
#if defined(__unix__)
    Hush() : errors_(dup(STDERR_FILENO)) {
        const int nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC);
        dup2(nowhere, STDERR_FILENO);
        close(nowhere);
    }
    ~Hush() {
        dup2(errors_, STDERR_FILENO);
        close(errors_);
    }
    Hush(const Hush&) = delete;
    Hush& operator=(const Hush&) = delete;

private:
    int errors_;
#endif
};

} // namespace

MixerOutput::MixerOutput(const std::string& folder) : index_(folder) {
    if (index_.empty()) std::cerr << "Festwyn: there are no sounds in " << folder << ", so nothing will be heard.\n";
    // Made ready before the threads start: if both did it with their first sounds, the game would crash.
    Mix_Init(MIX_INIT_OGG);
    // Without a device sounds start, last and end all the same, on one that nobody hears.
    const bool isHeard = [] {
        [[maybe_unused]] const Hush hush;
        return openDevice();
    }();
    if (!isHeard) {
        std::cerr << "Festwyn: there is no sound device, so nothing will be heard.\n";
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
        openDevice();
    }
    Mix_AllocateChannels(channels);
    Mix_SetPostMix(limit, &gain_);
    soundDecoder_ = std::thread([this] { decode(wantedSounds_); });
    musicDecoder_ = std::thread([this] { decode(wantedMusic_); });
}

MixerOutput::~MixerOutput() {
    {
        const std::lock_guard lock(mutex_);
        ending_ = true;
    }
    work_.notify_all();
    soundDecoder_.join();
    musicDecoder_.join();
    Mix_HaltChannel(-1);
    decoded_.clear();
    Mix_CloseAudio();
    Mix_Quit();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

SoundOutput::Handle MixerOutput::start(std::string_view resource, double volume, double gain, bool loops) {
    const SoundIndex::Entry* entry = index_.find(resource);
    if (!entry) {
        if (!index_.empty() && missing_.emplace(resource).second)
            std::cerr << "Festwyn: the sound " << resource << " is missing.\n";
        return none;
    }
    const std::lock_guard lock(mutex_);
    const Handle handle = ++last_;
    Sound sound{entry, volume, gain, loops, waiting};
    if (const auto found = decoded_.find(entry->file); found != decoded_.end()) {
        found->second.used = handle;
        if (!play(handle, sound, found->second.chunk.get())) return none;
    } else {
        (entry->isMusic ? wantedMusic_ : wantedSounds_).push_back(entry->file);
        work_.notify_all();
    }
    sounds_.emplace(handle, sound);
    return handle;
}

void MixerOutput::setVolume(Handle handle, double volume) {
    const std::lock_guard lock(mutex_);
    const auto found = sounds_.find(handle);
    if (found == sounds_.end()) return;
    found->second.volume = volume;
    if (found->second.channel != waiting) Mix_Volume(found->second.channel, loudness(found->second));
}

void MixerOutput::stop(Handle handle) {
    const std::lock_guard lock(mutex_);
    const auto found = sounds_.find(handle);
    if (found == sounds_.end()) return;
    if (const int channel = found->second.channel; channel != waiting) {
        isOver_[channel] = false;
        Mix_RegisterEffect(channel, fadeAway, nullptr, &isOver_[channel]);
        Mix_ExpireChannel(channel, fading);
    }
    sounds_.erase(found);
}

bool MixerOutput::isPlaying(Handle handle) const {
    const std::lock_guard lock(mutex_);
    const auto found = sounds_.find(handle);
    return found != sounds_.end() && lasts(found->second);
}

void MixerOutput::stopAll() {
    const std::lock_guard lock(mutex_);
    Mix_HaltChannel(-1);
    sounds_.clear();
}

void MixerOutput::decode(std::deque<std::string>& wanted) {
    std::unique_lock lock(mutex_);
    while (true) {
        work_.wait(lock, [this, &wanted] { return ending_ || !wanted.empty(); });
        if (ending_) return;
        const std::string file = wanted.front();
        wanted.pop_front();
        if (!decoded_.contains(file)) {
            lock.unlock();
            const std::shared_ptr<Mix_Chunk> chunk(Mix_LoadWAV(file.c_str()), Mix_FreeChunk);
            if (!chunk) std::cerr << "Festwyn: " << file << " is missing or damaged.\n";
            lock.lock();
            decoded_[file] = {chunk, last_};
        }
        Mix_Chunk* chunk = decoded_[file].chunk.get();
        std::vector<Handle> due;
        for (const auto& [handle, sound] : sounds_)
            if (sound.channel == waiting && sound.entry->file == file) due.push_back(handle);
        for (const Handle handle : due)
            if (!play(handle, sounds_.at(handle), chunk)) sounds_.erase(handle);
        makeRoom();
    }
}

// Under the lock, as all that follows.
bool MixerOutput::play(Handle handle, Sound& sound, Mix_Chunk* chunk) {
    const int channel = chunk ? Mix_GroupAvailable(-1) : -1;
    if (channel < 0) return false;
    // Whoever had the channel has ended; its handle must not come to stand for this sound.
    std::erase_if(sounds_, [&](const auto& entry) { return entry.first != handle && entry.second.channel == channel; });
    Mix_UnregisterAllEffects(channel);
    Mix_Volume(channel, loudness(sound));
    sound.channel = Mix_PlayChannel(channel, chunk, sound.loops ? -1 : 0);
    return sound.channel >= 0;
}

void MixerOutput::makeRoom() {
    std::erase_if(sounds_, [](const auto& entry) { return !lasts(entry.second); });
    std::size_t bytes = 0;
    for (const auto& [file, decoded] : decoded_) bytes += decoded.chunk ? decoded.chunk->alen : 0;
    while (bytes > room) {
        auto oldest = decoded_.end();
        for (auto it = decoded_.begin(); it != decoded_.end(); ++it) {
            const bool inUse = !it->second.chunk || std::any_of(sounds_.begin(), sounds_.end(), [&](const auto& entry) {
                return entry.second.entry->file == it->first;
            });
            if (!inUse && (oldest == decoded_.end() || it->second.used < oldest->second.used)) oldest = it;
        }
        if (oldest == decoded_.end()) return;
        bytes -= oldest->second.chunk->alen;
        decoded_.erase(oldest);
    }
}

int MixerOutput::loudness(const Sound& sound) {
    const double heard = sound.gain > 0 ? sound.volume / sound.gain : 0;
    return static_cast<int>(std::lround(MIX_MAX_VOLUME / headroom * std::clamp(heard, 0.0, 1.0) * sound.entry->loudness));
}

bool MixerOutput::lasts(const Sound& sound) { return sound.channel == waiting || Mix_Playing(sound.channel) != 0; }
