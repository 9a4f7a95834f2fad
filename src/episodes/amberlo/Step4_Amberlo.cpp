#include "episodes/amberlo/Step4_Amberlo.h"

namespace {

const std::vector<std::string> discoPlaces{"disco1", "disco2", "disco3", "disco4"};
const std::vector<std::string> papers{"p1", "p2", "p3", "p4", "p5", "p6", "p7"}; // all over the room

} // namespace

Step4_Amberlo::Step4_Amberlo() : AmberloLevel({.seconds = 360}) {
    deeds = {
        // Before the collage
        {&quenby_, "wantBall", "ball", &quenby_, [this] { friendsCome(); }, Hint::Thing},
        {&quenby_, "pickUs", party_, "hitPlace1", [this] { beginWork(); }, Hint::Thing},
        {&pirra_, "wantBowl", "flowerBowl", "hitBowl", [this] {
             show("bowl1");
             pirra_.act("claps", [] {});
             decorate();
         }},
        {&quenby_, "placeLights", "lightMc", "hitLight", [this] {
             show("lights");
             decorate();
         }},
        {&quenby_, "wantPen", "pen", {&quenby_, "hitOrange"}, [this] {
             show("yellowPaper");
             send("yellowPaper", "drawn");
             quenby_.act("draws");
             tell({{&renjo_, "thinks", "", "fanOn"}}, renjo_.asks("fanOn"));
         }, Hint::Thing},
        {&renjo_, "fanOn", "", "fan", [this] { papersFly(); }, Hint::Thing},
        {&quenby_, "switchOffFan", "", "fan", [this] {
             send("fan", "off");
             silence("FAN");
             quenby_.ask("placeYellow");
         }, Hint::Thing},
        {&quenby_, "placeYellow", "yellowPaper", {"hitYellow", "hitLight"}, [this] {
             show("smiley1");
             tell({quenby_.says("papers")}, [this] { collectNext(); });
         }, Hint::Thing},
        {&quenby_, "wantScissor", "scissor", {"hitOrange", &quenby_}, [this] { cut(); }, Hint::Thing},
        {&quenby_, "clickMe", "", &quenby_, [this] { quenby_.act("spreads", [this] { nextScene(); }); }, Hint::Thing},

        // After it
        {&quenby_, "wantFlower", "flower", &quenby_, [this] {
             quenby_.hold("paper-flower");
             quenby_.ask("pickMe");
         }, Hint::Thing},
        {&quenby_, "pickMe", &quenby_, {"quenby3", &pirra_}, [this] { showFlower(); }, Hint::Thing},
        {&quenby_, "dropFlower", "hitFlower", {"hitFlower1", "hitLight"}, [this] {
             show("flower1");
             tell({{party_, "claps", "GCLAP"}}, quenby_.asks("pickUs1"));
         }, Hint::Thing},
        {&quenby_, "pickUs1", party_, {"hitPlace3", "hitLight"}, [this] { waitForDovan(); }, Hint::Thing},
        {&pirra_, "clickMe", "", &pirra_, [this] { pirraWorries(); }, Hint::Thing},
        {&renjo_, "wantRemote", "remote", &renjo_, [this] { renjo_.act("zaps", "LIGHT", [this] { lightsGoOn(); }); }, Hint::Thing},
        {&pomrey_, "lightOff", "", "switch", [this] { hideInTheDark(); }, Hint::Thing},
        {&quenby_, "openDoor", "", "door", [this] { dovanComes(); }, Hint::Thing},
        {&quenby_, "welcomeDovan", "", "cannon", [this] { surprise(); }, Hint::Thing},
    };
    for (const char* can : {"spray1", "spray2"}) {
        const auto isLeft = [=, this] { return this->isLeft(can); };
        deeds.push_back({&renjo_, "wantSpray", can, &renjo_, [this] {
                             renjo_.act("sprays");
                             send("rainbow", "begun");
                             pomrey_.ask("wantSpray");
                         }, Hint::None, isLeft});
        deeds.push_back({&pomrey_, "wantSpray", can, &pomrey_, [this] {
                             pomrey_.act("sprays");
                             send("rainbow", "done");
                             decorate();
                         }, Hint::None, isLeft});
    }
    for (const std::string& place : discoPlaces)
        deeds.push_back({&quenby_, "placeDisco", "discoBox", place, [=, this] {
                             send(place, "hung");
                             cue("RDROP");
                             if (++hung_ < 4)
                                 quenby_.ask("placeDisco");
                             else
                                 decorate();
                         }, {}, [=, this] { return shows(place, "free"); }});
    for (const std::string& paper : papers)
        deeds.push_back({&quenby_, "colloectPapers", paper, "hitOrange", [this] { count(); }, Hint::Thing,
                         [=, this] { return isLeft(paper); }});
    picks = {{.thing = "discoBox", .origin = StepsOn},
             {.thing = "hitFlower", .origin = Stays, .twin = "Dflower", .keeps = true, .picked = [this] { quenby_.hold(""); }}};
    for (const char* thing : {"lightMc", "yellowPaper", "flower"}) picks.push_back({.thing = thing, .early = false});
    for (const std::string& paper : papers) picks.push_back({.thing = paper, .early = false});
}

void Step4_Amberlo::init() {
    cue("SWISH");
    if (scene() == 1) {
        send("door", "open");
        quenby_.settle("quenby1");
        after(5, quenby_.asks("wantBall"));
        return;
    }
    for (const std::string& place : discoPlaces) send(place, "hung");
    show("lights", "bowl1", "smiley1", "flower");
    hide("fan", "ball", "orange");
    send("rainbow", "dry");
    send("door", "shut");
    standAtWork();
    after(5, quenby_.asks("wantFlower"));
}

