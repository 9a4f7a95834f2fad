/*
 * Runs SoundController through a table of cases, each with a name, a few calls and the text of
 * what must be heard at the end. The one test below makes a new FakeOutput and a new controller
 * for each case, plays it and compares the text. That text numbers the starts, so it tells a sound
 * that went on from one that began anew, even if resource and volume are the same.
 */
#include "sound/SoundController.h"

#include <gtest/gtest.h>

#include "FakeOutput.h"

// SoundNames.h is steered by these two macros, so they have to stand before it is included.
#define SOUNDS party
#define SOUND_ROWS "party.def"
#include "sound/SoundNames.h"

using namespace party;

namespace {

// A row of the table.
struct Case {
    // Becomes part of the name of a test, so it may hold only letters and digits, and no two rows
    // may share it.
    const char* name;
    // A plain function pointer, so the lambdas in the table cannot capture anything. The output is
    // handed in as well, because some cases act behind the controller's back: they end sounds or
    // leave no channel free.
    void (*play)(SoundController& sounds, FakeOutput& output);
    // Empty where silence is expected.
    const char* heard;
};

class SoundControllerTest : public testing::TestWithParam<Case> {};

TEST_P(SoundControllerTest, Hears) {
    // Made before the controller and so destroyed after it, since the controller plays on it.
    FakeOutput output;
    SoundController sounds(table, output);
    // FakeOutput::setVolume throws for a sound that is no longer there. A controller that turned
    // an ended sound up or down would fail its case here, before anything is compared.
    GetParam().play(sounds, output);
    EXPECT_EQ(output.heard(), GetParam().heard);
}

// Spares the cases the list of parameters; those that do not use the output cause no warning.
#define PLAY [](SoundController & sounds, [[maybe_unused]] FakeOutput & output)

// A volume is the gain of the sound times a level in percent, and both masters begin at 60. Cry
// has a gain of 2: it starts at 2 * 0.6 = 1.2, and its own setVolume(50) makes it 2 * 0.5 = 1. A
// master of 150 counts as 100, so Ingame with its gain of 0.5 is heard at 0.5. In "2 Click 0.6"
// the 2 shows that the click began anew and replaced the first, while "1 Cry 1" is a loop that was
// never started again.
const Case cases[] = {
    // Effects
    {"GainMultipliesTheMaster", PLAY { sounds.playSound(SOUND_REMOTE); }, "1 Remote 4.8"},
    {"OneShotBeginsAnew",
     PLAY {
         sounds.playSound(SOUND_CLICK);
         sounds.playSound(SOUND_CLICK);
     },
     "2 Click 0.6"},
    {"RunningLoopGoesOnWithItsVolume",
     PLAY {
         sounds.playSound(SOUND_CRY);
         sounds.effect(SOUND_CRY).setVolume(50);
         sounds.playSound(SOUND_CRY);
     },
     "1 Cry 1"},
    {"StoppedLoopStartsAgainAtTheMaster",
     PLAY {
         sounds.playSound(SOUND_CRY);
         sounds.effect(SOUND_CRY).setVolume(50);
         sounds.stopSound(SOUND_CRY);
         sounds.effect(SOUND_CRY).setVolume(10);
         sounds.playSound(SOUND_CRY);
     },
     "2 Cry 1.2"},
    {"LoopStartsAgainAfterAllWasStopped",
     PLAY {
         sounds.playSound(SOUND_CRY);
         output.stopAll();
         sounds.playSound(SOUND_CRY);
     },
     "2 Cry 1.2"},
    {"EndedSoundCannotStopANewerOne",
     PLAY {
         sounds.playSound(SOUND_CLICK);
         output.passTime();
         sounds.playSound(SOUND_REMOTE);
         sounds.effect(SOUND_CLICK).setVolume(10);
         sounds.stopSound(SOUND_CLICK);
     },
     "2 Remote 4.8"},
    {"SlotsOfOneResourceAreIndependent",
     PLAY {
         sounds.playSound(SOUND_CRY);
         sounds.playSound(SOUND_CRY1);
         sounds.stopSound(SOUND_CRY);
     },
     "2 Cry 0.6"},
    {"CurrentSoundIsTheOnePlayedLast",
     PLAY {
         sounds.stopCurrentSound();
         sounds.playSound(SOUND_CRY);
         sounds.playSound(SOUND_CRY1);
         sounds.stopCurrentSound();
         sounds.stopCurrentSound();
     },
     "1 Cry 1.2"},
    {"EmptySlotIsSilentAndCurrent",
     PLAY {
         sounds.playSound(SOUND_CRY);
         sounds.playSound(SOUND_NO);
         sounds.stopCurrentSound();
         sounds.playSound(99);
     },
     "1 Cry 1.2"},
    {"MutedEffectsAreHeardAgain",
     PLAY {
         sounds.playSound(SOUND_CRY);
         sounds.setSoundVolume(-5);
         sounds.playSound(SOUND_CRY1);
         sounds.setSoundVolume(100);
         sounds.playSound(SOUND_CLICK);
     },
     "1 Cry 2, 2 Cry 1, 3 Click 1"},
    {"AllEffectsStopAndTheMusicGoesOn",
     PLAY {
         sounds.playMusic(MUSIC_WELCOME);
         sounds.playSound(SOUND_CRY);
         sounds.playSound(SOUND_CLICK);
         sounds.stopAllSoundEffects();
     },
     "1 Welcome 0.24"},

    // Music
    {"NewMusicReplacesTheOld",
     PLAY {
         sounds.playMusic(MUSIC_WELCOME);
         sounds.playMusic(MUSIC_INGAME1);
     },
     "2 Ingame 0.3"},
    {"RunningMusicGoesOnWithItsVolume",
     PLAY {
         sounds.playMusic(MUSIC_INGAME1);
         sounds.music(MUSIC_INGAME1).setVolume(10);
         sounds.playMusic(MUSIC_INGAME1);
     },
     "1 Ingame 0.05"},
    {"MasterOverridesALoweredMusic",
     PLAY {
         sounds.playMusic(MUSIC_INGAME1);
         sounds.music(MUSIC_INGAME1).setVolume(10);
         sounds.setMusicVolume(150);
     },
     "1 Ingame 0.5"},
    {"StopMusicStopsWhateverPlays",
     PLAY {
         sounds.playMusic(MUSIC_INGAME1);
         sounds.stopMusic(MUSIC_WELCOME);
     },
     ""},
    {"StoppedMusicStartsAgain",
     PLAY {
         sounds.playMusic(MUSIC_INGAME1);
         sounds.stopAllMusics();
         sounds.playMusic(MUSIC_INGAME1);
     },
     "2 Ingame 0.3"},
    {"MutedMusicIsChangedAndHeardLater",
     PLAY {
         sounds.playMusic(MUSIC_WELCOME);
         sounds.setMusicVolume(-5);
         sounds.playMusic(MUSIC_INGAME1);
         sounds.setMusicVolume(80);
     },
     "2 Ingame 0.4"},
    {"EmptyMusicIsSilence",
     PLAY {
         sounds.playMusic(MUSIC_INGAME1);
         sounds.playMusic(MUSIC_NONE);
         sounds.setMusicVolume(80);
     },
     ""},
    {"MusicThatFoundNoChannelStartsLater",
     PLAY {
         output.isFull = true;
         sounds.playMusic(MUSIC_INGAME1);
         output.isFull = false;
         sounds.playMusic(MUSIC_INGAME1);
     },
     "1 Ingame 0.3"},

    // Names in movies
    {"NamesWithAndWithoutPrefix",
     PLAY {
         sounds.sound("MUSIC_INGAME1");
         sounds.sound("CRY");
         sounds.sound("SOUND_CRY1");
         sounds.silence("CRY");
         sounds.sound("WELCOME");
     },
     "1 Ingame 0.3, 3 Cry 0.6"},
    {"SilenceAllOrMusic",
     PLAY {
         sounds.sound("MUSIC_INGAME1");
         sounds.sound("CRY");
         sounds.silence("all");
         sounds.sound("CRY1");
         sounds.silence("music");
     },
     "3 Cry 0.6"},
};

// Without the function that gives the names, the cases would only be numbered. With it, a failure
// tells which one it was, as in Hears/EmptyMusicIsSilence.
INSTANTIATE_TEST_SUITE_P(All, SoundControllerTest, testing::ValuesIn(cases),
                         [](const auto& info) { return info.param.name; });

} // namespace
