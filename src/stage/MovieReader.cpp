#include "stage/MovieReader.h"

#include <algorithm>
#include <cctype>
#include <sstream>

#include "stage/MovieCheck.h"
#include "stage/MovieFile.h"
#include "stage/Rewording.h"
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

// A switch or a number.
template <class T>
T valueOf(const YAML::Node& body, const char* key, T otherwise) {
    const YAML::Node value = body[key];
    if (!value) return otherwise;
    if (T read; YAML::convert<T>::decode(value, read)) return read;
    throw YAML::Exception(value.Mark(), std::string("behind \"") + key + "\" belongs " +
                                            (std::is_same_v<T, bool> ? "true or false" : "a number"));
}

const std::set<std::string> keys{"frames", "shows", "children", "looks", "waits", "loops", "stands",
                                 "taps", "button", "tapped", "moods", "like", "with", "at"};

// The looks that a mood shows, and the face that people make in it. The first one is that of the picture itself.
const std::vector<std::pair<std::string, std::string>> moodFaces{
    {"normal", ""}, {"watch", "watch"}, {"tense", "tense"}, {"sobbing", "sobs"}, {"crying", "cries"}};

} // namespace

Source MovieReader::Draft::at(const YAML::Node& node) const {
    return {source.file, entry->inLine ? source.line : node.Mark().line + 1};
}

template <class Do>
bool MovieReader::attempt(const Source& where, Do what) {
    try {
        what();
        return true;
    } catch (const YAML::Exception& error) {
        mistakes_.add({where.file, error.mark.line > 0 ? error.mark.line + 1 : where.line}, error.msg);
    } catch (const std::runtime_error& error) {
        mistakes_.add(where, error.what());
    }
    return false;
}

void MovieReader::addPicture(const std::string& file, const std::string& text) {
    if (!isPictureFile(file)) return;
    try {
        pictures_.add(file, text);
    } catch (const std::runtime_error& error) {
        // It begins with the file and, if it can be told, the line.
        const std::string why = std::string(error.what()).substr(file.size() + 1);
        mistakes_.add({std::make_shared<const std::string>(file), std::atoi(why.c_str())},
                      trimmed(why.substr(why.find_first_not_of("0123456789:"))));
    }
}

void MovieReader::addClips(const std::string& file, const std::string& text) {
    if (isPictureFile(file) || !file.ends_with(".yaml")) return;
    const auto name = std::make_shared<const std::string>(file);
    attempt({name, 1}, [&] {
        const YAML::Node entries = YAML::Load(text);
        for (const auto& entry : keyed(entries)) {
            const std::string clip = entry.first.as<std::string>();
            const Source source{name, entry.first.Mark().line + 1};
            const auto [there, isNew] = entries_.try_emplace(clip, Entry{source, entry.second});
            if (!isNew)
                mistakes_.add(source, "there are two clips \"" + clip + "\"; the other one is in " +
                                          *there->second.source.file + ":" + std::to_string(there->second.source.line));
        }
    });
}

void MovieReader::finish() {
    // A file that can not be read lets much seem to be missing.
    if (mistakes_.empty()) {
        for (const auto& [name, entry] : entries_) attempt(entry.source, [&] { plan(name); });
        MovieCheck(library_, plans_, movie_, mistakes_).check();
    }
    if (!mistakes_.empty()) throw MovieError(mistakes_.text());
    for (const auto& [name, plan] : plans_) library_.define(plan);
}

MovieReader::Plan MovieReader::plan(const std::string& name) {
    if (const auto known = plans_.find(name); known != plans_.end()) {
        if (!known->second) throw std::runtime_error("\"" + name + "\" contains itself");
        return known->second;
    }
    const auto entry = entries_.find(name);
    if (entry == entries_.end()) return library_.plan(name, movie_);
    plans_[name] = nullptr; // being read
    return plans_[name] = read(name, entry->second);
}

MovieReader::Plan MovieReader::knownPlan(const std::string& name) {
    if (const Plan found = plan(name)) return found;
    std::set<std::string> known = library_.names(movie_);
    for (const auto& [other, entry] : entries_) known.insert(other);
    throw std::runtime_error("there is no clip \"" + name + "\"" + instead(name, known));
}

