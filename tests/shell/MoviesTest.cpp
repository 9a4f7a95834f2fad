/*
 * Reads the movies of the game and lets mistakesIn compare the rules of their episodes with the
 * clips in the library. It answers with one line for each mistake, so an empty list means that all
 * is well.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "Game.h"
#include "RulesCheck.h"
#include "episode/Episode.h"

namespace {

using Lines = std::vector<std::string>;

// The movie has to be read before the library can make its clip. A clip that is no Episode makes
// the cast throw, which fails the test.
const EpisodeRules& rulesOf(Game& game, const std::string& movie) {
    game.stage.read(movie);
    return dynamic_cast<const Episode&>(*game.stage.library.make(movie)).rules;
}

} // namespace

// Reading a movie checks all that it names.
TEST(MoviesTest, AreFreeOfMistakes) {
    Game game;
    for (const auto& file : std::filesystem::directory_iterator(MOVIES)) {
        const std::string movie = file.path().stem().string();
        // Festwyn is the movie of the shell, not of an episode.
        if (file.path().extension() != ".movie" || movie == "Festwyn") continue;
        EXPECT_EQ(mistakesIn(rulesOf(game, movie), game.stage.library), Lines()) << movie;
    }
}

// What is easily forgotten where a level is added.
TEST(MoviesTest, EachLevelHasItsRowsAndItsCard) {
    Game game;
    EpisodeRules rules = rulesOf(game, "Quillet");
    // Three changes make six lines. The new row names a missing stage, has a number that no level
    // plays, and pushes out Step1_Quillet and number 1. The lost level leaves scene 4 unplayed,
    // and card 9 has no picture.
    rules.scenes[0] = {5, "Step5_Quillet", 0};
    rules.levels.pop_back();
    rules.levels[1].card = 9;
    EXPECT_EQ(mistakesIn(rules, game.stage.library),
              (Lines{"there is no stage Step5_Quillet", "no row of \"levels\" plays scene 5", "no row of \"levels\" plays scene 4",
                        "no row of \"scenes\" names Step1_Quillet", "no row of \"scenes\" has the number 1",
                        "Tutorial_Quillet shows no card9 on frame 9"}));
}
