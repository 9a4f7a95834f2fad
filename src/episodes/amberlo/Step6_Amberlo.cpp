#include "episodes/amberlo/Step6_Amberlo.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int flight = 16; // ticks
constexpr Point cockatooWaits{690, 140};
constexpr Point budgieWaits{550, 140};

} // namespace

Step6_Amberlo::Step6_Amberlo() : AmberloLevel({.seconds = 600}) {
    deeds = {
        // Before the workshop
        {&quenby_, "clickMe", "", &quenby_, [this] { tell({quenby_.says("bands")}, quenby_.asks("toTable")); }, Hint::Thing},
        {&quenby_, "toTable", &quenby_, {"quenby2", "hitTable"}, [this] {
             score(0, 8);
             nextScene();
         }, Hint::Thing},

        // After it
        {&renjo_, "clickMe", "", &renjo_, [this] { thankQuenby(); }, Hint::Thing},
        {&pirra_, "wantBand", "", {&pirra_, &quenby_}, [this] { tieBand(); }, Hint::Thing},
        {&quenby_, "openDoor", "", "door", [this] { teacherComes(); }, Hint::Thing},
        {&quenby_, "clickBudgie", "", "budgie", [this] { giveRose(); }, Hint::Thing},
        {&quenby_, "tellDovan", "", {&quenby_, &dovan_, "budgie"}, [this] { meetBirds(); }, Hint::Thing},
        {&quenby_, "pickPhone", "", "mobile", [this] { call(); }, Hint::Thing},

        // The game
        {&teacher_, "pickUsTable", all_, "hitTable", [this] { sitAtTable(); }, Hint::Thing},
        {&teacher_, "wantBox", "box", {"hitBox", "hitLong"}, [this] {
             show("box1");
             tell({{&teacher_, "talks", "TDIAG", "dice"}}, [this] { nextTurn(); });
         }, Hint::Thing},
        {&quenby_, "clickDice", "", "closeUp.dice", [this] { throwDice(); }, Hint::Thing},
        {&quenby_, "keepBoxAside", "box1", "hitBox1", [this] {
             show("box");
             tell({{&quenby_, "talks", "HDIAG", "dance"}}, quenby_.asks("pickAll"));
         }, Hint::Thing},
        {&quenby_, "pickAll", all_, "hitDance", [this] {
             go("class");
             beInClass();
             teacher_.settle("teacher1");
             show("musicSystem");
             send("musicSystem", "calls");
            glow("musicSystem");
             quenby_.expect("clickMusic");
         }, Hint::Thing},
        {&quenby_, "clickMusic", "", "musicSystem", [this] { dance(); }, Hint::Thing},
        {&teacher_, "clickMe1", "", &teacher_, [this] { cheer(); }, Hint::Thing},
    };
    for (const Turn& turn : turns_)
        deeds.push_back({turn.who, "clickBox", "", "box1", [this] {
                             send("box1", "shakes", [this] {
                                 send("box1", "stands");
                                 show("closeUp");
                                 send("closeUp.who", turn_.who->name());
                                 send("closeUp.dice", "waits");
                                 quenby_.expect("clickDice");
                             });
                         }, Hint::Thing});
    for (const std::string cup : {"glass1", "glass2", "glass3", "glass4"})
        deeds.push_back({&quenby_, cup, "", "closeUp." + cup, [=, this] {
                             silence("SHAKE");
                             send("closeUp." + cup, "lifted", [=, this] {
                                 send("closeUp." + cup, "stands");
                                 hide("closeUp");
                                 readNote();
                             });
                         }, Hint::None});
}

void Step6_Amberlo::init() {
    beInClass();
    if (scene() == 0) {
        after(5, quenby_.asks("clickMe"));
    } else {
        show("mobile");
        after(5, renjo_.asks("clickMe"));
    }
}

void Step6_Amberlo::beInClass() {
    child("objMc")->visible = scene() == 0;
    for (Character* who : children_) who->settle(who->name() + "1");
}

// --- Everybody has a band now, but for Quenby.

void Step6_Amberlo::thankQuenby() {
    tell({{&renjo_, "talks", "ATHANX", "friendship"}, {&quenby_, "laugh"}, {&pirra_, "thinks", "", "wantBand"}}, [this] {
        pirra_.hold("friendship-band");
        pirra_.ask("wantBand");
    });
}

void Step6_Amberlo::tieBand() {
    pirra_.hold("");
    tell({{&pirra_, "tiesBand", "MAMB", "friendship"}}, [this] {
        quenby_.wear("blue wristband");
        tell({{&quenby_, "laugh", "THANKS", "thanks"}}, [this] {
            send("knocks", "knocks");
            after(10, quenby_.asks("openDoor"));
        });
    });
}

void Step6_Amberlo::teacherComes() {
    send("knocks", "none");
    silence("KNOCK");
    cue("DOPEN");
    comeIn(teacher_, "teacher1", "door", [this] {
        tell({{&teacher_, "waves", "TAMB", "friendship"}, {children_, "waves", "WISH", "friendship"}}, [this] { birdsCome(); });
    });
}

// --- Dovan's birds have a rose for everybody: the budgie gives it to the cockatoo, which brings it.

// A bird looks where it flies, and its wings are heard.
void Step6_Amberlo::flyTo(const std::string& bird, Point to, Then then) {
    const Ref clip = child(bird);
    clip->scaleX = std::abs(clip->scaleX) * (to.x < clip->x ? -1 : 1);
    const std::string wings = bird == "budgie" ? "BFLY" : "CFLY";
    cue(wings);
    fly(bird, to, [=, this] {
        silence(wings);
        if (then) then();
    }, flight);
}

