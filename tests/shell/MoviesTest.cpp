#include <gtest/gtest.h>

#include <filesystem>

#include "Game.h"

// Reading a movie checks all that it names.
TEST(MoviesTest, AreFreeOfMistakes) {
    Game game;
    for (const auto& file : std::filesystem::directory_iterator(MOVIES)) {
        const std::string movie = file.path().stem().string();
        if (file.path().extension() != ".movie" || movie == "Festwyn") continue;
        EXPECT_NO_THROW(game.stage.read(movie));
        EXPECT_TRUE(game.stage.library.has(movie)) << movie;
    }
}
