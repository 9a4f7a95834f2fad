#include "episodes/ennisk/Step5_ennisk.h"

namespace {

constexpr int violinTicks = 60;
constexpr int musicUnderViolin = 10, musicAfterwards = 50; // percent

}

Step5_ennisk::Step5_ennisk() : EnniskLevel({.bubbleDelay = 4, .patience = 70, .barSteps = 2}) {
    quenby_.parts.patience = 60;
    deeds = {
        // --- Purlo
        {&purlo_, "pickMe", &purlo_, {"purloNear", "hitSofa"}, [this] { meetPurlo(); }, Hint::Thing},
        {&quenby_, "wantCat", &cat_, &quenby_,
         {cat_.settles("lap"), tells({quenby_.says("cat"), {&cat_, "meows"}, {&purlo_, "greets1"}}, purlo_.asks("wantTray"))}},
        {&purlo_, "wantTray", "tray", &purlo_, [this] { order(); }, Hint::Thing},
        {&purlo_, "pickMe1", &purlo_, {"hitDoor", "purloDoor"}, [this] { goOut(purlo_, "door", [this] { talkOfTrain(); }); }},

        // --- The train
        {&mom_, "toTrain", {&mom_, &quenby_}, {"trainMom", "train"}, {quenby_.settles("trainQuenby"), mom_.asks("startTrain")}},
        {&mom_, "startTrain", "", "train", [this] {
             cue("TRAIN");
             quenby_.act("claps", "CLAP");
             change("train", "rides", "stands", [this] {
                 silence("TRAIN");
                 quenby_.ask("wannaSit", "normal");
             });
         }, Hint::Thing},
        {&quenby_, "wannaSit", &quenby_, "inTrain", [this] {
             hide("train");
             quenby_.ask("startTrain1");
         }},
        {&quenby_, "startTrain1", "", "inTrain", [this] { ride(); }, Hint::Thing},
        {&quenby_, "getOut", &quenby_, {"floor", "hitSofa"}, [this] { dance(); }, Hint::Thing},
        {&mom_, "pickUs", {&mom_, &quenby_}, {"sofaMom", "hitSofa"}, [this] {
             quenby_.settle("sofa");
             send("train", "leaves");
             lay("spot", "guestsPlay1");
             grandpaGuest_.ask("toTable");
         }},

        // --- Violins, and three balloons
        {&grandpaGuest_, "toTable", musicians_, {"guestsPlay1", "guestsPlay2", "hitSofa"},
         {grannyGuest_.settles("guestsPlay2"), [this] { greetMusicians(); }}},
        {&grandpaGuest_, "makeEnjoy", "", musicians_, [this] { listenToViolin(); }, Hint::Thing},
        {&quenby_, "wantB1", "b1", &quenby_, [this] { burst("bursts1"); }},
        {&quenby_, "wantB2", "b2", &quenby_, [this] { burst("bursts2"); }},
        {&quenby_, "wantB3", "b3", &quenby_, [this] { burst("bursts3"); }},
        {&grandpaGuest_, "toSeats", musicians_, "guestsSit1", [this] {
             grannyGuest_.settle("guestsSit2");
             send("Dpurlo", "cake");
             lay("spot", "purloTable");
             comeIn(purlo_, "purloCake", "door", purlo_.asks("pickMe2"));
         }},

        // --- Who they are
        {&purlo_, "pickMe2", &purlo_, {"purloTable", "hitSofa"}, [this] { bringCake(); }},
        {&purlo_, "removeDress", "", &purlo_, [this] { unmaskDad(); }, Hint::Thing},
        {&grandpaGuest_, "removeDress1", "", musicians_, [this] { unmaskGrandparents(); }, Hint::Thing},
        {&quenby_, "giveKisses", "", &quenby_, [this] { kissAll(); }, Hint::Thing},

        // --- The robot
        {&dad_, "placeCat", &cat_, "window", [this] {
             putOnTable({"gift"});
             dad_.ask("giveGift");
         }, Hint::Thing},
        {&dad_, "giveGift", "gift", &quenby_, [this] {
             quenby_.hold("gift");
             quenby_.ask("openGift");
         }},
        {&quenby_, "openGift", "", &quenby_, [this] { openRobot(); }, Hint::Thing},
        {&dad_, "wantRobot", "robot", &dad_, dad_.uses("robot2", "builds", [this] {
             glow("robot2");
             dad_.ask("goRobot");
         })},
        {&dad_, "goRobot", "", "robot2", [this] { walkRobot(); }, Hint::Thing},
        {&mom_, "placeRobo", "robot2", {"robot3", "hitShelf"},
         tells({mom_.says("cutTheCake"), {&quenby_, "saysNo"}, quenby_.says("notWithout"), dad_.says("bringTobrin")},
               dad_.asks("pickMe3")), Hint::Thing},
        {&dad_, "pickMe3", &dad_, {"hitDoor", "dadDoor"}, [this] {
             goOut(dad_, "door", [this] {
                 putOnTable({"knife"});
                 quenby_.ask("wantKnife");
             });
         }},

        // --- The cake
        {&quenby_, "wantKnife", "knife", {&quenby_, "cake"}, [this] {
             quenby_.hold("cake-server");
             grandpa_.ask("placeCake");
         }, Hint::None},
        {&grandpa_, "placeCake", "cake", {"feast", "hitCake1"}, [this] {
             putOnTable({"candle", "lighter"});
             mom_.ask("putCandle");
         }, Hint::Thing},
        {&mom_, "putCandle", "candle", "feast", [this] {
             send("feast", "candle");
             quenby_.act("watches", grandpa_.asks("lightCandle"));
         }},
        {&grandpa_, "lightCandle", "lighter", "feast",
         {mom_.acts("lights"), changes("feast", "lights", "lit", quenby_.acts("watches", granny_.asks("makeStand")))}},
        {&granny_, "makeStand", "", &granny_, [this] { standUp(); }, Hint::Thing},
        {&dad_, "pickMe4", &dad_, {"dadLeft", "hitSofa"}, [this] { greetTobrin(); }},
        {&quenby_, "cutCake", "", {"feast", &quenby_}, [this] { cutCake(); }, Hint::Thing},
        {&granny_, "wantCake", "feast", &granny_, granny_.acts("eats", "EAT", mom_.asks("wantCake2")), Hint::Thing},
        {&mom_, "wantCake2", "feast", &mom_, mom_.acts("eats", "EAT", quenby_.asks("wantCake3")), Hint::Thing},
        {&quenby_, "wantCake3", "feast", &quenby_, [this] { tasteCake(); }, Hint::Thing},
        {&quenby_, "wantCake1", "feast", &tobrin_, quenby_.acts("feeds", "EAT", [this] {
             putOnTable({"rattle"});
             tobrin_.ask("wantRattle");
         }), Hint::Thing},

        // --- Tobrin
        {&tobrin_, "wantRattle", "rattle", &tobrin_, [this] {
             tobrin_.act("plays");
             putOnTable({"camera"});
             cue("HIGHLIGHT");
             quenby_.ask("clickPic");
         }},
        {&quenby_, "clickPic", "", "camera", [this] { takePhoto(); }, Hint::Thing},
    };
    for (const char* glass : {"glass1", "glass2"}) {
        const auto isFull = [=, this] { return shows(glass, "full"); };
        deeds.push_back({&mom_, "wantJuice", glass, &mom_, [=, this] {
                             mom_.use(glass, "drinks", [=, this] { send(glass, "empty"); });
                             quenby_.ask("wantJuice1");
                             score(0, 4); // the first deed counts threefold
                         }, {}, isFull});
        deeds.push_back({&quenby_, "wantJuice1", glass, &quenby_, quenby_.acts("drinks", [this] { drinkUp(); }), {}, isFull});
    }
    picks = {{.thing = "tray", .early = false},
             {.thing = "feast", .origin = StepsOn, .keeps = true},
             {.thing = "cake", .keeps = true},
             {.thing = "robot2", .keeps = true}};
    calm = {"startTrain1", "getOut", "goRobot", "wantCake3", "clickPic"}; // all this is sure
}

