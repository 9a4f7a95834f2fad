#include "episodes/Rules.h"
#include "episodes/tovrin/SoundController_Tovrin.h"

using namespace SoundController_Tovrin;
using enum ScreenKind;

const EpisodeRules tovrinRules{
    .name = "Tovrin",
    .pattern = "*_Tovrin",
    .sounds = table,

    .scenes = {{1, "Step1_Tovrin", MUSIC_INGAME1},
               {2, "Step2_Tovrin", MUSIC_INGAME2},
               {3, "Step3_Tovrin", MUSIC_INGAME3}},
    .levels = {{.card = 1, .order = {1}}, {.card = 2, .order = {2}}, {.card = 3, .order = {3}}},

    .click = SOUND_SELECTION,
    .resumeClick = SOUND_CLICK,
    .hover = SOUND_MOUSEOVER,
    .hovers = {Menu, Instruction, Credits, Card, Win, Lose},
    .silent = {{Lose, "btnPlayAgain"}},

    .musicSwitch = {80, true},
    .effectsSwitch = {100, true},
    .menu = {80, 80},
    .menuAfterPlay = {80, 80},
    .level = {.music = 80},
    .resume = {80, 80},
    .activated = {80, 80},

    .clicks = {Menu},
    .restartsMusic = true,
    .hushes = {Win, Lose},
    .pausesLaugh = true,
    .tracksLevels = true,

    .stars =
        [](const Points& grades) {
            const int all = sum(grades); // 1 is best
            return all == 0 || all > 8 ? 1 : all > 4 ? 2 : 3;
        },
};
