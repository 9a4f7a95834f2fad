#include "episodes/ennisk/Step4_ennisk.h"

Step4_ennisk::Step4_ennisk() : EnniskLevel({.seconds = 120, .patience = 120, .barSteps = 4}) {
    deeds = {
        {&quenby_, "pickMe", &quenby_, {"inDoor", "hitSeat", "hitSeat1", "door"}, mom_.asks("closeDoor")},
        {&mom_, "closeDoor", "", "door", [this] { drive(); }, Hint::Thing},
        {&quenby_, "wantCat", &cat_, {"seat", "hitSeat1"}, {cat_.settles("lap"), [this] { missDad(); }}}, // or beside her

        {&mom_, "wantLolly", "lolly", {&mom_, &quenby_}, [this] { refuseLolly(); }},
        {&mom_, "wantGift", "gift", {&mom_, &quenby_}, [this] { refuseGift("gift", "offersGift"); }},
        {&mom_, "wantGift", "gift1", {&mom_, &quenby_}, [this] { refuseGift("gift1", "offersGift1"); }},
        {&mom_, "wantPhone", "", {"mobile", &mom_}, sends("mobile", "comes", [this] {
             hide("mobile");
             mom_.hold("mobile");
             quenby_.act("excited", "HSURPRISE");
             tell({{&mom_, "talks", "MOTALK", "dadCalls"}}, mom_.asks("clickMe"));
         })},
        {&mom_, "clickMe", "", &mom_, [this] { dadCalls(); }, Hint::Thing},
        {&quenby_, "talkToCat", "", {&cat_, &quenby_}, [this] { tellCat(); }, Hint::Thing},

        {&mom_, "wantQuenby", &quenby_, {"hitSeat1", "beside", &mom_}, [this] { comfort(); }, Hint::Thing},
        {&quenby_, "pickMe1", &quenby_, {"hitSeat", "seat", "door"}, quenby_.asks("wantLolly")},
        {&quenby_, "wantLolly", "lolly", &quenby_, [this] { eatLolly(); }},

        {&cat_, "wantQuenby1", &cat_, &quenby_, {cat_.settles("lap"), cat_.asks("wantGift")}, Hint::Thing},
        {&cat_, "wantGift", "gift1", {&cat_, &quenby_}, [this] { thankCat("gift-box"); }},
        {&cat_, "wantGift", "gift", {&cat_, &quenby_}, [this] { thankCat("gift"); }},
    };
    calm = {"talkToCat"}; // she is sad, but does not weep
}

void Step4_ennisk::init() {
    dressUp();
    quenby_.settle("quenby");
    mom_.settle("mom");
    cat_.settle("back");
    child("street")->stop();
    after(5, quenby_.asks("pickMe"));
}

void Step4_ennisk::drive() {
    quenby_.settle("seat");
    shut("door");
    cue("CAR2");
    child("street")->play();
    send("wheels", "turn");
    quenby_.ask("wantCat");
}

// --- What is the matter?

void Step4_ennisk::missDad() {
    tell({{&quenby_, "loves"}, {&quenby_, "looks"}, quenby_.says("dadCake"), mom_.says("dadLoves")}, [this] {
        quenby_.act("sad", "TENSED");
        mom_.ask("wantLolly");
    });
}

void Step4_ennisk::refuseLolly() {
    tell({{&mom_, "offersLolly"}, {&quenby_, "saysNo", "", "dadCake"}}, [this] {
        show("lolly");
        quenby_.show("sad");
        tell({mom_.says("lolly"), {&quenby_, "saysNo", "", "dadCake"}}, [this] {
            quenby_.show("sad");
            mom_.ask("wantGift");
        });
    });
}

void Step4_ennisk::refuseGift(const std::string& gift, const std::string& offers) {
    tell({{&mom_, offers}, {&quenby_, "saysNo", "", "dadCake"}}, [=, this] {
        show(gift);
        quenby_.show("sad");
        send("mobile", "rings");
        cue("RING");
        after(10, mom_.asks("wantPhone"));
    });
}

void Step4_ennisk::dadCalls() {
    silence("RING");
    mom_.hold("");
    tell({{&mom_, "phones", "MOTALK", "dadCalls"}}, [this] {
        send("mobile", "quiet");
        show("mobile");
        quenby_.act("sad", "TENSED");
        quenby_.ask("talkToCat");
    });
}

void Step4_ennisk::tellCat() {
    tell({quenby_.says("dadCake")}, [this] {
        quenby_.show("sad");
        cat_.act("jumps", [this] {
            cat_.settle("back");
            quenby_.act("angry", "HANGRY");
            tell({mom_.says("question")}, mom_.asks("wantQuenby"));
        });
    });
}

// --- Mom comforts her.

void Step4_ennisk::comfort() {
    quenby_.show("sad");
    tell({mom_.says("question"), quenby_.says("dadCake"), mom_.says("dadPromise"), {&quenby_, "saysOk"}, {&quenby_, "laugh"}},
         quenby_.asks("pickMe1"));
}

void Step4_ennisk::eatLolly() {
    mom_.show("toHer");
    tell({{&quenby_, "eats"}, {&quenby_, "yummy"}, {&quenby_, "laugh"}}, cat_.asks("wantQuenby1"));
}

void Step4_ennisk::thankCat(const std::string& gift) {
    quenby_.hold(gift);
    tell({{&quenby_, "takesGift"}, {&quenby_, "thanks"}}, [this] {
        finale({&quenby_, &mom_, &cat_});
        after(*rules.lastLaugh - 1, [this] { // just before the pop-up
            child("street")->stop();
            send("wheels", "stand");
        });
    });
}
