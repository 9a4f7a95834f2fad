// Plays a level by its own rows, tells what happens when, and saves pictures of moments:
//
//     look Tovrin 3                             the whole level
//     look Tovrin 3 "bubble drink" a.png        until that wish stands there; more moments may follow
//     look Tovrin 3 "quenby eats" a.png +10 b.png   ten ticks later; so a movement is seen from its first to its last moment
//     look Tovrin 3 all folder                  a picture just before each deed
//     look Tovrin 3 maps folder                 the same, with where the first tap counts in blue, and where the thing may
//                                               be put in green
//     look Tovrin 3 film folder                 one every 10 ticks, from the first to the last
//     look Tovrin 3 card folder                 the same of the card before the level
//
// It reads the folders of movies/ as they are; rows and stories are as of when it was built.
//
// LOOK_SEED chooses other random orders, LOOK_PACE how many ticks pass before each deed; LOOK_SOUNDS=1 tells what is heard.

#include <cstdlib>
#include <filesystem>
#include <functional>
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
        const std::set<std::string> ways{"all", "maps", "film", "card"};
        if (words.size() > 1 && ways.contains(words[0])) folder_ = words[1];
        if (!folder_.empty()) std::filesystem::create_directories(folder_);
        maps_ = !folder_.empty() && words[0] == "maps";
        films_ = !folder_.empty() && (words[0] == "film" || words[0] == "card");
        if (maps_) player_.chooses = [this](Level& level, const Deed& deed) { mapTaps(level, deed); };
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

    // In squares over the whole stage: where a first tap counts, and where what has been taken can be put down.
    void mapTaps(Level& level, const Deed& deed) {
        const Target& what = deed.thing.empty() ? deed.to : deed.thing;
        taps_ = squares([&](Point at) {
            Clip* clip = &*game_.stage.targetAt(at);
            while (clip && !level.rows.means(clip->shared_from_this(), what)) clip = clip->parent();
            return clip != nullptr;
        });
    }

    std::vector<Box> mapDrops() {
        const Level& level = dynamic_cast<Level&>(*game_.level());
        if (level.picking.carried.isEmpty()) return {};
        const Point here = game_.stage.pointer();
        const std::vector<Box> drops = squares([&](Point at) {
            game_.move(at);
            return level.picking.landing().row != nullptr;
        });
        game_.move(here);
        return drops;
    }

    static std::vector<Box> squares(const std::function<bool(Point)>& counts) {
        constexpr double size = 8;
        std::vector<Box> all;
        for (double y = 0; y < stageBox.height; y += size)
            for (double x = 0; x < stageBox.width; x += size)
                if (counts({x + size / 2, y + size / 2})) all.push_back({x, y, size, size});
        return all;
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
        Canvas& canvas = canvas_.begin();
        game_.stage.draw(canvas);
        for (const Box& square : taps_) canvas.fill(square, {16, 96, 255}, {.opacity = 0.4});
        if (maps_ && game_.level())
            for (const Box& square : mapDrops()) canvas.fill(square, {0, 192, 32}, {.opacity = 0.4});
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
    bool maps_ = false;
    std::vector<Box> taps_;
    int ticks_ = 0;
    int deeds_ = 0;
};

} // namespace

int main(int count, char** words) {
    if (count < 3) {
        std::cerr << "look EPISODE LEVEL [\"CLIP LOOK\" FILE.png]... | all FOLDER | maps FOLDER | film FOLDER | card FOLDER\n";
        return 1;
    }
    try {
        return Watcher(words[1], std::atoi(words[2])).watch({words + 3, words + count});
    } catch (const std::exception& error) {
        std::cerr << "look: " << error.what() << '\n';
        return 1;
    }
}
