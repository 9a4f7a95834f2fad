#include "levels/Seen.h"

#include "levels/Level.h"
#include "pictures/Figure.h"

namespace {

// Asks the people in a clip, one after the other, until one of them says yes.
bool anybody(const Clip& clip, const std::function<bool(const PersonLook&)>& says) {
    const auto* picture = dynamic_cast<const PictureGraphic*>(clip.graphic());
    return (picture && picture->figure() && says(picture->figure()->look())) ||
           std::ranges::any_of(clip.children(), [&](const auto& child) { return anybody(*child, says); });
}

} // namespace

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

bool tellsOf(const Clip& clip, const std::string& what) {
    return anybody(clip, [&](const PersonLook& look) {
        return std::ranges::any_of(look.doing, [&](const Doing& doing) {
            return doing.name == what || (doing.somebody && doing.somebody->words().starts_with(what));
        });
    });
}

bool isSad(const Clip& clip) {
    return anybody(clip, [](const PersonLook& look) { return look.face->isSad(); });
}

std::string heldIn(const Clip& clip, bool inArms) {
    std::string held;
    anybody(clip, [&](const PersonLook& look) {
        for (const Doing& doing : look.doing) {
            if (!doing.thing) continue;
            const bool isUsed = doing.somebody && doing.action->tool.empty(); // "feeds tobrin, holds ice-cream"
            if (isUsed || doing.verb == "gives" || doing.verb == "holds" || doing.verb == "keeps") held = doing.name;
            if (inArms && (doing.verb == "hugs" || doing.verb == "carries" || doing.verb == "reads"))
                held = doing.verb + " " + doing.name;
        }
        return !held.empty();
    });
    return held;
}
