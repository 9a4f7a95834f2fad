#include "pictures/Figure.h"

#include "pictures/FigurePainter.h"

namespace {

constexpr double childLegs = 45;
constexpr double childLeg = 38; // from where it is seen to where it ends
constexpr double behind = 2;    // so many ticks late do head, hair and skirt follow

template <class T>
const T& known(const std::map<std::string, T>& all, const std::string& name) {
    const auto found = all.find(name);
    if (found == all.end()) throw std::runtime_error("the cast does not know \"" + name + "\"");
    return found->second;
}

double sideOf(int arm) { return arm == 0 ? 1 : -1; }

Point shoulder(const Pose& pose, const Build& build, int arm) {
    return pose.shoulders + Point{sideOf(arm) * 15 * build.broad, 7};
}

// How far the step of a list has got, from 0 to 1.
double phase(double ticks, Beat beat) { return beat.step >= 0 ? 0.5 : std::fmod(beat.ticks / ticks, 1); }

// Eyes rest on a place and then dart to the next one.
Point darting(const std::vector<Point>& places, Beat beat) {
    constexpr double ticks = 12;
    if (beat.step < 0) {
        const double way = beat.ticks / ticks;
        beat.ticks = ticks * (std::floor(way) + std::max(0.0, (way - std::floor(way) - 0.8) / 0.2));
    }
    return onCurve(places, ticks, beat);
}

} // namespace

Figure::Figure(std::string words, std::shared_ptr<const Cast> cast, PersonLook look)
    : words_(std::move(words)), cast_(std::move(cast)), look_(std::move(look)),
      build_(&known(cast_->builds, look_.person->build)) {
    const Posture& posture = *look_.posture;
    const Face& face = *look_.face;
    const std::string ofAction = look_.doing.empty() ? "" : look_.doing[0].action->movement;
    std::string name = posture.movement;
    if (name.empty() && other()) name = ofAction;
    if (name.empty()) name = face.movement;
    if (name.empty()) name = ofAction;
    if (!name.empty()) movement_ = &known(cast_->movements, name);
    if (movement_)
        for (const Movement::Step& step : movement_->steps) highest_ = std::min(highest_, step.at.y);

    const double tall = build_->legs / childLegs;
    rest_.shoulders = {0, -build_->torso};
    rest_.head = {0, -build_->torso - 28 * build_->head};
    const Point base = posture.base.from == Spot::Ground
                           ? Point{0, build_->legs}
                           : spot(rest_, posture.base.from) + posture.base.offset;
    for (Point* point : {&rest_.hips, &rest_.shoulders, &rest_.head}) *point = *point - base;
    rest_.thighs = posture.knees.value_or(Point{11, 0});
    rest_.seated = posture.knees ? 1 : 0;
    rest_.legs = posture.knees ? 0 : childLeg * tall;
    if (posture.shoes == "side") { // seen from the side, one leg is behind the other
        rest_.knees = {-1, -1};
        rest_.thighs.x = 5;
    }
    rest_.skirt = {posture.skirt.x, tall * posture.skirt.y};
    rest_.leans = posture.leans;
    attends_ = look_.eyes.empty() && posture.look == 0 && !face.eyes.empty() &&
               !known(cast_->features, face.eyes[0]).moving.empty();
    chooseArms();

    std::size_t steps = std::max({posture.feet.size(), posture.draws.size(), face.eyes.size(), face.mouth.size(),
                                  face.tears.size(), look_.eyes.size()});
    for (const Arm& arm : arms_) steps = std::max(steps, arm.action->hand.size());
    for (int i = 0; i < static_cast<int>(steps); ++i) {
        const Shapes drawn = drawnAt({0, i});
        if (i == 0) shapes_ = drawn;
        box_ = box_.joined(drawn.box());
    }
    const double left = std::floor(box_.x), top = std::floor(box_.y);
    box_ = {left, top, std::ceil(box_.x + box_.width) - left, std::ceil(box_.y + box_.height) - top};
}

Shapes Figure::drawnAt(Beat beat) const {
    const Pose hers = other() ? other()->pose(beat, {}, nullptr) : Pose();
    return posed(pose(beat, {}, &hers), beat, &hers);
}

// The first gesture takes the right hand of the picture, a second one the left. A free hand does
// what goes with the posture or the face.
void Figure::chooseArms() {
    const std::string& resting = look_.posture->arms.empty() ? look_.face->arms : look_.posture->arms;
    const Action& rest = known(cast_->actions, resting.empty() ? "arms down" : resting);
    arms_[0] = {&rest};
    arms_[1] = {&rest, nullptr, !rest.other.empty()};
    if (!look_.doing.empty()) {
        const Action& first = *look_.doing[0].action;
        arms_[0] = {&first, &look_.doing[0]};
        if (!first.other.empty()) arms_[1] = {&first, nullptr, true};
    }
    if (look_.doing.size() > 1) arms_[1] = {look_.doing[1].action, &look_.doing[1]};

    const Pose hers = other() ? other()->pose({0, 0}, {}, nullptr) : Pose();
    for (int i = 0; i < 2; ++i) {
        const int steps = static_cast<int>((arms_[i].other ? arms_[i].action->other : arms_[i].action->hand).size());
        double side = 0;
        for (int step = 0; step < steps; ++step) {
            const Point to = hand(i, rest_, {0, step}, &hers);
            const Point way = to - shoulder(rest_, *build_, i);
            side += way.x * 0.5 - way.y * sideOf(i); // outwards, and a little down
            const Point up = to - rest_.head;
            const bool beside = !other() && up.y < 16 && sideOf(i) * up.x > 42;
            arms_[i].raised = arms_[i].raised || up.y < -30 || beside;
        }
        arms_[i].elbow = side < 0 ? -1 : 1;
    }
}

