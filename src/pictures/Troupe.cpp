/*
 * Works out the pose of one or two people per tick and makes new shapes only when the change would
 * show. Each call of play goes from live, which sets breath, lids and glance, through the figure's
 * pose and onHerWay to note, which records her in seen_. A role that starts afresh looks in seen_
 * for the same person nearby and moves on from her pose. The pointer and the last change of look
 * are shared, so that others turn their eyes there.
 */
#include "pictures/Troupe.h"

#include <functional>

namespace {

constexpr double pi = 3.14159265358979323846;
constexpr long gone = 3;      // ticks after which who was not drawn has left
constexpr double near = 40;   // stage units that somebody crosses on her way from look to look
constexpr long attention = 50; // ticks
constexpr double small = 0.95; // of her usual size: then nobody sees whether she moves in every tick or every other

// How far she has got, tick by tick: a little too far, and back. Meanwhile the knees dip.
constexpr std::array way{0.16, 0.5, 0.86, 1.07, 1.04};
constexpr std::array dip{2.0, 4.5, 4.0, 1.5, 0.0};

// Spreads the bits, so that neighbouring numbers give unrelated results. Overflow simply wraps, as
// the number is unsigned.
unsigned mixed(unsigned number) {
    number = (number ^ 61) ^ (number >> 16);
    number *= 9;
    number ^= number >> 4;
    number *= 0x27d4eb2d;
    return number ^ (number >> 15);
}

// A sine with a period of `ticks`; `own` shifts its start, so that people do not move in step.
double wave(long now, double ticks, unsigned own) { return std::sin(2 * pi * (static_cast<double>(now) / ticks + own % 97 / 97.0)); }

// Now and then, and sometimes twice.
double blink(long now, unsigned own) {
    // With own = 0 a round has 62 ticks and the lids are shut in its ticks 0 to 2. In about one
    // round of four they shut again in ticks 7 to 9; `count` stays the same for a whole round, and
    // so does that choice.
    const long ticks = 62 + own % 41;
    const long count = (now + own % 1000) / ticks;
    const long at = (now + own % 1000) % ticks;
    const bool twice = mixed(own + static_cast<unsigned>(count)) % 4 == 0;
    return at < 3 || (twice && at >= 7 && at < 10) ? 1 : 0;
}

double distance(Point a, Point b) { return std::hypot(a.x - b.x, a.y - b.y); }

} // namespace

std::shared_ptr<const Shapes> Troupe::play(Role& role, const Figure& figure, const Matrix& where, int age, long now) {
    const double scale = std::sqrt(std::abs(where.area()));
    const long pace = scale < small ? 2 : 1;
    // A second call in the same tick gets the same shapes, and a small figure keeps them for the
    // next tick too. Another figure or a clock that went back is worked out at once.
    if (role.shapes_ && now - role.seen_ < pace && now >= role.seen_ && role.figure_ == &figure) return role.shapes_;
    const Figure* figures[] = {&figure, figure.other()};
    const Matrix places[] = {where, figure.other() ? where * figure.placeOfOther() : where};
    const int count = figures[1] ? 2 : 1;

    // The initial seen_ of -100 makes a new role start here as well. Old entries must go before
    // enter searches them, or somebody could come from a picture that has left.
    if (now - role.seen_ > gone || now < role.seen_) {
        role.began_ = now;
        if (role.number_ == 0) role.number_ = ++roles_;
        std::erase_if(seen_, [now](const Seen& seen) { return now - seen.when > gone || seen.when > now; });
        for (int i = 0; i < count; ++i) enter(role.people_[i], role, *figures[i], places[i], now);
    }
    const long since = now - role.began_;
    const Beat beat{static_cast<double>(age)};
    // Backwards, because the first one's pose is worked out from the pose the second one has in
    // this tick.
    for (int i = count - 1; i >= 0; --i) {
        Role::Somebody& somebody = role.people_[i];
        const Life life = live(somebody, *figures[i], places[i], now, role.seen_ < 0 ? 1 : now - role.seen_);
        somebody.pose = onHerWay(somebody, *figures[i], figures[i]->pose(beat, life, &role.people_[1].pose), since);
        note(role, *figures[i], places[i], somebody.pose, now);
    }

    const int turns = figure.turns(beat);
    // Compared with the poses last drawn, not with those of the last tick, so that slow movements
    // add up until they show.
    const bool same = role.shapes_ && role.figure_ == &figure && role.turns_ == turns &&
                      role.people_[0].pose.like(role.drawn_[0], scale, now - role.drawnWhen_) &&
                      (count == 1 || role.people_[1].pose.like(role.drawn_[1], scale, now - role.drawnWhen_));
    if (!same) {
        // A new object instead of a changed one: whoever still holds the old shapes keeps them as
        // they were.
        role.shapes_ = std::make_shared<Shapes>(figure.posed(role.people_[0].pose, beat, &role.people_[1].pose));
        role.drawn_ = {role.people_[0].pose, role.people_[1].pose};
        role.drawnWhen_ = now;
        role.turns_ = turns;
    }
    role.figure_ = &figure;
    role.seen_ = now;
    return role.shapes_;
}

