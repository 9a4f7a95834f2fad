#include "stage/MovieReader.h"

#include <algorithm>
#include <cctype>
#include <sstream>

#include "stage/MovieCheck.h"
#include "stage/MovieFile.h"
#include "stage/ScriptReader.h"
#include "stage/WholeNumber.h"

namespace {

constexpr int always = std::numeric_limits<int>::max();

bool isPictureFile(const std::string& file) { return file.starts_with("pictures/") || file.starts_with("cast/"); }

std::string trimmed(const std::string& text) {
    const std::size_t from = text.find_first_not_of(" \n");
    return from == text.npos ? "" : text.substr(from, text.find_last_not_of(" \n") - from + 1);
}

std::vector<std::string> split(const std::string& text, char mark) {
    std::vector<std::string> parts;
    std::istringstream in(text);
    for (std::string part; std::getline(in, part, mark);) parts.push_back(trimmed(part));
    return parts;
}

std::vector<std::string> wordsOf(const std::string& text) {
    std::vector<std::string> words;
    std::istringstream in(text);
    for (std::string word; in >> word;) words.push_back(word);
    return words;
}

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

// "4", "4-9" or "4-" (to the end).
std::optional<std::pair<int, int>> frameSpan(const std::string& word) {
    const std::size_t dash = word.find('-');
    const std::string first = word.substr(0, dash);
    const std::string last = dash == word.npos ? first : word.substr(dash + 1);
    const std::optional<int> from = wholeNumber(first);
    const std::optional<int> to = last.empty() ? always : wholeNumber(last);
    if (!from || !to || *from < 1) return {};
    return std::pair(*from, *to);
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

Taps tapsOf(const std::string& word) {
    if (word != "all" && word != "whole" && word != "parts" && word != "none")
        throw std::runtime_error("taps are all, whole, parts or none, not \"" + word + "\"");
    return {word == "all" || word == "whole", word == "all" || word == "parts"};
}

// Where "at X Y" begins; the text's end if it has none.
std::size_t findPlace(const std::string& text) {
    for (std::size_t found = text.rfind(" at "); found != text.npos && found > 0; found = text.rfind(" at ", found - 1)) {
        std::istringstream in(text.substr(found + 4));
        double x = 0;
        double y = 0;
        if (in >> x >> y) return found;
    }
    return text.size();
}

// What is told by keys; a list or a single word in its place is a mistake.
const YAML::Node& keyed(const YAML::Node& node) {
    if (!node.IsMap() && !node.IsNull()) throw YAML::Exception(node.Mark(), "here belong keys with values");
    return node;
}

template <class T>
T valueOf(const YAML::Node& body, const char* key, T otherwise) {
    const YAML::Node value = body[key];
    return value ? value.as<T>() : otherwise;
}

bool isStory(const std::string& key) {
    static const std::set<std::string> others{"frames", "shows", "children", "looks", "waits", "loops", "stands",
                                              "taps", "button", "tapped", "moods", "like", "at"};
    return !others.contains(key);
}

} // namespace

void MovieReader::addPicture(const std::string& file, const std::string& text) {
    if (!isPictureFile(file)) return;
    try {
        pictures_.add(file, text);
    } catch (const std::runtime_error& error) {
        throw MovieError(error.what());
    }
}

void MovieReader::addClips(const std::string& file, const std::string& text) {
    if (isPictureFile(file) || !file.ends_with(".yaml")) return;
    try {
        const YAML::Node entries = YAML::Load(text);
        for (const auto& entry : keyed(entries)) {
            const std::string name = entry.first.as<std::string>();
            const int line = entry.first.Mark().line + 1;
            if (!sources_.try_emplace(name, Source{file, line, entry.second}).second)
                throw MovieError(file + ":" + std::to_string(line) + ": there are two clips \"" + name + "\"");
        }
    } catch (const YAML::Exception& error) {
        throw MovieError(file + ":" + std::to_string(error.mark.line + 1) + ": " + error.msg);
    }
}

void MovieReader::finish() {
    for (const auto& [name, source] : sources_) plan(name);
    MovieCheck(library_, plans_, mainClass_).check();
    for (const auto& [name, plan] : plans_) library_.define(plan);
}

// A clip that an earlier movie has defined stays as it is.
std::shared_ptr<const ClipPlan> MovieReader::plan(const std::string& name) {
    if (const auto known = library_.plan(name)) return known;
    if (const auto known = plans_.find(name); known != plans_.end()) {
        if (!known->second) throw std::runtime_error("\"" + name + "\" contains itself");
        return known->second;
    }
    const auto source = sources_.find(name);
    if (source == sources_.end()) return nullptr;
    return read(name, source->second);
}

std::shared_ptr<const ClipPlan> MovieReader::read(const std::string& name, const Source& source) {
    plans_[name] = nullptr; // being read
    ClipPlan plan;
    int line = source.line;
    try {
        const YAML::Node& body = source.body;
        if (!body.IsMap()) throw std::runtime_error("a clip is told by keys");
        if (const YAML::Node like = body["like"]) {
            line = like.Mark().line + 1;
            const std::shared_ptr<const ClipPlan> base = this->plan(like.as<std::string>());
            if (!base) throw std::runtime_error("there is no clip \"" + like.as<std::string>() + "\"");
            plan = *base;
        }
        plan.name = name;
        plan.file = source.file;
        plan.line = source.line;
        if (const YAML::Node taps = body["taps"]) plan.taps = tapsOf(taps.as<std::string>());
        plan.button = valueOf(body, "button", plan.button);
        if (const YAML::Node shows = body["shows"]) {
            line = shows.Mark().line + 1;
            for (Placement& placement : readWhat(plan, "shows", shows)) plan.children.push_back(std::move(placement));
        }
        if (const YAML::Node children = body["children"]) readChildren(plan, children);
        if (const YAML::Node looks = body["looks"]) readLooks(plan, looks, body["moods"]);
        bool story = false;
        for (const auto& entry : body) {
            const std::string key = entry.first.as<std::string>();
            line = entry.first.Mark().line + 1;
            if (!isStory(key)) continue;
            readFrame(plan, key, entry.second);
            story = !body["looks"];
        }
        for (const Placement& child : plan.children) story = story || !child.motions.empty();
        if (const YAML::Node tapped = body["tapped"]) {
            line = tapped.Mark().line + 1;
            plan.tapped = ScriptReader::read(tapped.as<std::string>(), line);
        }
        plan.frames = valueOf(body, "frames", plan.frames);
        if (plan.frames < 1) throw std::runtime_error("a clip has one frame or more");
        if (valueOf(body, "waits", false)) {
            plan.scripts[1].insert(plan.scripts[1].begin(), Step{.kind = Step::Kind::Stop, .line = source.line});
            story = true;
        }
        if (valueOf(body, "loops", plan.rest == Rest::Nowhere))
            plan.rest = Rest::Nowhere;
        else if (valueOf(body, "stands", false))
            plan.rest = Rest::Everywhere;
        else if (story)
            plan.rest = Rest::AtEnd;
    } catch (const MovieError&) {
        throw;
    } catch (const YAML::Exception& error) {
        throw MovieError(source.file + ":" + std::to_string(error.mark.line + 1) + ": " + error.msg);
    } catch (const std::runtime_error& error) {
        throw MovieError(source.file + ":" + std::to_string(line) + ": " + error.what());
    }
    return plans_[name] = std::make_shared<const ClipPlan>(std::move(plan));
}

void MovieReader::readChildren(ClipPlan& plan, const YAML::Node& children) {
    std::vector<Placement> twins;
    std::set<std::string> names;
    for (const auto& entry : keyed(children)) {
        const std::string key = entry.first.as<std::string>();
        const int line = entry.first.Mark().line + 1;
        const std::string name = key.starts_with('_') ? "" : key;
        if (library_.reserved.contains(name))
            throw MovieError(plan.file + ":" + std::to_string(line) + ": \"" + name + "\" is reserved");
        if (!name.empty() && !names.insert(name).second)
            throw MovieError(plan.file + ":" + std::to_string(line) + ": there are two children \"" + name + "\"");
        std::vector<Placement> placements;
        bool carried = false;
        try {
            YAML::Node what = entry.second;
            if (what.IsScalar() && what.as<std::string>().starts_with("thing ")) {
                carried = true;
                what = YAML::Node(what.as<std::string>().substr(6));
            }
            placements = readWhat(plan, key, what);
        } catch (const MovieError&) {
            throw;
        } catch (const std::runtime_error& error) {
            throw MovieError(plan.file + ":" + std::to_string(line) + ": " + error.what());
        }
        for (Placement& placement : placements) {
            placement.name = name;
            placement.line = line;
            if (carried) {
                Placement twin = placement;
                twin.name = "D" + name;
                twin.look.x = -300;
                twin.visible = true;
                twin.taps = Taps{false, false};
                twins.push_back(std::move(twin));
            }
            // What the clip is like has the child already: this one takes its place.
            const auto old = std::find_if(plan.children.begin(), plan.children.end(),
                                          [&](const Placement& child) { return !name.empty() && child.name == name; });
            if (old == plan.children.end())
                plan.children.push_back(std::move(placement));
            else
                *old = std::move(placement);
        }
    }
    // A twin that looks otherwise has been placed under its name.
    for (Placement& twin : twins)
        if (std::none_of(plan.children.begin(), plan.children.end(),
                         [&](const Placement& child) { return child.name == twin.name; }))
            plan.children.push_back(std::move(twin));
}

void MovieReader::readLooks(ClipPlan& plan, const YAML::Node& looks, const YAML::Node& moods) {
    int frame = 0;
    for (const auto& entry : keyed(looks)) {
        const std::string label = entry.first.as<std::string>();
        plan.labels[++frame] = label;
        YAML::Node look = entry.second;
        std::string kept;
        if (look.IsScalar()) {
            const std::string text = look.as<std::string>();
            if (const std::size_t keeps = text.find("; keeps "); keeps != text.npos) {
                kept = trimmed(text.substr(keeps + 8));
                look = YAML::Node(text.substr(0, keeps));
            }
        }
        try {
            readLook(plan, label, frame, look);
        } catch (const MovieError&) {
            throw;
        } catch (const std::runtime_error& error) {
            throw MovieError(plan.file + ":" + std::to_string(entry.first.Mark().line + 1) + ": " + error.what());
        }
        if (moods)
            for (const std::string& mood : wordsOf(moods.as<std::string>()))
                if (mood != kept) addSteps(plan, frame, "silence " + mood, entry.first.Mark().line + 1);
    }
    plan.frames = std::max(plan.frames, frame);
}

void MovieReader::readLook(ClipPlan& plan, const std::string& label, int frame, const YAML::Node& look) {
    if (look.IsNull()) return;
    for (Placement& placement : readWhat(plan, label, look)) {
        placement.first = placement.last = frame;
        placement.line = look.Mark().line + 1;
        plan.children.push_back(std::move(placement));
    }
}

void MovieReader::readFrame(ClipPlan& plan, const std::string& key, const YAML::Node& steps) {
    const int line = steps.Mark().line + 1;
    const std::string text = steps.IsNull() ? "" : steps.as<std::string>(); // nothing: only a label
    for (const std::string& part : split(key, ',')) {
        const std::vector<std::string> words = wordsOf(part);
        const auto span = words.empty() ? std::nullopt : frameSpan(words[0]);
        if (!span) {
            const std::optional<int> frame = plan.frameOf(part);
            if (!frame || wholeNumber(part)) throw std::runtime_error("\"" + part + "\" is no frame, label or key");
            addSteps(plan, *frame, text, line);
            continue;
        }
        if (words.size() > 1) plan.labels[span->first] = words[1];
        addSteps(plan, span->first, text, line);
        if (span->second == span->first) continue;
        // The sound lasts until the second frame.
        const std::vector<std::string> sound = wordsOf(text);
        if (sound.size() != 2 || (sound[0] != "cue" && sound[0] != "sound"))
            throw std::runtime_error("only a cue or a sound can last from one frame to another");
        addSteps(plan, span->second, (sound[0] == "cue" ? "call silenceCue " : "silence ") + sound[1], line);
    }
}

void MovieReader::addSteps(ClipPlan& plan, int frame, const std::string& steps, int line) {
    Script script = ScriptReader::read(steps, line);
    Script& all = plan.scripts[frame];
    std::move(script.begin(), script.end(), std::back_inserter(all));
    plan.frames = std::max(plan.frames, frame);
}

std::vector<Placement> MovieReader::readWhat(ClipPlan& plan, const std::string& name, const YAML::Node& what) {
    std::vector<Placement> placements;
    const int line = what.Mark().line + 1;
    if (what.IsSequence()) {
        for (const auto& one : what)
            for (Placement& placement : readWhat(plan, name + "+" + std::to_string(placements.size()), one))
                placements.push_back(std::move(placement));
    } else if (what.IsMap()) {
        Placement placement = readPlacement(plan, inPlace(plan, name, what) + " at " + what["at"].as<std::string>("0 0"), line);
        placements.push_back(std::move(placement));
    } else {
        // A story on the same line becomes an entry of its own.
        const std::string text = what.as<std::string>();
        const std::size_t story = text.find(';');
        if (story == text.npos) {
            placements.push_back(readPlacement(plan, text, line));
        } else {
            YAML::Node body;
            body["shows"] = trimmed(text.substr(0, story));
            std::string key;
            for (const std::string& part : split(text.substr(story + 1), ';')) {
                const std::size_t blank = part.find(' ');
                if (frameSpan(part.substr(0, blank))) {
                    key = part.substr(0, blank);
                    body[key] = trimmed(part.substr(blank + 1));
                } else if (!key.empty()) {
                    body[key] = body[key].as<std::string>() + "; " + part;
                } else {
                    throw std::runtime_error("a frame is missing behind \";\"");
                }
            }
            placements.push_back(readPlacement(plan, inPlace(plan, name, body), line));
        }
    }
    return placements;
}

// Makes a clip out of what is written inside another one.
std::string MovieReader::inPlace(const ClipPlan& plan, const std::string& name, const YAML::Node& body) {
    std::string own = plan.name + "/" + name + "_";
    while (plans_.contains(own)) own += '_'; // a look and a child may share their name
    read(own, {plan.file, std::max(plan.line, body.Mark().line + 1), body});
    return own;
}

Placement MovieReader::readPlacement(ClipPlan& plan, const std::string& text, int line) {
    Placement placement;
    placement.line = line;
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
    const bool words_ = !isText && first != "zone" && first != "plate" && !isClass(first);
    std::size_t end = placed;
    if (!words_) end = std::min(placed, text.find(',', quoted));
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
        if (!option.empty()) readOption(plan, placement, words, option);

    if (isText) {
        placement.graphic = [words] { return std::make_unique<TextGraphic>(words); };
    } else if (first == "zone") {
        placement.look.x += at(parts, 1);
        placement.look.y += at(parts, 2);
        const Box box{0, 0, at(parts, 3), at(parts, 4)};
        placement.graphic = [box] { return std::make_unique<ZoneGraphic>(box); };
    } else if (first == "plate") {
        placement.look.x += at(parts, 1);
        placement.look.y += at(parts, 2);
        const Box box{0, 0, at(parts, 3), at(parts, 4)};
        const Colour colour = colourOf(parts.size() > 5 ? parts[5] : "");
        placement.graphic = [box, colour] { return std::make_unique<PlateGraphic>(box, colour); };
    } else if (isClass(first)) {
        if (parts.size() > 1) throw std::runtime_error("\"" + parts[1] + "\" does not belong behind a clip");
        if (!this->plan(first)) throw std::runtime_error("there is no clip \"" + first + "\"");
        placement.clip = first;
    } else {
        std::string why;
        const std::shared_ptr<const Picture> picture = pictures_.find(what, &why);
        if (!picture) throw std::runtime_error("no picture \"" + what + "\": " + why);
        placement.graphic = [picture] { return std::make_unique<PictureGraphic>(picture); };
    }
    return placement;
}

void MovieReader::readOption(ClipPlan& plan, Placement& placement, Words& text, const std::string& option) {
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
            throw std::runtime_error("\"" + words[1] + "\" is no movement");
        }
        placement.motions.push_back(motion);
        plan.frames = std::max(plan.frames, to);
        return;
    }
    if (first == "scaled") {
        placement.look.scaleX = at(words, 1);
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
        plan.frames = std::max(plan.frames, to == always ? from : to);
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
        throw std::runtime_error("there is no option \"" + option + "\"");
    }
}
