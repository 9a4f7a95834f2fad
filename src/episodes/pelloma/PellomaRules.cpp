#include "episodes/Rules.h"
#include "episodes/pelloma/SoundController_Pelloma.h"

using namespace SoundController_Pelloma;
using enum ScreenKind;

const EpisodeRules pellomaRules{
    .name = "Pelloma",
    .pattern = "*_Pelloma",
    .sounds = table,

    .scenes = {{1, "Step1_Pelloma", MUSIC_INGAME1},
               {2, "Step2_Pelloma", MUSIC_INGAME2},
               {3, "Step3_Pelloma", MUSIC_INGAME3},
               {4, "Step4_Pelloma", MUSIC_INGAME4}},
    .levels = {{.card = 1, .order = {1}}, {.card = 2, .order = {2}}, {.card = 3, .order = {3}}, {.card = 4, .order = {4}}},

    .click = SOUND_CLICK,
    .resumeClick = SOUND_CLICK,

    .musicSwitch = {80},
    .effectsSwitch = {70, true},
    .level = {.music = 80},
    .resume = {80, 80},
    .activated = {80, 80},

    .clicks = {Lose},
    .restartsMusic = true,

    .stars =
        [](const Points& grades) {
            const int all = sum(grades); // 3 is best
            return all >= 8 ? 3 : all > 4 ? 2 : 1;
        },
};
