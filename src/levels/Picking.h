#pragma once

#include <string>

#include "levels/Carrying.h"
#include "levels/Deed.h"
#include "levels/Rub.h"
#include "stage/Clip.h"

class Level;

// What the player does: taps, takes things and people, puts them down, rubs.
class Picking {
public:
    explicit Picking(Level& level);

    void press(const PointerEvent& event);
    void move();

    // What a press does when it means this.
    bool pickThing(const Ref& clip);
    void take(const People& who);
    void deliver(const Deed& row); // what is carried
    void fulfil(const Deed& row);
    bool rub(const Ref& clip); // a step

    void carry(const std::string& path);
    void putBack();
    void bringBack();
    bool isCarried(const Character& who) const;
    bool takes(const Character& who) const; // what is carried, if she wishes for it

    // What a drop here does. A gift is given to who wishes for it, and belongs elsewhere.
    struct Landing {
        const Deed* row = nullptr; // none: it is wrong here
        bool isGift = false;
    };
    Landing landing() const;

    Carrying carried;
    bool canPick = true;

private:
    bool repeats(Point at);
    bool isWished(const PointerEvent& event) const;
    void pick(const PointerEvent& event);
    bool pickRow(const Ref& clip);
    Rub* rubOf(const Ref& clip); // what rubbing there means now
    bool rubOn(const Ref& clip);
    void drop();
    void sendOn(const Deed& row);
    void missed();
    bool belongsHere() const;
    bool isBehindCloseUp(const Clip& clip) const;
    bool isOver(const Ref& goal) const;
    bool touches(const Ref& goal) const;
    bool isBeside(const Ref& goal) const;
    bool isJustMissed(const Ref& clip) const;

    Level& level_;
    Point pressedAt_;
    long pressed_ = -100; // the tick of the last press
};
