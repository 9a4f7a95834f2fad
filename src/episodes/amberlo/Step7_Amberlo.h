#pragma once

#include "episodes/amberlo/AmberloLevel.h"

// The workshop: a band for each of the four friends.
class Step7_Amberlo : public AmberloLevel {
public:
    Step7_Amberlo();
    static void describe(Members& members);

protected:
    void init() override;
    void tapped(const std::string& name) override;

private:
    struct Friend {
        Character* who;
        const char* greets;
    };

    void openBox();
    void turnTo(std::size_t design);
    void layBand();
    std::string placeOf(std::size_t piece) const;
    void place(std::size_t piece);
    void friendComes();
    void tieBand();
    void next();
    void serve(const std::string& food, const std::string& wish);

    std::vector<Friend> guests_{{&renjo_, "AAMB"}, {&dovan_, "KAMB"}, {&pirra_, "MAMB"}, {&pomrey_, "JAMB"}};
    Friend friend_{};
    std::string guest_; // the friend's name, for the bubble
    std::vector<std::string> praise_{"SUPERB", "AMAZING", "GOOD", "GOODWORK"};
    std::vector<Then> treats_; // between the bands
    std::size_t design_ = 0;
    std::size_t placed_ = 0; // pieces on the band
};