// The pose between where she comes from and where she will be.
Pose Troupe::onHerWay(const Role::Somebody& somebody, const Figure& figure, const Pose& there, long since) {
    // `since` is an index into way and dip, which have five entries each; from tick 5 on she is
    // simply there.
    if (!somebody.from || since >= static_cast<long>(way.size())) return there;
    Pose pose = mix(*somebody.from, there, way[since]);
    // The eyes do not take part in the mixing, and the lids are shut for the first two ticks of a
    // change of look.
    pose.eyes = there.eyes;
    pose.lids = somebody.changes && since < 2 ? 1 : there.lids;
    if (somebody.changes && figure.onTheGround())
        for (Point* point : {&pose.hips, &pose.shoulders, &pose.head, &pose.hands[0], &pose.hands[1]})
            point->y += dip[since];
    return pose;
}

// Whoever has just been here in another picture goes on from there.
void Troupe::enter(Role::Somebody& somebody, const Role& role, const Figure& figure, const Matrix& where, long now) {
    somebody.from.reset();
    const Point place = where * Point{};
    const auto before = std::find_if(seen_.begin(), seen_.end(), [&](const Seen& seen) {
        // A ratio of areas: 0.95 to 1.05 allows about 2.5 percent in length either way.
        const double size = seen.where.area() / where.area();
        return seen.role != role.number_ && seen.figure->look().person == figure.look().person && size > 0.95 && size < 1.05 &&
               distance(seen.where * Point{}, place) <= near;
    });
    somebody.changes = before == seen_.end() || before->figure != &figure;
    if (somebody.changes) change_ = {place, now, figure.look().person};
    if (before == seen_.end()) return;
    // The pose is the same one, seen from where she is now.
    const Point moved = where.inverse() * (before->where * Point{}) * (1 / figure.build().size);
    Pose from = before->pose;
    for (Point* point : {&from.hips, &from.shoulders, &from.head, &from.feet[0], &from.feet[1], &from.hands[0],
                         &from.hands[1]})
        *point = *point + moved;
    somebody.from = from;
}

void Troupe::note(const Role& role, const Figure& figure, const Matrix& where, const Pose& pose, long now) {
    // One entry for each role and person, overwritten in every tick that is worked out, so that
    // enter finds the latest pose.
    const auto known = std::find_if(seen_.begin(), seen_.end(), [&](const Seen& seen) {
        return seen.role == role.number_ && seen.figure->look().person == figure.look().person;
    });
    const Seen seen{role.number_, &figure, where, pose, now};
    if (known == seen_.end()) seen_.push_back(seen);
    else *known = seen;
}

Life Troupe::live(Role::Somebody& somebody, const Figure& figure, const Matrix& where, long now, long since) const {
    // Made from her looks and not from the role, so she keeps her rhythm when she appears in
    // another picture.
    const unsigned own = mixed(figure.look().person->colours[Dye::Skin] ^ figure.look().person->colours[Dye::Hair] * 31 ^
                               static_cast<unsigned>(std::hash<std::string>()(figure.look().person->wears)));
    const Point wish = aim(figure, where, somebody.pose, now);
    // Smaller changes of the wish are ignored, so the eyes do not tremble after the pointer. The
    // glance then leaves 0.4 of the way per tick: after two ticks 0.16 is left, whether they came
    // in one call or in two.
    if (distance(wish, somebody.aim) > 0.2) somebody.aim = wish;
    somebody.glance = somebody.glance + (somebody.aim - somebody.glance) * (1 - std::pow(0.4, since));
    return {.breath = 0.5 + 0.5 * wave(now, 64 + own % 23, own),
            .weight = std::tanh(2.5 * wave(now, 230 + own % 71, own / 7)),
            .lids = blink(now, own),
            .glance = somebody.glance};
}

// To the pointer when it moves, else to whoever has just changed, else here and there.
Point Troupe::aim(const Figure& figure, const Matrix& where, const Pose& pose, long now) const {
    // The pointer comes first, so it wins while both are recent. Nobody looks at her own change.
    for (const Event& event : {pointer_, change_}) {
        if (now - event.when > attention || event.who == figure.look().person) continue;
        const Point away = where.inverse() * event.at - pose.head * figure.build().size;
        // The glance is full at 150 units from her head; 75 to the right give 0.5.
        return {std::clamp(away.x / 150, -1.0, 1.0), std::clamp(away.y / 150, -0.8, 0.8)};
    }
    constexpr std::array<Point, 8> about{{{0, 0}, {0.6, 0}, {0, 0}, {-0.6, 0.1}, {0, 0}, {0.4, -0.4}, {0, 0.3}, {-0.5, -0.3}}};
    const unsigned own = mixed(figure.look().person->colours[Dye::Hair]);
    // The choice holds for 45 to 74 ticks, depending on the person, before another one is drawn.
    return about[mixed(own + static_cast<unsigned>((now + own % 60) / (45 + own % 30))) % about.size()];
}
