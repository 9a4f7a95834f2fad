#include "pictures/PersonLook.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

#include "pictures/Figure.h"

namespace {

class LookReader {
public:
    LookReader(const Cast& cast, const FindPicture& find) : cast_(cast), find_(find) {}

    PersonLook read(const std::string& words, const Outfit& outfit) {
        look_.person = cast_.person(words);
        look_.hair = &known(cast_.hair, look_.person->hair);
        readPhrases(look_.person->wears);
        readPhrases(outfit.wears);
        readPhrases(words.substr(std::min(words.find_first_of(" ,"), words.size())));
        useWhatIsHeld();
        if (look_.doing.size() > 2) throw std::runtime_error("nobody does more than two things at once");
        if (!wearsOn("body")) readPhrases(wearsOn("legs") ? "white shirt" : "vest");
        if (!wearsOn("legs")) readPhrases("trousers");
        if (!look_.posture) look_.posture = &known(cast_.postures, "stands");
        if (!outfit.holds.empty() && hasFreeHand(outfit.holds)) {
            const bool tellsHow = cast_.actions.contains(outfit.holds.substr(0, outfit.holds.find(' ')));
            readPhrases((tellsHow ? "" : "holds ") + outfit.holds);
        }
        if (!look_.face && !look_.doing.empty() && !look_.doing[0].action->face.empty())
            look_.face = &known(cast_.faces, look_.doing[0].action->face);
        const bool isContent = !look_.face || look_.face == &known(cast_.faces, "normal") || look_.face == &known(cast_.faces, "smiles");
        if (isContent && !outfit.feels.empty()) look_.face = &known(cast_.faces, outfit.feels);
        if (!look_.face) look_.face = &known(cast_.faces, "normal");
        if (look_.eyes.empty())
            for (const Point eyes : look_.face->look) look_.eyes.push_back(eyes + Point{look_.posture->look, 0});
        return std::move(look_);
    }

    // What has been taken off again, or is covered by something else, is no longer listed.
    std::string putOn(const std::string& person, const std::string& worn, const std::string& clothes) {
        std::vector<std::string> all;
        for (const std::string& text : {worn, clothes}) {
            std::istringstream in(text);
            for (std::string phrase; std::getline(in >> std::ws, phrase, ',');) all.push_back(phrase);
        }
        const PersonLook whole = dressed(person, all);
        for (std::size_t i = 0; i < all.size();) {
            std::vector<std::string> fewer = all;
            fewer.erase(fewer.begin() + static_cast<std::ptrdiff_t>(i));
            const PersonLook look = dressed(person, fewer);
            if (look.wears == whole.wears && look.hair == whole.hair)
                all = std::move(fewer);
            else
                ++i;
        }
        std::string text;
        for (const std::string& phrase : all) text += (text.empty() ? "" : ", ") + phrase;
        return text;
    }

private:
    PersonLook dressed(const std::string& person, const std::vector<std::string>& clothes) {
        look_ = {};
        look_.person = cast_.person(person);
        if (look_.person) readPhrases(look_.person->wears);
        for (const std::string& phrase : clothes) readPhrases("wears " + phrase);
        return look_;
    }

    void readPhrases(const std::string& text) {
        std::istringstream in(text);
        for (std::string phrase; std::getline(in, phrase, ',');) {
            std::istringstream parts(phrase);
            words_.clear();
            for (std::string word; parts >> word;) words_.push_back(word);
            for (at_ = 0; at_ < words_.size();) readWord();
        }
    }

    void readWord() {
        if (words_[at_] == "wears" || words_[at_] == "and") {
            ++at_;
            if (at_ < words_.size() && wear()) return;
        } else if (stand() || wear()) {
            return;
        }
        throw std::runtime_error("\"" + (at_ < words_.size() ? words_[at_] : words_.back()) +
                                 "\" is nothing that people do or wear");
    }

    // Posture, face, action or view; the longest name counts.
    bool stand() {
        for (std::size_t count = std::min<std::size_t>(3, words_.size() - at_); count > 0; --count) {
            const std::string name = join(at_, count);
            if (const auto posture = cast_.postures.find(name); posture != cast_.postures.end())
                look_.posture = &posture->second;
            else if (const auto face = cast_.faces.find(name); face != cast_.faces.end()) look_.face = &face->second;
            else if (const auto view = cast_.views.find(name); view != cast_.views.end()) look_.eyes = view->second;
            else if (name == "back") look_.back = true;
            else if (const auto action = cast_.actions.find(name); action != cast_.actions.end())
                return act(name, action->second, at_ + count);
            else continue;
            at_ += count;
            return true;
        }
        return false;
    }

    bool act(const std::string& name, const Action& action, std::size_t next) {
        Doing doing{.action = &action, .verb = name};
        if (action.takes != Action::Thing::None && next < words_.size()) {
            for (; next < words_.size(); ++next) doing.name += (doing.name.empty() ? "" : " ") + words_[next];
            if (!action.withPerson.empty() && cast_.person(doing.name))
                doing.action = &known(cast_.actions, action.withPerson);
            if (doing.action->takes == Action::Thing::Somebody) doing.somebody = findSomebody(doing, name);
            else doing.thing = find(doing.name, name);
        }
        if (doing.action->takes == Action::Thing::Needed && !doing.thing)
            throw std::runtime_error("\"" + name + "\" lacks a thing");
        if (doing.action->takes == Action::Thing::Somebody) {
            if (!doing.somebody) throw std::runtime_error("\"" + name + "\" lacks somebody");
            doing.name = doing.action->tool;
            if (!doing.name.empty()) doing.thing = find(doing.name, name);
        }
        look_.doing.push_back(doing);
        at_ = next;
        return true;
    }

