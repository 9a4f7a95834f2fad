#include "episodes/amberlo/Step4_Amberlo.h"

namespace {

const std::vector<std::string> discoPlaces{"disco1", "disco2", "disco3", "disco4"};
const std::vector<std::string> papers{"p1", "p2", "p3", "p4", "p5", "p6", "p7"}; // all over the room

} // namespace

Step4_Amberlo::Step4_Amberlo() : AmberloLevel({.seconds = 360}) {
    deeds = {
        // --- Before the collage
        {&quenby_, "wantBall", "ball", {"quenby1", "hitBoard"}, [this] { friendsCome(); }}, // or where she hangs it up
        {&quenby_, "pickUs", oldPupils_, "hitPlace1", [this] {
             fly("partyBall", {564, -200});
             oldPupils_.settle("*2");
             show("flowerBowl", "spray1", "spray2", "lightMc", "discoBox", "pen", "scissor");
             cue("OPTAPPEAR");
             tasks_ = {pirra_.asks("wantBowl"), renjo_.asks("wantSpray")};
             decorate();
         }},

        // Two and two tasks, in any order
        {&pirra_, "wantBowl", "flowerBowl", {"bowl1", "hitBowl"}, [this] {
             pirra_.act("claps", [] {});
             decorate();
         }, Hint::Goal},
        {&quenby_, "placeLights", "lightMc", {"lights", "hitBoard"}, [this] { decorate(); }, Hint::Goal},

        // The fan blows the orange paper all over the room.
        {&quenby_, "wantPen", "pen", {&quenby_, "hitOrange"}, [this] {
             show("yellowPaper");
             send("yellowPaper", "drawn");
             quenby_.act("draws");
             tell({{&renjo_, "thinks", "", "fanOn"}}, renjo_.asks("fanOn"));
         }},
        {&renjo_, "fanOn", "", "fan", [this] { papersFly(); }},
        {&quenby_, "switchOffFan", "", "fan", [this] {
             send("fan", "off");
             quenby_.ask("placeYellow");
         }},
        {&quenby_, "placeYellow", "yellowPaper", {"smiley1", "hitYellow", "hitBoard"}, [this] {
             tell({quenby_.says("papers")}, [this] { collectNext(); });
         }},
        {&quenby_, "wantScissor", "scissor", {"hitOrange", &quenby_}, [this] {
             hide("stack");
             quenby_.use("scissor", "cuts", [this] {
                 show("stack");
                 send("stack", "cut");
                 quenby_.ask("clickMe-quenby");
             });
         }},
        {&quenby_, "clickMe-quenby", "", &quenby_, [this] { quenby_.act("spreads", [this] { nextScene(); }); }},

        // --- After it, the collage is shown, and finds its place.
        {&quenby_, "wantFlower", "flower", &quenby_, [this] {
             quenby_.hold("paper-flower");
             quenby_.ask("pickMe");
         }},
        {&quenby_, "pickMe", &quenby_, {"quenbyShows", &pirra_}, [this] {
             tell({quenby_.says("flower"), {friends_, "thumbUp", "ALLWOW", "good"}, {friends_, "claps", "GCLAP"},
                   {&quenby_, "smiles", "THANKS", "thanks"}},
                  quenby_.asks("dropFlower"));
         }},
        {&quenby_, "dropFlower", "hitFlower", {"flower1", "hitFlower1", "hitBoard"}, [this] {
             tell({{oldPupils_, "claps", "GCLAP"}}, quenby_.asks("pickUs1"));
         }},
        {&quenby_, "pickUs1", oldPupils_, {"hitPlace3", "hitBoard"}, [this] {
             oldPupils_.settle("*3");
             pirra_.ask("clickMe-pirra");
         }},

        // Will Dovan like it? Quenby knows how to cheer them up.
        {&pirra_, "clickMe-pirra", "", &pirra_, [this] { pirraWorries(); }},
        {&renjo_, "wantRemote", "remote", &renjo_, [this] {
             renjo_.act("zaps", "LIGHT", [this] {
                 renjo_.hold("remote");
                 send("lights", "lit");
                 send("night", "dim");
                 show("switch");
                 cue("OPTAPPEAR");
                 pomrey_.ask("lightOff");
             });
         }},
        {&pomrey_, "lightOff", "", "switch", [this] { hideInTheDark(); }},
        {&quenby_, "openDoor", "", "door", [this] {
             send("knocks", "none");
             open("door");
             comeIn(dovan_, "dovan", "", [this] {
                 send("switch", "on");
                 send("night", "dim");
                 cue("LIGHT");
                 show("cannon");
                 glow("cannon");
                 quenby_.expect("welcomeDovan");
             });
         }},
        {&quenby_, "welcomeDovan", "", "cannon", [this] { surprise(); }},
    };
    for (const char* can : {"spray1", "spray2"}) {
        deeds.push_back({&renjo_, "wantSpray", can, {&renjo_, "hitBoard"}, [this] {
                             renjo_.act("sprays", {renjo_.holds("spray-can"), renjo_.acts("spraysOn")});
                             send("rainbow", "begun");
                             pomrey_.ask("wantSpray");
                         }, Hint::None});
        deeds.push_back({&pomrey_, "wantSpray", can, {&pomrey_, "hitBoard"}, [this] {
                             pomrey_.act("sprays", pomrey_.acts("spraysOn"));
                             send("rainbow", "done");
                             decorate();
                         }, Hint::None});
    }
    for (const std::string& place : discoPlaces)
        deeds.push_back({&quenby_, "placeDisco", "discoBox", place, [=, this] {
                             send(place, "hung");
                             cue("RDROP");
                             ++hung_ < 4 ? quenby_.ask("placeDisco") : decorate();
                         }, Hint::Goal, [=, this] { return shows(place, "free"); }});
    for (const std::string& paper : papers) {
        deeds.push_back({&quenby_, "colloectPapers", paper, "hitOrange", [this] { count(); }});
        picks.push_back({.thing = paper, .keeps = true, .picked = [this] { // only the one in the hand shines
                             for (const std::string& other : papers) child(other)->glow.reset();
                         }});
    }
    for (const char* thing : {"lightMc", "yellowPaper", "flower"}) picks.push_back({.thing = thing, .early = false});
    picks.push_back({.thing = "discoBox", .origin = StepsOn});
    const auto emptiesHand = [this] { quenby_.hold(""); };
    picks.push_back({.thing = "hitFlower", .origin = Stays, .twin = "Dflower", .keeps = true, .picked = emptiesHand});
}

