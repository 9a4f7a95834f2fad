#include "episodes/quillet/Step4_Quillet.h"

namespace {

constexpr int strikeTicks = 22; // until the pinata is hit

}

Step4_Quillet::Step4_Quillet() : QuilletLevel({.barSteps = 3.17}) {
    deeds = {
        // --- Her friend tries the pinata.
        {&friend_, "makeMeStand", &friend_, {"friendAtPinata", "hitPlace", "pinata"},
         quenby_.asks("fr_skipping"), Hint::Thing},
        {&quenby_, "fr_skipping", "skipping", &quenby_, {quenby_.acts("skips", "SKIPPING"), friend_.asks("wantStick")}},
        {&friend_, "wantStick", "stick", &friend_, {friend_.holds("stick"), friend_.asks("wantTap")}},
        {&friend_, "wantTap", "tap", &friend_, {friend_.wears("purple blindfold"), friend_.asks("clickPinata")}},
        {&friend_, "clickPinata", "", "pinata", [this] { strike(friend_, "swings", friend_.asks("removeTap")); }, Hint::Thing},
        {&friend_, "removeTap", "", &friend_, [this] { takeOffBlindfold(friend_, [this] { missQuenby(); }); }, Hint::Thing},
        {&quenby_, "makeMeStand", &quenby_, {"hitPlace", "pinata"}, [this] { meetClown(); }, Hint::Thing},

        // --- The clown has candy floss for both, and a bat.
        {&friend_, "wantCandy", "hitCandy", &friend_, friend_.acts("eatsCandy"), Hint::Thing},
        {&quenby_, "wantCandy", "hitCandy", &quenby_, quenby_.acts("eatsCandy"), Hint::Thing},
        {&quenby_, "wantBat", "hitBat", &quenby_,
         {quenby_.holds("bat"), clown_.acts("goesBack", clown_.settles("clownAtFire")), quenby_.asks("wantTap"),
          [this] { quenby_.parts.patience = 0; }}, // until it is laid down
         Hint::Thing},
        {&quenby_, "wantTap", "tap", &quenby_, {quenby_.wears("purple blindfold"), friend_.asks("giveBasket")}, Hint::Thing},
        {&friend_, "giveBasket", "basket", &friend_, {friend_.holds("basket"), quenby_.asks("clickPinata")}},
        {&quenby_, "clickPinata", "", "pinata", [this] { hitPinata(); }, Hint::Thing},
        {&friend_, "takeBasket", "onFriend", {"hitBasket", "hitGround"},
         {friend_.holds(""), appears("basket1"), quenby_.asks("removeTap")}, Hint::Thing},
        {&quenby_, "removeTap", "", &quenby_, [this] {
             takeOffBlindfold(quenby_, tells({{&quenby_, "looksAtPinata"}, {&quenby_, "jumps"}}, [this] {
                 silence("CLAP");
                 boys("stands");
                 quenby_.ask("takeBat");
             }));
         }, Hint::Thing},
        {&quenby_, "takeBat", "onQuenby", {"hitBat1", "hitGround"},
         {quenby_.holds(""), appears("bat"), [this] { eatLollies(); }}, Hint::Thing},

        // --- Lollies out of the pinata, and fireworks
        {&friend_, "wantCandy1", "basket1", &friend_, [this] {
             friend_.act("eatsLolly", [this] { friend_.show("eatsOn"); }); // until Quenby has finished, too
         }, Hint::Thing},
        {&quenby_, "wantCandy1", "basket1", &quenby_, quenby_.acts("eatsLolly"), Hint::Thing},
        {&quenby_, "fr_fire2", "fire2", {"hitSlab", &clown_}, {sends("fireWorks", "one"), quenby_.asks("fr_fire1")}},
        {&quenby_, "fr_fire1", "fire1", {"hitSlab", &clown_}, {sends("fireWorks", "both"), quenby_.asks("callJoker")}},
        {&quenby_, "callJoker", "", &clown_, [this] { lightFireWorks(); }, Hint::Thing},
        {&quenby_, "callJoker", "", "hitSlab", [this] { lightFireWorks(); }, Hint::None},

        // --- Home
        {&friend_, "openDoor", "", "door", [this] {
             cue("CLICK");
             play("door");
             send("car", "comes");
             friend_.ask("pickMe");
         }, Hint::Thing},
        {&friend_, "pickMe", &friend_, "hitDoor", [this] { driveHome(); }, Hint::Thing},
    };

    calm = {"clickPinata", "removeTap", "wantCandy"};

    // What somebody holds is taken from her.
    const auto from = [](const char* thing, const char* twin, Then picked) {
        return Pick{.thing = thing, .origin = Stays, .twin = twin, .keeps = true, .picked = picked};
    };
    picks = {
        from("onFriend", "DfullBasket", friend_.holds("")),
        from("onQuenby", "Dbat", quenby_.holds("")),
        from("hitCandy", "Dcandy", [this] { clown_.show(clown_.look() == "givesCandy" ? "givesOne" : "normal"); }),
        from("hitBat", "Dbat", [this] { clown_.show("normal"); }),
        {.thing = "basket1", .origin = StepsOn},
    };
}

