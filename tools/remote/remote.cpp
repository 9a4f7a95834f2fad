// Plays the game from outside, for tests: one command a line, answered with one line of JSON. The commands
// stand in the table below; coordinates are in stage units.

#include <cmath>
#include <functional>
#include <iostream>
#include <map>
#include <sstream>
#include <stdexcept>

#include "Game.h"
#include "platform/ImageCanvas.h"

namespace {

std::string quoted(const std::string& text) {
    std::string result = "\"";
    for (const char c : text) {
        if (c == '"' || c == '\\') result += '\\';
        result += static_cast<unsigned char>(c) < ' ' ? ' ' : c;
    }
    return result + '"';
}

std::string number(double value) {
    std::ostringstream out;
    out << std::round(value * 100) / 100;
    return out.str();
}

template <class List, class Write>
std::string list(const List& all, Write write) {
    std::string result;
    for (const auto& one : all) result += (result.empty() ? "" : ", ") + write(one);
    return '[' + result + ']';
}

std::string flag(bool set) { return set ? "true" : "false"; }

std::string tree(const Clip& clip) {
    const Box box = clip.box();
    return "{\"name\": " + quoted(clip.name()) + ", \"class\": " + quoted(clip.className()) +
           ", \"frame\": " + std::to_string(clip.frame()) + ", \"frames\": " + std::to_string(clip.frames()) +
           ", \"label\": " + quoted(clip.label()) + ", \"text\": " + quoted(clip.text()) +
           ", \"visible\": " + flag(clip.seen()) + ", \"takes\": " + flag(clip.taps.takes) +
           ", \"lets\": " + flag(clip.taps.lets) +
           ", \"bounds\": " + list(std::vector{box.x, box.y, box.width, box.height}, number) +
           ", \"children\": " + list(clip.children(), [](const auto& child) { return tree(*child); }) + "}";
}

class Remote {
public:
    explicit Remote(std::uint32_t seed) : game_({.seed = seed}) {}

    std::string answer(const std::string& line) {
        std::istringstream words(line);
        std::string command;
        words >> command;
        try {
            const auto found = commands_.find(command);
            if (found == commands_.end()) throw std::runtime_error("there is no command \"" + command + "\"");
            return found->second(words);
        } catch (const std::exception& error) {
            return "{\"error\": " + quoted(error.what()) + "}";
        }
    }

private:
    using Words = std::istringstream;

    template <class T>
    static T take(Words& words, const char* what) {
        T value;
        if (!(words >> value)) throw std::runtime_error(std::string(what) + " is missing");
        return value;
    }

    std::string point(Words& words, std::string (Stage::*what)(Point)) {
        const double x = take<double>(words, "x");
        const double y = take<double>(words, "y");
        return "{\"target\": " + quoted((game_.stage.*what)({x, y})) + "}";
    }

    std::string tell(void (Stage::*what)()) {
        (game_.stage.*what)();
        return "{}";
    }

    std::string picture(Words& words) {
        const std::string file = take<std::string>(words, "a file");
        game_.stage.draw(canvas_.begin());
        canvas_.save(file);
        return "{}";
    }

    Game game_;
    ImageCanvas canvas_{1600, 960, {*game_.stage.file("fonts/plain"), *game_.stage.file("fonts/title")}, stageBox};
    std::map<std::string, std::function<std::string(Words&)>> commands_{
        {"tick",
         [this](Words& words) {
             game_.tick(take<int>(words, "the number of ticks"));
             return "{\"now\": " + std::to_string(game_.stage.now()) + "}";
         }},
        {"down", [this](Words& words) { return point(words, &Stage::down); }},
        {"up", [this](Words& words) { return point(words, &Stage::up); }},
        {"move", [this](Words& words) { return point(words, &Stage::move); }},
        {"back", [this](Words&) { return tell(&Stage::backKey); }},
        {"activate", [this](Words&) { return tell(&Stage::activate); }},
        {"deactivate", [this](Words&) { return tell(&Stage::deactivate); }},
        {"quit", // closes the window
         [this](Words&) {
             game_.machine.quit();
             return "{}";
         }},
        {"tree", // of a clip or of all that is on display
         [this](Words& words) {
             std::string path;
             if (!(words >> path)) return tree(game_.stage.root());
             if (!game_.shows(path)) throw std::runtime_error("there is no \"" + path + "\"");
             return tree(game_.at(path));
         }},
        {"sounds",
         [this](Words&) {
             return "{\"sounds\": " + list(game_.sounds.playing(), [](const auto& playing) {
                        const FakeSounds::Sound& sound = playing.second;
                        return "{\"resource\": " + quoted(sound.resource) + ", \"volume\": " + number(sound.volume) +
                               ", \"loop\": " + flag(sound.loops) + "}";
                    }) + "}";
         }},
        {"asked", // of the machine, since the last time
         [this](Words&) {
             return "{\"asked\": " + list(game_.machine.asked(), [](const FakeMachine::Request& request) {
                        return "{" + quoted(request.what) + ": " +
                               (request.words.empty() ? "true" : quoted(request.words)) + "}";
                    }) + "}";
         }},
        {"picture", [this](Words& words) { return picture(words); }},
    };
};

} // namespace

int main(int count, char** words) {
    std::uint32_t seed = 1;
    if (count != 1 && !(count == 3 && std::string(words[1]) == "--seed" && std::istringstream(words[2]) >> seed)) {
        std::cerr << "remote [--seed N]\n";
        return 1;
    }
    try {
        Remote remote(seed);
        for (std::string line; std::getline(std::cin, line);) std::cout << remote.answer(line) << std::endl;
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "remote: " << error.what() << '\n';
        return 1;
    }
}
