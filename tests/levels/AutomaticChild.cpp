#include "AutomaticChild.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "levels/Seen.h"

namespace {

constexpr int glance = 4;       // ticks from one look or press to the next
constexpr int longest = 30'000; // ticks; no level lasts so long
constexpr double finger = 44;   // what is smaller is hard to hit

Point middleOf(const Box& box) { return {box.x + box.width / 2, box.y + box.height / 2}; }

} // namespace

Level* AutomaticChild::level() { return game_.level() ? dynamic_cast<Level*>(&*game_.level()) : nullptr; }

bool AutomaticChild::play() {
    if (!playUntil("levelUp 15")) return !game_.level() && !game_.episode().child(game_.episode().rules.clip(ScreenKind::Lose)); // a scene without a pop-up
    game_.tick(40); // until the stars stand
    press("levelUp.scoreBox.btnNext");
    return !game_.level();
}

bool AutomaticChild::playUntil(const std::string& what) {
    for (int ticks = 0; Level* now = level(); ticks += glance) {
        if (ticks > longest) {
            complaints_.insert("the level never ends");
            return false;
        }
        if (game_.sees(what)) return true;
        act(*now);
        game_.tick(glance);
    }
    return false;
}

void AutomaticChild::act(Level& level) {
    if (game_.sees("taskUp 15")) return press("taskUp.btnNextTS");
    if (level.picking.carried.isFlying() || level.isOver || level.popUps.isTask) return;
    if (hasTime) level.clock = LevelClock(99);
    if (static_cast<int>(whim_.below(10)) < mischief) return pressAnywhere();
    const bool hasTaken = !carried_ && !level.picking.carried.isEmpty();
    carried_ = !level.picking.carried.isEmpty();
    if (hasTaken && static_cast<int>(whim_.below(10)) < clumsiness) return fumble();
    if ((followsHands && follow(level)) || (givesToWisher && give(level))) return;
    std::vector<Chance> chances = look(level);
    if (chances.empty()) {
        rests_ = 0;
        if (!level.picking.carried.isEmpty() && !level.picking.carried.keeps()) return pressAnywhere(); // it is of no use
        if (plays)
            plays();
        else
            level.help();
        return;
    }
    const bool carries = !level.picking.carried.isEmpty();
    if (!carries && (rests_ += glance) < wait) return;
    // With something in its hand it stays with its wish, if it can.
    std::vector<Chance> same = chances;
    std::erase_if(same, [&](const Chance& chance) { return chance.wish != wish_; });
    const Chance next = whim_.draw(carries && !same.empty() ? same : chances);
    wish_ = next.wish;
    if (done_.empty() || done_.back() != wish_) done_.push_back(wish_);
    rests_ = 0;
    if (next.rubs) return rub(next.clip);
    const std::vector<Point> at = spots(level, next);
    if (!at.empty()) press(at.front());
}

std::vector<AutomaticChild::Chance> AutomaticChild::look(Level& level) {
    std::vector<Chance> all;
    const bool carries = !level.picking.carried.isEmpty();
    std::map<std::string, std::string> away; // what can not be taken now, by wish: another one may do
    const auto add = [&](const Character* who, const std::string& wish, const Target& target, bool rubs = false) {
        for (const Ref& clip : level.rows.clipsOf(target)) {
            if (!clip) continue;
            const std::string name = (who ? who->name() + ": " : "") + wish;
            if (!carries && (!clip->seen() || clip->box().empty())) {
                away[name] = clip->name();
                continue;
            }
            all.push_back({name, target, clip, rubs});
            if (!carries && !rubs) judge(level, all.back());
        }
    };
    for (const Deed& deed : level.rows.deeds) {
        if (!level.rows.isOpen(deed) || !(carries ? level.rows.isFor(deed) : level.picking.canPick)) continue;
        if (deed.who && !carries) judgeBubble(level, *deed.who, deed);
        add(deed.who, deed.wish, carries || deed.thing.empty() ? deed.to : deed.thing);
    }
    for (const Rub& row : level.rows.rubs) {
        if (!level.rows.isOpen(row) || !level.picking.canPick || (carries && level.picking.carried.name() != row.thing)) continue;
        const bool rubs = level.picking.carried.name() == row.thing;
        add(row.who, row.wish, rubs ? row.over : Target(row.thing), rubs);
    }
    for (const auto& [wish, thing] : away)
        if (std::none_of(all.begin(), all.end(), [&](const Chance& chance) { return chance.wish == wish; }))
            complaints_.insert(thing + " is not there (" + wish + ")");
    return all;
}

