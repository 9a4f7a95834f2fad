#pragma once

#include <map>
#include <string>
#include <vector>

#include "pictures/Geometry.h"
#include "stage/Ref.h"

class Character;
class Clip;
struct Deed;
class Level;

// The hands that help, and the glove that follows a mouse.
class Hands {
public:
    explicit Hands(Level& level) : level_(level) {}

    void guide();
    void place();
    void rest(); // until the mouse has moved on
    void hide();
    void wait() { rests_ = 0; } // the player knows what to do
    void hurry();               // or does not
    Ref meant(Point at) const;  // what a hand that lies there points at: who taps the hand means this

private:
    // Where a hand points, and from which side.
    struct Aim {
        Ref at;
        Point tip = {0.5, 0.5}; // as a share of its box, since people breathe
        Point side = {1, 1};
    };

    Aim aimAt(const Ref& at) const;
    bool helps(const Deed& deed, const Clip& at) const;
    void point(const Character* who, const std::string& wish, const Ref& at, const std::string& movement);

    Level& level_;
    std::vector<Ref> zones_;          // that take the pointer now
    std::map<std::string, Aim> aims_; // of the hands that are seen, by their names
    Point restsAt_;
    int rests_ = 0; // ticks since the last press
    bool away_ = false;
};
