#pragma once

#include "pictures/Figure.h"

// Draws one moment of a person.
class FigurePainter {
public:
    // `hers` is the pose of who something is done to.
    FigurePainter(const Cast& cast, const Figure& figure, const Pose& pose, Beat beat, const Pose* hers);

    Shapes paint();

private:
    void paintBehind();
    void paintFromBehind();
    void paintLegs();
    void paintShoe(int leg);
    bool hasLegsInFront() const;
    void paintBody();
    void paintHead();
    void paintFace(std::initializer_list<std::vector<std::string> Face::*> parts);
    bool fits(const std::string& makeUp) const; // the face that she makes
    const std::string& seen(std::vector<std::string> Face::*part) const;
    void paintOther();
    void paintArms();
    void paintArm(int arm);
    void paintHand(int arm);
    void paintThing(const Doing& doing, Point hand, double side, double turned);
    void paintOn(Shapes Garment::*part, const Matrix& where);

    Matrix trunk(double width) const;
    bool isRaised(int arm) const;
    bool hangs(int arm) const;
    bool isAround(int arm) const;
    Ink colourOf(int arm) const;
    const Feature& feature(const std::string& name) const;

    const Cast& cast_;
    const Figure& figure_;
    const PersonLook& look_;
    const Build& build_;
    const Pose& pose_;
    const Beat beat_;
    const Pose* hers_;
    const Palette& colours_;
    double tall_; // legs, compared with a child's
    Matrix head_;
    Shapes shapes_;
};
