#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "episode/LevelBase.h"
#include "levels/engine/Carrying.h"
#include "levels/engine/Character.h"
#include "levels/engine/Deed.h"
#include "levels/engine/Delays.h"
#include "levels/engine/LevelClock.h"
#include "levels/engine/Pick.h"
#include "levels/engine/Rub.h"
#include "levels/engine/Rules.h"

// A level: characters wish for things, the player brings them, time runs. What a level adds is its
// tables (who can be where, what fulfils a wish), and its story in short functions that its clips call.
class Level : public LevelBase {
public:
    static void describe(Members& members);

    // Starts or ends the sound of a cue; a cue is silent once the level is over.
    void playEffects(const std::string& cue);
    void silenceCue(const std::string& cue);

protected:
    explicit Level(Rules rules);

    // --- Tables, filled by the level when it is made
    std::vector<Deed> deeds; // for one press they are tried in this order
    std::vector<Pick> picks; // only what differs from a plain thing
    std::vector<Rub> rubs;

    // --- Words for the story. A path names a child of the level, also inside another one.
    void send(const std::string& path, const std::string& look) { child(path)->go(look); }
    void send(const std::string& path, int frame) { child(path)->go(frame); }
    void play(const std::string& path, const std::string& from) { child(path)->playFrom(from); }
    void play(const std::string& path, int from = 2) { child(path)->playFrom(from); }
    void show(const std::string& path) { child(path)->visible = true; }
    void hide(const std::string& path) { child(path)->visible = false; }
    bool shows(const std::string& path, const std::string& look) const; // a label or a frame
    void after(int ticks, std::function<void()> then) { delays_.after(ticks, std::move(then)); }

    // A good deed: points, and the bar fills for a while.
    void score(Character& who);
    // She laughs or claps for a while; then she looks `afterwards`, waits again, and the story goes on.
    void rejoice(Character& who, const std::string& look, const std::string& cue, std::function<void()> then,
                 const std::string& afterwards = "normal");
    // The last laugh, which ends in the level-up pop-up. From now on the clock can not lose the level.
    void finale(Character& who, const std::string& look, const std::string& cue = "laugh");
    // Nothing can be taken any more, and what is carried goes back.
    void endPicking();
    void putBack(); // what is carried, at once
    // The pop-up in the middle of a level; the story goes on with its Next.
    void callTaskUp(std::function<void()> then);

    const Carrying& carried() const { return carried_; }

    // --- Rules that a level may replace
    // Whether a press at the pointer reaches this child.
    virtual bool hits(const std::string& path) const;
    // A bubble has just popped up with a wish.
    virtual void wishShown(Character& who);
    // Something was put down where it does not belong.
    virtual void wrongDrop();
    // She has just been taken from her place.
    virtual void lifted(Character& /*who*/) {}
    // A press on something that the tables do not know, with nothing carried.
    virtual void tapped(const std::string& /*name*/) {}
    // The story's own work in a tick.
    virtual void step() {}
    virtual bool isSilent() const { return over_ || clock_.seconds() <= 0; }
    // The sound of a cue, empty if there is no such cue.
    virtual std::string_view soundOf(const std::string& cue) const = 0;
    // The level-up pop-up is about to show.
    virtual void won() {}

    void onDown(const PointerEvent& event) override;
    void onMove(const PointerEvent& event) override;
    void onEnter() override;
    void onPause() override;

private:
    friend class Character;

    bool pressButton(const std::string& name);
    void pause();
    void drop();
    void pick(const PointerEvent& event);
    void take(Character& who);
    void take(const PointerEvent& event);
    void fulfil(const Deed& deed);
    std::optional<Pick> pickOf(const std::string& thing) const;
    bool isOpen(const std::string& popUp) const;
    bool isOpen(const Deed& deed) const;
    bool isOpen(const Rub& rub) const;
    std::string goalOf(const Character& who, const std::string& to) const;
    std::string nextTouch(const Deed& deed) const;
    void guide();
    void point(const Character& who, const std::string& path);
    void placeHand();
    void showLevelUp();
    int grade() const;
    void gameOver(bool won);

    Rules rules_;
    std::vector<Character*> characters_;
    std::vector<std::string> zones_; // that take the pointer now
    Carrying carried_{*this};
    LevelClock clock_;
    Delays delays_;
    std::function<void()> afterTask_;
    int restsFor_ = 0; // ticks, the pointer
    int score_ = 0;
    bool canPick_ = true;
    bool finale_ = false;
    bool over_ = false; // won or lost: only the pop-up's buttons work
};