void Step4_Amberlo::standAtWork() {
    quenby_.settle("quenby2");
    pirra_.settle("pirra2");
    renjo_.settle("renjo2");
    pomrey_.settle("pomrey2");
}

// --- She hangs up the ball and pulls; her friends come.

void Step4_Amberlo::friendsCome() {
    score(0, 15);
    quenby_.act("hangsUp", [this] {
        show("partyBall");
        quenby_.act("pulls", [this] {
            send("door", "shut");
            cue("DCLOSE");
            takePhoto("ball", [this] {
                tell({{party_, "laugh"}, {friends_, "waves", "ALLHI"}, {&quenby_, "waves", "HI"}}, quenby_.asks("pickUs"));
            });
        });
        for (const auto& [who, wait] : {std::pair{&pirra_, 0}, {&renjo_, 8}, {&pomrey_, 16}})
            after(wait, [this, who = who] { comeIn(*who, who->name() + "1", "", [who] { who->act("surprised"); }); });
    });
}

// --- Two and two tasks, in any order

void Step4_Amberlo::beginWork() {
    fly("partyBall", {564, -140});
    standAtWork();
    show("flowerBowl", "spray1", "spray2", "lightMc", "discoBox", "pen", "scissor");
    cue("OPTAPPEAR");
    tasks_ = {pirra_.asks("wantBowl"), renjo_.asks("wantSpray")};
    decorate();
}

void Step4_Amberlo::decorate() {
    if (!tasks_.empty()) return drawOne(tasks_)();
    if (std::exchange(isHalfDone_, true)) return tell({{&quenby_, "thumbUp", "GOODWORK"}}, quenby_.asks("wantPen"));
    tasks_ = {quenby_.asks("placeLights"), [this] {
                  for (const std::string& place : discoPlaces) send(place, "free");
                  quenby_.ask("placeDisco");
              }};
    decorate();
}

// --- The fan blows the orange paper all over the room.

void Step4_Amberlo::papersFly() {
    send("fan", "on");
    cue("FAN");
    renjo_.act("spraysOn");
    send("orange", "blown", [this] {
        send("orange", "gone");
        for (const std::string& paper : papers) show(paper);
        show("pen");
        tell({{&quenby_, "surprised", "SHOCK"}}, quenby_.asks("switchOffFan"));
    });
}

void Step4_Amberlo::collectNext() {
    if (collected_ == 7) return quenby_.ask("wantScissor");
    for (const std::string& paper : papers) glow(paper);
    cue("GLOW");
    quenby_.ask("colloectPapers");
}

void Step4_Amberlo::count() {
    static const char* const numbers[] = {"ONE", "TWO", "THREE", "FOUR", "FIVE", "SIX", "SEVEN"};
    const std::string number = numbers[collected_++];
    send("stack", "s" + std::to_string(collected_));
    tell({{&quenby_, "talks", number, number}}, [this] { collectNext(); });
}

void Step4_Amberlo::cut() {
    hide("stack");
    quenby_.act("cuts", [this] {
        show("stack");
        send("stack", "cut");
        show("scissor");
        quenby_.ask("clickMe");
    });
}

// --- The collage is shown, and finds its place.

void Step4_Amberlo::showFlower() {
    tell({quenby_.says("flower"), {friends_, "claps", "ALLWOW", "good"}, {&quenby_, "smiles", "THANKS", "thanks"}}, quenby_.asks("dropFlower"));
}

// --- Will Dovan like it? Quenby knows how to cheer them up.

void Step4_Amberlo::waitForDovan() {
    pomrey_.settle("pomrey3");
    quenby_.settle("quenby4");
    pirra_.settle("pirra3");
    renjo_.settle("renjo3");
    pirra_.ask("clickMe");
}

void Step4_Amberlo::pirraWorries() {
    Line worry = pirra_.says("dovanSad");
    worry.look = "sad";
    tell({worry}, [this] {
        for (const char* sigh : {"TENSEDA", "TENSEDM", "TENSEDJ"}) cue(sigh);
        tell({{party_, "sad", "TENSED"}, {&quenby_, "thumbUp", "CHUTKI"}, quenby_.says("surprise")}, renjo_.asks("wantRemote"));
    });
}

void Step4_Amberlo::lightsGoOn() {
    renjo_.hold("remote");
    send("lights", "lit");
    send("night", "dim");
    show("switch");
    cue("OPTAPPEAR");
    pomrey_.ask("lightOff");
}

void Step4_Amberlo::hideInTheDark() {
    send("switch", "off");
    send("night", "dark");
    cue("LIGHT");
    after(10, [this] { send("knocks", "knocks"); });
    after(30, quenby_.asks("openDoor"));
}

void Step4_Amberlo::dovanComes() {
    send("knocks", "none");
    silence("KNOCK");
    send("door", "open");
    cue("DOPEN");
    comeIn(dovan_, "dovan", "", [this] {
        send("night", "dim");
        cue("LIGHT");
        show("cannon");
        glow("cannon");
        quenby_.expect("welcomeDovan");
    });
}

void Step4_Amberlo::surprise() {
    renjo_.hold("");
    cue("BLAST");
    send("cannon", "shoots", [this] {
        send("night", "day");
        send("confetti", "falls");
        tell({{&dovan_, "laugh"}});
        tell({{party_, "cheers", "WISH", "friendship"}}, [this] {
            send("door", "shut");
            cue("DCLOSE");
            takePhoto("surprise", [this] {
                tell({{&dovan_, "talks", "KWOW", "good"}}, [this] { finale(children_); });
            });
        });
    });
}
