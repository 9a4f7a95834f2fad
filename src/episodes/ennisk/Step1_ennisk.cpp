#include "episodes/ennisk/Step1_ennisk.h"

Step1_ennisk::Step1_ennisk() : EnniskLevel({.seconds = 120, .clockSecond = 31, .barSteps = 3}) {
    mom_.parts.patience = 65;
    deeds = {
        // --- In bed
        {&mom_, "switchOnLight", "", "hitLight", [this] {
             cue("SWITCHON");
             hide("night");
             send("switch", "on");
             mom_.ask("removeBlanket");
         }, Hint::Thing},
        {&mom_, "removeBlanket", "", "blanket", [this] {
             silence("SLEEP");
             send("blanket", "pulled", [this] {
                 send("blanket", "away");
                 quenby_.act("stirs", [this] {
                     quenby_.show("sleeps");
                     cue("SLEEP");
                     mom_.ask("moveHand");
                 });
             });
         }, Hint::Thing},
        {&mom_, "wannaSit", "", &quenby_, [this] { wishHappyBirthday(); }, Hint::Thing},
        {&mom_, "wantStand", "stand", "hitPlaceTable", [this] {
             lay("stand", "onTable");
             mom_.ask("placeCake");
         }, Hint::Thing},
        {&mom_, "placeCake", "cake", "hitPlaceTable", [this] {
             lay("cake", "onStand");
             mom_.ask("blowCandles");
         }, Hint::Thing},
        {&mom_, "blowCandles", "", {"cake", &quenby_}, [this] { blowCandles(); }, Hint::Thing},
        {&mom_, "giveCake", "cake", &mom_, [this] {
             mom_.hold("party-cake-5");
             mom_.ask("placeStand");
         }, Hint::Thing},
        {&mom_, "placeStand", "stand", {"hitStand", "trolley"}, [this] { friendsLeave(); }, Hint::Thing},

        // --- Alone: the phone, and a gift
        {&quenby_, "givePhone", "phone", &quenby_, [this] { talkOnPhone(); }, Hint::Thing},
        {&quenby_, "clickMe", "", &quenby_, [this] { talkOnPhone(); }, Hint::Thing},
        {&quenby_, "takePhone", "hitHand", "hitPhone", [this] {
             send("phone", "quiet");
             show("phone");
             quenby_.act("thinks", quenby_.asks("wantGift"));
         }, Hint::Thing},
        {&quenby_, "wantGift", "gift", &quenby_, [this] { openGift("opensGift"); }},
        {&quenby_, "wantGift", "gift1", &quenby_, [this] { openGift("opensGift1"); }},

        // --- The bath
        {&quenby_, "openDoor", "", "door", [this] {
             open("door");
             quenby_.ask("wantBath");
         }, Hint::Thing},
        {&quenby_, "wantBath", &quenby_, "door", [this] {
             send("door", "bath");
             cue("DOORCLOSE");
             cue("BATH");
             quenby_.settle("inBath");
             after(30, quenby_.asks("openDoor1"));
         }, Hint::Thing},
        {&quenby_, "openDoor1", "", "door", [this] { comeFromBath(); }, Hint::Thing},

        // --- Make-up: each brush is dipped into the box first.
        {&quenby_, "wannaDoMakeup", &quenby_, "hitTable", [this] { sitAtMirror(); }, Hint::Thing},
        {&quenby_, "wantBlusher", "brush1", "box", [this] { dip("dips", "blush", "blush"); }, Hint::Thing},
        {&quenby_, "blush", "blush", &quenby_, [this] {
             show("brush1");
             isMadeUp("brushes", "pink blush");
         }},
        {&quenby_, "wantEyeLasher", "brush2", "box", [this] { dip("dips1", "lashes", "lashes"); }, Hint::Thing},
        {&quenby_, "lashes", "lashes", &quenby_, [this] {
             show("brush2");
             isMadeUp("lashes", "lashes");
         }},
        {&quenby_, "wantLipstick", "lipstick", &quenby_, [this] {
             show("lipstick");
             isMadeUp("lips", "lipstick");
         }, Hint::Thing},

        // --- The party dress
        {&quenby_, "wannaDressUp", &quenby_, "hitPlace", [this] {
             hide("spot");
             quenby_.settle("dressing");
             show("dress", "necklace", "crown", "pins", "shoes");
             quenby_.ask("removeDress");
         }, Hint::Thing},
        {&quenby_, "removeDress", "hitRobe", {"robe", "hitDress"}, quenby_.asks("wantDress"), Hint::Thing},
        {&quenby_, "wantDress", "dress", &quenby_, [this] { putOn("yellow dress", "wantNecklace"); }},
        {&quenby_, "wantNecklace", "necklace", &quenby_, [this] { putOn("necklace", "wantPins"); }, Hint::Thing},
        {&quenby_, "wantPins", "pins", &quenby_, [this] { putOn("hair pins", "wantCrown"); }, Hint::Thing},
        {&quenby_, "wantCrown", "crown", &quenby_, [this] { putOn("crown", "wantShoes"); }, Hint::Thing},
        {&quenby_, "wantShoes", "shoes", &quenby_, [this] {
             quenby_.wear("red shoes");
             tell({{&quenby_, "puts"}, {&quenby_, "claps", "CLAP"}}, [this] { finale(&quenby_); });
         }},
    };
    rubs = {{&mom_, "moveHand", "", &quenby_, 10, [this] {
                 grant(mom_);
                 wakeUp();
             }}};
    picks = {
        {.thing = "stand", .keeps = true},
        {.thing = "cake", .keeps = true},
        {.thing = "hitHand", .origin = Stays, .twin = "Dphone", .keeps = true, .picked = [this] { quenby_.hold(""); }},
        {.thing = "hitRobe", .origin = Stays, .twin = "Drobe", .keeps = true, .picked = [this] { quenby_.wear("vest"); }},
    };
}

