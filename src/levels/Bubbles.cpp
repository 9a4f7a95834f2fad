#include "levels/Bubbles.h"

#include <algorithm>
#include <optional>

#include "levels/Level.h"

namespace {

constexpr double frameHeight = 52;
constexpr double bubbleSize = 128;

double overlap(const Box& a, const Box& b) {
    const double width = std::min(a.x + a.width, b.x + b.width) - std::max(a.x, b.x);
    const double height = std::min(a.y + a.height, b.y + b.height) - std::max(a.y, b.y);
    return std::max(0.0, width) * std::max(0.0, height);
}

// Whether a picture of somebody else shows her, too: "mom combs quenby".
bool showsToo(const Clip& clip, const std::string& name) {
    if (const auto* picture = dynamic_cast<const PictureGraphic*>(clip.graphic())) {
        const std::string& words = picture->words();
        for (std::size_t at = words.find(' ' + name); at != words.npos; at = words.find(' ' + name, at + 1)) {
            const std::size_t end = at + 1 + name.size();
            if (end == words.size() || words[end] == ' ' || words[end] == ',') return true;
        }
    }
    const auto& children = clip.children();
    return std::any_of(children.begin(), children.end(), [&](const auto& child) { return showsToo(*child, name); });
}

} // namespace

bool Bubbles::isFree(const std::string& bubble) {
    const auto known = free_.find(bubble);
    if (known != free_.end()) return known->second;
    const Ref clip = level_.child(bubble);
    return free_[bubble] = clip && clip->x == 0 && clip->y == 0;
}

// Beside the head, on the side where it covers less of people and things.
void Bubbles::place(const Ref& bubble, const Character& who) const {
    const Ref figure = who.figure();
    if (!bubble || !figure) return;
    const Box box = figure->box();
    const double top = box.y + box.height * 0.2;
    const double tail = std::max(top, frameHeight + bubbleSize);
    const double aside = box.width * (tail > top ? 0.45 : 0.3);
    const double middle = box.x + box.width / 2;
    const double whole = bubbleSize * bubbleSize;
    std::optional<double> least;
    const auto consider = [&](int side, double x, double covers) {
        const Box area{side > 0 ? x : x - bubbleSize, tail - bubbleSize, bubbleSize, bubbleSize};
        const double centre = area.x + bubbleSize / 2;
        covers += 20 * (whole - overlap(area, stageBox));
        for (const Character* other : level_.people) {
            if (const Ref others = other == &who ? Ref() : other->figure()) {
                const Box beside = others->box();
                covers += overlap(area, beside);
                const bool seemsHers = std::abs(beside.x + beside.width / 2 - centre) < std::abs(middle - centre);
                if (seemsHers && std::abs(beside.y - box.y) < bubbleSize / 2) covers += whole;
            }
            const Ref wish = level_.child(other->parts.bubble);
            if (wish != bubble && wish->frame() > 1) covers += 3 * overlap(area, wish->box());
        }
        for (const auto& thing : level_.children()) // that can be taken
            if (thing->seen() && !thing->name().empty() && level_.child("D" + thing->name())) covers += overlap(area, thing->box());
        if (least && covers >= *least) return;
        least = covers;
        const Point at = level_.fromStage({x, tail});
        bubble->x = at.x;
        bubble->y = at.y;
        bubble->scaleX = side;
    };
    for (const int side : {1, -1}) consider(side, middle + side * aside, 0);
    if (tail > top) return;
    for (const int side : {1, -1}) consider(side, middle - side * aside, whole / 2); // right above her
}

// Who is seen in somebody else's picture ("mom combs quenby") is not seen at her own place meanwhile.
void Bubbles::showOnce() {
    for (Character* who : level_.people) {
        const Ref figure = who->figure();
        if (!figure) continue;
        const auto shows = [&](const Character* other) {
            const Ref others = other == who ? Ref() : other->figure();
            return others && showsToo(*others, who->name());
        };
        who->beElsewhere(std::any_of(level_.people.begin(), level_.people.end(), shows));
    }
}
