#include "pictures/FigurePainter.h"

#include <cmath>
#include <numbers>
#include <set>
#include <stdexcept>

namespace {

constexpr double childTorso = 30;
constexpr double childLegs = 45;
constexpr double armWidth = 11;
constexpr double handRadius = 6.5;
constexpr double legWidth = 13;

double sideOf(int arm) { return arm == 0 ? 1 : -1; }

} // namespace

FigurePainter::FigurePainter(const Cast& cast, const Figure& figure, const Pose& pose, Beat beat, const Pose* hers)
    : cast_(cast), figure_(figure), look_(figure.look()), build_(figure.build()), pose_(pose), beat_(beat), hers_(hers),
      colours_(look_.person->colours), tall_(build_.legs / childLegs),
      head_(Matrix::placed(pose.head, build_.head, build_.head, pose.tilt)) {}

Shapes FigurePainter::paint() {
    const Posture& posture = *look_.posture;
    const bool hasArms = posture.shows != Posture::Shows::Head;
    if (!look_.back) paintBehind();
    else if (hasArms) paintArms();
    paintBody();
    paintHead();
    if (isAround(0)) paintArm(0);
    paintOther();
    if (look_.back) paintFromBehind();
    else if (hasArms) paintArms();
    if (!posture.draws.empty())
        shapes_.add(feature(posture.draws[turn(posture.draws.size(), posture.ticks, beat_)]).still,
                    Matrix::placed(pose_.hips));

    Shapes all;
    all.add(shapes_, Matrix::placed({0, -pose_.lift * build_.size}, build_.size, build_.size, pose_.leans));
    return all;
}

const Feature& FigurePainter::feature(const std::string& name) const {
    const auto found = cast_.features.find(name);
    if (found == cast_.features.end()) throw std::runtime_error("the cast does not know \"" + name + "\"");
    return found->second;
}

void FigurePainter::paintOn(Shapes Garment::*part, const Matrix& where) {
    for (const Worn& worn : look_.wears) shapes_.add(worn.garment->*part, where, worn.colours);
}

// From the shoulders, where a child's hips are 30 below them.
Matrix FigurePainter::trunk(double width) const {
    const Point down = (pose_.hips - pose_.shoulders) * (1 / childTorso);
    return {width, 0, down.x, down.y, pose_.shoulders.x, pose_.shoulders.y};
}

void FigurePainter::paintBehind() {
    const bool isAlone = look_.posture->shows == Posture::Shows::Head;
    if (!isAlone) {
        Matrix back = trunk(build_.broad);
        back.c += pose_.sway / childLegs;
        back.d = (build_.torso + build_.legs) / (childTorso + childLegs);
        paintOn(&Garment::behind, back);
    }
    const Hair& hair = *look_.hair;
    shapes_.add(isAlone && !hair.alone.empty() ? hair.alone : hair.back,
                head_ * Matrix::placed({0, -20}, 1, 1, pose_.hair) * Matrix::placed({0, 20}), colours_);
}

void FigurePainter::paintFromBehind() {
    paintBehind();
    if (!look_.hair->bald) {
        shapes_.add(look_.hair->front, head_, colours_); // its curls and spikes stick out
        shapes_.add(feature("hair from behind").still, head_, colours_);
    }
    for (const Worn& worn : look_.wears)
        if (worn.garment->place == "head") shapes_.add(worn.garment->head, head_, worn.colours);
}

void FigurePainter::paintLegs() {
    for (int i = 0; i < 2; ++i) {
        const Point thigh = pose_.hips + Point{(i == 0 ? -1 : 1) * pose_.thighs.x * build_.broad, pose_.thighs.y};
        const Limb leg = Limb::bent(thigh, pose_.feet[i], pose_.legs, pose_.knees[i]);
        shapes_.add(leg, legWidth, colours_[Dye::Skin]);
        for (const Worn& worn : look_.wears) {
            const Garment& garment = *worn.garment;
            const Ink main = worn.colours[Dye::Main];
            if (garment.trousers > 0) shapes_.add(leg.part(0, garment.trousers), legWidth + 4, main);
            if (garment.boots > 0) shapes_.add(leg.part(1 - garment.boots, 1), legWidth + 2, main);
        }
        paintShoe(i);
    }
}

void FigurePainter::paintShoe(int leg) {
    const std::string& shoes = look_.posture->shoes;
    const double side = leg == 0 ? -1 : 1;
    const Point foot = pose_.feet[leg];
    Ink colour = colours_[Dye::Skin];
    for (const Worn& worn : look_.wears)
        if (worn.garment->shoes) colour = worn.colours[Dye::Main];
    const bool soles = shoes == "soles" && pose_.seated > 0.5;
    if (soles) shapes_.ellipse({}, 8, 13);
    else if (shoes == "hidden") return;
    else if (shoes == "side") shapes_.ellipse({}, 13, 7);
    else shapes_.ellipse({}, 12.5, 7);
    shapes_.paint({.fill = colour}, shoes == "side" ? Matrix::placed(foot + Point{5, 1})
                                                    : Matrix::placed(foot + Point{side * 4, 0}, 1, 1, soles ? side * 12 : 0));
}

