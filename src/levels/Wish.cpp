#include "levels/Wish.h"

#include "levels/Level.h"

void Wish::ask(const std::string& what) {
    end();
    what_ = what;
    state_ = State::Due;
    delay_ = 0;
}

void Wish::expect(const std::string& what) {
    end();
    what_ = what;
    state_ = State::Expected;
    delay_ = 0;
}

void Wish::end() {
    hide();
    what_.clear();
    state_ = State::None;
}

Ref Wish::bubble() const { return level_.child(who_.parts.bubble); }

void Wish::hide() {
    if (state_ == State::Rises || state_ == State::Shown) bubble()->go(1);
}

void Wish::place() {
    if ((state_ == State::Rises || state_ == State::Shown) && level_.bubbles.isFree(who_.parts.bubble))
        level_.bubbles.place(bubble(), who_);
}

bool Wish::tick() {
    if (state_ == State::Expected) return ++delay_ == 1;
    if (state_ == State::Due && ++delay_ >= level_.rules.bubbleDelay && bubble()->frame() == 1) {
        show();
        return true;
    }
    if (state_ == State::Rises && !bubble()->playing()) state_ = State::Shown;
    return false;
}

// The bubble may be turned over, its picture never is.
void Wish::show() {
    const Ref bubble = level_.find(who_.parts.bubble);
    state_ = State::Rises;
    place();
    const Ref hint = bubble->child("hint");
    const std::string hers = what_ + '-' + who_.name(); // several may wish for the same, each with her own picture
    level_.look(hint, hint->has(hers) ? hers : what_, who_.parts.bubble + ".hint", true); // it may tell of somebody else now
    hint->scaleX = bubble->scaleX < 0 ? -1 : 1;
    hint->scaleY = bubble->scaleY < 0 ? -1 : 1;
    hint->child("sign")->drop();
    if (level_.rows.isRub(who_, what_))
        hint->addNew("RubSign", "sign");
    else if (level_.rows.isTap(who_, what_))
        hint->addNew("TapSign", "sign");
    bubble->playFrom(2);
}
