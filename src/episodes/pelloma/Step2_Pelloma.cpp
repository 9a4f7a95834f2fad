#include "episodes/pelloma/Step2_Pelloma.h"

Step2_Pelloma::Step2_Pelloma() : PellomaLevel({.barSteps = 3}) {
    deeds = {
        {&mom_, "h_hibbiscus", "hibbiscus", &mom_, [this] { makeLeafTea(); }},
        {&quenby_, "h_quenby", &quenby_, "atPot", [this] { tell({{&mom_, "talks", "MOMTALK", "h_sugar"}}, quenby_.asks("h_sugar")); }},
        {&quenby_, "h_sugar", "sugar", &quenby_, [this] {
             quenby_.act("pours", [this] {
                 show("scube");
                 tell({{{&quenby_, &mom_}, "laugh"}}, quenby_.asks("h_wafer"));
             });
         }},
        {&quenby_, "h_wafer", "wafer", &quenby_, [this] { eatWafer(); }},

        // Mom mixes while Quenby looks at the ants
        {&mom_, "h_mom", &mom_, "mixing", mom_.asks("h_spoon")},
        {&mom_, "h_spoon", "spoon", &mom_, [this] { mom_.act("mixes"); }},
        {&quenby_, "h_magnifier", "magnifier", &quenby_, [this] { findAnts(); }},
        {&quenby_, "h_ant", "scube", &quenby_, [this] {
             quenby_.hold("ant");
             quenby_.ask("h_quenby1");
         }},
        {&quenby_, "h_quenby1", &quenby_, "byPlant", [this] {
             quenby_.hold("");
             quenby_.act("putsDown", [this] { quenby_.act("claps", "CLAP", [this] { momRemembers(); }); });
         }},

        // A strawberry, and a dog
        {&mom_, "h_mom1", &mom_, "serving", [this] {
             tell({{&mom_, "thinks", "", "question"}, {&mom_, "talks", "MOMTALK", "strawberry"}, {&quenby_, "agrees", "YES"}},
                  quenby_.asks("h_momquenby"));
         }},
        {&quenby_, "h_momquenby", &quenby_, "byDoor", quenby_.expects("door")},
        {&quenby_, "door", "", "door", [this] { dogComes(); }},
        {&quenby_, "dog", "", &quenby_, [this] {
             quenby_.act("laugh");
             send("bramm", "leaves", [this] {
                 send("bramm", "none");
                 quenby_.act("normal");
                 quenby_.expect("berry");
             });
         }},
        {&quenby_, "berry", "strawberry", &quenby_, [this] {
             quenby_.hold("strawberry");
             send("door", "shut");
             cue("DOORCLOSE");
             quenby_.ask("h_quenby2");
         }},
        {&quenby_, "h_quenby2", &quenby_, "atPot", [this] {
             tell({{&quenby_, "talks", "TALK", "question"}, {&mom_, "talks", "MOMTALK", "h_pot"}}, quenby_.asks("h_pot"));
         }},
        {&quenby_, "h_pot", "", &quenby_, [this] { makeBerryTea(); }},

        // The table is laid
        {&quenby_, "h_quenby3", &quenby_, "byDoor", mom_.asks("h_tabletray")},
        {&mom_, "h_tabletray", "tabletray", "placetray", [this] {
             show("tray");
             mom_.ask("h_ready");
         }},
        {&mom_, "h_ready", "", "bowl", [this] { teaIsReady(); }},
        {&mom_, "h_teapot", "teapot1", "placeteapot", [this] {
             show("teapot");
             quenby_.ask("h_sieve");
         }},
        {&quenby_, "h_sieve", "sieve", &quenby_, [this] { quenby_.act("sieves", mom_.asks("h_asktpot")); }},
        {&mom_, "h_asktpot", "", &mom_, [this] {
             cue("APPEAR");
             mom_.settle("atStove");
             mom_.ask("h_tpot");
         }},
        {&mom_, "h_tpot", "bowl", &mom_, [this] { pourTea(); }},
        {&mom_, "h_cookies", "cookies", &mom_, [this] { place("cookies"); }},
        {&mom_, "h_cakepop", "cakepop", &mom_, [this] { place("cakepop"); }},
        {&mom_, "h_cupcake", "cupcake", &mom_, [this] { place("cupcake"); }},
        {&mom_, "h_cookie", "traycookies", &mom_, [this] {
             hide("tray.cookies");
             tell({{&mom_, "gives"}, {&quenby_, "takes", "EAT"}, {&quenby_, "thanks", "THANKS", "love"}},
                  [this] { finale({&quenby_, &mom_}); });
         }},
    };
    picks = {{.thing = "bowl", .keeps = true}, {.thing = "scube", .keeps = true}, {.thing = "traycookies", .keeps = true}};
}

