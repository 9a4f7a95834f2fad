#pragma once

#include <string>
#include <utility>
#include <vector>

#include "levels/Character.h"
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
    void afterAll(People who, Then then);
    void after(int ticks, Then then) { when([=]() mutable { return --ticks <= 0; }, std::move(then)); }

    void tick();
    void goOn(); // to the next lines, as soon as those who speak have ended theirs
    void forget();
    void emptyHands(); // of what stays there only while a scene is told

private:
    // What follows as soon as this is so.
    struct Sequel {
        std::function<bool()> isDue;
        Then then;
        Ref clip = {}; // that is awaited
        int number = 0;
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
    void when(std::function<bool()> isDue, Then then) { sequels_.push_back({std::move(isDue), std::move(then)}); }

    Level& level_;
    std::vector<Sequel> sequels_;
    std::vector<Sequel> due_;
    std::vector<Tale> tales_;
};
