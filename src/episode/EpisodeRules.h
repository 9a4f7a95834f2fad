#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "episode/ScreenKind.h"
#include "sound/SoundTable.h"
#include "stage/Value.h"

using Points = std::map<int, int>; // by level

int sum(const Points& points);

// Master volumes in percent. What is not named stays as it is.
struct Volumes {
    std::optional<int> music;
    std::optional<int> effects;
};

// A button that switches music or effects off and on again.
struct SwitchRules {
    int onLevel;             // the volume in percent when it is switched on, unless a level has lowered its music
    bool setsVolume = false; // as soon as it is made, to 0 or the on-level
};

// A level or, where a level has several, one of its scenes.
struct SceneRules {
    int code; // what `Visit::sceneCode` is while it runs
    std::string_view clip;
    int music;
};

struct LevelRules {
    int card;               // the frame of its tutorial card; 0 if it begins without one
    std::vector<int> order; // the codes of its scenes as they are played
};

// All in which the eight episodes differ.
struct EpisodeRules {
    std::string_view name;    // of the movie and the main class
    std::string_view pattern; // how the other clips are called, the * being what they are: "*_Quillet"
    const SoundTable& sounds;

    std::vector<SceneRules> scenes;
    std::vector<LevelRules> levels;
    std::map<std::string, Value> notes{}; // as a new play begins with them

    // --- Sounds of the buttons
    int click;
    int resumeClick;
    int homeClick = -1;                                                // on the menu, once the house has led there
    std::optional<int> popUpClick{};                                   // on the pop-ups of levels, if it is another one
    int hover = -1;
    std::set<ScreenKind> hovers{};                                     // screens whose buttons have the hover sound
    std::set<std::string_view> popUpHovers{"btnNext"};                 // buttons on the pop-ups of levels that have it
    std::vector<std::pair<ScreenKind, std::string_view>> silent{};     // buttons without a click

    // --- Volumes
    SwitchRules musicSwitch;
    SwitchRules effectsSwitch;
    Volumes menu{};           // at the start, and when the menu comes back from the instructions
    Volumes menuAfterPlay{};
    Volumes card{};
    Volumes level{};
    Volumes resume{};
    Volumes resumeAgain{};    // instead, once the app has been left and entered again
    Volumes activated{};

    // --- Ways between the screens
    std::set<ScreenKind> clicks{};      // screens that act on the release; the others on the press
    bool overlays = false;              // instructions, credits and settings lie over the menu, which stays as it is
    bool renewsMenu = false;            // all the same, the instructions lead to a new one
    bool restartsMusic = false;         // the menu's music begins anew after the instructions
    std::set<ScreenKind> hushes{};      // after them the menu is shown without its ambience
    bool pausesLaugh = false;           // the pause button works during the last laugh of a level
    bool pausesLevelUp = false;         // the pause screen may cover the level-up pop-up
    bool waitsForStars = false;         // the buttons of that pop-up work once all its stars stand
    bool replaysAll = false;            // Replay on the lose screen starts a new play, else the lost level
    bool keepsClothes = false;          // what people wear at the end of a level they wear in the next one
    bool tracksLevels = false;          // tells the shell each level that is reached, won or lost
    bool hidesLinks = false;            // nothing is shown that leads out of the app

    int (*stars)(const Points& grades) = nullptr; // how many the win screen shows

    std::string clip(std::string_view what) const;
    std::string clip(ScreenKind kind) const;
    const SceneRules& scene(int code) const;
    std::size_t levelOf(int code) const;
};