MovieReader::Plan MovieReader::read(const std::string& name, const Entry& entry) {
    Draft draft;
    draft.entry = &entry;
    draft.source = entry.source;
    const YAML::Node& body = entry.body;
    if (!body.IsMap()) {
        mistakes_.add(entry.source, "a clip is told by keys");
        draft.broken = true;
    } else if (const YAML::Node like = body["like"]) {
        draft.broken = !attempt(draft.at(like), [&] { readLike(draft, like); });
    }
    draft.name = name;
    draft.movie = movie_;
    draft.source = entry.source;
    if (draft.broken) return std::make_shared<const ClipPlan>(std::move(draft));

    const auto with = [&](const char* key, auto readIt) {
        if (const YAML::Node value = body[key]) attempt(draft.at(value), [&] { readIt(value); });
    };
    with("taps", [&](const YAML::Node& taps) { draft.taps = tapsOf(taps.as<std::string>()); });
    with("shows", [&](const YAML::Node& shows) {
        for (Placement& placement : readWhat(draft, "shows", shows)) draft.children.push_back(std::move(placement));
    });
    with("children", [&](const YAML::Node& children) { readChildren(draft, children); });
    with("moods", [&](const YAML::Node& moods) { readMoods(draft, moods); });
    with("looks", [&](const YAML::Node& looks) { readLooks(draft, looks); });
    bool story = false;
    for (const auto& frame : body) {
        const std::string key = frame.first.as<std::string>();
        if (keys.contains(key)) continue;
        attempt(draft.at(frame.first), [&] { readFrame(draft, key, frame.second); });
        story = !draft.holdsLooks;
    }
    for (const Placement& child : draft.children) story = story || !child.motions.empty();
    with("tapped", [&](const YAML::Node& steps) {
        draft.tapped = ScriptReader::read(steps.as<std::string>(), draft.at(steps));
    });
    attempt(draft.source, [&] {
        draft.button = valueOf(body, "button", draft.button);
        draft.frames = valueOf(body, "frames", draft.frames);
        if (draft.frames < 1) throw std::runtime_error("a clip has one frame or more");
        if (valueOf(body, "waits", false)) {
            draft.scripts[1].insert(draft.scripts[1].begin(), Step{.kind = Step::Kind::Stop, .source = draft.source});
            story = true;
            if (valueOf(body, "loops", draft.rest == Rest::Nowhere))
                throw std::runtime_error("a clip that waits does not loop: it would stop on its first frame again");
        }
        if (valueOf(body, "loops", draft.rest == Rest::Nowhere))
            draft.rest = Rest::Nowhere;
        else if (valueOf(body, "stands", false))
            draft.rest = Rest::Everywhere;
        else if (story)
            draft.rest = Rest::AtEnd;
    });
    return std::make_shared<const ClipPlan>(std::move(draft));
}

void MovieReader::readLike(Draft& draft, const YAML::Node& like) {
    Plan base = knownPlan(like.as<std::string>());
    if (const YAML::Node with = draft.entry->body["with"]) {
        std::map<std::string, std::string> words;
        for (const auto& word : keyed(with)) words[word.first.as<std::string>()] = word.second.as<std::string>();
        const Plan old = base;
        base = Rewording(std::move(words), pictures_, [this](const std::string& name) { return knownPlan(name); }).of(base);
        if (base == old && !old->broken)
            throw std::runtime_error("none of the words behind \"with\" is in \"" + like.as<std::string>() + "\"");
    }
    static_cast<ClipPlan&>(draft) = *base;
}

void MovieReader::readChildren(Draft& draft, const YAML::Node& children) {
    static const Plan unknown = [] {
        ClipPlan plan;
        plan.broken = true;
        return std::make_shared<const ClipPlan>(std::move(plan));
    }();
    std::vector<Placement> twins;
    std::set<std::string> names;
    for (const auto& entry : keyed(children)) {
        const std::string key = entry.first.as<std::string>();
        const std::string name = key.starts_with('_') ? "" : key;
        const Source where = draft.at(entry.first);
        if (library_.reserved.contains(name)) mistakes_.add(where, "\"" + name + "\" is reserved; give it another name");
        if (!name.empty() && !names.insert(name).second) {
            mistakes_.add(where, "there are two children \"" + name + "\"");
            continue;
        }
        std::vector<Placement> placements;
        YAML::Node what = entry.second;
        const std::string words = what.IsScalar() ? what.as<std::string>() : "";
        const bool isThing = words.starts_with("thing ");
        const bool isCarried = words.starts_with("carried ");
        const auto carry = [](Placement& twin) {
            twin.look.x = -300; // off stage
            twin.taps = Taps{false, false};
        };
        const bool known = attempt(where, [&] {
            placements = readWhat(draft, key, isThing || isCarried ? YAML::Node(words.substr(words.find(' ') + 1)) : what);
        });
        if (!known) placements = {Placement{.clip = unknown}};
        for (Placement& placement : placements) {
            placement.name = name;
            placement.key = key;
            if (isCarried) carry(placement);
            if (isThing && !name.empty()) {
                Placement twin = placement;
                twin.name = "D" + name;
                twin.motions.clear();
                twin.visible = true;
                carry(twin);
                twins.push_back(std::move(twin));
            }
            placement.rests = isThing;
        }
        // What the clip is like may have the child already: this one takes its place.
        const auto isOld = [&](const Placement& child) { return name.empty() ? child.key == key : child.name == name; };
        const auto place = std::find_if(draft.children.begin(), draft.children.end(), isOld) - draft.children.begin();
        std::erase_if(draft.children, isOld);
        draft.children.insert(draft.children.begin() + place, std::make_move_iterator(placements.begin()),
                              std::make_move_iterator(placements.end()));
    }
    // A twin that looks otherwise has been placed under its name.
    for (Placement& twin : twins)
        if (std::none_of(draft.children.begin(), draft.children.end(),
                         [&](const Placement& child) { return child.name == twin.name; }))
            draft.children.push_back(std::move(twin));
}

