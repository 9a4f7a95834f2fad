#include "episode/StandInLevel.h"

void StandInLevel::init() {
    const Episode::Visit& visit = episode().visit;
    child("code")->text(std::string(episode().rules.name) + " " + std::to_string(visit.currentLevel));
}

void StandInLevel::onDown(const PointerEvent& event) {
    if (event.name == "btnNext") next();
    if (event.name == "btnLose") episode().endLevel(false);
    if (event.name == "btnPause") episode().pauseGame();
}

void StandInLevel::next() {
    Episode& episode = this->episode();
    const std::vector<int>& order = episode.rules.levels[episode.rules.levelOf(episode.visit.currentLevel)].order;
    // Some scenes are played more than once, so their code does not tell how far the play has come.
    const int scene = episode.run.notes["scene"].number() + 1;
    if (scene == std::ssize(order)) {
        episode.run.notes["scene"] = 0;
        episode.endLevel(true);
        return;
    }
    episode.run.notes["scene"] = scene;
    episode.visit.currentLevel = order[static_cast<std::size_t>(scene)];
    episode.startLevel();
}
