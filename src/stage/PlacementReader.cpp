#include "stage/PlacementReader.h"

#include <algorithm>
#include <cctype>
#include <set>
#include <sstream>
#include <utility>

#include "stage/Mistakes.h"
#include "stage/MovieWords.h"

namespace {

std::optional<double> number(const std::string& word) {
    if (word.empty() || !(std::isdigit(static_cast<unsigned char>(word[0])) || word[0] == '-' || word[0] == '.'))
        return {};
    std::istringstream in(word);
    double value = 0;
    return in >> value && in.eof() ? std::optional(value) : std::nullopt;
}

// A word of a list of numbers; what is missing or no number is a mistake.
double at(const std::vector<std::string>& words, std::size_t i) {
    const std::optional<double> value = i < words.size() ? number(words[i]) : std::nullopt;
    if (!value) throw std::runtime_error("a number is missing behind \"" + words.front() + "\"");
    return *value;
}

bool isClass(const std::string& word) {
    return !word.empty() && (word.find('_') != word.npos || std::any_of(word.begin(), word.end(), [](unsigned char c) {
                                 return std::isupper(c);
                             }));
}

Colour colourOf(const std::string& word) {
    if (word.size() != 6 || word.find_first_not_of("0123456789abcdefABCDEF") != word.npos)
        throw std::runtime_error("\"" + word + "\" is no colour");
    const auto part = [&word](std::size_t i) {
        return static_cast<std::uint8_t>(std::stoi(word.substr(i, 2), nullptr, 16));
    };
    return {part(0), part(2), part(4)};
}

} // namespace

Placement PlacementReader::read(ClipPlan& holder, const std::string& text, Plan clip) const {
    Placement placement;
    Words words;

    const std::string first = text.substr(0, text.find_first_of(" ,"));
    const bool isText = first == "text";
    std::size_t quoted = 0;
    if (isText) {
        const std::size_t open = text.find('"');
        quoted = open == text.npos ? text.npos : text.find('"', open + 1);
        if (quoted == text.npos) throw std::runtime_error("a text stands in quotes");
        words.text = text.substr(open + 1, quoted - open - 1);
    }

    const std::size_t placed = findPlace(text);
    const bool isPicture = !isText && first != "zone" && first != "plate" && !isClass(first);
    std::size_t end = placed;
    if (!isPicture) end = std::min(placed, text.find(',', quoted));
    const std::string what = trimmed(text.substr(0, end));
    std::string options = placed < text.size() ? text.substr(placed + 4)
                          : end < text.size()  ? text.substr(end + 1)
                                               : "";
    if (placed < text.size()) {
        std::istringstream in(options);
        in >> placement.look.x >> placement.look.y;
        options.clear();
        std::getline(in, options, '\0');
    }

    const std::vector<std::string> parts = wordsOf(what);
    if (parts.empty()) throw std::runtime_error("nothing is said to stand here");
    for (const std::string& option : split(options, ','))
        if (!option.empty()) readOption(holder, placement, words, option);

    if (clip) {
        placement.clip = std::move(clip);
    } else if (isText) {
        placement.graphic = [words] { return std::make_unique<TextGraphic>(words); };
    } else if (first == "zone") {
        Box box{at(parts, 1), at(parts, 2), at(parts, 3), at(parts, 4)};
        if (placed == text.size()) { // its corner is its place
            placement.look.x = std::exchange(box.x, 0);
            placement.look.y = std::exchange(box.y, 0);
        }
        placement.graphic = [box] { return std::make_unique<ZoneGraphic>(box); };
    } else if (first == "plate") {
        placement.look.x += at(parts, 1);
        placement.look.y += at(parts, 2);
        const Box box{0, 0, at(parts, 3), at(parts, 4)};
        const Colour colour = colourOf(parts.size() > 5 ? parts[5] : "");
        placement.graphic = [box, colour] { return std::make_unique<PlateGraphic>(box, colour); };
    } else if (isClass(first)) {
        if (parts.size() > 1)
            throw std::runtime_error("\"" + parts[1] + "\" does not belong behind a clip; write \"" + first + " at X Y\"");
        placement.clip = findClip_(first);
    } else {
        const std::shared_ptr<const Picture> found = picture(what);
        placement.picture = what;
        placement.graphic = [found] { return std::make_unique<PictureGraphic>(found); };
    }
    return placement;
}