void Step5_ennisk::init() {
    dressUp();
    mom_.settle("sofaMom");
    quenby_.settle("sofa");
    cat_.settle("window");
    after(5, mom_.asks("wantJuice"));
}

void Step5_ennisk::everybody(const std::string& look) {
    for (Character* who : {&mom_, &dad_, &grandpa_, &granny_, &tobrin_, &cat_})
        if (who->isHere() && who->look() != "afraid") who->act(look);
}

void Step5_ennisk::laughTogether(Then then) {
    everybody("laugh");
    quenby_.act("laugh", [=, this] {
        everybody("normal");
        then();
    });
}

// They come up from below.
void Step5_ennisk::putOnTable(const std::vector<std::string>& things) {
    for (const std::string& thing : things) {
        const Point place{child(thing)->x, child(thing)->y};
        child(thing)->y = stageBox.height;
        fly(thing, place);
    }
}

// --- Juice

void Step5_ennisk::drinkUp() {
    hide("glass1", "glass2");
    send("tray", "glasses");
    quenby_.act("yummy", [this] {
        lay("spot", "purloNear");
        comeIn(purlo_, "purloDoor", "door", purlo_.asks("pickMe"));
    });
}

// --- Purlo, whom the cat does not like

void Step5_ennisk::meetPurlo() {
    hide("spot");
    tell({{&purlo_, "greets"}}, [this] {
        cat_.act("cross", "CANGRY");
        tell({{&quenby_, "greets"}, {&purlo_, "scared"}, {&quenby_, "laugh"}}, [this] {
            cat_.act("normal");
            quenby_.ask("wantCat");
        });
    });
}

