#include "levels/Hands.h"

#include <algorithm>
#include <optional>

#include "levels/Level.h"
#include "levels/Moods.h"
#include "levels/Seen.h"

namespace {

constexpr double handSize = 80;
constexpr double offStage = -500;
constexpr int atALoss = 150; // ticks with something in the hand

bool isZone(const Clip& clip) { return dynamic_cast<ZoneGraphic*>(clip.graphic()); }

// Her own bubble says already that it is for her, as most players see; an expected wish has none.
bool isWisher(const Clip& at, const People& wishers) {
    const auto isAt = [&](const Character* who) { return who->isWaiting() && who->figure().shared().get() == &at; };
    return std::ranges::any_of(wishers, isAt);
}

void addButtons(const Clip& clip, std::vector<Box>& all) {
    if (!clip.seen()) return;
    if (clip.button) all.push_back(clip.box());
    for (const auto& child : clip.children()) addButtons(*child, all);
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
        if (!level_.rows.isOpen(deed)) continue;
        const bool isReady = level_.rows.isFor(deed);
        const std::vector<Ref> clips = level_.rows.clipsOf(isReady || deed.thing.empty() ? deed.to : deed.thing);
        if (!isReady) open(clips); // also while something else is carried: who taps it wants that instead
        if (!isReady && !isFree) continue;
        const auto there = std::ranges::find_if(clips, [](const Ref& clip) { return !clip->box().empty(); });
        if (!isFree && !clips.empty() && there == clips.end())
            level_.mistake("nothing can be put at \"" + deed.to.path() + "\" where it shows nothing; a zone will do");
        if (there != clips.end() && helps(deed, **there)) point(deed.who, deed.wish, *there, "taps");
    }
    std::erase_if(aims_, [this](const auto& aim) { return !level_.child(aim.first)->visible; });
}

Ref Hands::meant(Point at) const {
    for (const auto& [name, aim] : aims_)
        if (const Ref hand = level_.child(name); hand->visible && hand->box().holds(at)) return aim.at;
    return {};
}

// Whether it says more than a bubble does, or the thing itself, which may glow. Who is worried has waited in vain.
bool Hands::helps(const Deed& deed, const Clip& at) const {
    const Hint hint = deed.hint.value_or(*level_.rules.hint);
    const bool isAway = level_.picking.carried.isEmpty() && !at.seen();
    if (hint == Hint::None || isAway) return false;
    const People wishers = level_.rows.wishersOf(deed);
    if (!level_.picking.carried.isEmpty()) return !isWisher(at, wishers) || rests_ > atALoss;
    const auto needsIt = [&](const Character* who) { return who->isWaiting() ? isWorried(who->look()) : !at.glow; };
    return hint == Hint::Thing || std::ranges::any_of(wishers, needsIt);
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
    const auto isShown = [&](const auto& aim) { return aim.second.at == at && level_.child(aim.first)->visible; };
    if (!hand || hand->visible || box.empty() || std::ranges::any_of(aims_, isShown)) return; // one hand is enough
    if (!hand->at(movement)) hand->go(movement);
    Aim& aim = aims_[who->parts.hand];
    if (aim.at != at) {
        aim = {}; // it is not in its own way
        aim = aimAt(at);
    }
    const Point tip = level_.fromStage({box.x + box.width * aim.tip.x, box.y + box.height * aim.tip.y});
    hand->x = tip.x;
    hand->y = tip.y;
    hand->scaleX = aim.side.x;
    hand->scaleY = aim.side.y;
    hand->visible = true;
}

// Where a tap means what it points at. It covers no face, no button and no other hand, and is seen at the edges, too:
// rather its sleeve is cut off than a face hidden.
Hands::Aim Hands::aimAt(const Ref& at) const {
    const Box box = at->box();
    std::vector<Box> free = headsOn(level_);
    free.push_back(wayBack);
    if (const Clip* frame = level_.child("btnPause")->parent()) addButtons(*frame, free);
    for (const auto& [name, aim] : aims_)
        if (aim.at) free.push_back(level_.child(name)->box());
    const auto hasIt = [&](const Ref& clip) { // a zone over somebody means what she has
        return isZone(*at) && overlap(clip->box(), box) > box.width * box.height / 2 &&
               std::ranges::any_of(level_.people, [&](const Character* who) { return who->figure() == clip; });
    };
    std::vector<Box> things; // rather not those either: a pet has a face, too
    for (const auto& clip : level_.children())
        if (clip != at && !clip->name().empty() && clip->seen() && !isZone(*clip) && clip->box().width < 2 * handSize &&
            !hasIt(clip))
            things.push_back(clip->box());
    std::vector<Point> tips;
    std::vector<Box> heads;
    addHeads(*at, heads);
    if (!heads.empty()) tips.push_back({0.5, ((heads.front().y + heads.front().height - box.y) / box.height + 1) / 2}); // her body
    // Where she will stand or sit, or the spot around which a zone lies; else the best one.
    const Point place = at->toStage() * Point{};
    if (!at->seen() || (isZone(*at) && place.x > box.x && place.y > box.y))
        tips = {{(place.x - box.x) / box.width, std::min(0.9, (place.y - box.y) / box.height)}};
    else
        for (const double y : {0.5, 0.75, 0.25})
            for (const double x : {0.5, 0.25, 0.75}) tips.push_back({x, y});
    const double aside = std::max(box.width, box.height) < handSize ? 0.15 : 0; // no small thing is hidden behind it
    const auto isMeant = [&](Point tip) {
        const Clip* there = &*stage().targetAt(tip);
        while (there && there != &*at) there = there->parent();
        return there || !level_.picking.carried.isEmpty();
    };
    Aim best;
    std::optional<double> least;
    for (std::size_t i = 0; i < tips.size(); ++i)
        for (const Point side : {Point{1, 1}, {-1, 1}, {1, -1}, {-1, -1}}) {
            const Point share = i == 0 ? tips[i] + side * aside : tips[i];
            const Point tip{box.x + box.width * share.x, box.y + box.height * share.y};
            const Box area{side.x > 0 ? tip.x : tip.x - handSize, side.y > 0 ? tip.y : tip.y - handSize, handSize, handSize};
            double covers = 2 * (handSize * handSize - overlap(area, stageBox)) + static_cast<double>(i) * handSize;
            for (const Box& one : free) covers += 3 * overlap(area, one);
            for (const Box& one : things) covers += overlap(area, one) / 2;
            if (!isMeant(tip)) covers += 4 * handSize * handSize;
            if (least && covers >= *least) continue;
            least = covers;
            best = {at, share, side};
        }
    return best;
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

void Hands::hurry() { rests_ = *level_.rules.helpsAfter; }

void Hands::hide() { level_.child("bigHand")->x = offStage; }
