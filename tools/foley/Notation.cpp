/*
 * Splits a description into layers of words. Two tables say how many values follow each word, so
 * reading needs no other grammar: a name, its values, and "+" to begin the next layer. Values stay
 * text until number() or curve() asks for them, so one that is no number throws then and not while
 * the text is read.
 */
#include "Notation.h"

#include <algorithm>
#include <iomanip>
#include <map>
#include <sstream>
#include <stdexcept>

namespace {

// How many values follow a word.
const std::map<std::string, std::size_t> noises = {{"tone", 1},    {"buzz", 1},  {"hiss", 0},   {"rumble", 0},
                                                   {"crackle", 1}, {"drops", 2}, {"strike", 2}, {"pluck", 1}};
// The count must cover each value the code asks for by index, as Word does not check it.
const std::map<std::string, std::size_t> words = {
    // what is heard
    {"say", 1},
    {"sing", 1},
    // who says or sings it, and how
    {"person", 2},
    {"speaks", 3},
    {"rough", 1},
    {"breath", 1},
    {"vibrato", 2},
    {"vary", 1},
    // how long, when, how often
    {"for", 1},
    {"at", 1},
    {"times", 2},
    {"notes", 2},
    {"crowd", 2},
    // what becomes of it
    {"rise", 1},
    {"fall", 1},
    {"shape", 1},
    {"low", 1},
    {"high", 1},
    {"band", 2},
    {"beat", 2},
    {"bend", 1},
    {"room", 1},
    {"loud", 1},
    // a layer of its own, for all layers together
    {"loop", 1}};

double toNumber(const std::string& text) {
    std::size_t end = 0;
    double number = 0;
    try {
        number = std::stod(text, &end);
    } catch (const std::logic_error&) {
    }
    // The whole text must be used up: "3x" stops after one letter and is refused. When stod
    // throws, `end` is still 0, so that case ends here too.
    if (end == 0 || end != text.size()) throw std::runtime_error("\"" + text + "\" is no number");
    return number;
}

} // namespace

Curve::Curve(const std::string& text) {
    std::istringstream parts(text);
    for (std::string part; std::getline(parts, part, '>');) points_.push_back(toNumber(part));
}

double Curve::at(double part) const {
    // The points lie evenly over the sound. For "0>1>0.2>0" at 0.5 the place is 1.5, halfway
    // between 1 and 0.2, which gives 0.6.
    const double place = std::clamp(part, 0.0, 1.0) * static_cast<double>(points_.size() - 1);
    const std::size_t i = std::min(static_cast<std::size_t>(place), points_.size() - 1);
    // At the very end there is no next point, so the last one stands for it.
    const std::size_t next = std::min(i + 1, points_.size() - 1);
    return points_[i] + (points_[next] - points_[i]) * (place - static_cast<double>(i));
}

bool Word::isNoise() const { return noises.contains(name); }

double Word::number(std::size_t i) const { return toNumber(values[i]); }

std::vector<Layer> readNotation(const std::string& text) {
    // Starts with one layer, so back() has something to add to; an empty text gives one empty
    // layer.
    std::vector<Layer> layers(1);
    std::istringstream stream(text);
    std::string name;
    while (stream >> name) {
        if (name == "+") {
            layers.emplace_back();
            continue;
        }
        const auto& known = noises.contains(name) ? noises : words;
        const auto word = known.find(name);
        if (word == known.end()) throw std::runtime_error("what is \"" + name + "\"?");
        std::vector<std::string> values(word->second);
        for (std::string& value : values)
            if (!(stream >> std::quoted(value))) throw std::runtime_error("something is missing after " + name);
        layers.back().push_back({name, values});
    }
    return layers;
}
