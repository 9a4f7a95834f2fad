#include "levels/Rows.h"

#include <algorithm>

#include "levels/Level.h"

bool Rows::keeps(const Pick& pick) const { return pick.keeps.value_or(*level_.rules.keeps); }

People Rows::wishersOf(const Deed& deed) const {
    if (deed.who) return deed.who;
    std::vector<Character*> all;
    for (Character* who : level_.people)
        if (who->isReady(deed.wish)) all.push_back(who);
    return all;
}

bool Rows::isAsked(const Character* who, const std::string& wish) const {
    if (who) return who->isReady(wish);
    return wish.empty() ||
           std::any_of(level_.people.begin(), level_.people.end(), [&](const Character* one) { return one->isReady(wish); });
}

bool Rows::isOpen(const Deed& deed) const {
    if (!isAsked(deed.who, deed.wish) || (deed.when && !deed.when())) return false;
    if (deed.thing.people.empty()) return true;
    const Character& who = deed.thing.people.first();
    if (!who.isHere() && !level_.picking.isCarried(who)) return false;
    // Where somebody sits there is no room.
    const auto isTaken = [&](const std::string& place) {
        return std::any_of(level_.people.begin(), level_.people.end(), [&](const Character* other) { return other->isAt(place); });
    };
    return deed.to.paths.empty() || !std::all_of(deed.to.paths.begin(), deed.to.paths.end(), isTaken);
}

bool Rows::isOpen(const Rub& rub) const { return isAsked(rub.who, rub.wish) && (!rub.when || rub.when()); }

bool Rows::isTap(const Character& who, const std::string& wish) const {
    const auto isHers = [&](const Deed& deed) { return deed.wish == wish && (!deed.who || deed.who == &who); };
    const auto taps = [&](const Deed& deed) { return !isHers(deed) || (deed.thing.empty() && deed.hint.value_or(*level_.rules.hint) != Hint::None); };
    return std::ranges::any_of(deeds, isHers) && std::ranges::all_of(deeds, taps);
}

bool Rows::isRub(const Character& who, const std::string& wish) const {
    const auto isHers = [&](const Rub& rub) { return rub.wish == wish && (!rub.who || rub.who == &who); };
    return std::ranges::any_of(rubs, [&](const Rub& rub) { return isHers(rub) && !rub.thing.empty(); });
}

// Where she settles by herself: a seat that has a look for her, or a clip that has been hidden until she comes.
bool Rows::isPlaceOf(const std::string& path, const Character& who) const {
    const Ref clip = level_.child(path);
    if (!clip) return false;
    return clip->has("empty") ? clip->has(who.parts.seat) : clip->has("normal") && !clip->visible;
}

bool Rows::isNamed(const std::string& thing) const {
    return std::any_of(deeds.begin(), deeds.end(), [&](const Deed& deed) { return deed.thing.name() == thing && isOpen(deed); }) ||
           std::any_of(rubs.begin(), rubs.end(), [&](const Rub& rub) { return rub.thing == thing && isOpen(rub); });
}

bool Rows::isFor(const Deed& deed) const {
    if (level_.picking.carried.isEmpty() || level_.picking.carried.isFlying()) return false;
    if (!deed.thing.people.empty()) return level_.picking.isCarried(deed.thing.people.first());
    return !deed.thing.path().empty() && deed.thing.name() == level_.picking.carried.thing();
}

bool Rows::isFor(const Character& who) const {
    return std::any_of(deeds.begin(), deeds.end(), [&](const Deed& deed) {
        const People wishers = isFor(deed) && isOpen(deed) ? wishersOf(deed) : nobody;
        return std::find(wishers.begin(), wishers.end(), &who) != wishers.end();
    });
}

std::vector<Ref> Rows::clipsOf(const Target& target) const {
    std::vector<Ref> all;
    for (const std::string& path : target.paths) all.push_back(level_.find(path));
    for (const Character* who : target.people)
        if (const Ref figure = who->figure()) all.push_back(figure);
    return all;
}

// Whether a press on this clip means the target; who sits on a seat is meant by the seat, too.
bool Rows::means(const Ref& clip, const Target& target) const {
    const auto isHers = [&](const Character* who) { return who->isHere() && (clip == who->figure() || clip == who->place()); };
    return std::any_of(target.people.begin(), target.people.end(), isHers) ||
           std::any_of(target.paths.begin(), target.paths.end(), [&](const std::string& path) { return clip == level_.child(path); });
}

// The first row whose condition holds; none if the thing has no row.
std::optional<Pick> Rows::pickRowOf(const std::string& thing) const {
    for (const Pick& row : picks)
        if (row.thing == thing && (!row.when || row.when())) return row;
    return {};
}

// How this thing can be taken now; not at all if it is none. What has a drag twin is a thing, but for people: they are
// taken only for a wish.
std::optional<Pick> Rows::pickOf(const std::string& thing) const {
    if (thing.empty()) return {};
    std::optional<Pick> pick = pickRowOf(thing);
    if (!pick && std::any_of(picks.begin(), picks.end(), [&](const Pick& row) { return row.thing == thing; })) return {};
    if (!pick) pick = Pick{.thing = thing};
    const bool isPerson = std::any_of(level_.people.begin(), level_.people.end(),
                                      [&](const Character* who) { return who->parts.twin == pick->twin; });
    const bool isEarly = !keeps(*pick) && pick->early.value_or(*level_.rules.early);
    if (isPerson || (!isEarly && !isNamed(thing))) return {};
    if (!level_.child(pick->twin)) {
        if (isNamed(thing)) level_.mistake("there is no \"" + pick->twin + "\" to carry \"" + thing + "\"");
        return {};
    }
    return pick;
}
