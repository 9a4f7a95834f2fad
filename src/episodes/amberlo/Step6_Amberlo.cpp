#include "episodes/amberlo/Step6_Amberlo.h"

#include <cmath>

namespace {

constexpr int flight = 16; // ticks
constexpr Point cockatooWaits{690, 140};
constexpr Point budgieWaits{550, 140};

} // namespace

Step6_Amberlo::Step6_Amberlo() : AmberloLevel({.seconds = 600}) {
    deeds = {
        // --- Before the workshop
        {&quenby_, "clickMe-quenby", "", &quenby_, [this] { tell({quenby_.says("bands")}, quenby_.asks("toTable")); }},
        {&quenby_, "toTable", &quenby_, {"quenby2", "hitTable"}, [this] {
             score(0, 8);
             nextScene();
         }},

        // --- After it, everybody has a band, but for Quenby.
        {&renjo_, "clickMe-renjo", "", &renjo_, [this] {
             tell({{&renjo_, "talks", "ATHANX", "friendship"}, {&quenby_, "laugh"}, {&pirra_, "thinks", "", "forQuenby"}},
                  [this] {
                      pirra_.hold("friendship-band");
                      pirra_.ask("wantBand");
                  });
         }},
        {&pirra_, "wantBand", "", {&pirra_, &quenby_}, [this] { tieBand(); }},
        {&quenby_, "openDoor", "", "door", [this] {
             send("knocks", "none");
             comeIn(teacher_, "teacher1", "door", [this] {
                 tell({{&teacher_, "waves", "TAMB", "friendship"}, {children_, "waves", "WISH", "friendship"}},
                      [this] { birdsCome(); });
             });
         }},

        // Dovan's birds have a rose for everybody.
        {&quenby_, "clickBudgie", "", "budgie", [this] { giveRose(); }},
        {&quenby_, "tellDovan", "", {"dovan1", &quenby_, "budgie"}, [this] { meetBirds(); }},
        {&quenby_, "pickPhone", "", "mobile", [this] { call(); }},

        // --- A game of dice, cups and notes
        {&teacher_, "pickUsTable", all_, "hitTable", [this] {
             all_.hold("");
             go("game");
             teacher_.settle("teacher2");
             quenby_.settle("quenby3");
             classmates_.settle("*2");
             teacher_.ask("wantBox");
         }},
        {&teacher_, "wantBox", "box", {"box1", "hitBox", "hitLong"}, [this] {
             tell({{&teacher_, "talks", "TDIAG", "dice"}}, [this] { nextTurn(); });
         }},
        {&quenby_, "clickDice", "", "closeUp.dice", [this] { throwDice(); }},
        {&quenby_, "keepBoxAside", "box1", {"box", "hitBox1"}, [this] {
             tell({{&quenby_, "talks", "HDIAG", "dance"}}, quenby_.asks("pickAll"));
         }},

        // --- At last they dance.
        {&quenby_, "pickAll", all_, "hitDance", [this] { getUp(); }},
        {&quenby_, "pickAll", "", "hitDance", [this] { getUp(); }, Hint::None}, // who taps the music wants them there
        {&quenby_, "clickMusic", "", "musicSystem", [this] { dance(); }},
        {&teacher_, "clickMe-teacher", "", &teacher_, [this] {
             tell({teacher_.says("carnival"), {children_, "cheers", "CHEER"}}, [this] { finale(all_); });
         }},
    };
    for (const Turn& turn : turns_)
        deeds.push_back({turn.who, "clickBox", "", "box1", [this] {
                             change("box1", "shakes", "stands", [this] {
                                 show("closeUp");
                                 send("closeUp.who", turn_.who->name());
                                 send("closeUp.dice", "waits");
                                 quenby_.expect("clickDice");
                             });
                         }});
    for (const std::string cup : {"glass1", "glass2", "glass3", "glass4"})
        deeds.push_back({&quenby_, cup, "", "closeUp." + cup, [=, this] {
                             silence("SHAKE");
                             change("closeUp." + cup, "lifted", "stands", [this] {
                                 hide("closeUp");
                                 readNote();
                             });
                         }, Hint::None});
}

void Step6_Amberlo::init() {
    beInClass();
    if (scene() == 0) return after(5, quenby_.asks("clickMe-quenby"));
    show("mobile");
    after(5, renjo_.asks("clickMe-renjo"));
}

void Step6_Amberlo::beInClass() {
    child("objMc")->visible = scene() == 0;
    children_.settle("*1");
}

