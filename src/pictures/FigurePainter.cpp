#include "pictures/FigurePainter.h"

#include <stdexcept>

namespace {

constexpr double childTorso = 30;
constexpr double childLegs = 45;
constexpr double armWidth = 11;
constexpr double handRadius = 6.5;
constexpr double legWidth = 13;

template <class T>
const T& known(const std::map<std::string, T>& all, const std::string& name) {
    const auto found = all.find(name);
    if (found == all.end()) throw std::runtime_error("the cast does not know \"" + name + "\"");
    return found->second;
}

} // namespace

FigurePainter::FigurePainter(const Cast& cast, const Look& look, Moment moment)
    : cast_(cast), look_(look), build_(known(cast.builds, look.person->build)),
      hair_(*look.hair), moment_(moment), torso_(build_.torso + moment.breathesIn),
      tall_(build_.legs / childLegs), head_{0, -torso_ - 28 * build_.head} {}

Sketch FigurePainter::paint() {
    const Posture& posture = *look_.posture;
    if (posture.shows != Posture::Shows::Head) chooseArms();
    if (look_.back) paintArms();
    else paintBehind();
    paintBody();
    if (posture.shows != Posture::Shows::Head)
        for (const Arm& arm : arms_)
            if (isRaised(arm)) paintArm(arm);
    paintHead();
    paintOther();
    if (look_.back) paintFromBehind();
    else paintArms();
    if (!posture.draws.empty()) sketch_.add(known(cast_.features, now(posture.draws)).still, {});

    Point base = place(posture.base);
    if (!posture.rise.empty()) base.y += now(posture.rise);
    Sketch figure;
    figure.add(sketch_,
               Matrix::placed({}, build_.size, build_.size, posture.leans) * Matrix::placed({-base.x, -base.y}));
    return figure;
}

// Of the places on a body that a hand or the registration point can be told from.
Point FigurePainter::place(const Reach& reach, double side) const {
    if (const Doing* doing = reach.hers ? shared() : nullptr) {
        const FigurePainter other(cast_, *doing->somebody, moment_);
        const Build& build = other.build_;
        const Point base = other.place(doing->somebody->posture->base);
        const Point there = other.place({reach.from, {}});
        return placeOfOther() * Point{(there.x - base.x) * build.size + reach.offset.x,
                                      (there.y - base.y) * build.size + reach.offset.y};
    }
    const double face = build_.head;
    double y = 0;
    if (reach.from == "ground") y = build_.legs;
    else if (reach.from == "belly") y = -torso_ / 3;
    else if (reach.from == "chest") y = -torso_ + 14;
    else if (reach.from == "shoulders") y = -torso_;
    else if (reach.from == "mouth") y = head_.y + 14 * face;
    else if (reach.from == "eyes") y = head_.y;
    else if (reach.from == "crown") y = head_.y - 34 * face;
    else if (reach.from != "hips") throw std::runtime_error("a body has no \"" + reach.from + "\"");
    return {side * reach.offset.x, y + reach.offset.y};
}

// What is done to somebody else.
const Doing* FigurePainter::shared() const {
    return !look_.doing.empty() && look_.doing[0].somebody ? &look_.doing[0] : nullptr;
}

// From stage units round the registration point of the other one.
Matrix FigurePainter::placeOfOther() const {
    const Point base = place(look_.posture->base);
    const Point beside = shared()->action->beside;
    return Matrix::placed({base.x + beside.x / build_.size, base.y + beside.y / build_.size}, 1 / build_.size,
                          1 / build_.size);
}

void FigurePainter::paintOther() {
    if (const Doing* doing = shared()) sketch_.add(FigurePainter(cast_, *doing->somebody, moment_).paint(), placeOfOther());
}

// The first gesture takes the right hand of the picture, a second one the left. A free hand does
// what goes with the posture or the face.
void FigurePainter::chooseArms() {
    const Doing* first = look_.doing.empty() ? nullptr : &look_.doing[0];
    const Doing* second = look_.doing.size() > 1 ? &look_.doing[1] : nullptr;
    arms_[0] = {1, first, first ? now(first->action->hand) : restingHand(false), {}};
    if (second) arms_[1] = {-1, second, now(second->action->hand), {}};
    else if (first && !first->action->other.empty()) arms_[1] = {-1, nullptr, now(first->action->other), {}};
    else arms_[1] = {-1, nullptr, restingHand(true), {}};
    for (Arm& arm : arms_) arm.hand = place(arm.reach, arm.side);
}

Reach FigurePainter::restingHand(bool second) const {
    std::string name = look_.posture->arms;
    if (name.empty()) name = look_.face->arms;
    const Action& action = known(cast_.actions, name.empty() ? "arms down" : name);
    return now(second && !action.other.empty() ? action.other : action.hand);
}

const std::string& FigurePainter::colour(const std::string& name) const { return known(look_.person->colours, name); }

