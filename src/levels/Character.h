#pragma once

#include <optional>
#include <string>

#include "levels/People.h"
#include "levels/Wish.h"
#include "stage/Ref.h"

class Level;

// A line of a scene that is told: who looks how, what is heard meanwhile, and what she says or thinks: a look of the
// `hint` in her bubble.
struct Line {
    People who;
    std::string look;
    std::string sound = {};
    std::string means = {};
    int lasts = 0; // at least so many ticks
};

// Somebody of the story: what she wishes for, how she feels about it, where she is, what she wears.
class Character {
public:
    struct Parts {
        std::string name;                 // who she is in the pictures: "quenby"
        std::string twin = "D" + name;    // on the pointer while she is carried; "" if she never is
        std::string seat = name;          // the look of a seat that shows her on it
        std::string voice = "*";          // of her moods: "*L" makes LAUGHL; without a sound she is silent
        std::string bubble = "bubble";    // several may share one, if they wish one after the other
        std::string hand = "hand1";       // points at what she wishes for
        std::optional<int> patience = {}; // if not that of the level; 0: she never loses heart
        bool cries = false;               // who sobs already, once more given something wrong
        bool criesOn = false;             // who sobs already and has to wait on
    };

    Character(Level& level, Parts parts);

    Parts parts; // a level may change them at any time

    // --- Wishes. One at a time; asking again takes the place of the old one.
    // In her bubble. With a look she leaves what she does and waits in that look; else an act goes on.
    void ask(const std::string& wish, const std::string& look = "");
    // What ends in an s is the same as something that is to follow.
    [[nodiscard]] Then asks(const std::string& wish, const std::string& look = "");
    // Without a bubble: a hint hand shows it, or a bell that rings. Her look and her mood stay as they are.
    void expect(const std::string& wish) { wish_.expect(wish); }
    [[nodiscard]] Then expects(const std::string& wish);
    void hush() { wish_.end(); } // she wishes for nothing any more
    bool wants(const std::string& wish) const { return !wish.empty() && wish_.what() == wish; }

    // --- What she does
    // Busy until the story of that look has ended; then she looks "normal", then the story of the level goes on. A
    // look without an end lasts the happy pause if something follows, else until she is told otherwise. It always
    // begins anew. Who is called away before it ends forgets what was to follow.
    void act(const std::string& look, Then then = {});
    void act(const std::string& look, const std::string& sound, Then then = {});
    [[nodiscard]] Then acts(const std::string& look, Then then = {});
    [[nodiscard]] Then acts(const std::string& look, const std::string& sound, Then then = {});
    void show(const std::string& look);                  // an onlooker: silently, and only if she is not busy
    // She does it with a thing of the level, which lies there again when she has done.
    void use(const std::string& thing, const std::string& look, Then then = {});
    [[nodiscard]] Then uses(const std::string& thing, const std::string& look, Then then = {});
    [[nodiscard]] Line says(const std::string& picture); // for `tell`: she talks, and this is what she means

    // --- What she has on, in all her pictures
    void wear(const std::string& clothes); // "yellow gown, tiara", "no shoes", "curls hair", "wet"
    [[nodiscard]] Then wears(const std::string& clothes);
    void hold(const std::string& thing);   // while her hands have nothing else to do; "": nothing
    [[nodiscard]] Then holds(const std::string& thing);
    std::string held() const;
    const std::string& hadInHand() const { return hadInHand_; } // when her last act ended
    void feel(const std::string& face);    // while she would only smile; "": content

    // --- Where she is: at a child of the level that shows her, or nowhere
    void settle(const std::string& place); // there from now on, no longer where she was; looks "normal"
    [[nodiscard]] Then settles(const std::string& place);
    void leave();
    bool isHere() const { return !place_.empty(); }
    bool isAt(const std::string& place) const { return place_ == place; }

    const std::string& name() const { return parts.name; }
    std::string look() const; // the label that she shows now; "" if she is nowhere

    // --- For the rules of the level
    Ref place() const;  // the child of the level where she is
    Ref figure() const; // the clip with her looks: that child, or on a seat the `figure` inside it
    bool isReady(const std::string& wish) const { return wants(wish) && wish_.isSeen(); }
    bool isWaiting() const { return wish_.hasBubble(); }
    bool wishes() const { return wish_.isOpen(); }
    bool isBusy() const { return bool(act_); }
    int patience() const;
    bool isIn(int act) const { return act_ && act_->number == act; }
    std::string doing() const; // for who looks for a mistake

    int perform(const std::string& look, const std::string& sound, Then then, bool follows); // the number of the act
    void enter(const std::string& look, const std::string& sound, bool anew = false);
    void meetWish();
    void relieve(); // content again
    void loseHeart(bool atOnce);
    void stopActing(); // what was to follow is forgotten, or happens now if a deed of the player is the reason
    void lift();       // onto the pointer
    void forget();     // what was to follow
    void beElsewhere(bool isElsewhere); // seen in somebody else's picture, or on a pop-up
    const std::string& where() const { return place_; }
    void beAt(const std::string& place) { place_ = place; } // as the stage shows already
    void tick();
    std::string moodSound(const std::string& look) const;

private:
    // What she is busy with.
    struct Act {
        int number; // tells it from others
        std::string look;
        int atLeast; // ticks, as long as its sound
        bool follows;
        Then then;
        int ticks = 0;
    };

    void endSound();
    void tickWish();
    void tickAct();
    void tickMood();
    void seeTears();
    std::string voiced(const std::string& sound) const; // in her own voice; "" if she has no such sound

    Level& level_;
    std::string place_;
    Wish wish_{level_, *this};
    int waited_ = 0;
    std::optional<Act> act_;
    std::string hadInHand_;
    std::string waitedIn_; // the look of her own in which she lost heart
    std::string inArms_;   // what she has kept from it
    std::string sound_;    // with the look that she shows
    std::string soundsAt_;
    bool isElsewhere_ = false; // seen in somebody else's picture, or on a pop-up
};