// Those that come towards us lie over the clothes, but under a long skirt; who kneels has them under any.
bool FigurePainter::hasLegsInFront() const {
    if (pose_.seated <= 0.5 || look_.posture->shoes == "hidden") return false;
    return std::ranges::none_of(look_.wears, [](const Worn& worn) { return worn.garment->overLegs; });
}

void FigurePainter::paintBody() {
    const Posture& posture = *look_.posture;
    if (posture.shows == Posture::Shows::Head) return;
    if (posture.shows == Posture::Shows::All) {
        const bool legsInFront = hasLegsInFront();
        if (!legsInFront) paintLegs();
        paintOn(&Garment::skirt, {build_.broad * pose_.skirt.x, 0, pose_.sway / childTorso, pose_.skirt.y, pose_.hips.x,
                                  pose_.hips.y});
        if (legsInFront) paintLegs();
        else if (posture.shoes == "soles") {
            paintShoe(0);
            paintShoe(1);
        }
    }
    shapes_.add(feature("trunk").still, trunk(build_.broad), colours_);
    paintOn(&Garment::top, trunk(build_.broad));
    paintOn(&Garment::hips, {build_.broad, 0, pose_.sway / childLegs, tall_, pose_.hips.x, pose_.hips.y});
    for (int i = 0; i < 2; ++i) {
        if (hangs(i) || isRaised(i)) paintArm(i);
        if (hangs(i)) paintHand(i);
    }
    if (look_.back) return;
    const double broad = build_.broad * 1.1;
    paintOn(&Garment::neck, Matrix::placed(pose_.shoulders + Point{0, 4}, broad, broad));
}

void FigurePainter::paintHead() {
    shapes_.add(feature(look_.back ? "head from behind" : "head").still, head_, colours_);
    if (look_.back) return;
    paintFace({&Face::eyes, &Face::mouth});
    const Matrix turned = head_ * Matrix::placed({pose_.eyes.x * 4, pose_.eyes.y * 2.5});
    static const std::set<std::string> places{"lips", "lip line", "smear", "lashes", "lids", "eye lines"};
    const auto isMakeUp = [&](const Worn& worn) { return places.contains(worn.garment->place); };
    for (const Worn& worn : look_.wears)
        if (isMakeUp(worn) && fits(worn.garment->place)) shapes_.add(worn.garment->head, turned, worn.colours);
    shapes_.add(look_.hair->front, head_, colours_);
    paintFace({&Face::brows, &Face::tears});
    for (const Worn& worn : look_.wears)
        if (!isMakeUp(worn)) shapes_.add(worn.garment->head, head_, worn.colours);
}

// Lashes and lines go round open eyes, and lipstick on a mouth that is shut and content.
bool FigurePainter::fits(const std::string& makeUp) const {
    static const std::set<std::string> shut{"smile", "little", "flat"};
    if (makeUp == "lashes" || makeUp == "eye lines") return !feature(seen(&Face::eyes)).moving.empty();
    return (makeUp != "lips" && makeUp != "lip line") || shut.contains(seen(&Face::mouth));
}

// Of the drawings that a part of the face changes between.
const std::string& FigurePainter::seen(std::vector<std::string> Face::*part) const {
    const std::vector<std::string>& all = look_.face->*part;
    return all[turn(all.size(), look_.face->ticks, beat_)];
}

void FigurePainter::paintFace(std::initializer_list<std::vector<std::string> Face::*> parts) {
    const Face& face = *look_.face;
    const Point eyes = pose_.eyes;
    const Matrix turned = head_ * Matrix::placed({eyes.x * 4, eyes.y * 2.5});
    for (const auto part : parts) {
        if ((face.*part).empty()) continue;
        std::string name = seen(part);
        Matrix where = turned;
        if (part == &Face::mouth) where = where * Matrix::placed({0, 13}, 1, pose_.mouth) * Matrix::placed({0, -13});
        if (part == &Face::tears) where = where * Matrix::placed({0, 4 * pose_.tears});
        if (part == &Face::eyes && pose_.lids > 0.5 && !feature(name).moving.empty()) name = "blink";
        shapes_.add(feature(name).still, where, colours_);
        shapes_.add(feature(name).moving, where * Matrix::placed({eyes.x * 2, eyes.y * 1.8}), colours_);
    }
}

void FigurePainter::paintOther() {
    if (const Figure* other = figure_.other())
        shapes_.add(other->posed(*hers_, beat_, nullptr),
                    Matrix::placed({}, 1 / build_.size, 1 / build_.size) * figure_.placeOfOther());
}

// Over the head or beside it, an arm goes up round and behind it, also while it is still on its way there.
bool FigurePainter::isRaised(int arm) const {
    return figure_.arm(arm).raised && pose_.hands[arm].y < pose_.shoulders.y;
}

