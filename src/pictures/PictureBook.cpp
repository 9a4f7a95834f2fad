#include "pictures/PictureBook.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

#include <yaml-cpp/yaml.h>

#include "pictures/Cast.h"
#include "pictures/Figure.h"
#include "pictures/Thing.h"

struct PictureBook::Contents {
    std::map<std::string, std::string> drawings;
    std::map<std::string, ThingLine> things;
    std::shared_ptr<Cast> cast = std::make_shared<Cast>();
    std::map<std::string, std::shared_ptr<const Picture>> found;

    void addThings(const std::string& file, const std::string& text);
    std::shared_ptr<const Picture> find(const std::string& words, const Outfits& outfits, std::string* why);
    std::shared_ptr<const Picture> make(const std::string& name, const std::string& words, const Outfits& outfits);
    std::string dressed(const std::string& words, const Outfits& outfits) const;
    SvgDrawing drawing(const std::string& name) const;

    // Whether a drawing is there only for a thing to be made of.
    bool isSource(const std::string& name) const {
        return std::any_of(things.begin(), things.end(),
                           [&](const auto& thing) { return thing.second.drawing == name; });
    }
};

PictureBook::PictureBook() : contents_(std::make_unique<Contents>()) {}
PictureBook::~PictureBook() = default;

void PictureBook::add(const std::string& file, const std::string& text) {
    const std::string name = file.substr(file.rfind('/') + 1);
    try {
        if (name.ends_with(".svg")) contents_->drawings.emplace(name.substr(0, name.size() - 4), text);
        else if (name == "things.yaml") contents_->addThings(file, text);
        else if (!contents_->cast->read(file, text))
            throw std::runtime_error(file + ": neither a drawing nor a list that the picture book knows");
    } catch (const YAML::Exception& error) {
        throw std::runtime_error(file + ":" + std::to_string(error.mark.line + 1) + ": " + error.msg);
    }
}

std::shared_ptr<const Picture> PictureBook::find(const std::string& words, std::string* why) const {
    return contents_->find(words, {}, why);
}

bool PictureBook::wear(const std::string& person, const std::string& clothes, std::string* why) {
    try {
        const std::string worn = putOn(*contents_->cast, person, outfits[person].wears, clothes);
        outfits[person].wears = worn;
        return true;
    } catch (const std::runtime_error& error) {
        if (why) *why = error.what();
        return false;
    }
}

bool PictureBook::hold(const std::string& person, const std::string& thing, std::string* why) {
    if (!thing.empty() && !find(thing, why) && !find(person + " " + thing, why)) return false;
    outfits[person].holds = thing;
    return true;
}

std::shared_ptr<const Picture> PictureBook::dressed(const std::shared_ptr<const Picture>& picture) const {
    if (outfits.empty()) return picture;
    const std::shared_ptr<const Picture> found = contents_->find(picture->words(), outfits, nullptr);
    return found ? found : picture;
}

std::map<std::string, std::vector<std::string>> PictureBook::vocabulary() const {
    std::map<std::string, std::vector<std::string>> all;
    const auto list = [&all](const std::string& kind, const auto& entries) {
        for (const auto& [name, entry] : entries) all[kind].push_back(name);
    };
    const Cast& cast = *contents_->cast;
    list("people", cast.people);
    list("postures", cast.postures);
    list("faces", cast.faces);
    list("views", cast.views);
    list("clothes", cast.clothes);
    list("pictures", contents_->things);
    for (const auto& [name, action] : cast.actions)
        all[action.takes == Action::Thing::Needed     ? "actions with things"
            : action.takes == Action::Thing::Somebody ? "actions with somebody"
                                                      : "actions"]
            .push_back(name);
    for (const auto& [name, text] : contents_->drawings)
        if (!contents_->isSource(name)) all["pictures"].push_back(name);
    return all;
}

void PictureBook::Contents::addThings(const std::string& file, const std::string& text) {
    for (const auto& item : YAML::Load(text)) {
        try {
            things.emplace(item.first.as<std::string>(), ThingLine::read(item.second.as<std::string>()));
        } catch (const std::runtime_error& error) {
            throw std::runtime_error(file + ":" + std::to_string(item.first.Mark().line + 1) + ": " + error.what());
        }
    }
}

// The words of a picture with what its people have put on and hold.
std::string PictureBook::Contents::dressed(const std::string& words, const Outfits& outfits) const {
    if (outfits.empty() || !cast->person(words)) return words;
    std::string all = words;
    std::istringstream in(words);
    for (std::string word; in >> word;) {
        const auto outfit = outfits.find(cast->personName(word));
        if (outfit != outfits.end()) all += "\n" + outfit->second.wears + "\n" + outfit->second.holds + "\n" + outfit->second.feels;
    }
    return all;
}

std::shared_ptr<const Picture> PictureBook::Contents::find(const std::string& words, const Outfits& outfits,
                                                           std::string* why) {
    const std::string name = dressed(words, outfits);
    if (const auto known = found.find(name); known != found.end()) return known->second;
    try {
        return found[name] = make(name, words, outfits);
    } catch (const std::runtime_error& error) {
        if (why) *why = error.what();
        return nullptr;
    }
}

std::shared_ptr<const Picture> PictureBook::Contents::make(const std::string& name, const std::string& words,
                                                           const Outfits& outfits) {
    if (cast->person(words)) {
        const auto findThing = [&](const std::string& thing, std::string* why) { return find(thing, outfits, why); };
        const auto outfit = outfits.find(cast->personName(words));
        const auto figure = std::make_shared<Figure>(
            name, cast, readLook(*cast, words, outfit == outfits.end() ? Outfit() : outfit->second, findThing));
        figure->box();  // throws when the cast's files lack one of its parts
        return figure;
    }

    std::istringstream in(words);
    std::string thing;
    in >> thing;
    Movement movement;
    if (std::string moves; in >> moves) {
        const auto known = cast->movements.find(moves);
        if (known == cast->movements.end() || in >> moves)
            throw std::runtime_error("\"" + moves + "\" is no movement of a whole picture");
        movement = known->second;
    }
    return std::make_shared<Thing>(words, drawing(thing), movement);
}

SvgDrawing PictureBook::Contents::drawing(const std::string& name) const {
    const auto thing = things.find(name);
    const auto found = drawings.find(thing == things.end() ? name : thing->second.drawing);
    if (found == drawings.end()) throw std::runtime_error("there is no picture \"" + name + "\"");
    const SvgDrawing drawing = readSvg(found->second);
    return thing == things.end() ? drawing : thing->second.apply(drawing);
}
