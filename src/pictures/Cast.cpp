#include "pictures/Cast.h"

#include <set>
#include <sstream>
#include <stdexcept>

#include <yaml-cpp/yaml.h>

#include "pictures/Svg.h"

namespace {

std::vector<double> numbers(std::istream& in, std::size_t count) {
    std::vector<double> all;
    for (double number = 0; in >> number;) all.push_back(number);
    if (all.size() != count || !in.eof()) throw std::runtime_error("here belong " + std::to_string(count) + " numbers");
    return all;
}

std::vector<double> numbers(const YAML::Node& node, std::size_t count) {
    std::istringstream in(node.as<std::string>());
    return numbers(in, count);
}

void take(const YAML::Node& node, double& value) { value = node.as<double>(); }
void take(const YAML::Node& node, int& value) { value = node.as<int>(); }
void take(const YAML::Node& node, bool& value) { value = node.as<bool>(); }
void take(const YAML::Node& node, std::string& value) { value = node.as<std::string>(); }
void take(const YAML::Node& node, Shapes& value) { value = readShapes(node.as<std::string>()); }

void take(const YAML::Node& node, Point& value) {
    const std::vector<double> n = numbers(node, 2);
    value = {n[0], n[1]};
}

void take(const YAML::Node& node, std::array<Point, 2>& value) {
    const std::vector<double> n = numbers(node, 4);
    value = {Point{n[0], n[1]}, Point{n[2], n[3]}};
}

void take(const YAML::Node& node, std::array<double, 3>& value) {
    const std::vector<double> n = numbers(node, 3);
    value = {n[0], n[1], n[2]};
}

void take(const YAML::Node& node, Reach& value) {
    static const std::map<std::string, Spot> spots{
        {"ground", Spot::Ground},       {"hips", Spot::Hips},   {"belly", Spot::Belly}, {"chest", Spot::Chest},
        {"shoulders", Spot::Shoulders}, {"mouth", Spot::Mouth}, {"eyes", Spot::Eyes},   {"crown", Spot::Crown}};
    std::istringstream in(node.as<std::string>());
    std::string from;
    in >> from;
    value.hers = from == "her";
    if (value.hers) in >> from;
    if (!spots.contains(from)) throw std::runtime_error("a body has no \"" + from + "\"");
    value.from = spots.at(from);
    const std::vector<double> n = numbers(in, 2);
    value.offset = {n[0], n[1]};
}

void take(const YAML::Node& node, Movement::Step& value) {
    const std::vector<double> n = numbers(node, 4);
    value = {{n[0], n[1]}, n[2], n[3]};
}

void take(const YAML::Node& node, std::array<Ink, 3>& value) {
    std::istringstream in(node.as<std::string>());
    for (Ink& colour : value)
        if (!(in >> std::hex >> colour)) throw std::runtime_error("here belong 3 colours");
}

void take(const YAML::Node& node, std::optional<Point>& value) { take(node, value.emplace()); }

// One value stands for a list of one.
template <class T>
void take(const YAML::Node& node, std::vector<T>& value) {
    if (!node.IsSequence()) return take(node, value.emplace_back());
    for (const YAML::Node& item : node) take(item, value.emplace_back());
}

template <class T>
void take(const YAML::Node& node, std::map<std::string, T>& value) {
    for (const auto& item : node) take(item.second, value[item.first.as<std::string>()]);
}

// Reads one entry of a file key by key; a key that nobody asked for is a mistake.
class Entry {
public:
    explicit Entry(const YAML::Node& node) : node_(node) {}

    template <class T>
    Entry& read(const std::string& key, T& value) {
        known_.insert(key);
        if (node_.IsMap() && node_[key]) take(node_[key], value);
        return *this;
    }

    std::string choice(const std::string& key) {
        std::string value;
        read(key, value);
        return value;
    }