// What is to be taken or tapped is on the stage, large enough, and not covered by more than half.
void AutomaticChild::judge(Level& level, const Chance& chance) {
    const Ref& clip = chance.clip;
    if (!judged_.insert(chance.wish + " " + clip->name() + " " + clip->label()).second) return;
    const Box box = clip->box();
    const auto complain = [&](const std::string& what) {
        complaints_.insert(clip->name() + " " + clip->label() + " " + what + " (" + chance.wish + ")");
    };
    if (std::min(box.width, box.height) < finger) complain("is too small");
    if (box.x < -1 || box.y < -1 || box.x + box.width > stageBox.width + 1 || box.y + box.height > stageBox.height + 1)
        complain("is not all on the stage");
    if (spots(level, chance).size() < 13) complain("is covered");
}

// Of 25 spots all over a clip those where a press means it, the middle first. What is put down may lie anywhere on it.
std::vector<Point> AutomaticChild::spots(Level& level, const Chance& chance) {
    std::vector<Point> all;
    const Box box = chance.clip->box();
    const auto isMeant = [&](Point at) {
        for (Clip* clip = &*game_.stage.targetAt(at); clip && clip != &level; clip = clip->parent())
            if (level.rows.means(clip->shared_from_this(), chance.what)) return true;
        return !level.picking.carried.isEmpty();
    };
    for (const double down : {0.5, 0.7, 0.3, 0.9, 0.1})
        for (const double right : {0.5, 0.7, 0.3, 0.9, 0.1}) {
            const Point at{box.x + box.width * right, box.y + box.height * down};
            if (stageBox.holds(at) && at.y >= frameHeight && !wayBack.holds(at) && isMeant(at)) all.push_back(at);
        }
    return all;
}

// What is wished for is seen, and so are the faces of all and what the wish is about.
void AutomaticChild::judgeBubble(Level& level, const Character& who, const Deed& deed) {
    const Ref bubble = level.child(who.parts.bubble);
    if (!bubble->at("canAct") || !judged_.insert("bubble " + who.name() + " " + deed.wish + who.look()).second) return;
    const Box box = bubble->box();
    const Point middle{box.x + box.width / 2, box.y + box.height * (bubble->scaleY < 0 ? 0.62 : 0.38)};
    const auto covers = [&](const Box& what, double most) { // the cloud is round
        int hidden = 0;
        for (int i = 0; i < 100; ++i)
            hidden += std::hypot((what.x + what.width * (i % 10 + 0.5) / 10 - middle.x) / 62,
                                 (what.y + what.height * (i / 10 + 0.5) / 10 - middle.y) / 48) < 1;
        return hidden > most * 100;
    };
    const auto complain = [&](const std::string& what) {
        complaints_.insert("the bubble " + deed.wish + " of " + who.name() + " " + what);
    };
    if (middle.y - 48 < frameHeight - 6 || covers(wayBack, 0.02) || box.x < -2 || box.x + box.width > 802)
        complain("lies under the frame");
    std::vector<Box> heads;
    for (const auto& clip : level.children())
        if (!clip->name().starts_with("bubble") && clip->box().x >= 0) addHeads(*clip, heads);
    for (const Box& head : heads)
        if (covers({head.x + head.width * 0.2, head.y + head.height * 0.35, head.width * 0.6, head.height * 0.6}, 0.2))
            complain("covers a face at " + std::to_string(std::lround(head.x)) + " " + std::to_string(std::lround(head.y)));
    for (const Target& target : {deed.thing, deed.to})
        for (const std::string& path : target.paths)
            if (const Ref clip = level.child(path); clip && covers(clip->box(), 0.3)) complain("covers " + path);
}

// Where a finger finds this clip and nothing before it.
std::vector<Point> AutomaticChild::seenSpots(const Clip& clip) {
    std::vector<Point> all;
    const Box box = clip.box();
    for (int i = 0; i < 25; ++i) {
        const Point at{box.x + box.width * (0.1 + 0.2 * (i % 5)), box.y + box.height * (0.1 + 0.2 * (i / 5))};
        const Clip* there = stageBox.holds(at) && at.y >= frameHeight ? &*game_.stage.targetAt(at) : nullptr;
        while (there && there != &clip) there = there->parent();
        if (there) all.push_back(at);
    }
    return all;
}

