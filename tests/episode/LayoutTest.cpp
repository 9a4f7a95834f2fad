#include <gtest/gtest.h>

#include <algorithm>

#include "EpisodeGame.h"

namespace {

struct Button {
    std::string name; // with its screen
    std::string screen;
    Box box;
    bool quits;
};

// What a second tap must not find on the screen to which the first one has led.
constexpr std::pair<const char*, const char*> traps[] = {
    {".BtnPlay", ".btnStart"}, // the card would not be seen
    {".BtnCredit", ".btnDBKUrl"},
    {".BtnCredit", ".btnQNGUrl"},
};

bool isTrap(const std::string& button, const std::string& next) {
    return std::any_of(std::begin(traps), std::end(traps), [&](const auto& trap) {
        return button.ends_with(trap.first) && next.ends_with(trap.second);
    });
}

void expectInReach(const Clip& button) {
    const Box box = button.box();
    const std::string target = stage().move({box.x + box.width / 2, box.y + box.height / 2});
    EXPECT_NE(target.find("." + button.name()), std::string::npos) << target << " covers " << button.name();
}

void collect(const Clip& clip, const std::string& screen, std::vector<Button>& buttons) {
    for (const auto& child : clip.children()) {
        if (!child->button) {
            collect(*child, screen, buttons);
            continue;
        }
        if (child->seen()) expectInReach(*child);
        buttons.push_back({screen + "." + child->name(), screen, child->box(),
                           child->name() == "btnClose" || child->name() == "BtnClose"});
    }
}

std::vector<Button> buttonsOf(Episode& episode) {
    using enum ScreenKind;
    std::vector<Button> buttons;
    for (const ScreenKind kind : {Menu, Instruction, Credits, Settings, Card, Pause, Win, Lose}) {
        const std::string name = episode.rules.clip(kind);
        if (kind == Settings && !stage().library.plan(name, std::string(episode.rules.name))) continue; // only some episodes have them
        const Ref screen = episode.addNew(name, name);
        EXPECT_TRUE(screen) << name;
        collect(*screen, name, buttons);
        screen->drop();
    }
    return buttons;
}

// Small fingers tap twice, and a screen changes on the first tap.
TEST(LayoutTest, ButtonsAreInSafePlaces) {
    for (const char* name : {"Quillet", "Kestova", "Brannock", "Ennisk", "Amberlo", "Tovrin", "Orvelle", "Pelloma"}) {
        EpisodeGame game(name);
        const std::vector<Button> buttons = buttonsOf(*game.episode());
        for (const Button& button : buttons) {
            EXPECT_GE(std::min(button.box.width, button.box.height), 44) << button.name;
            EXPECT_FALSE(button.box.meets({0, 0, 70, 70})) << button.name << " is where the menu's back button is";
            EXPECT_FALSE(button.quits && button.box.meets({0, 70, 800, 410})) << button.name << " is where levels are played";
            EXPECT_EQ(stageBox.joined(button.box), stageBox) << button.name << " is not wholly on the stage";
            for (const Button& other : buttons) {
                const bool apart = other.screen == button.screen ? &other != &button
                                                                 : (button.quits && !other.quits) || isTrap(button.name, other.name);
                EXPECT_FALSE(apart && button.box.meets(other.box)) << button.name << " is where " << other.name << " is";
            }
        }
    }
}

} // namespace