void Step1_ennisk::init() {
    quenby_.wear("pink nightdress, barefoot");
    quenby_.settle("inBed");
    quenby_.show("sleeps");
    mom_.settle("mom");
    cue("SLEEP");
    after(7, mom_.asks("switchOnLight"));
}

// --- Good morning

void Step1_ennisk::wakeUp() {
    silence("SLEEP");
    quenby_.act("wakes", mom_.asks("wannaSit"));
}

void Step1_ennisk::wishHappyBirthday() {
    quenby_.act("yawns", [this] {
        send("cat", "laugh");
        send("rabbit", "laugh");
        quenby_.act("looksUp");
        mom_.act("wishes", [this] {
            send("cat", "normal");
            send("rabbit", "normal");
            tell({{&quenby_, "claps", "", "birthday"}, {&quenby_, "laugh"}}, mom_.asks("wantStand"));
        });
    });
}

void Step1_ennisk::blowCandles() {
    quenby_.act("blows", [this] {
        cue("CHAPPY");
        send("rabbit", "brings", [this] {
            show("gift1");
            send("rabbit", "normal");
        });
        mom_.act("laugh");
        quenby_.act("claps", "CLAP", [this] {
            tell({mom_.says("getReady"), {&quenby_, "saysOk"}}, mom_.asks("giveCake"));
        });
    });
}

void Step1_ennisk::friendsLeave() {
    send("trolley", "rolls");
    hide("stand");
    send("rabbit", "runs", [this] { hide("rabbit"); });
    send("cat", "runs", [this] { hide("cat"); });
    goOut(mom_, "", [this] {
        mom_.hold("");
        send("phone", "rings");
        cue("RING");
        quenby_.ask("givePhone");
    });
}

// --- Two friends call, one after the other.

void Step1_ennisk::talkOnPhone() {
    silence("RING");
    quenby_.hold("");
    tell({{&quenby_, "phones", "", drawOne(callers_)}}, [this] {
        quenby_.hold("telephone");
        if (callers_.empty()) return quenby_.ask("takePhone");
        cue("RING");
        after(10, quenby_.asks("clickMe"));
    });
}

void Step1_ennisk::openGift(const std::string& opens) {
    tell({{&quenby_, opens}, {&quenby_, "doll", "LAUGH"}}, [this] {
        show("doll");
        comeIn(mom_, "mom", "", [this] {
            tell({mom_.says("isReady"), {&quenby_, "saysNo"}, mom_.says("bath"), {&quenby_, "saysOk"}}, [this] {
                goOut(mom_, "");
                quenby_.ask("openDoor");
            });
        });
    });
}

void Step1_ennisk::comeFromBath() {
    silence("BATH");
    open("door");
    quenby_.wear("bathrobe");
    quenby_.settle("atDoor");
    quenby_.act("comes", "WALK", [this] {
        shut("door");
        quenby_.ask("wannaDoMakeup");
    });
}

// --- At the mirror

void Step1_ennisk::sitAtMirror() {
    show("closeUp", "box", "brush1", "brush2", "lipstick");
    quenby_.settle("atMirror");
    makeUp();
}

void Step1_ennisk::makeUp() { quenby_.ask(makeUp_.empty() ? "wantLipstick" : drawOne(makeUp_)); }

void Step1_ennisk::dip(const std::string& look, const std::string& brush, const std::string& wish) {
    send("box", look, [=, this] {
        send("box", "open");
        carry(brush);
        quenby_.ask(wish);
    });
}

void Step1_ennisk::isMadeUp(const std::string& look, const std::string& makeUp) {
    quenby_.act(look, [=, this] {
        quenby_.wear(makeUp);
        if (look != "lips") return this->makeUp();
        hide("closeUp", "box", "brush1", "brush2", "lipstick");
        quenby_.settle("atTable");
        show("spot");
        quenby_.ask("wannaDressUp");
    });
}

void Step1_ennisk::putOn(const std::string& clothes, const std::string& wish) {
    quenby_.wear(clothes);
    quenby_.ask(wish);
}
