#include "episodes/ennisk/Step2_ennisk.h"

Step2_ennisk::Step2_ennisk() : PartyLevel({.barSteps = 6}) {
    deeds = {
        // --- The juggler
        {&quenby_, "pickMe", &quenby_, "onStage", [this] {
             hide("spot");
             quenby_.ask("wantJuggler");
         }},
        {&quenby_, "wantJuggler", "", &juggler_, [this] {
             quenby_.show("surprised");
             comeToStage(juggler_, "jugglerNear", [this] {
                 quenby_.show("normal");
                 juggler_.ask("startJuggling");
             });
         }, Hint::Thing},
        {&juggler_, "startJuggling", "", &juggler_, [this] { juggle(); }, Hint::Thing},

        // --- The magician, a balloon and a rabbit
        {&quenby_, "wantMagician", "", &magician_, [this] {
             quenby_.show("surprised");
             comeToStage(magician_, "magicianNear", [this] { greetMagician(); });
         }, Hint::Thing},
        {&quenby_, "wantBaloon", "balloon", &quenby_, [this] {
             quenby_.hold("party-balloon");
             tell({quenby_.says("chocolate")}, quenby_.asks("giveBaloon"));
         }},
        {&quenby_, "giveBaloon", "", {&magician_, &quenby_}, [this] { turnIntoChocolate(); }, Hint::Thing},
        {&quenby_, "wantBunny", "rabbit", {&quenby_, &magician_}, [this] {
             quenby_.hold("rabbit");
             magician_.ask("wantCap");
         }},
        {&magician_, "wantCap", "cap", {"hitTable", "hat"}, quenby_.asks("putBunny"), Hint::Thing},
        {&quenby_, "putBunny", "", {"hat", &quenby_}, [this] {
             quenby_.hold("");
             quenby_.act("reaches");
             send("hat", "swallows", {quenby_.acts("normal"), magician_.asks("showMagic")});
         }, Hint::Thing},
        {&magician_, "showMagic", "", {&magician_, "hat"}, [this] { emptyHat(); }, Hint::Thing},

        // --- She flies, and does not like it.
        {&magician_, "wantBaby", &quenby_, "quenby", [this] {
             hide("spot1");
             magician_.ask("takeQuenby");
         }, Hint::Thing},
        {&magician_, "takeQuenby", "", {&magician_, &quenby_}, [this] { fly(); }, Hint::Thing},
        {&magician_, "ribbonFall", "", &magician_, [this] { rainSweets(); }, Hint::Thing},
        {&magician_, "finalMagic", "", &magician_, [this] { bringMachine(); }, Hint::Thing},
        {&quenby_, "makeBlast", "", {"machine", &quenby_}, [this] { throwConfetti(); }, Hint::Thing},

        {&quenby_, "wantDj", "", "djDesk", [this] { dance("djDesk", "MUSIC_INGAME2", "GCLAP"); }, Hint::Thing},
    };
    picks = {{.thing = "rabbit", .keeps = true}};
    rubs = {{&magician_, "moveHand", "", &quenby_, 5, [this] {
                 grant(magician_);
                 quenby_.act("sobbing");
                 tell({magician_.says("candies")}, magician_.asks("ribbonFall"));
             }}};
}

void Step2_ennisk::init() {
    dressUp();
    settleGuests();
    after(10, [this] { beginShow(); });
}

// Vanishes here and appears there.
void Step2_ennisk::comeToStage(Character& who, const std::string& place, Then then) {
    who.act("vanishes", "SEFFECT", [=, &who] {
        who.settle(place);
        who.act("appears", "GLOW", then);
    });
}

void Step2_ennisk::goTo(const std::string& place, const std::string& way, Then then) {
    quenby_.act(way, [=, this] {
        quenby_.settle(place);
        then();
    });
}

// --- Happy birthday

void Step2_ennisk::beginShow() {
    quenby_.settle("quenby");
    quenby_.act("comes", "WALK", [this] {
        crowd("claps", {"GCLAP"}, "claps");
        tell({{&girl1_, "cheers", "FWISH", "birthday"}}, [this] {
            crowd("enjoys", {"GCLAP", "LAUGH1", "LAUGH2"});
            quenby_.act("laugh", calmDown(tells({quenby_.says("show")}, [this] {
                crowd("cheers", {"CHEER"});
                quenby_.ask("pickMe");
                after(30, calmDown());
            })));
        });
    });
}