void Step5_ennisk::order() {
    purlo_.hold("carries glass-tray");
    tell({purlo_.says("whatToBring"), mom_.says("chicken"), {&purlo_, "saysOk"}}, purlo_.asks("pickMe1"));
}

// --- The train

void Step5_ennisk::talkOfTrain() {
    purlo_.hold("");
    tell({mom_.says("trainRide"), {&quenby_, "saysYes"}, {&quenby_, "laugh"}}, mom_.asks("toTrain"));
}

void Step5_ennisk::playViolins() {
    musicians_.act("plays");
    volume("MUSIC_INGAME5", musicUnderViolin);
    cue("VIOLIN");
}

void Step5_ennisk::stopViolins() {
    silence("VIOLIN");
    volume("MUSIC_INGAME5", musicAfterwards);
    musicians_.act("normal");
}

// While she rides two musicians come.
void Step5_ennisk::ride() {
    cue("TRAIN");
    quenby_.act("rides", [this] {
        silence("TRAIN");
        lay("spot", "floor");
        quenby_.ask("getOut");
    });
    after(66, [this] {
        grannyGuest_.settle("guestsCome2");
        grannyGuest_.act("comes");
        comeIn(grandpaGuest_, "guestsCome1", "door", [this] { playViolins(); });
    });
}

void Step5_ennisk::dance() {
    hide("spot");
    show("train");
    tell({{&quenby_, "looks"}, {&quenby_, "dances"}}, [this] {
        stopViolins();
        mom_.act("laugh");
        quenby_.act("claps", "CLAP", mom_.asks("pickUs", "normal"));
    });
}

// --- They play for her.

void Step5_ennisk::greetMusicians() {
    hide("spot");
    tell({{&quenby_, "greets"}, {musicians_, "wishes", "", "heart"}, {&quenby_, "thanks"}},
         grandpaGuest_.asks("makeEnjoy"));
}

void Step5_ennisk::listenToViolin() {
    playViolins();
    quenby_.act("enjoys");
    cat_.act("enjoys");
    after(violinTicks, [this] {
        stopViolins();
        quenby_.act("thanks", [this] {
            laughTogether(tells({grandpaGuest_.says("balloons"), {&quenby_, "saysOk"}}, [this] { nextBalloon(); }));
        });
    });
}

void Step5_ennisk::nextBalloon() { quenby_.ask(drawOne(balloons_)); }

// Nothing is in the first two, a fairy in the third.
void Step5_ennisk::burst(const std::string& look) {
    quenby_.act(look, [this] {
        const Then next = [this] { nextBalloon(); };
        if (balloons_.size() == 2) return tell({{&quenby_, "saysNo", "", "noFairy"}}, next);
        if (balloons_.empty()) return flyFairy();
        tell({{&quenby_, "nothing", "", "noFairy"}}, [=, this] {
            quenby_.act("sad"); // until he has cheered her up
            tell({grandpaGuest_.says("balloons"), {&quenby_, "saysOk"}}, next);
        });
    });
}