void Step2_Pelloma::init() {
    quenby_.settle("byDoor");
    mom_.settle("atStove");
    quenby_.act("spreads");
    cue("BOIL");
    mom_.ask("h_hibbiscus");
}

// --- Hibiscus, sugar and a wafer

void Step2_Pelloma::makeLeafTea() {
    mom_.act("drops", [this] {
        send("bowl", "leaf");
        send("steam", "rises");
        tell({{&quenby_, "smells"}, {&quenby_, "talks", "TALK", "question"}, {&mom_, "agrees", "MOMTALK", "love"}}, [this] {
            send("steam", "none");
            quenby_.ask("h_quenby");
        });
    });
}

void Step2_Pelloma::eatWafer() {
    mom_.act("thinks", mom_.asks("h_mom"));
    quenby_.act("eats", [this] {
        send("scube", "ants");
        quenby_.act("shock", quenby_.asks("h_magnifier"));
    });
}

// --- The ants. When they are away Mom goes on, whatever she was about

void Step2_Pelloma::findAnts() {
    quenby_.act("looks", [this] { tell({{&quenby_, "talks", "TALK", "h_ant"}}, quenby_.asks("h_ant")); });
}

void Step2_Pelloma::momRemembers() {
    if (carried() == "mom") putBack();
    if (!mom_.isAt("mixing")) mom_.settle("mixing");
    mom_.act("normal");
    mom_.ask("h_mom1");
}

// --- Bramm

void Step2_Pelloma::dogComes() {
    send("door", "open");
    cue("DOOROPEN");
    send("bramm", "comes", [this] {
        send("bramm", "none");
        quenby_.act("scolds", [this] {
            quenby_.act("hugsDog");
            quenby_.expect("dog");
        });
    });
}

// --- Strawberry tea

void Step2_Pelloma::makeBerryTea() {
    quenby_.hold("");
    quenby_.act("drops", [this] {
        send("bowl", "tea");
        tell({{&mom_, "talks", "MOMTALK", "h_tabletray"}, {&quenby_, "agrees", "YES"}}, quenby_.asks("h_quenby3"));
    });
}

void Step2_Pelloma::teaIsReady() {
    silence("BOIL");
    send("flame", "off");
    tell({{&mom_, "talks", "MOMTALK", "h_ready"}, {&quenby_, "cheers", "YIPEE"}}, mom_.asks("h_teapot"));
}

void Step2_Pelloma::pourTea() {
    mom_.act("pours", [this] {
        show("bowl");
        send("bowl", "water");
        send("teapot", "final");
        cue("APPEAR");
        mom_.settle("serving");
        for (const std::string& food : foods_) show(food);
        quenby_.act("smells", [this] { nextFood(); });
    });
}

// --- The tray is filled in any order

void Step2_Pelloma::nextFood() {
    if (foods_.empty()) return waitForCookie();
    mom_.ask("h_" + drawOne(foods_));
}

void Step2_Pelloma::place(const std::string& food) {
    mom_.act("places", [=, this] {
        show("tray." + food);
        after(5, [this] { nextFood(); });
    });
}

void Step2_Pelloma::waitForCookie() {
    tell({{&quenby_, "licks"}, {&quenby_, "reaches"}, {&mom_, "talks", "MOMTALK", "h_cookie"}}, [this] {
        quenby_.act("sobbing");
        hide("tray.cookies");
        show("traycookies");
        mom_.ask("h_cookie");
    });
}
