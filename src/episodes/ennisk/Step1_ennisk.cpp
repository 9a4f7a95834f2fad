#include "episodes/ennisk/Step1_ennisk.h"

Step1_ennisk::Step1_ennisk() : EnniskLevel({.seconds = 120, .clockSecond = 31, .barSteps = 3}) {
    mom_.parts.patience = 65;
    deeds = {
        // --- In bed
        {&mom_, "switchOnLight", "", "hitLight", [this] {
             cue("SWITCHON");
             hide("night", "switch");
             mom_.ask("removeBlanket");
         }, Hint::Thing},
        {&mom_, "removeBlanket", "", "blanket", [this] {
             silence("SLEEP");
             change("blanket", "pulled", "away");
             quenby_.act("stirs", [this] {
                 quenby_.show("sleeps");
                 cue("SLEEP");
                 mom_.ask("moveHand");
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
        {&quenby_, "givePhone", "", {"phone", &quenby_}, sends("phone", "comes", [this] {
             hide("phone");
             talkOnPhone();
         }), Hint::Thing},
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
        {&quenby_, "wannaDoMakeup", &quenby_, "hitTable", [this] {
             show("closeUp", "box", "brush1", "brush2", "lipstick");
             quenby_.settle("atMirror");
             makeUp();
         }, Hint::Thing},
        {&quenby_, "wantBlusher", "brush1", "box", [this] { dip("dips", "blush"); }, Hint::Thing},
        {&quenby_, "blush", "blush", &quenby_,
         quenby_.uses("brush1", "brushes", {quenby_.wears("pink blush"), [this] { makeUp(); }})},
        {&quenby_, "wantEyeLasher", "brush2", "box", [this] { dip("dips1", "lashes"); }, Hint::Thing},
        {&quenby_, "lashes", "lashes", &quenby_,
         quenby_.uses("brush2", "lashes", {quenby_.wears("lashes"), [this] { makeUp(); }})},
        {&quenby_, "wantLipstick", "lipstick", &quenby_,
         quenby_.uses("lipstick", "lips", {quenby_.wears("lipstick"), [this] { leaveMirror(); }}), Hint::Thing},

        // --- The party dress
        {&quenby_, "wannaDressUp", &quenby_, "hitPlace", [this] {
             hide("spot");
             quenby_.settle("dressing");
             show("dress", "necklace", "crown", "pins", "shoes");
             quenby_.ask("removeDress");
         }, Hint::Thing},
        {&quenby_, "removeDress", "hitRobe", {"hook", "robe", "hitDress"}, quenby_.asks("wantDress"), Hint::Thing},
        {&quenby_, "wantDress", "dress", &quenby_, {quenby_.wears("yellow dress"), quenby_.asks("wantNecklace")}},
        {&quenby_, "wantNecklace", "necklace", &quenby_, {quenby_.wears("necklace"), quenby_.asks("wantPins")}, Hint::Thing},
        {&quenby_, "wantPins", "pins", &quenby_, {quenby_.wears("hair pins"), quenby_.asks("wantCrown")}, Hint::Thing},
        {&quenby_, "wantCrown", "crown", &quenby_, {quenby_.wears("crown"), quenby_.asks("wantShoes")}, Hint::Thing},
        {&quenby_, "wantShoes", "shoes", &quenby_,
         {quenby_.wears("red shoes"), tells({{&quenby_, "puts"}, {&quenby_, "claps", "CLAP"}}, [this] { finale(&quenby_); })}},
    };
    rubs = {{&mom_, "moveHand", "", &quenby_, 10, [this] {
                 grant(mom_);
                 silence("SLEEP");
                 quenby_.act("wakes", mom_.asks("wannaSit"));
             }}};
    calm = {"openDoor1"};
    picks = {
        {.thing = "stand", .keeps = true, .when = [this] { return mom_.wants("placeStand"); }},
        {.thing = "stand", .early = false},
        {.thing = "cake", .keeps = true},
        {.thing = "hitHand", .origin = Stays, .twin = "Dphone", .keeps = true, .picked = [this] { quenby_.hold(""); }},
        {.thing = "hitRobe", .origin = Stays, .twin = "Drobe", .keeps = true, .picked = quenby_.wears("vest")},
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

void Step1_ennisk::wishHappyBirthday() {
    tell({{&quenby_, "yawns"}, {&quenby_, "looksUp", "WATCH"}}, [this] {
        send("cat", "laugh");
        send("rabbit", "laugh");
        quenby_.show("looksRight");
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
        quenby_.act("claps", "CLAP", tells({mom_.says("getReady"), {&quenby_, "saysOk", "", "getReady"}}, mom_.asks("giveCake")));
    });
}

void Step1_ennisk::friendsLeave() {
    send("trolley", "rolls");
    hide("stand");
    send("rabbit", "runs");
    send("cat", "runs");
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
        const std::vector<Line> talk{mom_.says("isReady"), {&quenby_, "saysNo", "", "isReady"},
                                     mom_.says("bath"), {&quenby_, "saysOk", "", "bath"}};
        comeIn(mom_, "mom", "", tells(talk, [this] {
            goOut(mom_, "");
            quenby_.ask("openDoor");
        }));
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

void Step1_ennisk::makeUp() { quenby_.ask(makeUp_.empty() ? "wantLipstick" : drawOne(makeUp_)); }

// The brush that she wishes for then has the colour on it.
void Step1_ennisk::dip(const std::string& look, const std::string& brush) {
    change("box", look, "open", [=, this] {
        carry(brush);
        quenby_.ask(brush);
    });
}

void Step1_ennisk::leaveMirror() {
    hide("closeUp", "box", "brush1", "brush2", "lipstick");
    quenby_.settle("atTable");
    show("spot");
    quenby_.ask("wannaDressUp");
}