void Step5_ennisk::flyFairy() {
    People{&quenby_, &mom_}.act("laugh");
    change("fairy", "flies", "none", [this] {
        mom_.act("normal");
        tell({{&quenby_, "thanks"}, quenby_.says("toSeats")}, grandpaGuest_.asks("toSeats"));
    });
}

// --- Who is he?

void Step5_ennisk::bringCake() {
    hide("spot");
    show("cakeTable", "cake");
    cue("HSURPRISE");
    quenby_.act("claps", "CLAP",
                tells({{&quenby_, "thanks"}, purlo_.says("whoAmI"), {&quenby_, "names"}}, purlo_.asks("removeDress")));
}

void Step5_ennisk::unmaskDad() {
    purlo_.act("unmasks", [this] {
        purlo_.leave();
        dad_.settle("dadTable");
        tell({{&quenby_, "shocked"}, {&quenby_, "dad"}},
             [this] { laughTogether(tells({quenby_.says("wow")}, grandpaGuest_.asks("removeDress1"))); });
    });
}

void Step5_ennisk::unmaskGrandparents() {
    tell({{musicians_, "unmasks"}}, [this] {
        grandpaGuest_.leave();
        grannyGuest_.leave();
        grandpa_.settle("grandpaSits");
        granny_.settle("grannySits");
        tell({{&quenby_, "grandparents"}, grandpa_.says("surprise")}, [this] { laughTogether(quenby_.asks("giveKisses")); });
    });
}

void Step5_ennisk::kissAll() {
    tell({{&quenby_, "kisses"}, {&quenby_, "loves", "", "heart"}, {{&mom_, &dad_, &grandpa_, &granny_}, "loves"}}, [this] {
        laughTogether(tells({{&quenby_, "searches"}, quenby_.says("whereTobrin"), mom_.says("sleeps"), {&quenby_, "saysOk"}},
                            dad_.asks("placeCat")));
    });
}

// --- Dad's present

void Step5_ennisk::openRobot() {
    quenby_.hold("");
    quenby_.use("robot", "opens", tells({quenby_.says("whatIsThis"), dad_.says("wait")}, dad_.asks("wantRobot")));
}

void Step5_ennisk::walkRobot() {
    cat_.act("afraid", "CCRY");
    send("robot2", "walks", [this] {
        laughTogether([this] {
            cat_.act("normal");
            change("robot2", "wishes", "normal", tells({{&quenby_, "thanks"}, {&quenby_, "laugh"}}, mom_.asks("placeRobo")));
        });
    });
}

// --- The cake

void Step5_ennisk::standUp() {
    granny_.settle("granny");
    grandpa_.settle("grandpa");
    mom_.settle("momStands");
    mom_.act("comes");
    send("Ddad", "tobrin");
    lay("spot", "dadLeft");
    comeIn(dad_, "dadTobrin", "door", dad_.asks("pickMe4"));
}

void Step5_ennisk::greetTobrin() {
    hide("spot");
    tobrin_.settle("tobrin");
    tell({{&tobrin_, "comes"}, {&quenby_, "heyTobrin"}, {&tobrin_, "wishes", "", "heart"}, {&quenby_, "thanks"}},
         [this] { laughTogether(quenby_.asks("cutCake")); });
}

void Step5_ennisk::cutCake() {
    cue("MUSIC_WELCOME");
    cue("GCLAP");
    everybody("claps");
    send("robot3", "dances");
    quenby_.hold("");
    quenby_.act("blows", [this] {
        send("feast", "blown");
        send("fairy", "wishes");
        quenby_.act("cuts", [this] {
            send("feast", "party-cake-5");
            quenby_.act("laugh", [this] {
                silence("GCLAP");
                everybody("normal");
                send("robot3", "normal");
                granny_.ask("wantCake");
            });
        });
    });
}

void Step5_ennisk::tasteCake() {
    tell({{&quenby_, "eats"}, {&quenby_, "kisses"}, {&quenby_, "birthday"}},
         [this] { laughTogether(quenby_.asks("wantCake1")); });
}

// --- A photo to remember it

void Step5_ennisk::takePhoto() {
    silence("HIGHLIGHT");
    endPicking();
    send("camera", "used");
    change("photo", "taken", "hangs",
           quenby_.acts("thanks", [this] { finale({&quenby_, &mom_, &dad_, &grandpa_, &granny_, &tobrin_}); }));
}
