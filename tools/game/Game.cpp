/*
 * Sets up the stage on a fake machine, with the episodes and the shell, and lets time pass only
 * through ticks.
 */
#include "Game.h"

#include "episodes/Episodes.h"
#include "shell/Start.h"

Game::Game(Settings settings)
    : machine(std::move(settings.device)), stage(machine, std::move(settings.movies), settings.seed) {
    addEpisodes(stage.library, sounds);
    startShell(stage);
}

void Game::tick(int count) {
    for (int i = 0; i < count; ++i) stage.tick();
}

std::string Game::tap(const std::string& path) {
    while (stage.rests()) tick();
    // Looked up only after the waiting, since ticks may move the clip.
    const Box box = at(path).box();
    const Point middle{box.x + box.width / 2, box.y + box.height / 2};
    const std::string target = down(middle);
    up(middle);
    return target;
}
