/*
 * Brings the game to a wanted level by tapping through the menu, then sets the scene in the
 * episode and starts it directly. Afterwards tests ask through it what is on the stage: level
 * finds the running clip, and both forms of sees compare its children with a short description.
 */
#include "LevelGame.h"

#include <sstream>
#include <stdexcept>

LevelGame::LevelGame(const std::string& episode, int level, std::uint32_t seed, const std::string& movies)
    : Game({.seed = seed, .movies = movies}) {
    tick(82);
    tap("mc2.bar1.start2");
    if (!shows("btn_Games." + episode)) throw std::runtime_error("there is no episode \"" + episode + "\"");
    tap("btn_Games." + episode);
    tick();
    // Sharing the episode keeps it alive for episode() after it has left the stage.
    for (const auto& child : stage.root().children().front()->children())
        if (auto found = std::dynamic_pointer_cast<Episode>(child)) episode_ = std::move(found);
    if (!episode_) throw std::runtime_error(episode + " can not be played");
    const auto& levels = episode_->rules.levels;
    // An opening scene without a card is no level to the player.
    const auto at = static_cast<std::size_t>(level - (levels.front().card ? 1 : 0));
    // If the first level has a card, level 1 is index 0; if not, level 1 is index 1 and level 0 is
    // the opening scene. A number below that turns into a huge index and is refused here too.
    if (at >= levels.size()) throw std::runtime_error("there is no level " + std::to_string(level));
    episode_->visit.sceneCode = levels[at].order.front();
    episode_->startLevel();
}

void LevelGame::showCard() {
    const std::size_t at = episode_->rules.levelOf(episode_->level());
    // Before the first level there is only the welcome. Otherwise the level before is set and
    // ended, which leads to its card.
    if (at == 0) {
        episode_->createWelcome();
        return episode_->play();
    }
    episode_->visit.sceneCode = episode_->rules.levels[at - 1].order.front();
    episode_->endLevel(true);
}

Ref LevelGame::level() {
    const Ref container = episode_->child(episode_->rules.clip("Container"));
    return container ? Ref(container->children().front()) : Ref();
}

bool LevelGame::sees(const std::string& what) {
    std::istringstream parts(what);
    // "door1 closed,hand1" asks for door1 with the look "closed" and for hand1 with an empty look,
    // which is content with its being seen.
    for (std::string part; std::getline(parts, part, ',');) {
        std::istringstream words(part);
        std::string clip, look;
        words >> clip >> look;
        if (!sees(clip, look)) return false;
    }
    return true;
}

bool LevelGame::sees(const std::string& name, const std::string& look) {
    // Needs a running level.
    const Ref clip = level()->child(name);
    if (!clip || !clip->seen()) return false;
    if (name.starts_with("bubble")) {
        const Ref hint = clip->child("hint");
        // Ready means on its last frame. The look "giveTeddy" also fits a label "giveTeddy-2", but
        // not "giveTeddyBear".
        return clip->frame() == clip->frames() && (look.empty() || hint->at(look) || hint->label().starts_with(look + '-'));
    }
    // A look may also be the number of a frame.
    return look.empty() || clip->at(look) || std::to_string(clip->frame()) == look;
}
