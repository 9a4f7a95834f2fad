/*
 * Runs a MixerOutput on wave files that the fixture writes into a folder of its own, next to an
 * index that gives them their names. The mixer keeps its own time, so tests wait by polling
 * isPlaying. The last test swaps the dummy audio driver for one that writes to disk, and reads
 * back what was mixed. The driver is chosen through the environment, which therefore has to be set
 * before a MixerOutput is made.
 */
#include "platform/MixerOutput.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>

namespace {

// A blip and a sound that outlasts every test, both of silence, and one as loud as can be.
class MixerOutputTest : public testing::Test {
protected:
    MixerOutputTest() {
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        std::filesystem::create_directory(folder_);
        write("blip.wav", 400);
        write("long.wav", 44100 * 30);
        write("loud.wav", 44100 * 30, '\x7f');
        // Bad stands in the index although no bad.wav is written: a sound that is known by name
        // but cannot be loaded.
        std::ofstream(folder_ + "/sounds.index") << "Blip blip.wav effect 1\nLong long.wav music 30\nBad bad.wav voice 1\n"
                                                      "Loud loud.wav voice 30\n";
        output_ = std::make_unique<MixerOutput>(folder_);
    }
    ~MixerOutputTest() override {
        // Members die only after this body, so without the reset the output would outlive the
        // folder it was given.
        output_.reset();
        std::filesystem::remove_all(folder_);
    }

    void write(const std::string& name, std::uint32_t samples, char byte = 0) const {
        // Two bytes a sample: the 400 samples of the blip make 800 bytes, and the sizes in the
        // head become 836 and 800.
        const std::uint32_t bytes = 2 * samples;
        const std::uint32_t head[] = {0x46464952, 36 + bytes, 0x45564157, 0x20746d66, 16,   0x00010001,
                                      44100,      88200,      0x00100002, 0x61746164, bytes};
        std::ofstream file(folder_ + '/' + name, std::ios::binary);
        file.write(reinterpret_cast<const char*>(head), sizeof head);
        file << std::string(bytes, byte);
    }

    // False only if it never ends.
    bool ends(SoundOutput::Handle sound) const {
        // Gives up after about ten seconds, so a sound that hangs fails its test and does not
        // block the run.
        for (int i = 0; i < 1000 && output_->isPlaying(sound); ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        return !output_->isPlaying(sound);
    }

    const std::string folder_ = testing::TempDir() + "festwyn-sounds-" + std::to_string(getpid());
    std::unique_ptr<MixerOutput> output_;
};

} // namespace

TEST_F(MixerOutputTest, AHandleDiesWithItsSound) {
    const auto blip = output_->start("Blip", 1, 1, false);
    ASSERT_NE(blip, SoundOutput::none);
    ASSERT_TRUE(ends(blip));
    const auto next = output_->start("Blip", 1, 1, true); // on the same channel
    EXPECT_FALSE(output_->isPlaying(blip));
    // A dead handle must not touch the sound that now has its channel: next plays on after both
    // calls.
    output_->stop(blip);
    output_->setVolume(blip, 0);
    EXPECT_TRUE(output_->isPlaying(next));
    output_->stopAll();
    EXPECT_FALSE(output_->isPlaying(next));
}

TEST_F(MixerOutputTest, WhatIsStoppedBeforeItIsDecodedStaysSilent) {
    const auto stopped = output_->start("Long", 1, 1, false);
    const auto playing = output_->start("Long", 1, 1, false);
    output_->stop(stopped);
    EXPECT_FALSE(output_->isPlaying(stopped));
    EXPECT_TRUE(output_->isPlaying(playing));
}

TEST_F(MixerOutputTest, WhatCanNotBePlayedEnds) {
    EXPECT_EQ(output_->start("Unknown", 1, 1, true), SoundOutput::none);
    // The first start may still hand out a handle, as long as it ends. After that the name gives
    // none.
    EXPECT_TRUE(ends(output_->start("Bad", 1, 1, true)));
    EXPECT_EQ(output_->start("Bad", 1, 1, true), SoundOutput::none);
}

TEST_F(MixerOutputTest, ManyLoudSoundsTogetherAreTurnedDownNotCutOff) {
    // The fixture's output already runs on the dummy driver, so it has to go before the
    // environment changes.
    output_.reset();
    const std::string heard = folder_ + "/heard.raw";
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", heard.c_str(), 1);
    output_ = std::make_unique<MixerOutput>(folder_);
    output_->start("Loud", 1, 1, false);
    output_->start("Loud", 1, 1, false);
    std::int16_t loudest = 0;
    // Reads the growing file from its beginning in each round, until a sample above zero turns up.
    for (int i = 0; i < 1000 && loudest == 0; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        std::ifstream file(heard, std::ios::binary);
        for (std::int16_t sample; file.read(reinterpret_cast<char*>(&sample), sizeof sample);)
            loudest = std::max(loudest, sample);
    }
    // A sample of two bytes 0x7f is 32639, and two of them add up to 65278. Cut off, the sum would
    // read 32767; turned down, it stays just below.
    EXPECT_GT(loudest, 30000);
    EXPECT_LT(loudest, 32767);
}
