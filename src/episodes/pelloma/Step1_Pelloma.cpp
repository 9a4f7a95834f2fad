#include "episodes/pelloma/Step1_Pelloma.h"

Step1_Pelloma::Step1_Pelloma() : PellomaLevel({.seconds = 300}) {
    deeds = {
        {&quenby_, "h_comb", "comb", &quenby_, quenby_.asks("h_mirror")},
        {&quenby_, "h_mirror", "mirror", &quenby_, [this] { askForInvitations(); }},
        {&mom_, "goodbye", "", "btnIcon", [this] {
             hide("btnIcon");
             goOut(mom_, [this] { tell({{&quenby_, "thinks", "TALK", "party"}}, quenby_.asks("h_quenby")); });
         }},

        // The invitation, piece by piece
        {&quenby_, "h_quenby", &quenby_, "atTable", quenby_.asks("h_browncard")},
        {&quenby_, "h_browncard", "browncard", "hitCard", [this] {
             send("card", "brown");
             quenby_.ask("h_templet");
         }},
        {&quenby_, "h_templet", "templet", &quenby_, [this] { catComes(); }},
        {&quenby_, "h_glue1", "glue1", "glueHome", [this] {
             show("glue");
             quenby_.ask("h_quenby1");
         }},
        {&quenby_, "h_quenby1", "", &quenby_, [this] { craft("crumples", "none", "h_gpaper"); }},
        {&quenby_, "h_gpaper", "greenpaper", "hitCard", [this] {
             send("card", "gpaper");
             quenby_.ask("h_stencil");
         }},
        {&quenby_, "h_stencil", "stencil", "hitCard", [this] {
             send("card", "stencil");
             quenby_.ask("h_cutter");
         }},
        {&quenby_, "h_cutter", "cutter", &quenby_, [this] { craft("cuts", "cut", "h_glue"); }},
        {&quenby_, "h_glue", "glue", &quenby_, [this] { craft("glues", "withglue", "h_templet1"); }},
        {&quenby_, "h_templet1", "templet", &quenby_, [this] { craft("sticks", "withtemplet", "h_ribbon"); }},
        {&quenby_, "h_ribbon", "ribbon", &quenby_, [this] { craft("ties", "withribbon", "h_strip"); }},
        {&quenby_, "h_strip", "strip", &quenby_, [this] { dadComes(); }},
        {&quenby_, "h_cards", "card", "cardbag", [this] {
             send("cardbag", "full");
             quenby_.ask("h_cardbag");
         }},
        {&quenby_, "h_cardbag", "cardbag", &dad_, [this] { giveToDad(); }},

        // At home on the sofa
        {&quenby_, "h_sofaquenby", &quenby_, "onSofa", [this] {
             go("home");
             quenby_.ask("h_remote");
         }},
        {&quenby_, "h_remote", "remote", &quenby_, [this] { watchTelevision(); }},
        {&quenby_, "h_kabab", "kabab", &quenby_, [this] { momComesHome(); }},
        {&mom_, "h_mom", &mom_, "momOnSofa", mom_.asks("h_shopbag")},
        {&mom_, "h_shopbag", "momsBag", "tableLeft", [this] {
             show("bag");
             mom_.ask("h_stuff");
         }},
        {&mom_, "h_stuff", "bag", "tableRight", [this] { unpack(); }},
        {&mom_, "h_cake", "cake", &quenby_, [this] { eatCake(); }},
        {&quenby_, "h_findset", "", "bag", [this] { findNoSet(); }},
        {&mom_, "h_mom1", &mom_, "hitKitchen", [this] { fetchSet(); }},
        {&mom_, "h_mom2", &mom_, "momOnSofa", mom_.asks("h_removecover")},
        {&mom_, "h_removecover", "", &mom_, [this] {
             mom_.hold("teapot");
             tell({{&mom_, "talks", "SURPRISE"}, {&quenby_, "cheers", "HURRAY"}}, quenby_.asks("h_set"));
         }},
        {&quenby_, "h_set", "momsBag", &quenby_, [this] {
             quenby_.hold("teapot");
             finale({&quenby_, &mom_});
         }},
    };
    const auto takes = [this] { mom_.hold(""); };
    picks = {
        {.thing = "card", .keeps = true},
        {.thing = "cardbag", .keeps = true},
        {.thing = "cake", .keeps = true},
        {.thing = "momsBag", .origin = Stays, .twin = "Dshopbag", .keeps = true,
         .when = [this] { return mom_.wants("h_shopbag"); }, .picked = takes},
        {.thing = "momsBag", .origin = Stays, .twin = "Dset", .keeps = true, .picked = takes},
        {.thing = "bag", .origin = StepsOn, .twin = "Dgoods", .keeps = true},
    };
}

