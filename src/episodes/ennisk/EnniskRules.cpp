#include "episodes/Rules.h"
#include "episodes/ennisk/SoundController_ennisk.h"

using namespace SoundController_ennisk;
using enum ScreenKind;

const EpisodeRules enniskRules{
    .name = "Ennisk",
    .pattern = "*_ennisk",
    .sounds = table,

    .scenes = {{1, "Step1_ennisk", MUSIC_INGAME1},
               {2, "Step2_ennisk", MUSIC_INGAME2},
               {3, "Step3_ennisk", MUSIC_INGAME3},
               {4, "Step4_ennisk", MUSIC_INGAME4},
               {5, "Step5_ennisk", MUSIC_INGAME5}},
    .levels = {{.card = 1, .order = {1}},
               {.card = 2, .order = {2}},
               {.card = 3, .order = {3}},
               {.card = 4, .order = {4}},
               {.card = 5, .order = {5}}},

    .click = SOUND_SELECTION,
    .resumeClick = SOUND_CLICK,
    .homeClick = SOUND_CLICK,
    .popUpClick = SOUND_CLICK,
    .hover = SOUND_MOUSEOVER,
    .hovers = {Credits},
    .popUpHovers = {},

    .musicSwitch = {80, true},
    .effectsSwitch = {100, true},
    .menu = {80, 80},
    .card = {.music = 80},
    .level = {.music = 80},
    .resume = {80, 100},
    .activated = {40, 100},

    .overlays = true,
    .pausesLaugh = true,
    .pausesLevelUp = true,

    .stars =
        [](const Points& grades) {
            const int all = sum(grades); // 3 is best
            return all > 10 ? 3 : all > 5 ? 2 : 1;
        },
};
