#pragma once

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "pictures/Figure.h"

// What one picture of somebody remembers from one drawing to the next.
class Role {
public:
    double lift() const { return people_[0].pose.lift; }
    Point eyes() const { return people_[0].pose.eyes; }
    // Between her feet, to the right of the registration point.
    double middle() const { return (people_[0].pose.feet[0].x + people_[0].pose.feet[1].x) / 2; }

private:
    friend class Troupe;

    struct Somebody {
        Pose pose;
        std::optional<Pose> from; // where she comes from
        bool changes = false;     // to another look
        Point glance;
        Point aim;
    };

    std::array<Somebody, 2> people_; // in a movement of two, the second one is who it is done to
    int number_ = 0;
    const Figure* figure_ = nullptr;
    long began_ = 0;
    long seen_ = -100;
    std::array<Pose, 2> drawn_;
    long drawnWhen_ = 0;
    int turns_ = 0;
    std::shared_ptr<const Shapes> shapes_;
};

// Everybody who is on the stage. They live, each on her own beat: they breathe, blink, shift their weight and look
// at what happens. When somebody is shown in another look at the same place, she moves there.
//
// Time is counted in ticks of the stage, however often it is drawn. The figures are those of a picture book, which
// keeps them.
class Troupe {
public:
    void pointerMoved(Point to, long now) { pointer_ = {to, now}; }

    // How she looks now, in a picture that appeared `age` ticks ago. `where` leads from its units to the stage.
    // As long as nobody would see a difference, the shapes are the same object.
    std::shared_ptr<const Shapes> play(Role& role, const Figure& figure, const Matrix& where, int age, long now);

private:
    struct Event {
        Point at;
        long when = -1000;
        const Person* who = nullptr;
    };
    struct Seen {
        int role;
        const Figure* figure;
        Matrix where;
        Pose pose;
        long when;
    };

    void enter(Role::Somebody& somebody, const Role& role, const Figure& figure, const Matrix& where, long now);
    static Pose onHerWay(const Role::Somebody& somebody, const Figure& figure, const Pose& there, long since);
    void note(const Role& role, const Figure& figure, const Matrix& where, const Pose& pose, long now);
    Life live(Role::Somebody& somebody, const Figure& figure, const Matrix& where, long now, long since) const;
    Point aim(const Figure& figure, const Matrix& where, const Pose& pose, long now) const;

    Event pointer_;
    Event change_; // of somebody's look
    std::vector<Seen> seen_;
    int roles_ = 0;
};