    void finish() const {
        if (node_.IsNull()) return;
        if (!node_.IsMap()) throw std::runtime_error("here belong keys with values");
        for (const auto& item : node_)
            if (const auto key = item.first.as<std::string>(); !known_.contains(key))
                throw std::runtime_error("\"" + key + "\" is not known here");
    }

private:
    YAML::Node node_;
    std::set<std::string> known_;
};

void take(const YAML::Node& node, Build& b) {
    Entry(node)
        .read("size", b.size)
        .read("torso", b.torso)
        .read("legs", b.legs)
        .read("arms", b.arms)
        .read("broad", b.broad)
        .read("head", b.head)
        .finish();
}

void take(const YAML::Node& node, Hair& hair) {
    Entry(node).read("back", hair.back).read("front", hair.front).read("alone", hair.alone).read("bald", hair.bald).finish();
}

void take(const YAML::Node& node, Garment& g) {
    Entry(node)
        .read("place", g.place)
        .read("alone", g.alone)
        .read("over legs", g.overLegs)
        .read("colour", g.colour)
        .read("top", g.top)
        .read("skirt", g.skirt)
        .read("head", g.head)
        .read("neck", g.neck)
        .read("hips", g.hips)
        .read("behind", g.behind)
        .read("sleeves", g.sleeves)
        .read("trousers", g.trousers)
        .read("boots", g.boots)
        .read("shoes", g.shoes)
        .read("gloves", g.gloves)
        .read("wrist", g.wrist)
        .finish();
}

void take(const YAML::Node& node, Person& p) {
    std::map<std::string, std::string> colours;
    Entry(node).read("build", p.build).read("hair", p.hair).read("colours", colours).read("wears", p.wears).finish();
    for (const Dye dye : {Dye::Skin, Dye::Blush, Dye::Hair, Dye::Shadow, Dye::Brows, Dye::Band}) {
        const std::string name = dyeNames[static_cast<std::size_t>(dye)];
        if (colours[name].size() != 7) throw std::runtime_error("there is no colour for " + name);
        p.colours[dye] = static_cast<Ink>(std::stoul(colours[name].substr(1), nullptr, 16));
    }
    p.colours[Dye::Near] = mix(p.colours[Dye::Skin], p.colours[Dye::Blush], 1.0 / 3); // of a hand before the face
}

void take(const YAML::Node& node, Feature& f) {
    if (node.IsMap()) return Entry(node).read("still", f.still).read("moving", f.moving).finish();
    take(node, f.still);
}

void take(const YAML::Node& node, Face& f) {
    Entry(node)
        .read("brows", f.brows)
        .read("eyes", f.eyes)
        .read("mouth", f.mouth)
        .read("tears", f.tears)
        .read("arms", f.arms)
        .read("moves", f.movement)
        .read("looks", f.look)
        .read("ticks", f.ticks)
        .finish();
}

void take(const YAML::Node& node, Action& a) {
    Entry entry(node);
    const std::string thing = entry.choice("thing");
    const std::map<std::string, Action::Thing> things{{"", Action::Thing::None},
                                                      {"needed", Action::Thing::Needed},
                                                      {"possible", Action::Thing::Possible},
                                                      {"somebody", Action::Thing::Somebody}};
    if (!things.contains(thing)) throw std::runtime_error("a thing is needed or possible, or somebody");
    a.takes = things.at(thing);
    entry.read("hand", a.hand)
        .read("other", a.other)
        .read("size", a.size)
        .read("at", a.at)
        .read("turned", a.turned)
        .read("circling", a.circling)
        .read("under", a.under)
        .read("grips", a.grips)
        .read("with a person", a.withPerson)
        .read("beside", a.beside)
        .read("around", a.around)
        .read("tool", a.tool)
        .read("answers", a.answers)
        .read("draws", a.draws)
        .read("busy", a.busy)
        .read("finger", a.finger)
        .read("face", a.face)
        .read("moves", a.movement)
        .read("ticks", a.ticks)
        .finish();
}

void take(const YAML::Node& node, Posture& p) {
    Entry entry(node);
    const std::string shows = entry.choice("shows");
    p.shows = shows == "head" ? Posture::Shows::Head : shows == "half" ? Posture::Shows::Half : Posture::Shows::All;
    entry.read("feet", p.feet)
        .read("base", p.base)
        .read("knees", p.knees)
        .read("shoes", p.shoes)
        .read("skirt", p.skirt)
        .read("leans", p.leans)
        .read("looks", p.look)
        .read("arms", p.arms)
        .read("moves", p.movement)
        .read("draws", p.draws)
        .read("ticks", p.ticks)
        .finish();
}

void take(const YAML::Node& node, Movement& m) {
    Entry(node).read("ticks", m.ticks).read("steps", m.steps).read("leaps", m.leaps).read("spins", m.spins).finish();
}

// What is there already keeps its meaning.
template <class T>
void addAll(const std::string& file, const YAML::Node& entries, std::map<std::string, T>& all) {
    for (const auto& item : entries) {
        const auto name = item.first.as<std::string>();
        try {
            T value{};
            take(item.second, value);
            all.emplace(name, std::move(value));
        } catch (const std::runtime_error& error) {
            throw std::runtime_error(file + ":" + std::to_string(item.first.Mark().line + 1) + ": " + name + ": " +
                                     error.what());
        }
    }
}

} // namespace

std::string Cast::personName(const std::string& words) const {
    const std::string name = words.substr(0, words.find_first_of(" ,"));
    const auto synonym = synonyms.find(name);
    const auto found = people.find(synonym == synonyms.end() ? name : synonym->second);
    return found == people.end() ? std::string() : found->first;
}

const Person* Cast::person(const std::string& words) const {
    const auto found = people.find(personName(words));
    return found == people.end() ? nullptr : &found->second;
}

bool Cast::read(const std::string& file, const std::string& text) {
    const std::string name = file.substr(file.rfind('/') + 1);
    const YAML::Node entries = YAML::Load(text);
    const auto readAs = [&](const char* expected, auto& all) {
        if (name != expected) return false;
        addAll(file, entries, all);
        return true;
    };
    return readAs("colours.yaml", colours) || readAs("bodies.yaml", builds) || readAs("hair.yaml", hair) ||
           readAs("clothes.yaml", clothes) || readAs("features.yaml", features) || readAs("faces.yaml", faces) ||
           readAs("actions.yaml", actions) || readAs("postures.yaml", postures) ||
           readAs("movements.yaml", movements) || readAs("people.yaml", people) || readAs("views.yaml", views) ||
           readAs("grips.yaml", grips) || readAs("synonyms.yaml", synonyms);
}
