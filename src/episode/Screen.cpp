#include "episode/Screen.h"

#include <algorithm>
#include <string_view>

#include "episode/Episode.h"
#include "links/URLHandler.h"
#include "stage/Members.h"

namespace {

enum class Click { None, Usual, Resume };

struct Button {
    std::string_view name;
    void (*does)(Episode&);
    Click click = Click::Usual;
    bool hovers = true; // where the buttons of a screen do
};

constexpr Button buttons[] = {
    {"BtnPlay", [](Episode& episode) { episode.play(); }},
    {"BtnInstruction", [](Episode& episode) { episode.createInstruction(); }},
    {"BtnCredit", [](Episode& episode) { episode.createCreditScreen(); }},
    {"BtnSetting", [](Episode& episode) { episode.createSetting(); }, Click::Usual, false},
    {"BtnBack", [](Episode& episode) { episode.back(); }},
    {"btnStart", [](Episode& episode) { episode.startLevel(); }},

    {"btnPlay", [](Episode& episode) { episode.unpauseGame(); }, Click::Resume},
    {"BtnHome", [](Episode& episode) { episode.goHome(); }, Click::None},

    {"BtnPlayAgain", [](Episode& episode) { episode.playAgain(); }},
    {"btnPlayAgain", [](Episode& episode) { episode.playAgain(); }},
    {"BtnReplay", [](Episode& episode) { episode.replay(); }},
    {"BtnClose", [](Episode& episode) { episode.closeGame(); }, Click::None},
    {"btnClose", [](Episode& episode) { episode.closeGame(); }, Click::None},

    {"BtnFacebook", [](Episode&) { links().open("family-social"); }},
    {"BtnRate", [](Episode&) { links().openAPKMoreGames(); }},
    {"BtnRateUs", [](Episode&) { links().getGameLink("QNEnnisk"); }},
    {"btnStar", [](Episode&) { links().getGameLink("QNOrvelle"); }},
    {"btnUrl", [](Episode&) { links().open("maker-games"); }, Click::None},
    {"btnDBKUrl", [](Episode&) { links().open("maker-games"); }, Click::None},
    {"btnUrl1", [](Episode&) { links().open("family-site"); }, Click::None},
    {"btnQNGUrl", [](Episode&) { links().open("family-site"); }, Click::None},
    {"applePlayBtn", [](Episode&) { links().openApplePlayBtn("QNAmberlo"); }, Click::None},
    {"button_FB", [](Episode&) { links().open("family-social"); }, Click::None},
    {"googlePlayBtn", [](Episode&) { links().openGooglePlayBtn("QNAmberlo"); }, Click::None},
};

const Button* buttonOf(const std::string& name) {
    const auto found = std::find_if(std::begin(buttons), std::end(buttons), [&](const Button& b) { return b.name == name; });
    return found == std::end(buttons) ? nullptr : found;
}

} // namespace

void Screen::describe(Members& members) {
    members.leads();
    members.field("cnt", &Screen::cnt);
}

void Screen::onDown(const PointerEvent& event) {
    if (!above<Episode>()->rules.clicks.contains(kind)) tap(event.name);
}

void Screen::onClick(const PointerEvent& event) {
    // The press may have taken the screen away.
    if (const Episode* episode = above<Episode>(); episode && episode->rules.clicks.contains(kind)) tap(event.name);
}

// The click sounds last, since most buttons stop all that sounds.
void Screen::tap(const std::string& name) const {
    const Button* button = buttonOf(name);
    if (!button) return;
    Episode& episode = *above<Episode>();
    const EpisodeRules& rules = episode.rules;
    const auto& silent = rules.silent;
    const bool silenced = std::find(silent.begin(), silent.end(), std::pair{kind, button->name}) != silent.end();
    button->does(episode);
    if (button->click == Click::None || silenced) return;
    episode.sounds().playSound(button->click == Click::Resume ? rules.resumeClick : rules.click);
}

bool Screen::hasHoverSound(const std::string& name) const {
    const Button* button = buttonOf(name);
    return button && button->click != Click::None && button->hovers && above<Episode>()->rules.hovers.contains(kind);
}

void Screen::onOver(const PointerEvent& event) {
    if (hasHoverSound(event.name)) above<Episode>()->sounds().playSound(above<Episode>()->rules.hover);
}

void Screen::onOut(const PointerEvent& event) {
    // It also comes when the pointer leaves a screen that is gone.
    if (above<Episode>() && hasHoverSound(event.name)) above<Episode>()->sounds().stopSound(above<Episode>()->rules.hover);
}