// Whoever is seen and wishes for what it has in its hand has to take it.
bool AutomaticChild::give(Level& level) {
    if (!level.picking.carried.people().empty() || !*level.rules.wisherTakes) return false;
    for (const Deed& deed : level.rows.deeds) {
        if (!deed.who || !deed.who->figure() || !level.rows.isFor(deed) || !level.rows.isOpen(deed)) continue;
        std::vector<Point> body = seenSpots(*deed.who->figure());
        if (body.empty() || deed.who->figure()->holds(tookAt_)) continue; // she wants to be rid of it
        const std::string wish = deed.wish, what = level.picking.carried.name() + " is refused by " + deed.who->name() + " (" + wish + ")";
        const Character& who = *deed.who;
        const int points = game_.episode().progress.score;
        done_.push_back(who.name() + ": " + wish);
        game_.tick(8); // so that it is no double tap
        press(whim_.draw(body));
        game_.tick(12); // until it has flown on
        if (this->level() == &level && who.wants(wish) && game_.episode().progress.score == points) complaints_.insert(what);
        return true;
    }
    return false;
}

// What a tap may change at once.
std::string AutomaticChild::sight(const Clip& clip) {
    std::string all;
    for (const auto& child : clip.children())
        if (child->visible && !child->name().starts_with("hand"))
            all += child->name() + std::to_string(child->frame()) + (child->playing() ? "p " : " ") + sight(*child);
    return all;
}

// A hand that says "tap here" is right.
bool AutomaticChild::follow(Level& level) {
    constexpr int glimpse = 10; // ticks, so that it is no double tap
    for (const char* name : {"hand1", "hand2"}) {
        const Ref hand = level.child(name);
        if (!hand->visible || !hand->at("taps")) continue;
        if (game_.stage.now() - pressed_ < glimpse) return true;
        const std::string before = sight(level) + level.picking.carried.name();
        const Point at = whim_.below(2) ? hand->place() : middleOf(hand->box()); // or at the hand itself
        press(at);
        if (this->level() == &level && sight(level) + level.picking.carried.name() == before)
            complaints_.insert("a hand points at " + std::to_string(std::lround(at.x)) + " " + std::to_string(std::lround(at.y)) +
                               ", where a tap does nothing after " + (done_.empty() ? "nothing" : done_.back()));
        return true;
    }
    return false;
}

// It drops what it has just taken anywhere, puts it back, or goes away with it.
void AutomaticChild::fumble() {
    switch (whim_.below(3)) {
    case 0: return pressAnywhere();
    case 1: game_.tick(10); return press(tookAt_);
    default: return pause();
    }
}

void AutomaticChild::press(const std::string& path) { press(middleOf(game_.level()->child(path)->box())); }

void AutomaticChild::press(Point at) {
    while (game_.stage.rests()) game_.tick(); // just after a change of screen no tap counts
    if (!carried_) tookAt_ = at;
    pressed_ = game_.stage.now();
    if (!game_.stage.finger) game_.move(at);
    game_.down(at);
    game_.up(at);
    if (!tapsTwice) return;
    game_.tick(3);
    game_.down(at);
    game_.up(at);
}

void AutomaticChild::draw(const std::vector<Point>& way) {
    constexpr int steps = 5; // from point to point
    if (!game_.stage.finger) game_.move(way.front());
    game_.down(way.front());
    for (std::size_t i = 1; i < way.size(); ++i)
        for (int step = 1; step <= steps; ++step) {
            const double part = static_cast<double>(step) / steps;
            game_.move({way[i - 1].x + (way[i].x - way[i - 1].x) * part, way[i - 1].y + (way[i].y - way[i - 1].y) * part});
        }
    game_.up(way.back());
}

// To and fro, or with a tap.
void AutomaticChild::rub(const Ref& clip) {
    const Box box = clip->box();
    const Point middle = middleOf(box);
    if (whim_.below(2)) return press(middle);
    draw({{box.x + box.width * 0.2, middle.y}, {box.x + box.width * 0.8, middle.y}, middle});
}

void AutomaticChild::pressAnywhere() {
    const Point at{static_cast<double>(whim_.below(800)), static_cast<double>(whim_.below(480))};
    if (wayBack.holds(at)) return;
    press(at);
    if (game_.episode().visit.paused) resume();
}

void AutomaticChild::pause() {
    press("btnPause");
    if (game_.episode().visit.paused) resume();
}

void AutomaticChild::resume() {
    game_.tick(whim_.below(50));
    game_.tap(game_.episode().name() + "." + game_.episode().rules.clip(ScreenKind::Pause) + ".btnPlay");
}