Colours FigurePainter::coloursOf(const Worn& worn) const {
    Colours colours = look_.person->colours;
    if (worn.colour.empty()) return colours;
    const auto& [main, light, dark] = known(cast_.colours, worn.colour);
    colours["main"] = main;
    colours["light"] = light;
    colours["dark"] = dark;
    return colours;
}

void FigurePainter::paintOn(Fragment Garment::*part, const Matrix& where) {
    for (const Worn& worn : look_.wears)
        if (!(worn.garment->*part).shapes.empty()) sketch_.add(worn.garment->*part, coloursOf(worn), where);
}

void FigurePainter::paintBehind() {
    if (look_.posture->shows != Posture::Shows::Head)
        paintOn(&Garment::behind,
                Matrix::placed({0, -torso_}, build_.broad, (torso_ + build_.legs) / (childTorso + childLegs)));
    sketch_.add(hair_.back, look_.person->colours, Matrix::placed(head_, build_.head, build_.head));
}

void FigurePainter::paintFromBehind() {
    const Matrix head = Matrix::placed(head_, build_.head, build_.head);
    paintBehind();
    if (!hair_.bald) sketch_.add(known(cast_.features, "hair from behind").still, look_.person->colours, head);
    for (const Worn& worn : look_.wears)
        if (worn.garment->place == "head") sketch_.add(worn.garment->head, coloursOf(worn), head);
}

void FigurePainter::paintLegs() {
    const Posture& posture = *look_.posture;
    const auto& feet = now(posture.feet);
    for (int i = 0; i < 2; ++i) {
        const double side = i == 0 ? -1 : 1;
        const Point foot{feet[i].x * build_.broad, feet[i].y * tall_};
        const Point hip = posture.knees.value_or(Point{11, 0});
        const double length = posture.knees ? 0 : 38 * tall_;
        const Limb leg = Limb::bent({side * hip.x * build_.broad, hip.y}, foot, length, {side, -0.2});
        sketch_.add(leg, legWidth, colour("skin"));
        std::string shoe = colour("skin");
        for (const Worn& worn : look_.wears) {
            const Garment& garment = *worn.garment;
            const Colours colours = coloursOf(worn);
            if (garment.trousers > 0) sketch_.add(leg.part(0, garment.trousers), legWidth + 4, colours.at("main"));
            if (garment.boots > 0) sketch_.add(leg.part(1 - garment.boots, 1), legWidth + 2, colours.at("main"));
            if (garment.shoes) shoe = colours.at("main");
        }
        if (posture.shoes == "soles") sketch_.ellipse({foot.x + side * 4, foot.y}, 8, 13, side * 12, shoe);
        else if (posture.shoes == "hidden") continue;
        else if (posture.shoes == "side") sketch_.ellipse({foot.x + 5, foot.y + 1}, 13, 7, 0, shoe);
        else sketch_.ellipse({foot.x + side * 4, foot.y}, 12.5, 7, 0, shoe);
    }
}

void FigurePainter::paintBody() {
    const Posture& posture = *look_.posture;
    if (posture.shows == Posture::Shows::Head) return;
    if (posture.shows == Posture::Shows::All) {
        const Matrix hips = Matrix::placed({}, build_.broad * posture.skirt.x, tall_ * posture.skirt.y);
        if (!posture.knees) paintLegs();
        paintOn(&Garment::skirt, hips);
        if (posture.knees) paintLegs();
    }
    const Matrix shoulders = Matrix::placed({0, -torso_}, build_.broad, torso_ / childTorso);
    paintOn(&Garment::top, shoulders);
    paintOn(&Garment::hips, Matrix::placed({}, build_.broad, tall_));
    if (!look_.back) paintOn(&Garment::neck, Matrix::placed({0, -torso_ + 4}, build_.broad * 1.1, build_.broad * 1.1));
}

void FigurePainter::paintHead() {
    const Matrix head = Matrix::placed(head_, build_.head, build_.head);
    const Colours& colours = look_.person->colours;
    sketch_.add(known(cast_.features, look_.back ? "head from behind" : "head").still, colours, head);
    if (!look_.back) {
        paintFace({&Face::eyes, &Face::mouth});
        sketch_.add(hair_.front, colours, head);
        paintFace({&Face::brows, &Face::tears});
        paintOn(&Garment::head, head);
    }
}

void FigurePainter::paintFace(std::initializer_list<std::vector<std::string> Face::*> parts) {
    const Face& face = *look_.face;
    const Point eyes = look_.eyes.empty() ? Point{face.look.x + look_.posture->look, face.look.y} : now(look_.eyes);
    const Matrix head = Matrix::placed(head_, build_.head, build_.head);
    const Matrix turned = head * Matrix::placed({eyes.x * 4, eyes.y * 2.5});
    const Colours& colours = look_.person->colours;
    const auto paint = [&](const std::string& name) {
        const Feature& feature = known(cast_.features, name);
        sketch_.add(feature.still, colours, turned);
        if (!feature.moving.shapes.empty())
            sketch_.add(feature.moving, colours, turned * Matrix::placed({eyes.x * 2, eyes.y * 1.8}));
    };
    for (const auto part : parts)
        if (!(face.*part).empty()) paint(moment_.blinks && part == &Face::eyes ? "blink" : now(face.*part));
}