void Step6_Amberlo::birdsCome() {
    flyTo("tweedro", cockatooWaits);
    flyTo("budgie", budgieWaits, quenby_.asks("clickBudgie"));
}

void Step6_Amberlo::giveRose() {
    Character& who = *withoutRose_.front();
    withoutRose_.erase(withoutRose_.begin());
    const Point hand = who.place()->toStage() * Point{20, &who == &teacher_ ? -212.0 : -172.0};
    const Point over{hand.x - 20, cockatooWaits.y};
    cue("BUDGIE");
    flyTo("budgie", {cockatooWaits.x - 70, cockatooWaits.y}, [=, this, &who] {
        send("budgie.roses", "r" + std::to_string(withoutRose_.size()));
        send("tweedro", "brings");
        flyTo("budgie", budgieWaits);
        who.act("waves");
        flyTo("tweedro", over, [=, this, &who] {
            flyTo("tweedro", hand, [=, this, &who] {
                send("tweedro", "flies");
                flyTo("tweedro", over, [this] { flyTo("tweedro", cockatooWaits); });
                who.hold("rose");
                who.act("takes", [=, this] {
                    if (!withoutRose_.empty()) return quenby_.ask("clickBudgie");
                    tell({{&quenby_, "smiles", "THANKS", "thanks"}}, quenby_.asks("tellDovan"));
                });
            });
        });
    });
}

void Step6_Amberlo::meetBirds() {
    tell({quenby_.says("birds"), {&dovan_, "waves", "KHI", "birds"}}, [this] {
        cue("BUDGIE");
        const Point friend_ = child("dovan1")->place();
        flyTo("tweedro", {friend_.x + 60, friend_.y - 90});
        flyTo("budgie", {friend_.x, friend_.y - 160}, [this] {
            hide("tweedro", "budgie");
            cue("TWEEDRO");
            dovan_.act("withBirds");
            tell({{{&teacher_, &pomrey_, &renjo_, &quenby_, &pirra_}, "laugh"}}, [this] { takePhoto("birds", [this] { phoneRings(); }); });
        });
    });
}

void Step6_Amberlo::phoneRings() {
    dovan_.show("normal");
    flyTo("tweedro", {880, 100});
    flyTo("budgie", {880, 60}, [this] {
        send("mobile", "rings");
        glow("mobile");
        cue("RING");
        after(5, quenby_.expects("pickPhone"));
    });
}

// --- Calira is far away, but she thinks of them.

void Step6_Amberlo::call() {
    silence("RING");
    send("mobile", "rests");
    cue("POP1");
    caller_.settle("call");
    tell({{&caller_, "ciraGreets", "RAMB"}, {&caller_, "classGreets", "AAMB1"}, {&caller_, "ciraMisses", "RMISS"},
          {&caller_, "classMisses", "ALLMISS"}},
         [this] {
             cue("SWISH");
             caller_.leave();
             teacher_.ask("pickUsTable");
         });
}

// --- A game of dice, cups and notes

void Step6_Amberlo::sitAtTable() {
    for (Character* who : all_) who->hold("");
    go("game");
    teacher_.settle("teacher2");
    quenby_.settle("quenby3");
    for (Character* who : classmates_) who->settle(who->name() + "2");
    teacher_.ask("wantBox");
}

void Step6_Amberlo::nextTurn() {
    if (turns_.empty()) return quenby_.ask("keepBoxAside");
    turn_ = drawOne(turns_);
    turn_.who->ask("clickBox");
}

void Step6_Amberlo::throwDice() {
    const std::string dots = std::to_string(turn_.dots);
    send("closeUp.dice", "rolls", [=, this] {
        send("closeUp.dice", "d" + dots);
        send("closeUp.glass" + dots, "shakes");
        quenby_.expect("glass" + dots);
    });
}

void Step6_Amberlo::readNote() {
    tell({{&teacher_, "reads", turn_.praise, turn_.who->name()}}, [this] {
        const auto next = [this] { nextTurn(); };
        if (turn_.who == &quenby_) return applaud(&quenby_, classmates_, next);
        if (turn_.who == &pirra_) return tell({{&pirra_, "surprised", "MWOW"}}, next);
        if (turn_.who == &dovan_)
            return tell({{&quenby_, "waves", "ALLWELCOME", "friendship"}, {&dovan_, "smiles", "KTHANKS", "thanks"}, {children_, "claps", "GCLAP"}}, next);
        tell({{children_, "claps", "GCLAP"}}, next);
    });
}

// --- At last they dance.

void Step6_Amberlo::dance() {
    const std::vector<std::string> lights{"light1", "light2", "light3", "light4"};
    for (const std::string& light : lights) send(light, "on");
    send("musicSystem", "on");
    cue("MUSIC_DANCE");
    for (Character* who : all_) who->act("dances");
    after(40, [=, this] {
        takePhoto("dance", [=, this] {
            after(30, [=, this] {
                for (const std::string& light : lights) send(light, "off");
                send("musicSystem", "off");
                cue("MUSIC_INGAME4");
                for (Character* who : all_) who->show("normal");
                teacher_.ask("clickMe1");
            });
        });
    });
}

void Step6_Amberlo::cheer() {
    tell({teacher_.says("carnival"), {children_, "cheers", "CHEER"}}, [this] { finale(all_); });
}
