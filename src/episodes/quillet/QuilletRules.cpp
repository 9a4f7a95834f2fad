#include "episodes/Rules.h"
#include "episodes/quillet/SoundController_Quillet.h"

using namespace SoundController_Quillet;

const EpisodeRules quilletRules{
    .name = "Quillet",
    .pattern = "*_Quillet",
    .sounds = table,

    .scenes = {{1, "Step1_Quillet", MUSIC_INGAME1},
               {2, "Step2_Quillet", MUSIC_INGAME2},
               {3, "Step3_Quillet", MUSIC_INGAME3},
               {4, "Step4_Quillet", MUSIC_INGAME4}},
    .levels = {{.card = 1, .order = {1}}, {.card = 2, .order = {2}}, {.card = 3, .order = {3}}, {.card = 4, .order = {4}}},

    .click = SOUND_CLICK,
    .resumeClick = SOUND_CLICK,

    .musicSwitch = {50},
    .effectsSwitch = {100},
    .resume = {50, 100},
    .activated = {40, 100},

    .keepsClothes = true,
    .tracksLevels = true,

    .stars =
        [](const Points& grades) {
            const int all = sum(grades); // 1 is best
            return all == 0 || all > 8 ? 1 : all > 4 ? 2 : 3;
        },
};
