#pragma once

#include <memory>
#include <string>
#include <vector>

#include "levels/People.h"
#include "levels/Pick.h"
#include "pictures/Geometry.h"
#include "stage/Ref.h"
#include "stage/Tween.h"

class Clip;

// What the player has on the pointer: the drag twin of a thing, or those of people side by side. One press takes it,
// the next one puts it down.
class Carrying {
public:
    explicit Carrying(Clip& level) : level_(level) {}

    bool isEmpty() const { return twins_.empty(); }
    bool isFlying() const { return !flight_.empty(); }
    bool keeps() const { return keeps_; }
    // The name of the thing; "" if it is people.
    const std::string& thing() const { return thing_; }
    const People& people() const { return people_; }
    std::string name() const; // of the thing, or of who is carried; ""
    const Ref& origin() const { return origin_; } // where the thing was taken
    // What follows the pointer.
    Ref twin() const { return isEmpty() ? Ref() : twins_.front(); }

    // `origin` is where the thing lies; nobody if it comes from nowhere.
    void take(const Pick& pick, const Ref& origin, bool keeps);
    void take(const People& who); // who has been tapped hangs on the pointer; their twins are where they stood
    // Those who are carried together stay side by side.
    void lineUp();
    // It is where it belongs. What has been delivered does not come back by itself.
    void deliver();
    // Back to where it came from, in 0.4 seconds; until then nothing else can be taken.
    void flyBack();
    // On to where it belongs; then `landed`.
    void flyTo(Point place, std::function<void()> landed);
    // Back to where it was taken until the pointer moves on: nobody wants it here, and it would hide a face.
    void stepBack();
    void work(); // rubs where it is for a moment, and steps back
    void waitAtOrigin(); // what the story hands on, too
    void comeAlong(); // with the pointer
    // Back at once.
    void putBack();

    Then undo; // what taking it has changed

private:
    void lift(const Ref& twin);

    Clip& level_;
    std::string thing_;
    bool keeps_ = false;
    People people_;
    std::vector<Ref> twins_;
    std::vector<double> beside_; // how far from the first one they stood
    Ref origin_;
    Point takenAt_;
    std::vector<std::shared_ptr<Tween>> flight_;
    std::vector<std::shared_ptr<Tween>> step_;
};
