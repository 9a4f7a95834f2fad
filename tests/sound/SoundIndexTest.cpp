#include "sound/SoundIndex.h"

#include <gtest/gtest.h>

#include <fstream>

TEST(SoundIndexTest, TellsFileAndLoudness) {
    const std::string folder = testing::TempDir();
    std::ofstream(folder + "/sounds.index") << "ClapSound clap.ogg effect\n"
                                               "WelcomeSound welcome.ogg music\n"
                                               "LaughSound laugh.ogg voice\n";
    const SoundIndex index(folder);

    ASSERT_NE(index.find("WelcomeSound"), nullptr);
    EXPECT_EQ(index.find("WelcomeSound")->file, folder + "/welcome.ogg");
    EXPECT_TRUE(index.find("WelcomeSound")->isMusic);
    EXPECT_FALSE(index.find("ClapSound")->isMusic);
    EXPECT_GT(index.find("LaughSound")->loudness, index.find("WelcomeSound")->loudness);
    EXPECT_EQ(index.find("Clap"), nullptr);
}

TEST(SoundIndexTest, IsEmptyWithoutAFile) { EXPECT_EQ(SoundIndex("/nowhere").find("ClapSound"), nullptr); }
