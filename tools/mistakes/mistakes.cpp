// Lists all mistakes in the folders of movies/, with file and line and what may be written instead:
//
//     mistakes            of all movies
//     mistakes Tovrin     of one episode, and of what all share
//
// Movies need not be built for it. What levels let movies call, their sounds, and the rows in the rules of the episodes are
// as of when this program was built.

#include <cctype>
#include <filesystem>
#include <iostream>
#include <sstream>

#include "FreshMovies.h"
#include "Game.h"
#include "RulesCheck.h"
#include "episode/Episode.h"

namespace fs = std::filesystem;

namespace {

// Its lines name files as they are called from the project's root.
int tell(const MovieError& error) {
    int count = 0;
    std::istringstream lines(error.what());
    for (std::string line; std::getline(lines, line); ++count) std::cout << "movies/" << line << '\n';
    return count;
}

std::string folderOf(std::string movie) {
    movie[0] = static_cast<char>(std::tolower(movie[0]));
    return movie;
}

int check(const FreshMovies& movies) {
    int count = 0;
    const auto start = [&] { return std::make_unique<Game>(Game::Settings{.movies = movies.folder}); };
    std::unique_ptr<Game> game;
    try {
        game = start();
    } catch (const MovieError& error) {
        count = tell(error);
        // The last built one stands in for what all share.
        const std::string shared = std::string(Library::shared) + ".movie";
        fs::copy_file(fs::path(MOVIES) / shared, movies.folder / shared, fs::copy_options::overwrite_existing);
        game = start();
    }
    for (const std::string& movie : movies.episodes) {
        try {
            game->stage.read(movie);
            const Ref episode = game->stage.library.make(movie);
            for (const std::string& why : mistakesIn(dynamic_cast<const Episode&>(*episode).rules, game->stage.library)) {
                std::cout << "src/episodes/" << folderOf(movie) << '/' << movie << "Rules.cpp: " << why << '\n';
                ++count;
            }
        } catch (const MovieError& error) {
            count += tell(error);
        }
    }
    return count;
}

} // namespace

int main(int count, char** words) {
    try {
        const FreshMovies movies(count > 1 ? words[1] : "");
        const int mistakes = check(movies);
        std::cout << (mistakes == 0 ? "No mistakes" : std::to_string(mistakes) + (mistakes == 1 ? " mistake" : " mistakes")) << '\n';
        return mistakes == 0 ? 0 : 1;
    } catch (const std::exception& error) {
        std::cerr << "mistakes: " << error.what() << '\n';
        return 2;
    }
}