Point Figure::spot(const Pose& pose, Spot spot) const {
    const Matrix head = Matrix::placed(pose.head, build_->head, build_->head, pose.tilt);
    switch (spot) {
    case Spot::Ground: return {pose.hips.x, 0};
    case Spot::Hips: return pose.hips;
    case Spot::Belly: return pose.hips + (pose.shoulders - pose.hips) * (1.0 / 3);
    case Spot::Chest: return pose.shoulders + Point{0, 14};
    case Spot::Shoulders: return pose.shoulders;
    case Spot::Mouth: return head * Point{0, 14};
    case Spot::Eyes: return pose.head;
    case Spot::Crown: return head * Point{0, -34};
    }
    return {};
}

Point Figure::hand(int arm, const Pose& pose, Beat beat, const Pose* hers) const {
    const Action& action = *arms_[arm].action;
    std::vector<Point> places;
    for (const Reach& reach : arms_[arm].other ? action.other : action.hand) {
        if (reach.hers) {
            const Point there = other()->spot(*hers, reach.from) * other()->build_->size + reach.offset;
            places.push_back(placeOfOther() * there * (1 / build_->size));
        } else {
            places.push_back(spot(pose, reach.from) + Point{sideOf(arm) * reach.offset.x, reach.offset.y});
        }
    }
    return onCurve(places, action.ticks, beat);
}

// The steps of its lists are told without the movement of the body: what is tapped does not sway.
Movement::Step Figure::moved(Beat beat) const {
    return movement_ && beat.step < 0 ? movement_->at(beat) : Movement::Step{{0, highest_}};
}

Pose Figure::pose(Beat beat, const Life& life, const Pose* hers) const {
    const Posture& posture = *look_.posture;
    const Face& face = *look_.face;
    Pose pose = rest_;

    // The feet stay where they are while the hips go up and down over them; only a leap lifts them.
    const Movement::Step now = moved(beat);
    const Movement::Step before = moved(beat.earlier(behind));
    const Point late = before.at - now.at;
    Point hips = now.at;
    if (movement_ && movement_->leaps > 0) {
        pose.lift = -now.at.y;
        hips = {0, 8 * now.flat};
    } else if (onTheGround()) {
        hips.y -= highest_;
    }
    const bool calm = !movement_ && posture.shows == Posture::Shows::All && posture.leans == 0;
    if (calm) hips = hips + Point{2.2 * life.weight, 0.5 * std::abs(life.weight)};
    if (!seated()) pose.hips = pose.hips + hips;
    pose.shoulders = pose.shoulders + hips - Point{calm ? 0.8 * life.weight : 0, life.breath};
    pose.head = pose.head + hips + late * 0.3 - Point{calm ? 1.4 * life.weight : 0, 1.3 * life.breath};
    pose.tilt = now.degrees + std::clamp(late.x, -6.0, 6.0) - (calm ? 1.6 * life.weight : 0);
    pose.hair = std::clamp(2 * late.x, -9.0, 9.0) + (calm ? 0.8 * life.weight : 0);
    pose.sway = std::clamp(1.2 * late.x, -7.0, 7.0);
    pose.skirt.y *= 1 + std::clamp(0.014 * late.y, -0.08, 0.1);

    const double tall = build_->legs / childLegs;
    if (!posture.feet.empty()) {
        std::vector<Point> left, right;
        for (const auto& feet : posture.feet) {
            left.push_back(feet[0]);
            right.push_back(feet[1]);
        }
        const auto foot = [&](const std::vector<Point>& places) {
            const Point at = onCurve(places, posture.ticks, beat);
            return rest_.hips + Point{at.x * build_->broad, at.y * tall};
        };
        pose.feet = {foot(left), foot(right)};
    }

    for (int i = 0; i < 2; ++i) {
        pose.hands[i] = hand(i, pose, beat, hers);
        pose.elbows[i] = arms_[i].elbow;
        const Action& action = *arms_[i].action;
        pose.turned[i] = onCurve(action.turned, action.ticks, beat);
        if (action.circling > 0 && beat.step < 0) pose.turned[i] = std::fmod(8 * beat.ticks, 360);
    }

    pose.eyes = attends_ ? life.glance : look_.eyes.empty() ? Point{posture.look, 0} : darting(look_.eyes, beat);
    pose.lids = life.lids;
    if (face.mouth.size() > 1) pose.mouth = 0.76 + 0.24 * std::sin(3.14159265358979323846 * phase(face.ticks, beat));
    if (face.tears.size() > 1) pose.tears = phase(face.ticks, beat) - 0.5;
    return pose;
}

Box Figure::head() const {
    const double size = build_->head;
    const Box head{rest_.head.x - 38 * size, rest_.head.y - 42 * size, 76 * size, 76 * size};
    return Matrix::placed({}, build_->size, build_->size, rest_.leans) * head;
}

int Figure::turns(Beat beat) const {
    int all = 0;
    for (const auto* list : {&look_.face->eyes, &look_.face->brows, &look_.face->mouth, &look_.face->tears})
        all = 8 * all + turn(list->size(), look_.face->ticks, beat);
    all = 8 * all + turn(look_.posture->draws.size(), look_.posture->ticks, beat);
    return other() ? 4096 * all + other()->turns(beat) : all;
}

Shapes Figure::posed(const Pose& pose, Beat beat, const Pose* hers) const {
    return FigurePainter(*cast_, *this, pose, beat, hers).paint();
}
