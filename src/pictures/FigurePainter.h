#pragma once

#include "pictures/Look.h"
#include "pictures/Sketch.h"

// Draws one moment of a person. The hips lie at (0, 0) until the end, when the figure gets its size
// and its registration point.
class FigurePainter {
public:
    struct Moment {
        int step = 0;
        bool breathesIn = false;
        bool blinks = false;
    };

    FigurePainter(const Cast& cast, const Look& look, Moment moment);

    Sketch paint();

private:
    struct Arm {
        double side = 1;  // 1: on the right of the picture
        const Doing* doing = nullptr;
        Reach reach;
        Point hand;
    };

    Point place(const Reach& reach, double side = 1) const;
    const Doing* shared() const;
    Matrix placeOfOther() const;
    void paintOther();
    void chooseArms();
    Reach restingHand(bool second) const;

    void paintBehind();
    void paintFromBehind();
    void paintLegs();
    void paintBody();
    void paintHead();
    void paintFace(std::initializer_list<std::vector<std::string> Face::*> parts);
    void paintArms();
    void paintArm(const Arm& arm);
    void paintHand(const Arm& arm);
    bool isRaised(const Arm& arm) const;
    const std::string& colourOf(const Arm& arm) const;
    void paintThing(const Doing& doing, Point hand, double side);
    void paintOn(Fragment Garment::*part, const Matrix& where);

    Colours coloursOf(const Worn& worn) const;
    const std::string& colour(const std::string& name) const;

    template <class T>
    const T& now(const std::vector<T>& steps) const {
        return steps[moment_.step % steps.size()];
    }

    const Cast& cast_;
    const Look& look_;
    const Build& build_;
    const Hair& hair_;
    Moment moment_;
    double torso_ = 0;
    double tall_ = 1;  // legs, compared with a child's
    Point head_;
    Arm arms_[2];
    Sketch sketch_;
};