std::shared_ptr<const Picture> PlacementReader::picture(const std::string& words) const {
    std::string why;
    if (const std::shared_ptr<const Picture> found = pictures_.find(words, &why)) return found;
    // The last word in quotes is the one that is unknown.
    const std::size_t close = why.rfind('"');
    const std::size_t open = close == why.npos || close == 0 ? why.npos : why.rfind('"', close - 1);
    std::set<std::string> known;
    if (open != why.npos)
        for (const auto& [kind, names] : pictures_.vocabulary()) known.insert(names.begin(), names.end());
    throw std::runtime_error((why.ends_with("\"" + words + "\"") ? why : "no picture \"" + words + "\": " + why) +
                             (known.empty() ? "" : instead(why.substr(open + 1, close - open - 1), known)));
}

void PlacementReader::readOption(ClipPlan& holder, Placement& placement, Words& text, const std::string& option) {
    const std::vector<std::string> words = wordsOf(option);
    const std::string& first = words[0];
    const auto second = [&words](std::size_t i) {
        return i + 1 < words.size() ? at(words, i + 1) : at(words, i);
    };
    if (words.size() > 2 && frameSpan(first)) {
        const auto [from, to] = *frameSpan(first);
        Motion motion{.from = from, .to = to, .x = at(words, 2)};
        if (words[1] == "to") {
            motion.y = at(words, 3);
        } else if (words[1] == "scaled") {
            motion.kind = Motion::Kind::Scale;
            motion.y = second(2);
        } else if (words[1] == "turned") {
            motion.kind = Motion::Kind::Turn;
        } else if (words[1] == "faded") {
            motion.kind = Motion::Kind::Fade;
        } else {
            throw std::runtime_error("\"" + words[1] + "\" is no movement; there is to, scaled, turned, faded");
        }
        placement.motions.push_back(motion);
        holder.frames = std::max(holder.frames, to);
        return;
    }
    if (first == "scaled") {
        placement.look.scaleX = at(words, 1) * (placement.look.scaleX < 0 ? -1 : 1); // "mirrored" may stand before it
        placement.look.scaleY = second(1);
    } else if (first == "mirrored") {
        placement.look.scaleX = -placement.look.scaleX;
    } else if (first == "turned") {
        placement.look.rotation = at(words, 1);
    } else if (first == "faded") {
        placement.look.opacity = at(words, 1);
    } else if (first == "hidden") {
        placement.visible = false;
    } else if (first == "mute") {
        placement.mute = true;
    } else if (first == "taps" && words.size() == 2) {
        placement.taps = tapsOf(words[1]);
    } else if (first == "zone") {
        placement.zone = Box{at(words, 1), at(words, 2), at(words, 3), at(words, 4)};
    } else if ((first == "on" || first == "seen") && words.size() == 2 && frameSpan(words[1])) {
        const auto [from, to] = *frameSpan(words[1]);
        (first == "on" ? placement.first : placement.seenFrom) = from;
        (first == "on" ? placement.last : placement.seenTo) = to;
        holder.frames = std::max(holder.frames, to == always ? from : to);
    } else if (first == "size") {
        text.size = at(words, 1);
    } else if (first == "title") {
        text.font = Font::Title;
        text.colour = {176, 58, 108};
    } else if (first == "left" || first == "right") {
        text.align = first == "left" ? Align::Left : Align::Right;
    } else if (first == "colour" && words.size() == 2) {
        text.colour = colourOf(words[1]);
    } else {
        throw std::runtime_error("there is no option \"" + option + "\"" +
                                 instead(first, {"scaled", "mirrored", "turned", "faded", "hidden", "mute", "taps", "zone",
                                                 "on", "seen", "size", "title", "left", "right", "colour"}));
    }
}