// At her side, under what she wears round her neck.
bool FigurePainter::hangs(int arm) const {
    const Point hand = pose_.hands[arm] - pose_.shoulders;
    return !look_.back && !figure_.other() && sideOf(arm) * hand.x > 20 && hand.y > 10;
}

// Behind the back of the other one, where only the hand is seen.
bool FigurePainter::isAround(int arm) const { return arm == 0 && figure_.other() && figure_.arm(0).action->around; }

// Before the face, arm and hand would not be seen in its own colour.
Ink FigurePainter::colourOf(int arm) const {
    const Point away = pose_.hands[arm] - pose_.head;
    const double near = isRaised(arm) ? 0 : std::clamp((42 - std::hypot(away.x, away.y)) / 10, 0.0, 1.0);
    return mix(colours_[Dye::Skin], colours_[Dye::Near], near);
}

void FigurePainter::paintArms() {
    const Doing* first = figure_.arm(0).doing;
    const Doing* both = first && figure_.arm(1).action == first->action ? first : nullptr;
    const Point between = (pose_.hands[0] + pose_.hands[1]) * 0.5;
    if (both && both->action->under) paintThing(*both, between, 1, pose_.turned[0]);
    for (int i = 0; i < 2; ++i)
        if (!isRaised(i) && !isAround(i) && !hangs(i)) paintArm(i);
    if (both && !both->action->under) paintThing(*both, both->somebody ? pose_.hands[0] : between, 1, pose_.turned[0]);
    for (int i = 0; i < 2; ++i) {
        const Doing* doing = figure_.arm(i).doing;
        if (doing && doing != both) paintThing(*doing, pose_.hands[i], sideOf(i), pose_.turned[i]);
        if (doing || !hangs(i)) paintHand(i);
    }
}

void FigurePainter::paintArm(int arm) {
    const Point shoulder = pose_.shoulders + Point{sideOf(arm) * 15 * build_.broad, 7};
    const Point reach = pose_.hands[arm] - shoulder;
    const double roundHead = isRaised(arm) ? 1.4 * std::abs(reach.y) : 0;
    const Limb limb = Limb::bent(shoulder, pose_.hands[arm], std::max(build_.arms, roundHead), pose_.elbows[arm]);
    shapes_.add(limb, armWidth, colourOf(arm));
    for (const Worn& worn : look_.wears) {
        const Garment& garment = *worn.garment;
        if (garment.sleeves > 0) shapes_.add(limb.part(0, garment.sleeves), armWidth + 3, worn.colours[Dye::Main]);
        if (garment.gloves > 0) shapes_.add(limb.part(1 - garment.gloves, 1), armWidth + 1, worn.colours[Dye::Main]);
        if (arm == 0) continue;
        const Point wrist = limb.at(0.84);
        const Point way = limb.to - limb.at(0.7);
        shapes_.add(garment.wrist, Matrix::placed(wrist, 1, 1, std::atan2(-way.x, way.y) * 180 / std::numbers::pi), worn.colours);
    }
}

void FigurePainter::paintHand(int arm) {
    const Point hand = pose_.hands[arm];
    const Doing* doing = figure_.arm(arm).doing;
    if (doing && doing->action->finger && !doing->thing) {
        const Point tip = hand + Point{sideOf(arm) * doing->action->finger->x, doing->action->finger->y};
        shapes_.add(Limb{hand, hand, tip}, 5, colourOf(arm));
    }
    Ink colour = colourOf(arm);
    for (const Worn& worn : look_.wears)
        if (worn.garment->gloves > 0) colour = worn.colours[Dye::Main];
    shapes_.ellipse(hand, handRadius, handRadius);
    shapes_.paint({.fill = colour});
}

void FigurePainter::paintThing(const Doing& doing, Point hand, double side, double turned) {
    const Action& action = *doing.action;
    if (!doing.thing) {
        if (!action.draws.empty()) shapes_.add(feature(action.draws).still, Matrix::placed(hand, side, 1));
        return;
    }
    const Box& box = doing.thing->box();
    const double longer = std::max(box.width, box.height) / build_.size;
    const double scale = std::clamp(longer, action.size * 0.6, action.size) / longer / build_.size;
    std::array<double, 3> grip{0.5, 0.5, 0};
    if (action.grips) {
        const bool tall = box.height > 1.25 * box.width;
        const auto known = cast_.grips.find(doing.name);
        grip = known != cast_.grips.end() ? known->second : std::array<double, 3>{0.5, tall ? 0.85 : 0.7, 0};
        turned += grip[2];
    }
    const auto paint = [&](Point where) {
        shapes_.add(doing.thing->shapes(),
                    Matrix::placed(where, scale * side, scale, side * turned) *
                        Matrix::placed({-box.x - box.width * grip[0], -box.y - box.height * grip[1]}));
    };
    const Point at = hand + Point{side * action.at.x, action.at.y};
    if (action.circling == 0) paint(at);
    for (int i = 0; i < action.circling; ++i)
        paint(Matrix::placed(at, 1, 1, turned + 360.0 * i / action.circling) * Point{0, -1.4 * action.size});
}
