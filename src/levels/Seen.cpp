#include "levels/Seen.h"

#include "levels/Level.h"
#include "pictures/Figure.h"

void addHeads(const Clip& clip, std::vector<Box>& heads) {
    if (!clip.seen()) return;
    const auto* picture = dynamic_cast<const PictureGraphic*>(clip.graphic());
    if (const Figure* figure = picture ? picture->figure() : nullptr) {
        heads.push_back(clip.toStage() * figure->head());
        if (const Figure* other = figure->other()) heads.push_back(clip.toStage() * figure->placeOfOther() * other->head());
    }
    for (const auto& child : clip.children()) addHeads(*child, heads);
}

std::vector<Box> headsOn(const Level& level) {
    std::vector<Box> heads;
    for (const auto& clip : level.children())
        if (clip->box().x >= 0) addHeads(*clip, heads); // not those that wait off stage
    return heads;
}

double overlap(const Box& a, const Box& b) {
    const Box both = a.common(b);
    return both.width * both.height;
}

bool tellsOf(const Clip& clip, const std::string& word) {
    if (const auto* picture = dynamic_cast<const PictureGraphic*>(clip.graphic())) {
        const std::string& words = picture->words();
        for (std::size_t at = words.find(' ' + word); at != words.npos; at = words.find(' ' + word, at + 1)) {
            const std::size_t end = at + 1 + word.size();
            if (end == words.size() || words[end] == ' ' || words[end] == ',') return true;
        }
    }
    const auto& children = clip.children();
    return std::any_of(children.begin(), children.end(), [&](const auto& child) { return tellsOf(*child, word); });
}

std::string heldIn(const Clip& clip, bool inArms) {
    if (const auto* picture = dynamic_cast<const PictureGraphic*>(clip.graphic()); picture && picture->figure()) {
        const std::string& words = picture->words();
        for (const std::string verb : {" gives ", " holds ", " keeps ", " hugs ", " carries "}) {
            const std::size_t at = words.find(verb);
            const bool isHug = verb == " hugs " || verb == " carries ";
            if (at == words.npos || (isHug && !inArms)) continue;
            const std::size_t begin = at + verb.size();
            const std::string thing = words.substr(begin, words.find(',', begin) - begin);
            const auto found = stage().pictures.find(thing);
            return !found || found->figure() ? "" : isHug ? verb.substr(1) + thing : thing;
        }
    }
    for (const auto& child : clip.children())
        if (const std::string thing = heldIn(*child, inArms); !thing.empty()) return thing;
    return "";
}
