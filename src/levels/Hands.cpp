#include "levels/Hands.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "levels/Heads.h"
#include "levels/Level.h"

namespace {

constexpr double handSize = 80;
constexpr double sameSpot = 12; // who it points at breathes
constexpr double offStage = -500;

bool isZone(const Clip& clip) { return dynamic_cast<ZoneGraphic*>(clip.graphic()); }

// Her own bubble says already that it is for her.
bool isForWisher(const Deed& deed, const People& wishers) {
    return deed.to.paths.empty() && !deed.to.people.empty() &&
           std::find(wishers.begin(), wishers.end(), &deed.to.people.first()) != wishers.end();
}

// It covers no face, and is seen at the edges, too: rather its sleeve is cut off than a face hidden.
void turn(Clip& hand, Point at, const std::vector<Box>& heads) {
    std::optional<double> least;
    for (const int y : {1, -1}) {
        for (const int x : {1, -1}) {
            const Box area{x > 0 ? at.x : at.x - handSize, y > 0 ? at.y : at.y - handSize, handSize, handSize};
            double covers = handSize * handSize - overlap(area, stageBox);
            for (const Box& head : heads) covers += 2 * overlap(area, head);
            if (least && covers >= *least) continue;
            least = covers;
            hand.scaleX = x;
            hand.scaleY = y;
        }
    }
}

} // namespace

// Shows what can be touched next: its zone takes the pointer, at no other time, so that zones never cover anything;
// and a hand points at it where the row says so.
void Hands::guide() {
    for (const Ref& zone : zones_) zone->taps = {false, false};
    zones_.clear();
    for (const Character* who : level_.people) level_.child(who->parts.hand)->visible = false;
    if (!level_.picking.canPick || level_.isResting() || level_.picking.carried.isFlying()) return;
    const auto open = [this](const std::vector<Ref>& clips) {
        for (const Ref& clip : clips) {
            if (!clip || !isZone(*clip)) continue;
            clip->taps = {true, false};
            zones_.push_back(clip);
        }
    };
    const bool isFree = level_.picking.carried.isEmpty();
    for (const Rub& row : level_.rows.rubs) {
        if (!level_.rows.isOpen(row)) continue;
        const bool isReady = level_.picking.carried.people().empty() && row.thing == level_.picking.carried.thing();
        if (!isReady && !isFree) continue;
        const std::vector<Ref> clips = level_.rows.clipsOf(isReady ? row.over : Target(row.thing));
        open(clips);
        if (!clips.empty()) point(row.who, row.wish, clips.front(), isReady ? "rubs" : "taps");
    }
    for (const Deed& deed : level_.rows.deeds) {
        if (!(isFree || level_.rows.isFor(deed)) || !level_.rows.isOpen(deed)) continue;
        const bool taps = isFree && deed.thing.empty();
        const std::vector<Ref> clips = level_.rows.clipsOf(isFree && !taps ? deed.thing : deed.to);
        if (isFree) open(clips);
        if (!isFree && !clips.empty() && std::ranges::all_of(clips, [](const Ref& clip) { return !clip || clip->box().empty(); }))
            level_.mistake("nothing can be put at \"" + deed.to.path() + "\" where it shows nothing; a zone will do");
        const bool helps = isFree ? deed.hint == Hint::Thing
                                  : deed.hint != Hint::None && !isForWisher(deed, level_.rows.wishersOf(deed));
        if (helps && !clips.empty())
            point(deed.who, deed.wish, clips.front(), "taps");
    }
}

// Her hint hand helps with one thing at a time; for a step on the way, that of whoever has the wish.
void Hands::point(const Character* who, const std::string& wish, const Ref& at, const std::string& movement) {
    if (rests_ < *level_.rules.helpsAfter) return;
    if (!who) {
        const auto wishes = [&](const Character* one) { return wish.empty() ? one->isWaiting() : one->wants(wish); };
        const auto found = std::find_if(level_.people.begin(), level_.people.end(), wishes);
        who = found == level_.people.end() ? level_.people.front() : *found;
    }
    const Ref hand = level_.child(who->parts.hand);
    const Box box = at->box();
    if (!hand || hand->visible || box.empty()) return;
    if (!hand->at(movement)) hand->Clip::go(movement);
    Point middle{box.x + box.width / 2, box.y + box.height / 2};
    std::vector<Box> heads;
    addHeads(*at, heads);
    if (!heads.empty()) middle.y = (heads.front().y + heads.front().height + box.y + box.height) / 2; // on her body
    // No small thing is hidden behind it.
    const bool isSmall = std::max(box.width, box.height) < handSize;
    const double aside = isSmall ? std::min(box.width, box.height) / 4 : 0;
    const auto place = [&] { return level_.fromStage(middle + Point{hand->scaleX, hand->scaleY} * aside); };
    const Point moved = place() - Point{hand->x, hand->y};
    if (std::hypot(moved.x, moved.y) > sameSpot) turn(*hand, middle, headsOn(level_));
    hand->x = place().x;
    hand->y = place().y;
    hand->visible = true;
}

// The glove follows a mouse while nothing is carried. After a good deed it is away until the mouse has moved on, so
// that nothing covers what follows.
void Hands::place() {
    ++rests_;
    const Ref hand = level_.child("bigHand");
    const Point at = stage().pointer();
    if (at != restsAt_) away_ = false;
    const Point here = level_.fromStage(at);
    hand->x = here.x;
    hand->y = here.y;
    hand->visible = level_.picking.carried.isEmpty() && !stage().finger && !away_;
    if (hand) stage().showPointer(false);
    // A drop in the corner of the sound buttons does not switch them.
    level_.child("soundPannel")->taps.takes = !level_.picking.carried.isEmpty();
}

void Hands::rest() {
    away_ = true;
    restsAt_ = stage().pointer();
}

void Hands::hide() { level_.child("bigHand")->x = offStage; }