// The same picture for all moods, or pictures each for some of them.
void MovieReader::readMoods(Draft& draft, const YAML::Node& moods) {
    const auto readMood = [&](const std::string& label, const std::string& face, const YAML::Node& what) {
        readLook(draft, label, face.empty() ? what : withFace(what, face), draft.at(moods));
    };
    if (!moods.IsMap()) {
        for (const auto& [label, face] : moodFaces) readMood(label, face, moods);
        return;
    }
    for (const auto& entry : moods)
        for (const std::string& label : wordsOf(entry.first.as<std::string>())) {
            const auto mood = std::find_if(moodFaces.begin(), moodFaces.end(), [&](const auto& m) { return m.first == label; });
            if (mood == moodFaces.end())
                throw std::runtime_error("moods are normal, watch, tense, sobbing, crying, not \"" + label + "\"");
            readMood(label, mood->second, entry.second);
        }
}

// Of several things, only people have one.
YAML::Node MovieReader::withFace(const YAML::Node& what, const std::string& face) const {
    if (what.IsSequence()) {
        YAML::Node all;
        for (const auto& one : what) all.push_back(withFace(one, face));
        return all;
    }
    if (!what.IsScalar()) return what;
    const std::string text = what.as<std::string>();
    const std::size_t end = std::min(findPlace(text), text.find(';'));
    const std::string words = trimmed(text.substr(0, end)) + ", " + face;
    return pictures_.find(words) ? YAML::Node(words + (end < text.size() ? text.substr(end) : "")) : what;
}

void MovieReader::readLooks(Draft& draft, const YAML::Node& looks) {
    std::set<std::string> labels;
    for (const auto& entry : keyed(looks)) {
        const std::string key = entry.first.as<std::string>();
        const Source where = draft.at(entry.first);
        if (key.find(' ') != std::string::npos && entry.second.IsNull())
            mistakes_.add(where, "\"" + key + "\" is no name for a look; words with a comma need quotes in {...}");
        for (const std::string& label : wordsOf(key)) {
            if (!labels.insert(label).second) mistakes_.add(where, "there are two looks \"" + label + "\"");
            readLook(draft, label, entry.second, where);
        }
    }
}

// One of the same name, from what the clip is like, makes room.
void MovieReader::readLook(Draft& draft, const std::string& label, const YAML::Node& what, const Source& where) {
    const auto old = std::find_if(draft.labels.begin(), draft.labels.end(),
                                  [&](const auto& known) { return known.second == label; });
    const int frame = old != draft.labels.end() ? old->first : draft.labels.empty() ? 1 : draft.labels.rbegin()->first + 1;
    if (old != draft.labels.end())
        std::erase_if(draft.children, [&](const Placement& child) { return child.first == frame && child.last == frame; });
    draft.labels[frame] = label;
    draft.frames = std::max(draft.frames, frame);
    draft.holdsLooks = true;
    if (what.IsNull()) return;
    attempt(where, [&] {
        for (Placement& placement : readWhat(draft, label, what)) {
            placement.first = placement.last = frame;
            draft.children.push_back(std::move(placement));
        }
    });
}

