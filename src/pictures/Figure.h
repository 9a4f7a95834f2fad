#pragma once

#include <memory>

#include "pictures/PersonLook.h"
#include "pictures/Pose.h"

// What people do besides, each on her own beat.
struct Life {
    double breath = 0; // how far the chest rises
    double weight = 0; // -1: on her left foot in the picture, 1: on the right one
    double lids = 0;   // 1: shut
    Point glance;      // where the eyes go if nothing tells them where
};

// A person in a pose, who moves.
class Figure : public Picture {
public:
    struct Arm {
        const Action* action = nullptr;
        const Doing* doing = nullptr; // what it holds, if anything
        bool other = false;           // it does what the action's second hand does
        double elbow = 0;             // where it bends, chosen once for the whole movement
        bool raised = false;          // over the head or beside it, behind which it goes up
    };

    Figure(std::string words, std::shared_ptr<const Cast> cast, PersonLook look);

    const std::string& words() const override { return words_; }
    const Box& box() const override { return box_; }
    const Shapes& shapes() const override { return shapes_; }
    const Figure* figure() const override { return this; }

    const PersonLook& look() const { return look_; }
    const Build& build() const { return *build_; }
    const Arm& arm(int i) const { return arms_[i]; }

    // Who something is done to, if anybody, and where she stands.
    const Figure* other() const { return look_.doing.empty() ? nullptr : look_.doing[0].somebody.get(); }
    Matrix placeOfOther() const { return Matrix::placed(look_.doing[0].action->beside); }

    // `hers` is the pose of the other one.
    Pose pose(Beat beat, const Life& life, const Pose* hers) const;
    Shapes posed(const Pose& pose, Beat beat, const Pose* hers) const;

    // Her head with its hair, at rest, in the units of the picture.
    Box head() const;

    // Tells apart which of the drawings in its lists are seen.
    int turns(Beat beat) const;

    // On her feet or seated, and how much of the ground she takes up.
    bool stands() const { return look_.posture->shows == Posture::Shows::All && look_.posture->leans == 0; }
    double breadth() const { return build_->size * (seated() ? 94 : 78) * build_->broad; }

    bool onTheGround() const { return look_.posture->base.from == Spot::Ground; }
    bool seated() const { return look_.posture->knees.has_value(); }

private:
    Point spot(const Pose& pose, Spot spot) const;
    Point hand(int arm, const Pose& pose, Beat beat, const Pose* hers) const;
    Movement::Step moved(Beat beat) const;
    void chooseArms();
    Shapes drawnAt(Beat beat) const;

    std::string words_;
    std::shared_ptr<const Cast> cast_;
    PersonLook look_;
    const Build* build_;
    const Movement* movement_ = nullptr;
    bool attends_ = false; // nothing says where she looks
    double highest_ = 0; // of the movement: there the knees are stretched
    Pose rest_;
    Arm arms_[2];
    Box box_;
    Shapes shapes_;
};
