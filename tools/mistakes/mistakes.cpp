// Lists all mistakes in the folders of movies/, with file and line and what may be written instead:
//
//     mistakes            of all movies
//     mistakes Tovrin     of one episode, and of what all share
//
// Movies need not be built for it. What levels let movies call, their sounds, and the rows in the rules of the episodes are
// as of when this program was built.

#include <unistd.h>

#include <cctype>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>

#include "Game.h"
#include "Packing.h"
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

// Packs the folders into movies for this run only.
class Movies {
public:
    explicit Movies(const std::string& wanted) {
        fs::create_directory(folder);
        std::ifstream list(PARTS); // a movie a line: its name, the folder of drawings, its parts
        for (std::string line; std::getline(list, line);) {
            std::istringstream in(line);
            std::vector<std::string> words;
            for (std::string word; std::getline(in, word, ';');) words.push_back(word);
            if (words[0] != Library::shared && !wanted.empty() && words[0] != wanted) continue;
            packed(words[1], {words.begin() + 2, words.end()}).write(folder / (words[0] + ".movie"));
            if (words[0] != Library::shared) episodes.push_back(words[0]);
        }
    }
    ~Movies() { fs::remove_all(folder); }

    // The last built one stands in for what all share.
    void takeBuilt() const {
        const std::string shared = std::string(Library::shared) + ".movie";
        fs::copy_file(fs::path(MOVIES) / shared, folder / shared, fs::copy_options::overwrite_existing);
    }

    const fs::path folder = fs::temp_directory_path() / ("festwyn-mistakes-" + std::to_string(getpid()));
    std::vector<std::string> episodes;
};

std::string folderOf(std::string movie) {
    movie[0] = static_cast<char>(std::tolower(movie[0]));
    return movie;
}

int check(const Movies& movies) {
    int count = 0;
    const auto start = [&] { return std::make_unique<Game>(Game::Settings{.movies = movies.folder}); };
    std::unique_ptr<Game> game;
    try {
        game = start();
    } catch (const MovieError& error) {
        count = tell(error);
        movies.takeBuilt();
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
        const Movies movies(count > 1 ? words[1] : "");
        if (movies.episodes.empty()) throw std::runtime_error("there is no episode \"" + std::string(words[1]) + "\"");
        const int mistakes = check(movies);
        std::cout << (mistakes == 0 ? "No mistakes" : std::to_string(mistakes) + (mistakes == 1 ? " mistake" : " mistakes")) << '\n';
        return mistakes == 0 ? 0 : 1;
    } catch (const std::exception& error) {
        std::cerr << "mistakes: " << error.what() << '\n';
        return 2;
    }
}
