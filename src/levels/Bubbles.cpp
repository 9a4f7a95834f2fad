#include "levels/Bubbles.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "levels/Seen.h"
#include "levels/Level.h"

namespace {

constexpr double frameHeight = 52;
constexpr double bubbleSize = 128;

// Of an animal, which has no figure, about where it is.
Box headOf(const Clip& clip) {
    std::vector<Box> heads;
    addHeads(clip, heads);
    const Box box = clip.box();
    return heads.empty() ? Box{box.x + box.width * 0.2, box.y, box.width * 0.6, box.height * 0.5} : heads.front();
}

Point middleOf(const Box& box) { return {box.x + box.width / 2, box.y + box.height / 2}; }

} // namespace

bool Bubbles::isFree(const std::string& bubble) {
    const auto known = free_.find(bubble);
    if (known != free_.end()) return known->second;
    const Ref clip = level_.child(bubble);
    return free_[bubble] = clip && clip->x == 0 && clip->y == 0;
}

// Beside her head, where it covers no other one, nothing that she wishes for, and least of people and things.
void Bubbles::place(const Ref& bubble, const Character& who) const {
    const Ref figure = who.figure();
    if (!bubble || !figure) return;
    const Box head = headOf(*figure);
    std::vector<Box> others = headsOn(level_);
    std::vector<std::pair<Box, double>> covered; // and how much each of them matters
    for (const auto& clip : level_.children())
        if (clip->seen() && !clip->name().empty() && level_.child("D" + clip->name())) covered.push_back({clip->box(), 1});
    for (const Character* other : level_.people) {
        if (const Ref clip = other == &who ? Ref() : other->figure()) {
            covered.push_back({clip->box(), 0.5});
            others.push_back(headOf(*clip));
        }
        const Ref wish = level_.child(other->parts.bubble);
        if (wish != bubble && wish->frame() > 1) covered.push_back({wish->box(), 3});
    }
    for (const Box& other : others) covered.push_back({other, 8});
    for (const Deed& deed : level_.rows.deeds)
        if (deed.who == &who && who.wants(deed.wish))
            for (const Target& target : {deed.thing, deed.to})
                for (const std::string& path : target.paths)
                    if (const Ref clip = level_.child(path); clip && clip->box().width <= bubbleSize) covered.push_back({clip->box(), 4});

    constexpr double whole = bubbleSize * bubbleSize;
    std::optional<double> least;
    const auto consider = [&](int side, Point tail, double covers) {
        const Box area{side > 0 ? tail.x : tail.x - bubbleSize, tail.y - bubbleSize, bubbleSize, bubbleSize};
        covers += 20 * (whole - overlap(area, Box{0, frameHeight, stageBox.width, stageBox.height - frameHeight}));
        for (const auto& [what, matters] : covered) covers += matters * overlap(area, what);
        const auto distance = [&](const Box& to) {
            return std::hypot(middleOf(to).x - middleOf(area).x, middleOf(to).y - middleOf(area).y);
        };
        const auto seemsTheirs = [&](const Box& other) { return !other.meets(head) && distance(other) < distance(head); };
        if (std::any_of(others.begin(), others.end(), seemsTheirs)) covers += whole;
        if (least && covers >= *least) return;
        least = covers;
        const Point at = level_.fromStage(tail);
        bubble->x = at.x;
        bubble->y = at.y;
        bubble->scaleX = side;
    };
    const Point middle = middleOf(head);
    for (const int side : {1, -1}) {
        consider(side, {middle.x + side * head.width * 0.5, middle.y - head.height * 0.15}, 0);                    // beside it
        consider(side, {middle.x + side * head.width * 0.2, head.y}, whole / 16);                                  // over it
        consider(side, {middle.x - side * head.width * 0.35, head.y}, whole / 8);                                  // right above
        consider(side, {middle.x + side * head.width * 0.55, std::max(middle.y, frameHeight + bubbleSize)}, whole / 8); // lower
        consider(side, {middle.x + side * head.width * 1.05, middle.y}, whole / 2);                                // farther away
    }
}

// Who is seen in somebody else's picture ("mom combs quenby") is not seen at her own place meanwhile.
void Bubbles::showOnce() {
    for (Character* who : level_.people) {
        const Ref figure = who->figure();
        if (!figure) continue;
        const auto shows = [&](const Character* other) {
            const Ref others = other == who ? Ref() : other->figure();
            return others && tellsOf(*others, who->name());
        };
        who->beElsewhere(std::any_of(level_.people.begin(), level_.people.end(), shows));
    }
}
