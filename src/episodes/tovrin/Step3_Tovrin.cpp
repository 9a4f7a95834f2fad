#include "episodes/tovrin/Step3_Tovrin.h"

Step3_Tovrin::Step3_Tovrin() : TovrinLevel({.seconds = 420, .barSteps = 1.5}) {
    deeds = {
        // --- The grill, and flowers
        {&renjo_, "a_Drose", "rose", {"tub", &renjo_}, [this] {
             renjo_.use("rose1", "plants", [this] {
                 renjo_.act("digs");
                 pomrey_.ask("j_Dlily", "normal");
             });
         }},
        {&pomrey_, "j_Dlily", "lily", {"tub", &pomrey_}, [this] {
             pomrey_.use("lily1", "plants", [this] {
                 pomrey_.act("digsOn");
                 sennet_.act("normal");
                 quenby_.ask("h_DspatulaC", "normal");
             });
         }},
        {&quenby_, "h_DspatulaC", "spatula", "onGrill", [this] { turnFood(); }, Hint::Thing},
        {&sennet_, "l_Dchicken1", "onGrill", {"food", "chicken", "kebab", "fish", "fruit"}, [this] {
             send("food", "full");
             quenby_.ask("h_Dgrill");
         }, Hint::Thing},
        {&quenby_, "h_Dgrill", "", "grill", [this] { putOut(); }, Hint::Thing},

        // --- Girls at the tub
        {&sennet_, "l_sennet3", &sennet_, {"hitSennet4", "sennetAtTub"}, sennet_.asks("l_Dcan"), Hint::Thing},
        {&sennet_, "l_Dcan", "can", {"hitTub", "tap", &sennet_}, [this] {
             sennet_.act("waters");
             quenby_.ask("h_baby1");
         }},
        {&quenby_, "h_baby1", &quenby_, {"quenbyAtTub", "hitTub"}, quenby_.asks("h_Dshell"), Hint::Thing},
        {&quenby_, "h_Dshell", "shell", "hitTub", [this] {
             quenby_.use("shell1", "shell", [this] { quenby_.act("claps", "CLAP", quenby_.asks("h_Dpebble")); });
         }, Hint::Thing},
        {&quenby_, "h_Dpebble", "pebble", "hitTub", quenby_.uses("pebble1", "pebble", quenby_.asks("h_Dpot3"))},
        {&quenby_, "h_Dpot3", "pot3", {"pot31", "hitTub"}, quenby_.asks("h_DshovelH")},
        {&quenby_, "h_DshovelH", "shovelH", "hitTub", [this] {
             quenby_.act("digs");
             boys_.act("normal");
             pomrey_.ask("j_pomrey1");
         }},

        // --- Clean hands
        {&pomrey_, "j_pomrey1", {&pomrey_, &renjo_}, "hitTap", [this] { boysWash(); }, Hint::Thing},
        {&renjo_, "a_tap", "", "tap", [this] {
             send("tap", "open");
             renjo_.act("washes");
             quenby_.ask("h_Dtulip", "normal");
         }, Hint::Thing},
        {&quenby_, "h_Dtulip", "tulip", "hitTub", quenby_.uses("tulip1", "plants", [this] { boysHaveWashed(); })},
        {&renjo_, "a_renjo2", &renjo_, {"renjoSits", "hitMat"}, [this] { nextBoy(); }, Hint::Thing},
        {&pomrey_, "j_pomrey3", &pomrey_, {"pomreySits", "hitMat"}, [this] { nextBoy(); }, Hint::Thing},
        {&quenby_, "h_baby2", &quenby_, {"quenbyAtTap", "hitTap"}, quenby_.asks("h_tap"), Hint::Thing},
        {&quenby_, "h_tap", "", "tap", [this] {
             send("tap", "open");
             quenby_.use("can", "washes", [this] {
                 quenby_.act("washesOn");
                 sennet_.ask("l_sennet1", "normal");
             });
         }, Hint::Thing},
        {&sennet_, "l_sennet1", &sennet_, {"sennetSits", "hitMat"}, {sends("tap", "shut"), quenby_.asks("h_baby3", "normal")},
         Hint::Thing},
        {&quenby_, "h_baby3", &quenby_, "hitMat", [this] { sitDown(); }, Hint::Thing},

        // --- The meal
        {&sennet_, "l_Dfood", "food1", {"spread", "hitFood1"}, sennet_.asks("l_Dglass")},
        {&sennet_, "l_Dglass", "glass", {"hitFood1", &quenby_, &renjo_, &pomrey_}, [this] {
             for (const std::string& glass : glasses_) show(glass);
             nextFood();
         }},
        {&quenby_, "h_utensil", "", "spread", [this] { clearAway(); }, Hint::Thing},

        // --- The dance
        {&quenby_, "h_Dbottle", "bottle", {"bottle1", "hitFood1"}, [this] { nextTurn(); }},
        {&quenby_, "h_icon", "", "musicIcon", [this] {
             send("musicIcon", "plays");
             cue("MUSIC_INGAME4");
             quenby_.ask("h_baby5");
         }, Hint::Thing},
        {&quenby_, "h_baby5", "", {&quenby_, &sennet_}, [this] { standUp(); }, Hint::Thing},
        {&quenby_, "h_Dappear_anim", "appear_anim", all_, [this] { danceAll(); }},
    };
    addGrilled(quenby_, "h_Dchicken", "chicken", "laugh");
    addGrilled(quenby_, "h_Dkebab", "kebab", "claps");
    addGrilled(sennet_, "l_Dfish", "fish", "laugh");
    addGrilled(sennet_, "l_Dfruit", "fruit", "claps");
    for (Character* who : all_)
        for (const std::string& food : foods_)
            deeds.push_back({who, food, "spread." + food, who, [=, this] {
                                 who->act(food, [=, this] { send("spread." + food, "used"); });
                                 nextFood();
                             }});
    for (const std::string& glass : glasses_) deeds.push_back({&quenby_, "glass", glass, &quenby_, [this] { drink(); }});
    for (const Turn& turn : turns_) addTurn(turn);
    takeOnlyForWish({"chicken", "kebab", "fish", "fruit"}, StepsOn);
    takeOnlyForWish({"onGrill", "shell", "pebble", "tulip", "food1", "glass", "bottle", "fan", "goggle", "umbrella", "hoop"});
    for (const char* kept : {"spatula", "shovelH", "pot3", "glass1", "glass2", "glass3", "glass4"})
        picks.push_back({.thing = kept, .keeps = true});
}

