#pragma once

#include <vector>

#include "stage/Clip.h"

// The page on which a letter is traced, stroke by stroke, with the finger down. Taps along a stroke count, too, and what
// has been traced stays. A hand shows the way.
class LetterPage : public Clip {
public:
    static void describe(Members&) {} // movies only place it

    void begin(char letter);
    bool isTraced() const { return stroke_ == strokes_.size(); }
    void touch(Point at);           // on the stage
    std::vector<Point> way() const; // what is left of this stroke, on the stage

protected:
    void onEnter() override;

private:
    void beginStroke();
    Ref lay(const char* clip, Point at, double turned = 0);

    std::vector<std::vector<Point>> strokes_; // points close together
    std::size_t stroke_ = 0;
    std::size_t next_ = 0;    // the first point that is still to come
    std::vector<Ref> guides_; // of this stroke
    int ticks_ = 0;
};
