#pragma once

#include <string>
#include <utility>
#include <vector>

#include "levels/Character.h"
#include "levels/Delays.h"
#include "levels/People.h"
#include "stage/Ref.h"

class Level;

// What the story waits for: scenes that are told line by line, things that move, people who are busy, time.
class Tales {
public:
    explicit Tales(Level& level) : level_(level) {}

    void tell(std::vector<Line> lines, Then then);
    // Until the clip has ended its story in this look or, without one, has come to rest.
    void await(const Ref& clip, const std::string& look, Then then);
    void afterAll(People who, Then then) { joins_.push_back({std::move(who), std::move(then)}); }
    void after(int ticks, Then then) { delays_.after(ticks, std::move(then)); }

    void tick();
    void forget();
    void emptyHands(); // of what stays there only while a scene is told

private:
    struct Telling {
        Ref clip;
        std::string look;
        Then then;
        int number = 0;
        int ticks = 0;
    };

    struct Tale {
        std::vector<Line> lines;
        Then then;
        std::size_t line = 0;
        std::vector<int> acts = {}; // of those who speak now
        int atLeast = 0;
        int ticks = 0;
        Ref said = {};
        std::vector<std::pair<Character*, std::string>> held = {}; // things that stay in somebody's hand meanwhile
    };

    void nextLine(Tale& tale);
    void keepInHand(Tale& tale);
    void letGo(Tale& tale);
    static void emptyHands(const Tale& tale);
    Ref say(const Character& speaker, const std::string& what);
    void listen(const Ref& speaker, const Ref& said);
    bool isOver(const Telling& telling) const;
    void tickDelays() { delays_.tick(); }
    void tickStories();
    void tickTales();
    void tickJoins();

    Level& level_;
    std::vector<Telling> stories_;
    std::vector<Tale> tales_;
    std::vector<std::pair<People, Then>> joins_;
    Delays delays_;
};
