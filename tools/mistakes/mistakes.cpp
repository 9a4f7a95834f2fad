// Lists all mistakes in the folders of movies/, with file and line and what may be written instead:
//
//     mistakes            of all movies
//     mistakes Tovrin     of one episode, and of what all share
//
// Movies need not be built for it. What levels let movies call, their sounds, and the rows in the rules of the episodes are
// as of when this program was built.

#include <unistd.h>

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <set>
#include <sstream>

#include "Game.h"
#include "Packing.h"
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

// Whether what the rows of an episode's rules name is there, and its levels have a row.
class RowCheck {
public:
    RowCheck(const Library& library, const EpisodeRules& rules) : library_(library), rules_(rules) {}

    int check() {
        std::set<std::string> stages;
        std::set<int> codes;
        for (const SceneRules& scene : rules_.scenes) {
            stages.insert(std::string(scene.clip));
            codes.insert(scene.code);
            checkStage(std::string(scene.clip));
            if (rules_.levelOf(scene.code) == rules_.levels.size()) note("no row of \"levels\" plays scene " + std::to_string(scene.code));
        }
        for (const std::string& clip : library_.names(movie_))
            if (isLevel(clip) && !stages.contains(clip)) note("no row of \"scenes\" names " + clip);
        for (const LevelRules& level : rules_.levels) {
            for (const int code : level.order)
                if (!codes.contains(code)) note("no row of \"scenes\" has the number " + std::to_string(code));
            if (level.card && !hasCard(level.card))
                note(rules_.clip(ScreenKind::Card) + " shows no card" + std::to_string(level.card) + " on frame " + std::to_string(level.card));
        }
        return count_;
    }

private:
    // Screens have no cues.
    bool isLevel(const std::string& clip) const {
        const Members& members = library_.members(clip, movie_);
        return members.isLevel() && members.operation("cue");
    }

    void checkStage(const std::string& name) {
        const auto stage = library_.plan(name, movie_);
        if (!stage) return note("there is no stage " + name);
        if (!isLevel(name)) return note(name + " has no C++ class that is a level");
        for (const Placement& child : stage->children)
            if (child.clip && child.clip->movie == Library::shared && child.clip->name.starts_with("LevelFrame"))
                note(name + " has the frame that all share, without sound buttons; the episode has its own");
    }

    bool hasCard(int card) const {
        const auto screen = library_.plan(rules_.clip(ScreenKind::Card), movie_);
        return screen && std::any_of(screen->children.begin(), screen->children.end(), [card](const Placement& child) {
            return child.name == "card" + std::to_string(card) && child.first <= card && card <= child.last && child.clip &&
                   child.clip->name != "Nothing";
        });
    }

    void note(const std::string& why) {
        std::string folder = movie_;
        folder[0] = static_cast<char>(std::tolower(folder[0]));
        std::cout << "src/episodes/" << folder << '/' << movie_ << "Rules.cpp: " << why << '\n';
        ++count_;
    }

    const Library& library_;
    const EpisodeRules& rules_;
    const std::string movie_{rules_.name};
    int count_ = 0;
};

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
            count += RowCheck(game->stage.library, dynamic_cast<const Episode&>(*episode).rules).check();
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
