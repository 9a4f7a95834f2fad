#include "episodes/Rules.h"
#include "episodes/kestova/SoundController_Kestova.h"

using namespace SoundController_Kestova;
using enum ScreenKind;

const EpisodeRules kestovaRules{
    .name = "Kestova",
    .pattern = "*_Kestova",
    .sounds = table,

    .scenes = {{4, "Step4_Kestova", MUSIC_INGAME2}, // the opening scene
               {1, "Step1_Kestova", MUSIC_INGAME1},
               {2, "Step2_Kestova", MUSIC_INGAME2},
               {3, "Step3_Kestova", MUSIC_INGAME3}},
    .levels = {{.card = 0, .order = {4}}, {.card = 1, .order = {1}}, {.card = 2, .order = {2}}, {.card = 3, .order = {3}}},

    .click = SOUND_SELECTION,
    .resumeClick = SOUND_CLICK,
    .popUpClick = SOUND_CLICK,
    .hover = SOUND_MOUSEOVER,
    .hovers = {Menu, Instruction, Credits, Card, Win, Lose},

    .musicSwitch = {40, true},
    .effectsSwitch = {100, true},
    .menu = {80, 80},
    .menuAfterPlay = {80, 80},
    .level = {.music = 80},
    .resume = {80, 80},
    .activated = {80, 80},

    .clicks = {Menu},
    .hushes = {Win},
    .keepsClothes = true,
    .tracksLevels = true,
};