void Step4_Quillet::init() {
    quenby_.settle("quenby");
    friend_.settle("friend");
    after(10, tells({{&friend_, "thinks", "", "thinkPinata"}}, friend_.asks("makeMeStand")));
}

void Step4_Quillet::boys(const std::string& look) {
    for (const char* boy : {"boy1", "boy2"}) send(boy, look);
}

// --- The pinata. At first it only swings.

void Step4_Quillet::strike(Character& who, const std::string& pinata, Then then) {
    who.act("strikes", std::move(then));
    after(strikeTicks, {cues("PINATAHIT"), sends("pinata", pinata)});
}

// It flies from her eyes to where it lay.
void Step4_Quillet::takeOffBlindfold(Character& who, Then then) {
    who.wear("no blindfold");
    const Ref blindfold = child("tap");
    const Point home{blindfold->x, blindfold->y};
    lay("tap", &who == &friend_ ? "onFriend" : "onQuenby");
    fly("tap", home, std::move(then));
}

void Step4_Quillet::missQuenby() {
    tell({{&friend_, "angry", "FSHOCK", "thinkPinata"}}, [this] {
        friend_.hold("");
        show("stick");
        tell({{&friend_, "thinks", "", "myFriend"}, {&friend_, "beckons"}}, [this] {
            show("skipping");
            quenby_.ask("makeMeStand", "normal");
        });
    });
}

// --- The clown frightens them, and makes up for it.

void Step4_Quillet::meetClown() {
    quenby_.settle("quenbyAtPinata");
    clown_.settle("clown");
    clown_.act("jumpsIn", [this] {
        boys("worries");
        clown_.show("jumps"); // he means it well
        tell({{both_, "afraid", "", "clown"}, {{&quenby_, &friend_, &clown_}, "sulks", "SOB"}}, [this] {
            boys("stands");
            clown_.show("givesCandy");
            quenby_.ask("wantCandy", "sobbing");
            friend_.ask("wantCandy", "tense");
            afterAll(both_, tells({{{&quenby_, &friend_, &clown_}, "laugh"}}, [this] {
                clown_.show("givesBat");
                quenby_.ask("wantBat");
            }));
        });
    });
}

// --- Quenby's two strikes: the second one breaks it.

void Step4_Quillet::hitPinata() {
    if (++hits_ == 1) return strike(quenby_, "swings", quenby_.asks("clickPinata"));
    strike(quenby_, "breaks", {});
    after(strikeTicks, [this] { gatherSweets(); });
}

void Step4_Quillet::gatherSweets() {
    cue("PINATABREAK");
    cue("CLAP");
    boys("cheers");
    play("fallenCandy");
    friend_.act("gathers", [this] {
        friend_.hold("lolly-basket");
        friend_.ask("takeBasket");
    });
}

void Step4_Quillet::eatLollies() {
    quenby_.parts.patience.reset();
    both_.ask("wantCandy1");
    afterAll(both_, [this] {
        silence("LOLLY1");
        tell({{both_, "laugh"}}, quenby_.asks("fr_fire2"));
    });
}

// --- Fireworks: the clown lights them.

void Step4_Quillet::lightFireWorks() {
    clown_.act("lights", [this] {
        cue("FIREWORKS");
        boys("cheers");
        clown_.act("jumps", "HURRAY");
        friend_.act("claps");
        quenby_.act("claps", "CLAP");
        send("fireWorks", "burst", [this] {
            silence("FIREWORKS");
            send("fireWorks", "over");
            boys("stands");
            clown_.act("normal");
            quenby_.act("normal");
            callHome();
        });
    });
}

// --- The friend must go home, and the clown, too.

void Step4_Quillet::callHome() {
    tell({{&friend_, "phoneRings", "RING"}, {&friend_, "phones", "TALK"}}, friend_.asks("openDoor"));
}

void Step4_Quillet::driveHome() {
    endPicking();
    cue("CAR");
    quenby_.act("waves");
    send("car", "leaves", [this] {
        play("door", 16);
        send("light", "on");
        cue("LIGHT");
        tell({{&quenby_, "waves", "", "doBye"}, {&clown_, "looksAtWatch"}}, [this] {
            show("door.mom");
            play("door", [this] {
                clown_.act("waves", "JBYE");
                boys("waves");
                finale(&quenby_);
            });
        });
    });
}