void Step3_Tovrin::init() {
    quenby_.wear("blue dress, pink bow, necklace, flower earrings");
    cue("NATURE");
    quenby_.settle("quenbyAtGrill");
    sennet_.settle("sennetAtGrill");
    renjo_.settle("renjoAtTub");
    pomrey_.settle("pomreyAtTub");
    boys_.act("digs");
    after(6, [this] { nextGrilled(); });
}

// --- The girls grill, and the boys plant flowers.

void Step3_Tovrin::addGrilled(Character& who, const std::string& wish, const std::string& food, const std::string& joy) {
    deeds.push_back({&who, wish, food, "hitGrill", [=, this] {
                         show("onGrill." + food);
                         tell({{girls_, joy, joy == "claps" ? "CLAP1" : ""}}, [this] { nextGrilled(); });
                     }});
}

void Step3_Tovrin::nextGrilled() {
    if (!grilled_.empty()) return drawOne(grilled_)();
    girls_.act("gossips");
    renjo_.ask("a_Drose", "normal");
}

void Step3_Tovrin::turnFood() {
    send("onGrill", "turns");
    quenby_.use("spatula", "turns", [this] {
        tell({{&quenby_, "smells"}, {&quenby_, "talks", "YUMMY", "yummy"}, {girls_, "laugh"}}, [this] {
            show("food");
            sennet_.ask("l_Dchicken1");
        });
    });
}

void Step3_Tovrin::putOut() {
    send("grill", "goesOut", [this] {
        hide("grill", "spatula");
        for (const std::string& food : foods_) fly(food, {-60, 446});
        fly("mat", {284, 420});
        fly("food", {284, 438});
        tell({sennet_.says("whatNow"), {{&sennet_, &quenby_}, "thinks", "", "planted"}}, [this] {
            show("can", "shell", "pebble", "pot3", "shovelH");
            sennet_.ask("l_sennet3");
        });
    });
}

// --- All wash their hands before the meal.

void Step3_Tovrin::boysWash() {
    pomrey_.settle("pomreyAtTap");
    renjo_.settle("renjoAtTap");
    tell({pomrey_.says("planted"), {&quenby_, "talks", "GOOD"}}, [this] {
        quenby_.act("digs");
        renjo_.ask("a_tap");
    });
}

