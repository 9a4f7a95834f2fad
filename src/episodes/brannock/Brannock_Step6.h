#pragma once

#include "episodes/brannock/BrannockLevel.h"

// Tessaly's birthday party.
class Brannock_Step6 : public BrannockLevel {
public:
    Brannock_Step6();

protected:
    void init() override;

private:
    struct Guest {
        Character* who;
        const char* place;
    };

    void nextBalloon();
    void hang(const std::string& place);
    void placeChairs(const std::string& wish);

    void comeIn(const std::vector<Guest>& guests, const Then& then);

    void marvyComes();
    void quenbyComes();

    void serveJuice();
    void nextJuice();
    void tessalyComes();

    void startRampWalk();
    void walkRamp(const Guest& guest, const std::vector<Line>& lines);

    void fetchCake();
    void gather();
    void blowCandles();
    void cutCake();
    static std::string sliceFor(const Character& who);
    void nextSlice();
    void giveGift();

    Character pirra_{*this, {.name = "pirra", .voice = "PIRRA*"}};
    Character marvy_{*this, {.name = "marvy", .voice = "MARVY*"}};
    Character tessaly_{*this, {.name = "tessaly", .voice = "TESSALY*"}};
    const People all_{&quenby_, &pirra_, &marvy_, &aunty_, &tessaly_, &tobrin_};

    std::vector<std::string> balloons_{"fr_balloon1", "fr_balloon2"};
    std::vector<Character*> thirsty_{&quenby_, &marvy_, &pirra_, &tobrin_};
    std::vector<Character*> hungry_{&quenby_, &pirra_, &marvy_, &tobrin_};
};
