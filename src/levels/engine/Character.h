#pragma once

#include <string>
#include <vector>

#include "levels/engine/BarFill.h"
#include "levels/engine/Place.h"
#include "stage/Ref.h"

class Level;

// Somebody who wishes: what she wishes for and the bubble that shows it, her mood, and where she is.
class Character {
public:
    // What is hers among the children of the level.
    struct Parts {
        std::string bubble = "bubble";
        std::string hand = "hand1"; // the hint hand for her wishes
        std::string twin = {};      // on the pointer while she is carried
        int moodInterval = 60;
    };

    Character(Level& level, Parts parts);

    std::vector<Place> places;
    int passes = 0; // of her animations, for the clips that count them

    // --- Wishes. One at a time; whichever way it is told, asking again replaces it.
    // Her bubble shows it after the bubble delay. With a look she waits for it from now on.
    void ask(const std::string& wish, const std::string& look = "");
    void expect(const std::string& wish);   // no bubble: something else tells it, as a bell that rings
    void think(const std::string& picture); // a thought, at once; nothing can fulfil it
    void hush();                            // wishes and thinks nothing
    bool wants(const std::string& wish) const { return wish_ == wish; }
    bool ready(const std::string& wish) const; // she wants it, and the player can see that

    // --- Look and mood. A cue is heard as long as the look is shown that it began with.
    void wait(const std::string& look = "", const std::string& cue = "");    // grows impatient, from now on
    void content(const std::string& look = "", const std::string& cue = ""); // waits without minding
    void act(const std::string& look = "", const std::string& cue = "");     // is busy: her mood rests
    void show(const std::string& look, const std::string& cue = "");         // only looks so
    void restartMood() { waited_ = 0; }
    bool isBusy() const { return mood_ == Mood::Busy; }
    bool isContent() const { return mood_ == Mood::Content; }

    // --- Place
    void settle(const std::string& place); // is put there and looks "normal"
    void leave();                          // is at no place, as while she is carried
    const Place* place() const { return place_; }
    bool isAt(const std::string& place) const { return place_ && place_->name == place; }
    bool canSettle(const std::string& place) const; // it is no place of hers, or it is free
    Ref figure() const;                             // the clip that shows her moods

    const Parts& parts() const { return parts_; }

private:
    friend class Level;

    enum class Mood { Waiting, Content, Busy };

    void enter(Mood mood, const std::string& look, const std::string& cue);
    void stepMood(const std::vector<MoodStep>& steps);
    void takeWrongDrop();
    void endSound();
    void draw(const std::string& picture);
    void tickBubble();
    void tickMood();
    const Place* find(const std::string& place) const;

    Level& level_;
    Parts parts_;
    BarFill fill_;
    std::string wish_;
    bool due_ = false;      // the bubble is to show the wish
    bool expected_ = false; // without a bubble
    int delay_ = 0;
    Mood mood_ = Mood::Busy;
    int waited_ = 0;
    const Place* place_ = nullptr;
    std::string soundsAt_; // the look that `cue_` goes with
    std::string cue_;
};
