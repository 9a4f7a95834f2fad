#include "episodes/Rules.h"
#include "episodes/orvelle/SoundController_Orvelle.h"

using namespace SoundController_Orvelle;
using enum ScreenKind;

const EpisodeRules orvelleRules{
    .name = "Orvelle",
    .pattern = "*_Orvelle",
    .sounds = table,

    .scenes = {{1, "Step1_Orvelle", MUSIC_INGAME1},
               {2, "Step2_Orvelle", MUSIC_INGAME2},
               {3, "Step3_Orvelle", MUSIC_INGAME3},
               {4, "Step4_Orvelle", MUSIC_INGAME4}},
    .levels = {{.card = 1, .order = {1}}, {.card = 2, .order = {2}}, {.card = 3, .order = {3}}, {.card = 4, .order = {4}}},

    .click = SOUND_CLICK,
    .resumeClick = SOUND_CLICK,
    .hover = SOUND_MOUSEBUTTON,
    .hovers = {Menu, Instruction, Credits, Card, Win, Lose},
    .popUpHovers = {"btnNext", "btnReplay", "btnHome"},

    .musicSwitch = {80, true},
    .effectsSwitch = {80, true},
    .menu = {80, 80},
    .resume = {80, 80},
    .activated = {80, 80},

    .clicks = {Menu, Instruction, Settings, Pause, Lose},
    .overlays = true,
    .renewsMenu = true,
    .pausesLaugh = true,
    .pausesLevelUp = true,
    .waitsForStars = true,

    .stars =
        [](const Points& grades) {
            const int all = sum(grades); // 1 is best; only a mean of exactly 2 or 3 takes stars away
            return all == 12 ? 1 : all == 8 ? 2 : 3;
        },
};
