/*
 * Writes an index of three sounds into a temporary folder and checks the file, kind, loudness and
 * length that SoundIndex tells for a name.
 */
#include "sound/SoundIndex.h"

#include <gtest/gtest.h>

#include <fstream>

TEST(SoundIndexTest, TellsFileAndLoudness) {
    const std::string folder = testing::TempDir();
    // The stream is a temporary, closed at the end of this statement, so the index reads a
    // complete file.
    std::ofstream(folder + "/sounds.index") << "ClapSound clap.ogg effect 0.8\n"
                                               "WelcomeSound welcome.ogg music 41.5\n"
                                               "LaughSound laugh.ogg voice 1.2\n";
    const SoundIndex index(folder);

    ASSERT_NE(index.find("WelcomeSound"), nullptr);
    EXPECT_EQ(index.find("WelcomeSound")->file, folder + "/welcome.ogg");
    EXPECT_TRUE(index.find("WelcomeSound")->isMusic);
    EXPECT_FALSE(index.find("ClapSound")->isMusic);
    // For music the 41.5 is a length. Taken as loudness, it would beat the 1.2 of the laugh.
    EXPECT_GT(index.find("LaughSound")->loudness, index.find("WelcomeSound")->loudness);
    EXPECT_EQ(index.length("WelcomeSound"), 41.5);
    EXPECT_EQ(index.find("Clap"), nullptr);
    EXPECT_EQ(index.length("Clap"), 0);
}

TEST(SoundIndexTest, IsEmptyWithoutAFile) { EXPECT_EQ(SoundIndex("/nowhere").find("ClapSound"), nullptr); }
