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
    const std::vector<int>& order = episode().rules.levels[episode().rules.levelOf(episode().visit.currentLevel)].order;
    if (episode().progress.scene + 1 < std::ssize(order))
        episode().nextScene();
    else
        episode().endLevel(true);
}