void Step3_Tovrin::boysHaveWashed() {
    quenby_.act("digsOn");
    renjo_.settle("renjoWashed");
    pomrey_.settle("pomreyWashes");
    tell({{{&renjo_, &pomrey_}, "comes"}, {&pomrey_, "washes"}}, [this] {
        send("tap", "shut");
        tell({renjo_.says("letsEat"), {{&quenby_, &sennet_, &pomrey_}, "agrees"}}, [this] {
            quenby_.act("digsOn");
            sennet_.act("waters");
            nextBoy();
        });
    });
}

void Step3_Tovrin::nextBoy() {
    if (!toMat_.empty()) return drawOne(toMat_)();
    quenby_.act("claps", "CLAP", quenby_.asks("h_baby2"));
}

// --- The meal: everybody gets something else.

void Step3_Tovrin::sitDown() {
    go("meal");
    all_.settle("*AtMeal");
    sennet_.ask("l_Dfood");
}

void Step3_Tovrin::nextFood() {
    if (foods_.empty()) return afterAll(all_, quenby_.asks("glass"));
    Character* who = drawOne(hungry_);
    who->ask(drawOne(foods_));
}

void Step3_Tovrin::drink() {
    for (const std::string& glass : glasses_) hide(glass);
    tell({{all_, "drinks"}}, [this] {
        for (const std::string& glass : glasses_) {
            send(glass, "used");
            show(glass);
        }
        tell({{&pomrey_, "nice", "TALKJ", "yummy"}, {girls_, "thanks"}, {all_, "laugh"},
              quenby_.says("letsPlay"), {{&sennet_, &renjo_, &pomrey_}, "agrees"}},
             [this] {
                 send("spread", "used");
                 quenby_.ask("h_utensil");
             });
    });
}

void Step3_Tovrin::clearAway() {
    cue("APPEAR");
    fly("spread", {400, 560}, [this] {
        hide("spread");
        for (const Turn& turn : turns_) fly(turn.thing, {find(turn.thing)->x, 448});
        quenby_.ask("h_Dbottle");
    }, 16);
}

// --- The bottle turns until everybody has danced.

void Step3_Tovrin::addTurn(const Turn& turn) {
    const auto [who, spin, stand, giver, thing] = turn;
    const std::string offered = thing + std::string("2"); // in the hand of who gives it
    deeds.push_back({&quenby_, spin, "", {"bottle1", who}, [=, this] {
                         cue("CLOCK");
                         girls_.show("looksRight"); // at the bottle between them
                         boys_.show("looksLeft");
                         send("bottle1", who->name(), [=, this] {
                             silence("CLOCK");
                             all_.show("normal");
                             who->act("laugh", who->asks(stand));
                         });
                     }, Hint::Thing});
    deeds.push_back({who, stand, "", who, [=] {
                         who->settle(who->name() + "Stands");
                         giver->ask(thing);
                     }, Hint::Thing});
    deeds.push_back({giver, thing, thing, giver, [=, this] {
                         show(offered);
                         tell({{giver, "offers", giver == &quenby_ ? "TALK" : "", thing}}, [=] {
                             giver->act("offers");
                             who->ask(thing);
                         });
                     }});
    deeds.push_back({who, thing, offered, who, [=, this] {
                         cue("CHEER");
                         for (Character* other : all_)
                             if (other != who) other->act("cheers");
                         who->act("dances", [=, this] {
                             show(thing);
                             who->settle(who->name() + "AtMeal");
                             all_.show("normal");
                             nextTurn();
                         });
                     }});
}

void Step3_Tovrin::nextTurn() {
    if (!spins_.empty()) return quenby_.ask(drawOne(spins_));
    tell({{all_, "claps", "CLAP1"}}, [this] {
        hide("bottle1");
        show("musicIcon");
        quenby_.ask("h_icon");
    });
}

void Step3_Tovrin::standUp() {
    all_.settle("*Stands");
    for (const Turn& turn : turns_) hide(turn.thing);
    show("appear_anim");
    quenby_.ask("h_Dappear_anim");
}

void Step3_Tovrin::danceAll() {
    tell({{all_, "dances"}, {all_, "dances"}}, [this] { finale(all_); });
}