void Step4_Amberlo::init() {
    if (scene() == 1) {
        cue("SWISH");
        send("door", "open");
        quenby_.settle("quenby1");
        return after(5, quenby_.asks("wantBall"));
    }
    for (const std::string& place : discoPlaces) send(place, "hung");
    show("lights", "bowl1", "smiley1", "flower");
    hide("fan", "ball", "orange");
    send("rainbow", "dry");
    oldPupils_.settle("*2");
    after(5, quenby_.asks("wantFlower"));
}

// She hangs up the ball and pulls; her friends come.
void Step4_Amberlo::friendsCome() {
    score(0, 15);
    quenby_.act("hangsUp", [this] {
        show("partyBall");
        quenby_.act("pulls", [this] {
            shut("door");
            takePhoto("PhotoWithBall", [this] {
                tell({{oldPupils_, "laugh"}, {friends_, "waves", "ALLHI"}, {&quenby_, "waves", "HI"}},
                     quenby_.asks("pickUs"));
            });
        });
        for (const auto& [who, wait] : {std::pair{&pirra_, 0}, {&renjo_, 8}, {&pomrey_, 16}})
            after(wait, [this, who = who] { comeIn(*who, who->name() + "1", "", [who] { who->act("surprised"); }); });
    });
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

void Step4_Amberlo::papersFly() {
    send("fan", "on");
    renjo_.act("spraysOn");
    change("orange", "blown", "gone", [this] {
        for (const std::string& paper : papers) show(paper);
        show("pen");
        tell({{&quenby_, "startled", "SHOCK"}}, quenby_.asks("switchOffFan"));
    });
}

void Step4_Amberlo::collectNext() {
    if (collected_ == 7) return quenby_.ask("wantScissor");
    for (const std::string& paper : papers) glow(paper);
    cue("GLOW");
    quenby_.expect("colloectPapers");
}

void Step4_Amberlo::count() {
    static const char* const numbers[] = {"ONE", "TWO", "THREE", "FOUR", "FIVE", "SIX", "SEVEN"};
    const std::string number = numbers[collected_++];
    send("stack", "left" + std::to_string(collected_));
    tell({{&quenby_, "talks", number, number}}, [this] { collectNext(); });
}

// --- Before Dovan comes

void Step4_Amberlo::pirraWorries() {
    Line worry = pirra_.says("dovanSad");
    worry.look = "worries";
    tell({worry}, [this] {
        for (const char* sigh : {"TENSEDA", "TENSEDM", "TENSEDJ"}) cue(sigh);
        tell({{oldPupils_, "sad", "TENSED"}, {&quenby_, "thumbUp", "CHUTKI"}, quenby_.says("surprise")},
             renjo_.asks("wantRemote"));
    });
}

void Step4_Amberlo::hideInTheDark() {
    send("switch", "off");
    send("night", "dark");
    cue("CLICK");
    after(10, [this] { send("knocks", "knocks"); });
    after(30, quenby_.expects("openDoor"));
}

void Step4_Amberlo::surprise() {
    renjo_.hold("");
    cue("BLAST");
    send("cannon", "shoots", [this] {
        send("night", "day");
        send("confetti", "falls");
        tell({{&dovan_, "laugh"}});
        tell({{oldPupils_, "cheers", "WISH", "friends"}}, [this] {
            shut("door");
            takePhoto("PhotoOfSurprise", [this] {
                tell({{&dovan_, "talks", "KWOW", "good"}}, [this] { finale(children_); });
            });
        });
    });
}
