#include "episodes/brannock/Brannock_Step1.h"

Brannock_Step1::Brannock_Step1() : BrannockLevel({.seconds = 300, .barSteps = 5}) {
    deeds = {
        {&quenby_, "fr_car", &quenby_, "inCar", [this] { drive(); }, Hint::Thing},
        {&mom_, "fr_remote", "remote", {"hitSofa", "tv", &mom_}, [this] { turnOnTelevision(); }},
        {&quenby_, "fr_carpet", &quenby_, {"onCarpet", "hitRug"}, quenby_.asks("fr_playingCard"), Hint::Thing},
        {&quenby_, "fr_playingCard", "playingCard", &quenby_,
         [this] { quenby_.act("holdsCard", [this] { nextScene(); }); }, Hint::Thing},

        {&quenby_, "openDoor", "", {"door", "bell"}, [this] { auntyComesIn(); }, Hint::Thing},
        {&aunty_, "fr_sofa", &aunty_, {"auntyOnSofa", "hitSofa"}, [this] { chat(); }, Hint::Thing},
        {&quenby_, "fr_kitchen", &quenby_, "hitKitchen", [this] { fetchJuice(); }, Hint::Thing},
        {&quenby_, "fr_juice", "hitJuice", &aunty_, [this] { drinkJuice(); }},
        {&aunty_, "fr_clickMe", "", &aunty_,
         [this] {
             aunty_.hold("");
             aunty_.act("takesCard", "INVITATION", [this] {
                 show("card");
                 aunty_.ask("fr_card");
             });
         }},
        {&aunty_, "fr_card", "card", &mom_, [this] { readInvitation(); }},
        {&quenby_, "fr_card2", "card", &quenby_, [this] { goToParty(); }, Hint::Thing},
    };
    picks = {{.thing = "remote", .keeps = false},
             {.thing = "hitJuice", .origin = Stays, .twin = "Djuice", .picked = [this] { quenby_.settle("standing"); }}};
}

void Brannock_Step1::init() {
    mom_.settle("mom");
    if (scene() > 0) return auntyRings();
    quenby_.settle("onCarpet");
    quenby_.ask("fr_car");
}

void Brannock_Step1::lifted(Character& who) {
    if (&who == &quenby_ && scene() == 0) show("car");
}

// --- She drives her car, while Mom watches television.

void Brannock_Step1::drive() {
    hide("car");
    quenby_.act("drives", "CAR");
    after(22, mom_.asks("fr_remote"));
}

void Brannock_Step1::turnOnTelevision() {
    mom_.act("startTV", [this] {
        mom_.hold("remote");
        after(22, quenby_.asks("fr_carpet", "normal"));
    });
}

// --- Aunty comes; the card house stands there.

void Brannock_Step1::auntyRings() {
    hide("remote", "playingCard");
    mom_.hold("");
    send("tv", "on");
    show("house");
    quenby_.settle("onCarpet");
    after(5, [this] {
        quenby_.show("looksUp");
        mom_.show("looksUp");
        send("bell", "rings");
        cue("BELL");
        after(18, quenby_.expects("openDoor"));
    });
}

void Brannock_Step1::auntyComesIn() {
    silence("BELL");
    send("bell", "still");
    comeIn(aunty_, "auntyAtDoor", "door", [this] {
        tell({{&aunty_, "waves", "AUNTYHI"}, {&mom_, "waves", "MOMHI"}, {&quenby_, "waves", "QUENBYHI"}}, aunty_.asks("fr_sofa"));
    });
}

// The two have much to tell; then Quenby has an idea.
void Brannock_Step1::chat() { tell({aunty_.says("heart"), mom_.says("cake"), {&quenby_, "thinks"}}, quenby_.asks("fr_kitchen")); }

void Brannock_Step1::fetchJuice() {
    quenby_.settle("atKitchen");
    quenby_.act("walksIn", "APPEAR", [this] {
        quenby_.leave();
        tell({mom_.says("heart")}, [this] {
            quenby_.settle("withJuice");
            quenby_.act("comes", "APPEAR", quenby_.asks("fr_juice"));
        });
    });
}

void Brannock_Step1::drinkJuice() {
    tell({{&aunty_, "drinks"}, {&aunty_, "thanks", "SONICEOFYOU", "heart"}, {&quenby_, "laugh"}}, [this] {
        aunty_.hold("handbag");
        aunty_.ask("fr_clickMe");
    });
}

// --- The invitation

void Brannock_Step1::readInvitation() {
    mom_.hold("invitation");
    tell({{&mom_, "reads"}, {&aunty_, "invites", "ALLINVITED", "party"}}, [this] {
        mom_.hold("");
        lay("card", "onMomsLap");
        quenby_.ask("fr_card2");
    });
}

void Brannock_Step1::goToParty() {
    quenby_.hold("invitation");
    quenby_.act("reads", [this] {
        play("cardZoom", [this] {
            tell({{&mom_, "talks", "SURELYJOIN", "party"}, {&quenby_, "cheers", "HURRAY"}, {&quenby_, "going", "IAMGOING", "party"}},
                 [this] { finale({&quenby_, &mom_, &aunty_}); });
        });
    });
}