void Step1_Pelloma::init() {
    quenby_.settle("onSofa");
    meow("cat");
    after(5, quenby_.asks("h_comb"));
}

void Step1_Pelloma::comeIn(Character& who, const std::string& place, Then then) {
    who.settle(place);
    who.act("comes", "APPEAR", std::move(then));
}

void Step1_Pelloma::goOut(Character& who, Then then) {
    who.act("goes", "APPEAR", [&who, then = std::move(then)] {
        who.leave();
        then();
    });
}

// --- Mom asks for invitations

void Step1_Pelloma::askForInvitations() {
    quenby_.act("combs", "COMB", [this] {
        show("comb");
        show("mirror");
        comeIn(mom_, "momAtDoor", [this] {
            tell({{&mom_, "talks", "MOMTALK", "h_cards"}, {&quenby_, "agrees", "OK"}}, [this] {
                show("btnIcon");
                mom_.expect("goodbye");
            });
        });
    });
}

// --- At the craft table

// She works on the card, and what she has used lies there again.
void Step1_Pelloma::craft(const std::string& look, const std::string& card, const std::string& next) {
    quenby_.act(look, [=, this] {
        send("card", card);
        for (const char* tool : {"cutter", "glue"}) show(tool);
        quenby_.ask(next);
    });
}

// It jumps on the table, and glue runs over the card.
void Step1_Pelloma::catComes() {
    send("cat", "jumps", [this] {
        send("cat", "onTable");
        hide("glue");
        send("card", "spoilt");
        show("glue1");
        tell({{&quenby_, "shock", "SHOCK"}, {&quenby_, "scolds", "TALK"}}, [this] {
            send("cat", "back", [this] {
                send("cat", "normal");
                show("templet");
                quenby_.ask("h_glue1");
            });
        });
    });
}

void Step1_Pelloma::dadComes() {
    quenby_.act("sticks", [this] {
        send("card", "withstrip");
        quenby_.act("claps", [this] {
            comeIn(dad_, "dadAtDoor", [this] {
                tell({{&dad_, "talks", "DADTALK", "h_cards"}, {&quenby_, "agrees", "YES"}}, quenby_.asks("h_cards"));
            });
        });
    });
}

void Step1_Pelloma::giveToDad() {
    dad_.hold("handbag");
    tell({{&dad_, "laugh", "DADKISS", "love"}, {&quenby_, "kisses", "QUENBYKISS"}},
         [this] { goOut(dad_, quenby_.asks("h_sofaquenby")); });
}

// --- Mom has been shopping

void Step1_Pelloma::watchTelevision() {
    quenby_.act("switches", "CLICK", [this] {
        send("tv", "on");
        show("remote");
        quenby_.act("laugh", quenby_.asks("h_kabab"));
    });
}

void Step1_Pelloma::momComesHome() {
    quenby_.act("eats", [this] {
        show("kabab");
        send("kabab", "eaten");
        mom_.wear("red coat");
        mom_.hold("shopping-bags");
        comeIn(mom_, "momAtDoor", [this] { tell({{&quenby_, "talks", "TALK", "question"}}, mom_.asks("h_mom")); });
    });
}

void Step1_Pelloma::unpack() {
    send("goods", "there");
    show("cake");
    tell({{&quenby_, "cheers", "WOW"}, {&mom_, "laugh"}}, mom_.asks("h_cake"));
}

void Step1_Pelloma::eatCake() {
    tell({{&quenby_, "eatsCake"},
          {&quenby_, "pulls"},
          {&quenby_, "thinks", "", "h_cake"},
          {&quenby_, "thanks", "TALK", "love"},
          {&mom_, "laugh"},
          {&quenby_, "thinks", "", "tea"}},
         quenby_.asks("h_findset"));
}

// --- The tea set is missing

void Step1_Pelloma::findNoSet() {
    tell({{&quenby_, "searches"}, {&quenby_, "shrugs", "TENSED"}, {&quenby_, "talks", "TALK", "tea"}}, mom_.asks("h_mom1"));
}

void Step1_Pelloma::fetchSet() {
    cue("APPEAR");
    quenby_.act("sobbing", [this] {
        mom_.wear("red dress");
        mom_.hold("gift");
        comeIn(mom_, "momAtDoor", mom_.asks("h_mom2"));
    });
}
