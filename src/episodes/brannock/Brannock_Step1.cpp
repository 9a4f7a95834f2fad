#include "episodes/brannock/Brannock_Step1.h"

Brannock_Step1::Brannock_Step1() : BrannockLevel({.seconds = 300, .barSteps = 4.5}) {
    deeds = {
        // --- She drives her car, while Mom watches television.
        {&quenby_, "fr_car", &quenby_, "car", [this] {
             score(0, 1.5);
             quenby_.act("drives", "CAR");
             after(22, mom_.asks("fr_remote"));
         }, Hint::Thing},
        {&mom_, "fr_remote", "remote", {"mom", "hitSofa", "tv"}, mom_.acts("startTV", [this] {
             mom_.hold("remote");
             after(22, quenby_.asks("fr_carpet", "normal"));
         })},
        {&quenby_, "fr_carpet", &quenby_, {"onCarpet", "hitRug"}, quenby_.asks("fr_playingCard"), Hint::Thing},
        {&quenby_, "fr_playingCard", "playingCard", &quenby_, quenby_.acts("holdsCard", [this] { nextScene(); }), Hint::Thing},

        // --- Aunty comes; the two have much to tell. Then Quenby has an idea.
        {&quenby_, "openDoor", "", {"door", "bell"}, [this] { auntyComesIn(); }, Hint::Thing},
        {&aunty_, "fr_sofa", &aunty_, {"auntyOnSofa", "hitSofa"},
         tells({aunty_.says("heart"), mom_.says("cake")},
               {[this] { People{&mom_, &aunty_}.show("chats"); }, quenby_.acts("thinks", quenby_.asks("fr_kitchen"))}),
         Hint::Thing},
        {&quenby_, "fr_kitchen", &quenby_, "hitKitchen", [this] { fetchJuice(); }, Hint::Thing},
        {&quenby_, "fr_juice", "hitJuice", &aunty_,
         tells({{&aunty_, "drinks"}, {&aunty_, "thanks", "SONICEOFYOU", "heart"}, {&quenby_, "laugh"}}, [this] {
             aunty_.hold("handbag");
             aunty_.ask("fr_clickMe");
         })},

        // --- The invitation
        {&aunty_, "fr_clickMe", "", &aunty_, [this] {
             aunty_.hold("");
             aunty_.use("card", "takesCard", aunty_.asks("fr_card"));
         }},
        {&aunty_, "fr_card", "card", &mom_, [this] { readInvitation(); }},
        {&quenby_, "fr_card2", "card", &quenby_, [this] { goToParty(); }, Hint::Thing},
    };
    picks = {{.thing = "remote", .keeps = false},
             {.thing = "hitJuice", .origin = Stays, .twin = "Djuice", .picked = [this] { quenby_.settle("standing"); }}};
}

void Brannock_Step1::init() {
    mom_.settle("mom");
    quenby_.settle("onCarpet");
    if (scene() > 0) return auntyRings();
    quenby_.ask("fr_car");
}

// The card house stands there by now.
void Brannock_Step1::auntyRings() {
    hide("playingCard");
    show("house");
    send("tv", "on");
    after(5, [this] {
        People{&quenby_, &mom_}.show("looksUp");
        send("bell", "rings");
        cue("BELL");
        after(18, quenby_.expects("openDoor"));
    });
}

void Brannock_Step1::auntyComesIn() {
    silence("BELL");
    send("bell", "still");
    comeIn(aunty_, "auntyAtDoor", "door",
           tells({{&aunty_, "waves", "AUNTYHI"}, {&mom_, "waves", "MOMHI"}, {&quenby_, "waves", "QUENBYHI"}},
                 aunty_.asks("fr_sofa")));
}

void Brannock_Step1::fetchJuice() {
    quenby_.settle("atKitchen");
    quenby_.act("walksIn", "APPEAR", [this] {
        quenby_.leave();
        after(50, [this] {
            People{&mom_, &aunty_}.show("normal");
            quenby_.settle("withJuice");
            quenby_.act("comes", "APPEAR", quenby_.asks("fr_juice"));
        });
    });
}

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
        play("cardZoom", tells({{&mom_, "talks", "SURELYJOIN", "party"},
                                {&quenby_, "cheers", "HURRAY"},
                                {&quenby_, "going", "IAMGOING", "party"}},
                               [this] { finale({&quenby_, &mom_, &aunty_}); }));
    });
}
