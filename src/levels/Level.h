#pragma once

#include <functional>
#include <string>
#include <vector>

#include "episode/LevelBase.h"
#include "levels/Bubbles.h"
#include "levels/Character.h"
#include "levels/Hands.h"
#include "levels/LevelClock.h"
#include "levels/Picking.h"
#include "levels/PopUps.h"
#include "levels/Rows.h"
#include "levels/Rules.h"
#include "levels/Tales.h"
#include "stage/Stage.h"

// A level, or a scene of one: people wish for things, the player brings them, time runs. What a level adds is its
// tables, and its story in short functions. A path names a child of the level, also inside another one ("tub.glass").
// What does not exist does nothing and is noted as a mistake, which fails every test that plays the level.
//
// The constructor only fills the tables. The stage, the episode and `scene()` are there from `init()` on.
class Level : public LevelBase {
public:
    static void describe(Members& members);

    // By its name in sounds.def, without SOUND_. Silent once the level is over.
    void cue(const std::string& sound);
    void silence(const std::string& sound);

    // --- Its parts, for each other and for who plays it in tests
    Rows rows{*this};
    Picking picking{*this};
    Hands hands{*this};
    Bubbles bubbles{*this};
    PopUps popUps{*this};
    Tales tales{*this};
    LevelClock clock;
    std::vector<Character*> people;
    Rules rules;
    bool isOver = false;   // won or lost: only the pop-up's buttons work
    bool inFinale = false; // the story has come to its end

    bool isDone() const { return isOver || dropped(); }
    bool isResting() const { return isOver || popUps.isTask; } // behind a pop-up

    // What there is not is a mistake, and nobody.
    void mistake(const std::string& what) const;
    Ref find(const std::string& path) const;
    void look(const Ref& clip, const std::string& look, const std::string& path, bool anew = false) const;
    bool hasSound(const std::string& name) const;
    int lengthOf(const std::string& sound) const; // in ticks; 0 if it loops

    // What a deed of the player ends early happens all the same.
    void doDeed(const Then& deed);
    bool endsEarly(int act) const { return act < deedBegan_; }
    int newAct() { return ++lastAct_; }
    void reward(int points); // with stars where it was done

    void leave(); // to another scene or screen, and what the scenes of the level hand on to the episode
    void gameOver(bool won);

    // --- The story
    void score(int points, double steps = 0); // other points, and steps of the bar
    void after(int ticks, Then then) { tales.after(ticks, std::move(then)); }

    // --- Hooks
    virtual void tapped(const std::string& /*name*/) {} // a press that no row knows
    virtual void lifted(Character& /*who*/) {}
    virtual void wrongDrop() {} // besides the fly-back and what it costs
    virtual void step() {}      // each tick
    virtual void help() {}      // takes one step of a game that has no rows

protected:
    using enum Pick::Origin;

    explicit Level(const Rules& own);

    // --- Tables
    std::vector<Deed>& deeds = rows.deeds; // tried from the first on
    std::vector<Pick>& picks = rows.picks; // only what differs from a plain thing
    std::vector<Rub>& rubs = rows.rubs;
    std::vector<std::string>& calm = rows.calm; // wishes over which nobody loses heart

    // --- Things on the stage
    void send(const std::string& path, const std::string& look, Then then = {}); // `then`: when its story has ended
    void change(const std::string& path, const std::string& story, const std::string& into, Then then = {});
    void play(const std::string& path, int from = 2, Then then = {});            // `then`: when it has come to rest
    void play(const std::string& path, Then then) { play(path, 2, std::move(then)); }
    template <class... More>
    void show(const std::string& path, const More&... more) { // one or several
        for (const std::string& one : {path, std::string(more)...}) find(one)->visible = true;
    }
    template <class... More>
    void hide(const std::string& path, const More&... more) {
        for (const std::string& one : {path, std::string(more)...}) find(one)->visible = false;
    }
    bool shows(const std::string& path, const std::string& look) const;
    void lay(const std::string& thing, const std::string& where); // lies there from now on, and is taken from there
    void fly(const std::string& thing, Point to, Then then = {}, int ticks = 10); // from where it is
    void glow(const std::string& thing);                                          // until it is taken

    // The same as something that is to follow, so that it can stand in a row.
    [[nodiscard]] Then sends(const std::string& path, const std::string& look, Then then = {});
    [[nodiscard]] Then changes(const std::string& path, const std::string& story, const std::string& into, Then then = {});
    [[nodiscard]] Then lays(const std::string& thing, const std::string& where);
    template <class... More>
    [[nodiscard]] Then appears(const More&... things) { // shown, one or several
        return [=, this] { show(things...); };
    }
    [[nodiscard]] Then cues(const std::string& sound);
    [[nodiscard]] Then tells(std::vector<Line> lines, Then then = {});

    // --- The story
    void tell(std::vector<Line> lines, Then then = {}) { tales.tell(std::move(lines), std::move(then)); }
    void afterAll(People who, Then then) { tales.afterAll(std::move(who), std::move(then)); }
    template <class T>
    T drawOne(std::vector<T>& from) { // by chance, and out of the list
        return stage().random.draw(from);
    }
    // A door, a wardrobe, with the looks "open" and "shut". A "gate" sounds like GATEOPEN or GATE, if there is such a
    // sound, else like any door.
    void open(const std::string& door) { turn(door, "open", "OPEN"); }
    void shut(const std::string& door) { turn(door, "shut", "CLOSE"); }
    // She is seen coming, in her look "comes" at this place, or leaving in her look "goes". A door opens for her; "" if
    // there is none.
    void comeIn(Character& who, const std::string& place, const std::string& door, Then then = {});
    void goOut(Character& who, const std::string& door, Then then = {});

    void grant(Character& who);                         // her wish is met: 100 points, the bar rises
    void volume(const std::string& sound, int percent); // until it is changed or the level ends

    // --- What the player carries
    void carry(const std::string& path) { picking.carry(path); } // onto the pointer, until it is where it belongs
    std::string carried() const { return picking.carried.name(); }
    void putBack() { picking.putBack(); } // at once
    void endPicking();                    // nothing can be taken, and what is carried goes back
    void resumePicking() { picking.canPick = true; }

    // --- The way through the level
    void go(const std::string& frame); // of the stage. People, clock and bubbles live on; settle people again
    void callTaskUp(Then then) { popUps.callTaskUp(std::move(then)); } // in mid-level, and all rests behind it
    int scene() const { return episode().progress.scene; } // how many scenes of this level came before
    void nextScene();                                      // goes on with clock, points and bar
    void finale(People who, const std::string& look = "laugh"); // the last laugh, then the pop-up
    void end() { gameOver(true); }                              // won at once, without one

    void onDown(const PointerEvent& event) override { picking.press(event); }
    void onMove(const PointerEvent&) override { picking.move(); }
    void onOver(const PointerEvent& event) override;
    void onOut(const PointerEvent& event) override;
    void onEnter() override;
    void onPause() override { hands.hide(); }
    void prepare() override;

private:
    bool knows(const std::string& sound) const; // or notes a mistake
    void turn(const std::string& door, const std::string& look, const std::string& sound);
    void showPoints();
    void tickClock();
    void tickBar();
    void closeLaugh(const People& who);

    int lastAct_ = 0;
    int deedBegan_ = 0; // acts with lower numbers are ended early by a deed of the player
    double barDue_ = 0;
    int barRests_ = 0;
    bool hasClock_ = false;
};
