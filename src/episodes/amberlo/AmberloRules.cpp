#include "episodes/Rules.h"
#include "episodes/amberlo/SoundController_Amberlo.h"

using namespace SoundController_Amberlo;
using enum ScreenKind;

const EpisodeRules amberloRules{
    .name = "Amberlo",
    .pattern = "*_Amberlo",
    .sounds = table,

    .scenes = {{1, "Step1_Amberlo", MUSIC_INGAME1},
               {2, "Step2_Amberlo", MUSIC_INGAME2},
               {3, "Step3_Amberlo", MUSIC_INGAME3},
               {4, "Step4_Amberlo", MUSIC_INGAME3},
               {5, "Step5_Amberlo", MUSIC_INGAME2},
               {6, "Step6_Amberlo", MUSIC_INGAME4},
               {7, "Step7_Amberlo", MUSIC_INGAME2},
               {8, "Step8_Amberlo", MUSIC_INGAME5},
               {9, "Step9_Amberlo", MUSIC_INGAME6},
               {10, "Step10_Amberlo", MUSIC_INGAME2}},
    .levels = {{.card = 1, .order = {1, 2, 1}},
               {.card = 3, .order = {3, 4, 5, 4}},
               {.card = 6, .order = {6, 7, 6}},
               {.card = 8, .order = {8, 10, 8, 9, 8}}},

    .click = SOUND_SELECTION,
    .resumeClick = SOUND_SELECTION,
    .homeClick = SOUND_SELECTION,

    .musicSwitch = {80},
    .effectsSwitch = {80},
    .menu = {60, 100},
    .resume = {60, 100},
    .resumeAgain = {40, 100},
    .activated = {60, 100},

    .clicks = {Menu, Instruction, Credits, Settings, Card, Pause, Win, Lose},
    .overlays = true,
    .pausesLevelUp = true,
    .waitsForStars = true,
    .keepsClothes = true,

    .stars =
        [](const Points& grades) {
            const int all = sum(grades); // 1 is best
            return all >= 12 ? 1 : all >= 8 ? 2 : 3;
        },
};
