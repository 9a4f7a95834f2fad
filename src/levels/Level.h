#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "episode/LevelBase.h"
#include "levels/Carrying.h"
#include "levels/Character.h"
#include "levels/Deed.h"
#include "levels/Delays.h"
#include "levels/LevelClock.h"
#include "levels/Pick.h"
#include "levels/Rub.h"
#include "levels/Rules.h"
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

protected:
    using enum Pick::Origin;

    explicit Level(const Rules& rules);

    // --- Tables
    std::vector<Deed> deeds; // tried from the first on
    std::vector<Pick> picks; // only what differs from a plain thing
    std::vector<Rub> rubs;

    // --- Things on the stage
    void send(const std::string& path, const std::string& look, Then then = {}); // `then`: when its story has ended
    void play(const std::string& path, int from = 2, Then then = {});            // `then`: when it has come to rest
    void play(const std::string& path, Then then) { play(path, 2, std::move(then)); }
    void show(const std::string& path) { find(path)->visible = true; }
    void hide(const std::string& path) { find(path)->visible = false; }
    bool shows(const std::string& path, const std::string& look) const;
    void lay(const std::string& thing, const std::string& where); // lies there from now on, and is taken from there
    void glow(const std::string& thing);                          // until it is taken

    // --- The story
    void tell(std::vector<Line> lines, Then then = {}); // a line lasts until all its stories have ended
    void after(int ticks, Then then) { delays_.after(ticks, std::move(then)); }
    void afterAll(People who, Then then); // as soon as all of them wish for nothing and are not busy
    template <class T>
    T drawOne(std::vector<T>& from) { // by chance, and out of the list
        return stage().random.draw(from);
    }

    void grant(Character& who);                         // her wish is met: 100 points, the bar rises
    void score(int points, int steps = 0);              // other points, and steps of the bar
    void volume(const std::string& sound, int percent); // until it is changed or the level ends

    // --- What the player carries
    void carry(const std::string& thing); // onto the pointer by itself, until it is where it belongs
    std::string carried() const;          // the name of the thing, or of who is carried; ""
    void putBack();                       // at once
    void endPicking();                    // nothing can be taken, and what is carried goes back
    void resumePicking() { canPick_ = true; }

    // --- The way through the level
    void go(const std::string& frame);  // of the stage. People, clock and bubbles live on; settle people again
    void callTaskUp(Then then);         // the pop-up in mid-level, behind which all rests
    int scene() const { return episode().progress.scene; } // how many scenes of this level came before
    void nextScene();                                      // goes on with clock, points and bar
    void finale(People who, const std::string& look = "laugh"); // the last laugh, then the pop-up
    void end();                                                 // won at once, without one

    // --- Hooks
    virtual void tapped(const std::string& /*name*/) {} // a press that no row knows
    virtual void lifted(Character& /*who*/) {}
    virtual void wrongDrop() {} // besides the fly-back and what it costs
    virtual void step() {}      // each tick
    virtual void help() {}      // takes one step of a game that has no rows

    void onDown(const PointerEvent& event) override;
    void onMove(const PointerEvent& event) override;
    void onOver(const PointerEvent& event) override;
    void onOut(const PointerEvent& event) override;
    void onEnter() override;
    void onPause() override;
    void prepare() override;

private:
    friend class Character;
    friend class RowPlayer;      // plays by the open rows
    friend class AutomaticChild; // plays with its eyes and a finger

    // Something whose end the story waits for: a look of a thing, or that it has come to rest.
    struct Telling {
        Ref clip;
        std::string look;
        Then then;
        int number = 0;
        int ticks = 0;
    };

    // A scene that is told line by line.
    struct Tale {
        std::vector<Line> lines;
        Then then;
        std::size_t line = 0;
        std::vector<int> acts = {}; // of those who speak now
        int atLeast = 0;
        int ticks = 0;
        Ref said = {};
    };

    // --- Names. What there is not is a mistake, and nobody.
    void mistake(const std::string& what) const;
    Ref find(const std::string& path) const;
    void look(const Ref& clip, const std::string& look, const std::string& path, bool anew = false) const;
    bool hasSound(const std::string& name) const;
    int lengthOf(const std::string& sound) const; // in ticks; 0 if it loops

    // --- Rows
    int newAct() { return ++lastAct_; }
    bool isOpen(const Deed& deed) const;
    bool isOpen(const Rub& rub) const;
    bool isAsked(const Character* who, const std::string& wish) const;
    bool isPlaceOf(const std::string& path, const Character& who) const;
    bool isNamed(const std::string& thing) const; // by an open row
    bool isCarried(const Character& who) const;
    bool isFor(const Deed& deed) const; // what is carried now
    std::vector<Ref> clipsOf(const Target& target) const;
    bool means(const Ref& clip, const Target& target) const;
    void bringBack();
    void deliver(const Deed& row); // what is carried
    void fulfil(const Deed& row);
    void reward(int points);

    // --- The pointer
    bool pressButton(const std::string& name);
    void pause();
    bool isPopUpButton(const std::string& name) const;
    void pick(const PointerEvent& event);
    bool pickRow(const Ref& clip);
    bool pickThing(const Ref& clip);
    std::optional<Pick> pickRowOf(const std::string& thing) const;
    std::optional<Pick> pickOf(const std::string& thing) const;
    bool keeps(const Pick& pick) const { return pick.keeps.value_or(*rules_.keeps); }
    void take(const People& who);
    void drop();
    void missed();
    bool reaches(const Ref& goal) const;
    bool isJustMissed(const Ref& clip) const;
    bool rub(const Ref& clip);

    // --- Helping hands and bubbles
    void guide();
    void point(const Character* who, const std::string& wish, const Ref& at, const std::string& movement);
    bool isFree(const std::string& bubble);
    void placeAtHead(const Ref& bubble, const Character& who) const;
    void placeHand();
    void showOnce();

    // --- Time
    void wait(Telling telling);
    bool isOver(const Telling& telling) const;
    void nextLine(Tale& tale);
    void listen(const People& speakers);
    void showPoints();
    void tickClock();
    void tickDelays() { delays_.tick(); }
    void tickStories();
    void tickTales();
    void tickJoins();
    void tickBar();
    void forgetStory();

    // --- The end
    int grade() const; // 0 is the best one
    void showLevelUp();
    void showStars();
    void leaveTaskUp();
    void closeLaugh(const People& who);
    void leave();
    void gameOver(bool won);
    bool isDone() const { return over_ || dropped(); }

    Rules rules_;
    std::vector<Character*> people_;
    std::vector<Telling> stories_;
    std::vector<Tale> tales_;
    std::vector<std::pair<People, Then>> joins_;
    std::vector<Ref> zones_;                // that take the pointer now
    std::map<std::string, bool> freeBubbles_; // whether they go to the head of who wishes
    Carrying carried_{*this};
    LevelClock clock_;
    Delays delays_;
    Then afterTask_;
    int lastAct_ = 0;
    int deedBegan_ = 0; // acts with lower numbers are ended early by a deed of the player
    int barDue_ = 0;
    int barRests_ = 0;
    int popUpTicks_ = 0;
    Point handRests_;
    bool handAway_ = false;
    bool hasClock_ = false;
    bool canPick_ = true;
    bool finale_ = false;
    bool taskUp_ = false;
    bool over_ = false; // won or lost: only the pop-up's buttons work
};
