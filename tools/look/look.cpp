// Plays a level by its own rows, tells what happens when, and saves pictures of moments:
//
//     look Tovrin 3                             the whole level
//     look Tovrin 3 "bubble drink" a.png        until that wish stands there; more moments may follow
//     look Tovrin 3 "quenby eats" a.png +10 b.png   ten ticks later; so a movement is seen from its first to its last moment
//     look Tovrin 3 all folder                  a picture just before each deed
//     look Tovrin 3 film folder                 one every 10 ticks, from the first to the last
//     look Tovrin 3 card folder                 the same of the card before the level
//
// It reads the folders of movies/ as they are; rows and stories are as of when it was built.
//
// LOOK_SEED chooses other random orders, LOOK_PACE how many ticks pass before each deed; LOOK_SOUNDS=1 tells what is heard.

#include <cstdlib>
#include <filesystem>
#include <iomanip>
#include <iostream>
#include <set>

#include "FreshMovies.h"
#include "LevelGame.h"
#include "RowPlayer.h"
#include "platform/ImageCanvas.h"

namespace {

int setting(const char* name, int otherwise) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : otherwise;
}

class Watcher {
public:
    Watcher(const std::string& episode, int level)
        : movies_(episode),
          game_(episode, level, static_cast<std::uint32_t>(setting("LOOK_SEED", 1)), movies_.folder), began_(game_.stage.now()) {}

    ~Watcher() {
        for (const std::string& mistake : game_.stage.mistakes) std::cout << "MISTAKE " << mistake << '\n';
    }

    int watch(const std::vector<std::string>& words) {
        if (words.size() > 1 && (words[0] == "all" || words[0] == "film" || words[0] == "card")) folder_ = words[1];
        if (!folder_.empty()) std::filesystem::create_directories(folder_);
        films_ = !folder_.empty() && words[0] != "all";
        if (films_ && words[0] == "card") return card();
        player_.watches = [this] {
            film();
            if (setting("LOOK_SOUNDS", 0)) listen();
        };
        player_.about = [this](const std::string& deed) { tell(deed); };
        bool runs = true;
        for (std::size_t i = 0; runs && folder_.empty() && i + 1 < words.size(); i += 2) {
            if (words[i].front() == '+')
                game_.tick(std::stoi(words[i]));
            else
                runs = player_.playUntil(words[i]);
            if (runs) save(words[i + 1]);
            else std::cout << "\"" << words[i] << "\" was never seen\n";
        }
        if (words.empty() || !folder_.empty()) {
            const bool won = player_.playUntil("levelUp 15");
            if (won) game_.tick(40);
            if (won && !folder_.empty()) save(folder_ + "/end.png");
            tell(won ? "won" : "LOST");
        }
        return game_.stage.mistakes.empty() && runs ? 0 : 1;
    }

private:
    int card() {
        game_.showCard();
        for (int i = 0; i < 130; ++i) { // no card is longer
            game_.tick();
            film();
        }
        return 0;
    }

    void tell(const std::string& what) {
        std::cout << std::fixed << std::setprecision(1) << std::setw(6)
                  << static_cast<double>(game_.stage.now() - began_) / ticksPerSecond << " s  " << std::setw(5)
                  << game_.episode().progress.score << "  " << what << '\n';
        if (folder_.empty() || films_) return;
        std::string name = (deeds_ < 10 ? "0" : "") + std::to_string(deeds_) + "-" + what;
        ++deeds_;
        for (char& c : name)
            if (!std::isalnum(static_cast<unsigned char>(c)) && c != '-') c = '_';
        save(folder_ + "/" + name + ".png");
    }

    // What begins to be heard.
    void listen() {
        for (const auto& [handle, sound] : game_.sounds.playing())
            if (heard_.insert(handle).second) std::cout << "                  " << sound.resource << '\n';
    }

    void film() {
        if (!films_ || ++ticks_ % 10) return;
        std::string number = std::to_string(ticks_);
        number.insert(0, 5 - std::min<std::size_t>(5, number.size()), '0');
        save(folder_ + "/" + number + ".png");
    }

    void save(const std::string& file) {
        game_.stage.draw(canvas_.begin());
        canvas_.save(file);
    }

    FreshMovies movies_;
    LevelGame game_;
    RowPlayer player_{game_, setting("LOOK_PACE", 50)};
    ImageCanvas canvas_{800, 480, {*game_.stage.file("fonts/plain"), *game_.stage.file("fonts/title")}, stageBox};
    std::set<SoundOutput::Handle> heard_;
    std::string folder_;
    long began_;
    bool films_ = false;
    int ticks_ = 0;
    int deeds_ = 0;
};

} // namespace

int main(int count, char** words) {
    if (count < 3) {
        std::cerr << "look EPISODE LEVEL [\"CLIP LOOK\" FILE.png]... | all FOLDER | film FOLDER | card FOLDER\n";
        return 1;
    }
    try {
        return Watcher(words[1], std::atoi(words[2])).watch({words + 3, words + count});
    } catch (const std::exception& error) {
        std::cerr << "look: " << error.what() << '\n';
        return 1;
    }
}
