#pragma once

#include <string>
#include <vector>

#include "pictures/Geometry.h"
#include "stage/Ref.h"

class Character;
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

private:
    void point(const Character* who, const std::string& wish, const Ref& at, const std::string& movement);

    Level& level_;
    std::vector<Ref> zones_; // that take the pointer now
    Point restsAt_;
    int rests_ = 0; // ticks since the last press
    bool away_ = false;
};