void Step6_Amberlo::tieBand() {
    pirra_.hold("");
    tell({{&pirra_, "tiesBand", "MAMB", "friendship"}}, [this] {
        quenby_.wear("blue wristband");
        tell({{&quenby_, "laugh", "THANKS", "thanks"}}, [this] {
            send("knocks", "knocks");
            after(10, quenby_.expects("openDoor"));
        });
    });
}

// --- The birds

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
    flyTo("budgie", budgieWaits, quenby_.expects("clickBudgie"));
}

// The budgie gives it to the cockatoo, which brings it.
void Step6_Amberlo::giveRose() {
    Character& who = *withoutRose_.front();
    withoutRose_.erase(withoutRose_.begin());
    const Point hand = who.place()->toStage() * Point{20, &who == &teacher_ ? -212.0 : -172.0};
    const Point over{hand.x - 20, cockatooWaits.y};
    cue("BUDGIE");
    flyTo("budgie", {cockatooWaits.x - 70, cockatooWaits.y}, [=, this, &who] {
        send("budgie.roses", "left" + std::to_string(withoutRose_.size()));
        send("tweedro", "brings");
        flyTo("budgie", budgieWaits);
        who.act("waves");
        flyTo("tweedro", over, [=, this, &who] {
            flyTo("tweedro", hand, [=, this, &who] {
                send("tweedro", "flies");
                flyTo("tweedro", over, [this] { flyTo("tweedro", cockatooWaits); });
                who.hold("rose");
                who.act("takes", [=, this] {
                    if (!withoutRose_.empty()) return quenby_.expect("clickBudgie");
                    tell({{&quenby_, "smiles", "THANKS", "thanks"}}, quenby_.asks("tellDovan"));
                });
            });
        });
    });
}

void Step6_Amberlo::meetBirds() {
    const auto phoneRings = [this] {
        dovan_.show("normal");
        flyTo("tweedro", {880, 100});
        flyTo("budgie", {880, 60}, [this] {
            send("mobile", "rings");
            glow("mobile");
            after(5, quenby_.expects("pickPhone"));
        });
    };
    tell({quenby_.says("birds"), {&dovan_, "waves", "KHI", "birds"}}, [=, this] {
        cue("BUDGIE");
        const Point friend_ = child("dovan1")->place();
        flyTo("tweedro", {friend_.x + 60, friend_.y - 90});
        flyTo("budgie", {friend_.x, friend_.y - 160}, [=, this] {
            hide("tweedro", "budgie");
            cue("TWEEDRO");
            dovan_.act("withBirds");
            tell({{{&teacher_, &pomrey_, &renjo_, &quenby_, &pirra_}, "laugh"}},
                 [=, this] { takePhoto("PhotoWithBirds", phoneRings); });
        });
    });
}

// Calira is far away, but she thinks of them.
void Step6_Amberlo::call() {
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

// --- The game: the cup with as many dots as the dice holds the note.

void Step6_Amberlo::nextTurn() {
    if (turns_.empty()) return quenby_.ask("keepBoxAside");
    turn_ = drawOne(turns_);
    turn_.who->ask("clickBox");
}

void Step6_Amberlo::throwDice() {
    const std::string dots = turn_.dots;
    change("closeUp.dice", "rolls", "d" + dots, [=, this] {
        send("closeUp.glass" + dots, "shakes");
        quenby_.expect("glass" + dots);
    });
}

void Step6_Amberlo::readNote() {
    tell({{&teacher_, "reads", turn_.praise, turn_.who->name()}}, [this] {
        const auto next = [this] { nextTurn(); };
        turn_.who == &quenby_ ? applaud(&quenby_, classmates_, next) : tell(turn_.answer, next);
    });
}

void Step6_Amberlo::getUp() {
    go("class");
    beInClass();
    teacher_.settle("teacher1");
    show("musicSystem");
    send("musicSystem", "calls");
    glow("musicSystem");
    quenby_.expect("clickMusic");
}

void Step6_Amberlo::dance() {
    send("lights", "on");
    send("musicSystem", "on");
    cue("MUSIC_DANCE");
    all_.act("dances");
    after(40, [this] {
        takePhoto("PhotoOfDance", [this] {
            after(30, [this] {
                send("lights", "off");
                send("musicSystem", "off");
                cue("MUSIC_INGAME4");
                all_.show("normal");
                teacher_.ask("clickMe-teacher");
            });
        });
    });
}