// --- Juggling: he shows how, then she can do it, too.

void Step2_ennisk::juggle() {
    crowd("claps", {"GCLAP"});
    cue("JUGGLER");
    quenby_.show("claps");
    juggler_.act("juggles", calmDown([this] {
        juggler_.show("juggles");
        goTo("beside", "steps", quenby_.acts("reaches", [this] {
            silence("JUGGLER");
            juggler_.show("normal");
            takeBalls();
        }));
    }));
}

void Step2_ennisk::takeBalls() {
    tell({quenby_.says("juggle"), {&juggler_, "nods", "JYES"}, {&juggler_, "gives"}}, [this] {
        quenby_.hold("juggling-ball");
        quenby_.show("smiles");
        comeToStage(juggler_, "juggler");
        goTo("quenby", "runs", [this] { juggleHerself(); });
    });
}

void Step2_ennisk::juggleHerself() {
    quenby_.hold("");
    crowd("cheers", {"CHEER"});
    quenby_.act("juggles", "JUGGLER", [this] {
        show("balls");
        crowd("claps", {"GCLAP"});
        quenby_.act("laugh", calmDown(tells({{&quenby_, "talks", "THANK", "heart"}, {&boy4_, "talks", "TALK2", "magic"}},
                                            [this] { goTo("onStage", "runsBack", quenby_.asks("wantMagician")); })));
    });
}

// --- Magic

void Step2_ennisk::greetMagician() {
    crowd("enjoys", {"GCLAP", "LAUGH1", "LAUGH3"});
    quenby_.act("claps", calmDown([this] { goTo("beside", "steps", quenby_.asks("wantBaloon")); }));
}

void Step2_ennisk::turnIntoChocolate() {
    crowd("cheers", {"CHEER"});
    quenby_.hold("");
    quenby_.act("surprised", "WATCH");
    magician_.act("turnsBalloon", calmDown(quenby_.acts("eats", [this] {
        crowd("enjoys", {"GCLAP", "LAUGH1", "LAUGH2"});
        quenby_.act("laugh", calmDown(tells({magician_.says("wantBunny")}, quenby_.asks("wantBunny"))));
    })));
}

void Step2_ennisk::emptyHat() {
    crowd("cheers", {"CHEER"});
    quenby_.show("surprised");
    magician_.act("waves", sends("hat", "cake", [this] {
        crowd("claps", {"GCLAP"});
        quenby_.act("claps", calmDown(sends("hat", "rabbit", [this] {
            change("hat", "hops", "empty", [this] { show("rabbit"); });
            quenby_.act("laugh", [this] {
                show("spot1");
                tell({magician_.says("fly")}, magician_.asks("wantBaby"));
            });
        })));
    }));
}

// --- In the air

void Step2_ennisk::fly() {
    crowd("claps", {"GCLAP"});
    magician_.show("lifts");
    quenby_.act("flies", [this] {
        crowd("comforts", {}, "comforts");
        quenby_.act("cries", [this] {
            quenby_.act("crying");
            magician_.ask("moveHand");
        });
    });
}

void Step2_ennisk::rainSweets() {
    magician_.act("lifts", [this] {
        cue("SHOWER");
        cue("BLAST");
        crowd("claps", {"GCLAP"});
        change("sweets", "rain", "lie", [this] { silence("SHOWER"); });
        quenby_.act("laugh", calmDown(magician_.asks("finalMagic")));
    });
}

void Step2_ennisk::bringMachine() {
    show("machine");
    magician_.act("waves");
    change("machine", "appears", "stands", tells({magician_.says("makeBlast")}, quenby_.asks("makeBlast")));
}

void Step2_ennisk::throwConfetti() {
    send("machine", "pulled");
    quenby_.act("pulls", [this] {
        cue("BLAST");
        change("machine", "blows", "stands");
        crowd("claps", {"GCLAP"});
        tell({{&girl2_, "cheers", "FWISH", "birthday"}, {&quenby_, "laugh"}}, calmDown([this] {
            comeToStage(magician_, "magician");
            tell({{{&boy4_, &boy3_, &girl1_}, "talks", "TALK2", "heart"}, quenby_.says("dance")}, quenby_.asks("wantDj"));
        }));
    });
}
