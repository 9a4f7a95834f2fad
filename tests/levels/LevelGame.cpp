#include "LevelGame.h"

#include <gtest/gtest.h>

LevelGame::LevelGame(const std::string& episode, int level, std::uint32_t seed) : Game({.seed = seed}) {
    tick(82);
    tap("mc2.bar1.start2");
    tap("btn_Games." + episode);
    tick();
    for (const auto& child : stage.root().children().front()->children())
        if (auto found = std::dynamic_pointer_cast<Episode>(child)) episode_ = std::move(found);
    episode_->visit.currentLevel = level;
    episode_->startLevel();
}

Ref LevelGame::level() {
    const Ref container = episode_->child(episode_->rules.clip("Container"));
    return container ? Ref(container->children().front()) : Ref();
}

void LevelGame::expectThingsInReach() {
    constexpr double finger = 44;
    for (const auto& thing : level()->children()) {
        if (thing->name().empty() || !thing->seen() || !level()->child("D" + thing->name())) continue;
        const Box box = thing->box();
        const Point middle{box.x + box.width / 2, box.y + box.height / 2};
        EXPECT_GE(std::min(box.width, box.height), finger) << thing->name();
        EXPECT_TRUE(stageBox.holds({box.x, box.y}) && stageBox.holds({box.x + box.width, box.y + box.height}))
            << thing->name() << " is not all on the stage";
        const std::string target = stage.move(middle);
        EXPECT_TRUE(target.ends_with("." + thing->name())) << thing->name() << " is covered by " << target;
    }
}
