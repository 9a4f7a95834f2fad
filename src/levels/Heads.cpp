#include "levels/Heads.h"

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