    std::shared_ptr<const Picture> find(const std::string& thing, const std::string& action) const {
        std::string why;
        if (const auto found = find_(thing, &why)) return found;
        throw std::runtime_error("\"" + action + " " + thing + "\": " + why);
    }

    // Who it is done to. If she does nothing else but hold something, she may answer with a movement of her own.
    std::shared_ptr<const Figure> findSomebody(const Doing& doing, const std::string& action) const {
        auto found = std::dynamic_pointer_cast<const Figure>(find(doing.name, action));
        if (!found) throw std::runtime_error("\"" + doing.name + "\" is nobody");
        if (found->other()) throw std::runtime_error("\"" + doing.name + "\" would be three in one movement");
        const auto isBusy = [&](const Doing& other) { return other.action != &known(cast_.actions, "holds"); };
        const std::vector<Doing>& others = found->look().doing;
        if (doing.action->answers.empty() || std::any_of(others.begin(), others.end(), isBusy)) return found;
        return std::dynamic_pointer_cast<const Figure>(find(doing.name + ", " + doing.action->answers, action));
    }

    // "feeds tessaly, holds cake": with the cake.
    void useWhatIsHeld() {
        if (look_.doing.size() != 2 || !look_.doing[0].somebody || look_.doing[1].action->takes != Action::Thing::Needed)
            return;
        look_.doing[0].name = look_.doing[1].name;
        look_.doing[0].thing = look_.doing[1].thing;
        look_.doing.pop_back();
    }

    // For a thing that she does not use already: who hits with her bat has only one.
    bool hasFreeHand(const std::string& thing) const {
        if (!look_.posture->arms.empty() && known(cast_.actions, look_.posture->arms).busy) return false;
        return look_.doing.empty() ||
               (look_.doing.size() == 1 && look_.doing[0].action->other.empty() && look_.doing[0].name != thing);
    }

    // "red shoes", or just "shoes"; a "red nose" is a name of its own.
    bool wear() {
        const std::string first = words_[at_];
        if (first == "no") return wear(at_ + 1, "", true);
        if (const auto hair = cast_.hair.find(first);
            hair != cast_.hair.end() && at_ + 1 < words_.size() && words_[at_ + 1] == "hair") {
            look_.hair = &hair->second;
            at_ += 2;
            return true;
        }
        return wear(at_, "") || (cast_.colours.contains(first) && wear(at_ + 1, first));
    }

    bool wear(std::size_t first, const std::string& colour, bool off = false) {
        for (std::size_t count = 2; count > 0; --count) {
            if (first + count > words_.size()) continue;
            const auto found = cast_.clothes.find(join(first, count));
            if (found == cast_.clothes.end()) continue;
            const Garment& garment = found->second;
            std::erase_if(look_.wears, [&](const Worn& worn) {
                return worn.garment->place == garment.place || (garment.alone && worn.garment->place == "legs") ||
                       (worn.garment->alone && garment.place == "legs");
            });
            if (!off) look_.wears.push_back({&garment, dyed(colour.empty() ? garment.colour : colour)});
            at_ = first + count;
            return true;
        }
        return false;
    }

    Palette dyed(const std::string& colour) const {
        Palette colours = look_.person ? look_.person->colours : Palette();
        if (!colour.empty()) {
            const auto& [main, light, dark] = known(cast_.colours, colour);
            colours[Dye::Main] = main;
            colours[Dye::Light] = light;
            colours[Dye::Dark] = dark;
        }
        return colours;
    }

    std::string join(std::size_t first, std::size_t count) const {
        std::string name = words_[first];
        for (std::size_t i = first + 1; i < first + count; ++i) name += " " + words_[i];
        const auto synonym = cast_.synonyms.find(name);
        return synonym == cast_.synonyms.end() ? name : synonym->second;
    }

    bool wearsOn(const std::string& place) const {
        return std::any_of(look_.wears.begin(), look_.wears.end(), [&place](const Worn& worn) {
            return worn.garment->place == place || (worn.garment->alone && place == "legs");
        });
    }

    template <class T>
    static const T& known(const std::map<std::string, T>& all, const std::string& name) {
        const auto found = all.find(name);
        if (found == all.end()) throw std::runtime_error("the cast does not know \"" + name + "\"");
        return found->second;
    }

    const Cast& cast_;
    const FindPicture& find_;
    PersonLook look_;
    std::vector<std::string> words_;
    std::size_t at_ = 0;
};

} // namespace

PersonLook readLook(const Cast& cast, const std::string& words, const Outfit& outfit, const FindPicture& find) {
    return LookReader(cast, find).read(words, outfit);
}

std::string putOn(const Cast& cast, const std::string& person, const std::string& worn, const std::string& clothes) {
    return LookReader(cast, {}).putOn(person, worn, clothes);
}
