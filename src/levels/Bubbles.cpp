#include "levels/Bubbles.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "levels/Level.h"
#include "levels/Seen.h"
#include "pictures/Figure.h"

namespace {

constexpr Point cloudMiddle{64, -76}; // from the end of its tail
constexpr Point cloudSize{126, 100};
constexpr double large = 260; // what is wider is seen in any case

// All over a cloud, which is round.
const std::vector<Point> cloudSpots = [] {
    std::vector<Point> all;
    for (double y = -0.9; y < 1; y += 0.3)
        for (double x = -0.9; x < 1; x += 0.2)
            if (std::hypot(x, y) <= 1) all.push_back({x * cloudSize.x / 2, y * cloudSize.y / 2});
    return all;
}();

// Of an animal, which has no figure, about where it is.
Box headOf(const Clip& clip) {
    std::vector<Box> heads;
    addHeads(clip, heads);
    const Box box = clip.box();
    return heads.empty() ? Box{box.x + box.width * 0.2, box.y, box.width * 0.6, box.height * 0.5} : heads.front();
}

// Neither a zone nor a person.
bool showsThing(const Clip& clip) {
    const auto* picture = dynamic_cast<const PictureGraphic*>(clip.graphic());
    return clip.seen() && ((picture && !picture->figure()) ||
                           std::ranges::any_of(clip.children(), [](const auto& child) { return showsThing(*child); }));
}

Point middleOf(const Box& box) { return {box.x + box.width / 2, box.y + box.height / 2}; }

double distance(const Box& from, Point to) { return std::hypot(middleOf(from).x - to.x, middleOf(from).y - to.y); }

Point cloudAt(Point tail, int side) { return tail + Point{side * cloudMiddle.x, cloudMiddle.y}; }

// The end of the tail, moved a little if the cloud would leave the stage.
Point onStage(Point tail, int side) {
    tail.y = std::max(tail.y, frameHeight + cloudSize.y / 2 - cloudMiddle.y);
    const double x = cloudAt(tail, side).x;
    const double inside = std::clamp(x, cloudSize.x / 2, stageBox.width - cloudSize.x / 2) - x;
    if (std::abs(inside) < 45) tail.x += inside;
    return tail;
}

// How bad it is there: what it hides, and whether it seems to be somebody else's.
double costsOf(Point tail, int side, const Box& head, const std::vector<Box>& others, const std::vector<Bubbles::Cover>& covered) {
    const Point cloud = cloudAt(tail, side);
    double costs = 0;
    for (const Point spot : cloudSpots) {
        const Point at = cloud + spot;
        if (!stageBox.holds(at)) costs += 20;
        for (const auto& [what, matters] : covered)
            if (what.holds(at)) costs += matters;
    }
    const auto seemsTheirs = [&](const Box& other) {
        return distance(other, tail) < distance(head, tail) ||
               (!other.meets(head) && distance(other, cloud) < distance(head, cloud));
    };
    if (std::ranges::any_of(others, seemsTheirs)) costs += static_cast<double>(cloudSpots.size());
    return costs;
}

} // namespace

bool Bubbles::isFree(const std::string& bubble) {
    const auto known = free_.find(bubble);
    if (known != free_.end()) return known->second;
    const Ref clip = level_.child(bubble);
    return free_[bubble] = clip && clip->x == 0 && clip->y == 0;
}

// All that a bubble of hers should leave free, and how much each of it matters.
std::vector<Bubbles::Cover> Bubbles::coveredBy(const Ref& bubble, const Character& who) const {
    std::vector<Cover> all{{wayBack, 20}, {level_.child("btnPause")->box(), 4}};
    for (const auto& clip : level_.children())
        if (clip->seen() && !clip->name().empty() &&
            (level_.child("D" + clip->name()) || (clip->box().width <= cloudSize.x && showsThing(*clip))))
            all.push_back({clip->box(), 1});
    for (const Character* other : level_.people) {
        if (const Ref clip = other == &who ? Ref() : other->figure()) all.push_back({clip->box(), 0.5});
        const Ref wish = level_.child(other->parts.bubble);
        if (wish != bubble && wish->frame() > 1) all.push_back({wish->box(), 3});
    }
    for (const Deed& deed : level_.rows.deeds)
        if (deed.who == &who && who.wants(deed.wish))
            for (const Target& target : {deed.thing, deed.to})
                for (const std::string& path : target.paths) {
                    const Box what = level_.child(path)->box();
                    if (what.width <= large) all.push_back({what, what.width <= cloudSize.x ? 4.0 : 1.0});
                }
    return all;
}

// Beside her head, where it covers no other one, nothing that she wishes for, and least of people and things.
void Bubbles::place(const Ref& bubble, const Character& who) const {
    const Ref figure = who.figure();
    if (!bubble || !figure) return;
    const Box head = headOf(*figure);
    std::vector<Box> others = headsOn(level_);
    for (const Character* other : level_.people)
        if (const Ref clip = other == &who ? Ref() : other->figure()) others.push_back(headOf(*clip));
    std::vector<Cover> covered = coveredBy(bubble, who);
    for (const Box& other : others) covered.push_back({other, 8});

    std::optional<double> least;
    // From beside her eyes outwards, and up and down: the farther, the less it seems hers.
    for (const int side : {1, -1})
        for (const double right : {0.5, 0.2, 0.75, 1.05, -0.35})
            for (const double down : {0.35, 0.5, 0.0, 0.8, 1.1, 1.4}) {
                const double away = std::abs(right - 0.5) + std::abs(down - 0.35);
                const Point tail = onStage({middleOf(head).x + side * head.width * right, head.y + head.height * down}, side);
                const double beside = side * (tail.x - middleOf(head).x) / head.width;
                if (beside < (down > 0 ? 0.45 : -0.5)) continue; // it would cover her eyes, or leave her
                const double costs = away * static_cast<double>(cloudSpots.size()) / 4 + costsOf(tail, side, head, others, covered);
                if (least && costs >= *least) continue;
                least = costs;
                const Point at = level_.fromStage(tail);
                bubble->x = at.x;
                bubble->y = at.y;
                bubble->scaleX = side;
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
