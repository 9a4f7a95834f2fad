#include "episodes/Rules.h"
#include "episodes/brannock/Brannock_SoundController.h"

using namespace Brannock_SoundController;
using enum ScreenKind;

const EpisodeRules brannockRules{
    .name = "Brannock",
    .pattern = "Brannock_*",
    .sounds = table,

    .scenes = {{1, "Brannock_Step1", MUSIC_INGAME1},     // the living room
               {11, "Brannock_MiniStep", MUSIC_INGAME1}, // the card house
               {2, "Brannock_Step3", MUSIC_INGAME2},     // the bedroom
               {22, "Brannock_Step2", MUSIC_INGAME2},    // the bath
               {3, "Brannock_Step3", MUSIC_INGAME3},     // the bedroom again
               {4, "Brannock_Step4", MUSIC_INGAME31},    // dressing up
               {5, "Brannock_Step5", MUSIC_INGAME31},
               {6, "Brannock_Step6", MUSIC_INGAME4}},    // the party
    .levels = {{.card = 1, .order = {1, 11, 1}},
               {.card = 2, .order = {2, 22, 3}},
               {.card = 3, .order = {4, 5}},
               {.card = 4, .order = {6}}},

    .click = SOUND_SELECTION,
    .resumeClick = SOUND_SELECTION,
    .homeClick = SOUND_SELECTION,
    .hover = SOUND_MOUSEOVER,
    .silent = {{Instruction, "BtnBack"}},

    .musicSwitch = {70},
    .effectsSwitch = {70},
    .menu = {40, 100},
    .resume = {60, 60},
    .resumeAgain = {80, 80},
    .activated = {60, 80},

    .clicks = {Menu, Instruction, Credits, Settings, Card, Pause, Win, Lose},
    .overlays = true,
    .renewsMenu = true,
    .pausesLevelUp = true,
    .replaysAll = true,
    .keepsClothes = true,
    .hidesLinks = true,

    // Those of the last level.
    .stars = [](const Points& grades) { return grades.empty() ? 0 : grades.rbegin()->second; },
};