// Raised over the head, an arm goes up behind it.
bool FigurePainter::isRaised(const Arm& arm) const { return arm.hand.y < head_.y - 30; }

// Before the face, arm and hand would not be seen in its own colour.
const std::string& FigurePainter::colourOf(const Arm& arm) const {
    const bool overFace = std::abs(arm.hand.x) < 32 && arm.hand.y < head_.y + 31 && !isRaised(arm);
    return colour(overFace ? "near" : "skin");
}

void FigurePainter::paintArms() {
    if (look_.posture->shows == Posture::Shows::Head) return;
    const Doing* both = arms_[0].doing && !arms_[0].doing->action->other.empty() ? arms_[0].doing : nullptr;
    const Point between{(arms_[0].hand.x + arms_[1].hand.x) / 2, (arms_[0].hand.y + arms_[1].hand.y) / 2};
    if (both && both->action->under) paintThing(*both, between, 1);
    for (const Arm& arm : arms_)
        if (!isRaised(arm)) paintArm(arm);
    if (both && !both->action->under) paintThing(*both, between, 1);
    for (const Arm& arm : arms_) {
        if (arm.doing && arm.doing != both) paintThing(*arm.doing, arm.hand, arm.side);
        paintHand(arm);
    }
}

void FigurePainter::paintArm(const Arm& arm) {
    const Point shoulder{arm.side * 15 * build_.broad, -torso_ + 7};
    const Limb limb = Limb::bent(shoulder, arm.hand, build_.arms, {arm.side, 0.5});
    sketch_.add(limb, armWidth, colourOf(arm));
    for (const Worn& worn : look_.wears) {
        const Garment& garment = *worn.garment;
        if (garment.sleeves > 0) sketch_.add(limb.part(0, garment.sleeves), armWidth + 3, coloursOf(worn).at("main"));
        if (garment.gloves > 0) sketch_.add(limb.part(1 - garment.gloves, 1), armWidth + 1, coloursOf(worn).at("main"));
        if (garment.wrist) sketch_.add(limb.part(0.82, 0.86), armWidth + 1, coloursOf(worn).at("main"));
    }
}

void FigurePainter::paintHand(const Arm& arm) {
    if (arm.doing && arm.doing->action->finger && !arm.doing->thing) {
        const Point tip{arm.hand.x + arm.side * arm.doing->action->finger->x,
                        arm.hand.y + arm.doing->action->finger->y};
        sketch_.add(Limb{arm.hand, arm.hand, tip}, 5, colourOf(arm));
    }
    std::string colour = colourOf(arm);
    for (const Worn& worn : look_.wears)
        if (worn.garment->gloves > 0) colour = coloursOf(worn).at("main");
    sketch_.ellipse(arm.hand, handRadius, handRadius, 0, colour);
}

void FigurePainter::paintThing(const Doing& doing, Point hand, double side) {
    const Action& action = *doing.action;
    if (!doing.thing) {
        if (!action.draws.empty())
            sketch_.add(known(cast_.features, action.draws).still, {}, Matrix::placed(hand, side, 1));
        return;
    }
    const Box& box = doing.thing->box();
    const double longer = std::max(box.width, box.height) / build_.size;
    const bool person = cast_.person(doing.name);
    const double size = person ? action.size * (0.7 + tall_ / 2) : action.size;
    const double scale = std::clamp(longer, size * 0.6, size) / longer / build_.size;
    double turned = action.turned.empty() ? 0 : now(action.turned);
    std::array<double, 3> grip{0.5, 0.5, 0};
    Point at{hand.x + side * action.at.x, hand.y + action.at.y};
    if (person && hand.y > head_.y + 31) {
        at.y = head_.y + 27;  // the head just below the chin of who carries
        grip[1] = 0;
    } else if (action.grips) {
        const bool tall = box.height > 1.25 * box.width;
        const auto known = cast_.grips.find(doing.name);
        grip = known != cast_.grips.end() ? known->second : std::array<double, 3>{0.5, tall ? 0.85 : 0.7, 0};
        turned += grip[2];
    }
    const SvgDrawing drawing = readSvg(doing.thing->svg(0));
    const auto paint = [&](Point where) {
        sketch_.add(drawing, Matrix::placed(where, scale * side, scale, side * turned) *
                                 Matrix::placed({-box.x - box.width * grip[0], -box.y - box.height * grip[1]}));
    };
    if (action.circling == 0) paint(at);
    for (int i = 0; i < action.circling; ++i)
        paint(Matrix::placed(at, 1, 1, turned + 360.0 * i / action.circling) * Point{0, -1.4 * size});
}
