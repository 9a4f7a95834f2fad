#include "stage/MovieReader.h"

#include <algorithm>
#include <cctype>
#include <sstream>

#include "stage/MoodFaces.h"
#include "stage/MovieCheck.h"
#include "stage/MovieFile.h"
#include "stage/MovieWords.h"
#include "stage/Rewording.h"
#include "stage/ScriptReader.h"
#include "stage/WholeNumber.h"

namespace {

bool isPictureFile(const std::string& file) { return file.starts_with("pictures/") || file.starts_with("cast/"); }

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

// "laugh claps" are two that are the same; of "hat-(quenby pirra)", which is told for Quenby, the second is about Pirra.
struct Name {
    std::string text;
    std::map<std::string, std::string> with = {};
};

std::vector<Name> namesOf(const std::string& key) {
    std::vector<Name> all;
    const std::size_t from = key.find('(');
    const std::size_t to = key.find(')', std::min(from, key.size()));
    if (to == key.npos) {
        for (const std::string& name : wordsOf(key)) all.push_back({name});
        return all;
    }
    const std::vector<std::string> words = wordsOf(key.substr(from + 1, to - from - 1));
    for (const std::string& word : words) {
        all.push_back({key.substr(0, from) + word + key.substr(to + 1)});
        if (word != words.front()) all.back().with = {{words.front(), word}};
    }
    return all;
}

const std::set<std::string> keys{"frames", "shows", "children", "looks", "waits", "loops", "stands",
                                 "taps", "button", "tapped", "moods", "like", "with", "at", "pile"};

} // namespace

Source MovieReader::Draft::at(const YAML::Node& node) const {
    return {source.file, entry->inLine || node.Mark().is_null() ? source.line : node.Mark().line + 1};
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
            const Source source{name, entry.first.Mark().line + 1};
            const std::vector<Name> names = namesOf(entry.first.as<std::string>());
            for (const auto& [clip, with] : names) {
                YAML::Node likeFirst;
                likeFirst["like"] = names.front().text;
                likeFirst["with"] = with;
                const Entry told = with.empty() ? Entry{source, entry.second} : Entry{source, likeFirst, true};
                const auto [there, isNew] = entries_.try_emplace(clip, told);
                if (!isNew)
                    mistakes_.add(source, "there are two clips \"" + clip + "\"; the other one is in " +
                                              *there->second.source.file + ":" + std::to_string(there->second.source.line));
            }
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
    with("pile", [&](const YAML::Node& pile) { readPile(draft, pile); });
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
    for (Told& child : allOf(draft, children)) {
        const std::string key = child.name;
        const std::string name = key.starts_with('_') ? "" : key;
        const Source where = child.where;
        if (library_.reserved.contains(name)) mistakes_.add(where, "\"" + name + "\" is reserved; give it another name");
        if (!name.empty() && !names.insert(name).second) {
            mistakes_.add(where, "there are two children \"" + name + "\"");
            continue;
        }
        std::vector<Placement> placements;
        const std::string words = child.what.IsScalar() ? child.what.as<std::string>() : "";
        const bool isThing = words.starts_with("thing ");
        const bool isCarried = words.starts_with("carried ");
        const auto carry = [](Placement& twin) {
            twin.look.x = -300; // off stage
            twin.taps = Taps{false, false};
        };
        if (isThing || isCarried) child.what.reset(YAML::Node(words.substr(words.find(' ') + 1)));
        const bool known = attempt(where, [&] { placements = readTold(draft, child); });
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
    const auto readMood = [&](const MoodFace& mood, const YAML::Node& what) {
        readLook(draft, {mood.mood, *mood.face ? withFace(what, mood.face) : what, draft.at(moods)});
    };
    if (!moods.IsMap()) {
        for (const MoodFace& mood : moodFaces) readMood(mood, moods);
        return;
    }
    for (const auto& entry : moods)
        for (const std::string& label : wordsOf(entry.first.as<std::string>())) {
            const auto mood = std::ranges::find(moodFaces, label, &MoodFace::mood);
            if (mood == moodFaces.end())
                throw std::runtime_error("moods are normal, watch, tense, sobbing, crying, not \"" + label + "\"");
            readMood(*mood, entry.second);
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
    }
    for (const Told& look : allOf(draft, looks)) {
        if (!labels.insert(look.name).second) mistakes_.add(look.where, "there are two looks \"" + look.name + "\"");
        readLook(draft, look);
    }
}

// One less from look to look: "left3", "left2", "left1", "left0".
void MovieReader::readPile(Draft& draft, const YAML::Node& pile) {
    if (!pile.IsSequence()) throw std::runtime_error("a pile is a list, in which the first one is taken first");
    for (std::size_t left = pile.size() + 1; left-- > 0;) {
        YAML::Node rest;
        for (std::size_t i = pile.size() - left; i < pile.size(); ++i) rest.push_back(pile[i]);
        readLook(draft, {"left" + std::to_string(left), rest, draft.at(pile)});
    }
}

// One of the same name, from what the clip is like, makes room.
void MovieReader::readLook(Draft& draft, const Told& look) {
    const auto old = std::find_if(draft.labels.begin(), draft.labels.end(),
                                  [&](const auto& known) { return known.second == look.name; });
    const int frame = old != draft.labels.end() ? old->first : draft.labels.empty() ? 1 : draft.labels.rbegin()->first + 1;
    if (old != draft.labels.end())
        std::erase_if(draft.children, [&](const Placement& child) { return child.first == frame && child.last == frame; });
    draft.labels[frame] = look.name;
    draft.frames = std::max(draft.frames, frame);
    draft.holdsLooks = true;
    if (look.what.IsNull()) return;
    attempt(look.where, [&] {
        for (Placement& placement : readTold(draft, look)) {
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

std::vector<MovieReader::Told> MovieReader::allOf(const Draft& draft, const YAML::Node& entries) {
    std::vector<Told> all;
    for (const auto& entry : keyed(entries)) {
        const std::string key = entry.first.as<std::string>();
        for (const auto& [name, with] : namesOf(key)) all.push_back({name, entry.second, draft.at(entry.first), with});
    }
    return all;
}

std::vector<Placement> MovieReader::readTold(Draft& draft, const Told& told) {
    std::vector<Placement> placements = readWhat(draft, told.name, told.what);
    if (told.with.empty()) return placements;
    Rewording words(told.with, pictures_, [this](const std::string& name) { return knownPlan(name); });
    for (Placement& placement : placements) words.reword(placement);
    return placements;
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
        placements.push_back(placements_.read(draft, "_ at " + what["at"].as<std::string>("0 0"), clip));
    } else if (const std::string text = what.as<std::string>(); text.find(';') == text.npos) {
        placements.push_back(placements_.read(draft, text));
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
        placements.push_back(placements_.read(draft, "_", inPlace({draft.at(what), body, true})));
    }
    return placements;
}