void MovieReader::readFrame(Draft& draft, const std::string& key, const YAML::Node& steps) {
    const Source where = draft.at(steps);
    const std::string text = steps.IsScalar() ? steps.as<std::string>() : ""; // nothing: only a label, or the end
    for (const std::string& part : split(key, ',')) {
        const std::vector<std::string> words = wordsOf(part);
        const auto span = words.empty() ? std::nullopt : frameSpan(words[0]);
        const std::optional<int> labelled = span || wholeNumber(part) ? std::nullopt : draft.frameOf(part);
        if (!span && !labelled) {
            std::set<std::string> known = keys;
            for (const auto& [frame, label] : draft.labels) known.insert(label);
            throw std::runtime_error("\"" + part + "\" is no frame, label or key" +
                                     (steps.IsNull() ? "; words with a comma need quotes in {...}" : instead(part, known)));
        }
        if (steps.IsMap() || steps.IsSequence()) throw std::runtime_error("behind a frame belong steps, as \"tv > on\"");
        if (labelled) {
            addSteps(draft, *labelled, text, where);
            continue;
        }
        if (words.size() > 1) draft.labels[span->first] = words[1];
        addSteps(draft, span->first, text, where);
        if (span->second == span->first) continue;
        // The sound lasts until the second frame.
        const std::vector<std::string> sound = wordsOf(text);
        if (sound.size() != 2 || (sound[0] != "cue" && sound[0] != "sound"))
            throw std::runtime_error("only a cue or a sound can last from one frame to another: \"5-21: cue NAME\"");
        addSteps(draft, span->second, (sound[0] == "cue" ? "call silence " : "silence ") + sound[1], where);
    }
}

void MovieReader::addSteps(Draft& draft, int frame, const std::string& steps, const Source& where) {
    Script script = ScriptReader::read(steps, where);
    Script& all = draft.scripts[frame];
    std::move(script.begin(), script.end(), std::back_inserter(all));
    draft.frames = std::max(draft.frames, frame);
}

std::vector<Placement> MovieReader::readWhat(Draft& draft, const std::string& name, const YAML::Node& what) {
    std::vector<Placement> placements;
    const auto inPlace = [&](const Entry& entry) { return read(draft.name + "/" + name, entry); };
    if (what.IsSequence()) {
        for (const auto& one : what)
            attempt(draft.at(one), [&] {
                for (Placement& placement : readWhat(draft, name, one)) placements.push_back(std::move(placement));
            });
    } else if (what.IsMap()) {
        const Plan clip = inPlace({draft.at(what), what, draft.entry->inLine});
        placements.push_back(readPlacement(draft, "_ at " + what["at"].as<std::string>("0 0"), clip));
    } else if (const std::string text = what.as<std::string>(); text.find(';') == text.npos) {
        placements.push_back(readPlacement(draft, text));
    } else {
        // A story on the same line: what is seen, then its frames.
        const std::size_t first = text.find(';');
        YAML::Node body;
        body["shows"] = trimmed(text.substr(0, first));
        std::string key;
        for (const std::string& part : split(text.substr(first + 1), ';')) {
            const std::size_t blank = std::min(part.find(' '), part.size());
            const bool isFrame = frameSpan(part.substr(0, blank)).has_value();
            if (isFrame) key = part.substr(0, blank);
            if (key.empty()) throw std::runtime_error("behind \";\" belongs a frame and what happens there: \"; 17 cue BELL\"");
            const std::string steps = isFrame ? trimmed(part.substr(blank)) : part;
            const std::string before = body[key] ? body[key].as<std::string>() : "";
            body[key] = before + (before.empty() || steps.empty() ? "" : "; ") + steps;
        }
        placements.push_back(readPlacement(draft, "_", inPlace({draft.at(what), body, true})));
    }
    return placements;
}

Placement MovieReader::readPlacement(Draft& draft, const std::string& text, Plan clip) {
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
        if (!option.empty()) readOption(draft, placement, words, option);

    if (clip) {
        placement.clip = std::move(clip);
    } else if (isText) {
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
        if (parts.size() > 1)
            throw std::runtime_error("\"" + parts[1] + "\" does not belong behind a clip; write \"" + first + " at X Y\"");
        placement.clip = knownPlan(first);
    } else {
        const std::shared_ptr<const Picture> found = picture(what);
        placement.picture = what;
        placement.graphic = [found] { return std::make_unique<PictureGraphic>(found); };
    }
    return placement;
}

std::shared_ptr<const Picture> MovieReader::picture(const std::string& words) const {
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

void MovieReader::readOption(Draft& draft, Placement& placement, Words& text, const std::string& option) const {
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
        draft.frames = std::max(draft.frames, to);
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
        draft.frames = std::max(draft.frames, to == always ? from : to);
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
