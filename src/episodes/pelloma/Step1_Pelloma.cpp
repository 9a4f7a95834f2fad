#include "episodes/pelloma/Step1_Pelloma.h"

Step1_Pelloma::Step1_Pelloma() : PellomaLevel({.seconds = 300, .barSteps = 3.17}) {
    const auto crafts = [this](const std::string& work, const std::string& card, const std::string& next) {
        return [=, this] { craft(work, card, quenby_.asks(next, "normal")); };
    };
    const Target work{"card", &quenby_, "table"};
    deeds = {
        {&quenby_, "h_comb", "comb", &quenby_, {quenby_.holds("comb"), quenby_.asks("h_mirror")}},
        {&quenby_, "h_mirror", "mirror", &quenby_, [this] { combHair(); }},
        {&mom_, "goodbye", "", &mom_, [this] {
             goOut(mom_, "", tells({{&quenby_, "thinks", "TALK", "party"}}, quenby_.asks("h_quenby")));
         }},

        // The invitation, piece by piece
        {&quenby_, "h_quenby", &quenby_, {"atTable", "table"}, quenby_.asks("h_browncard")},
        {&quenby_, "h_browncard", "browncard", {"hitCard", "table"}, {sends("card", "brown"), quenby_.asks("h_templet")}},
        {&quenby_, "h_templet", "templet", work, [this] { spillGlue(); }},
        {&quenby_, "h_glue1", "glue1", {"glue", "table"}, quenby_.asks("h_quenby1")},
        {&quenby_, "h_quenby1", "", {&quenby_, "card", "bin"}, crafts("crumples", "none", "h_gpaper")},
        {&quenby_, "h_gpaper", "greenpaper", {"hitCard", "table"}, {sends("card", "gpaper"), quenby_.asks("h_stencil")}},
        {&quenby_, "h_stencil", "stencil", {"hitCard", "table"}, {sends("card", "stencil"), quenby_.asks("h_cutter")}},
        {&quenby_, "h_cutter", "cutter", work, crafts("cuts", "cut", "h_glue")},
        {&quenby_, "h_glue", "glue", work, crafts("glues", "glued", "h_templet1")},
        {&quenby_, "h_templet1", "templet", work, crafts("sticks", "pretty", "h_ribbon")},
        {&quenby_, "h_ribbon", "ribbon", work, crafts("ties", "tied", "h_strip")},
        {&quenby_, "h_strip", "strip", work, [this] { craft("trims", "ready", [this] { dadComes(); }); }},
        {&quenby_, "h_cards", "card", {"cardbag", &dad_}, {sends("cardbag", "full"), quenby_.asks("h_cardbag")}},
        {&quenby_, "h_cardbag", "cardbag", &dad_, [this] { kissDad(); }},

        // At home on the sofa
        {&quenby_, "h_sofaquenby", &quenby_, {"onSofa", "sofa"}, [this] { sitOnSofa(); }},
        {&quenby_, "h_remote", "remote", {"tv", &quenby_},
         quenby_.uses("remote", "switches", {sends("tv", "on"), quenby_.acts("watches", "LAUGH", quenby_.asks("h_kabab"))})},
        {&quenby_, "h_kabab", "kabab", &quenby_, [this] { momComesHome(); }},
        {&mom_, "h_mom", &mom_, {"momOnSofa", "sofa"}, mom_.asks("h_shopbag")},
        {&mom_, "h_shopbag", "momsHands", {"bag", "table"}, mom_.asks("h_stuff")},
        {&mom_, "h_stuff", "bag", {"goods", "table"},
         {appears("goods", "cake"), tells({{&quenby_, "cheers", "WOW"}, {&mom_, "laugh"}}, mom_.asks("h_cake"))}},
        {&mom_, "h_cake", "cake", &quenby_, [this] { eatCake(); }},
        {&quenby_, "h_findset", "", "bag", [this] { missSet(); }},

        // The tea set
        {&mom_, "h_mom1", &mom_, "hitKitchen", [this] { fetchSet(); }},
        {&mom_, "h_mom2", &mom_, {"momOnSofa", "sofa"}, {mom_.acts("hasSet"), mom_.asks("h_removecover")}},
        {&mom_, "h_removecover", "", &mom_, [this] {
             quenby_.show("looksRight");
             mom_.act("reveals", "SURPRISE",
                      {mom_.acts("showsSet"), quenby_.acts("cheers", "HURRAY", quenby_.asks("h_set"))});
         }},
        {&quenby_, "h_set", "momsHands", &quenby_, [this] { finale({&quenby_, &mom_}, "rejoices"); }},
    };
    const Then takes = {mom_.holds(""), mom_.acts("normal")};
    picks = {
        {.thing = "card", .early = false},
        {.thing = "cardbag", .early = false},
        {.thing = "momsHands", .origin = Stays, .twin = "Dbags", .keeps = true,
         .when = [this] { return mom_.wants("h_shopbag"); }, .picked = takes},
        {.thing = "momsHands", .origin = Stays, .twin = "Dset", .keeps = true, .picked = takes},
        {.thing = "bag", .origin = StepsOn, .twin = "Dgoods", .keeps = true},
    };
}

void Step1_Pelloma::init() {
    quenby_.settle("onSofa");
    meow("cat");
    quenby_.ask("h_comb");
}

// --- Her hair. Mom asks for invitations

void Step1_Pelloma::combHair() {
    quenby_.hold("");
    quenby_.act("combs", appears("comb", "mirror"));
    after(30, [this] { // she goes on until Mom is there
        comeIn(mom_, "momAtDoor", "",
               tells({{&mom_, "talks", "MOMTALK", "h_cards"}, {&quenby_, "agrees", "OK"}}, mom_.asks("goodbye")));
    });
}

// --- At the craft table

// The work is seen on the card. What she has used lies there again.
void Step1_Pelloma::craft(const std::string& work, const std::string& card, Then then) {
    quenby_.act(work);
    send("card", work, [=, this] {
        send("card", card);
        for (const char* tool : {"stencil", "cutter", "glue"})
            if (carried() != tool) show(tool);
        then();
    });
}

// The cat jumps on the table, and glue runs over the card.
void Step1_Pelloma::spillGlue() {
    send("cat", "jumps", [this] {
        send("cat", "laughsOnTable");
        hide("glue");
        change("card", "spoils", "spoilt");
        tell({{&quenby_, "shock"}, {&quenby_, "scolds", "", "naughty"}}, [this] {
            change("cat", "back", "normal", {appears("glue1", "templet"), quenby_.asks("h_glue1")});
        });
    });
}

// --- Dad takes the invitations along

void Step1_Pelloma::dadComes() {
    quenby_.act("claps", "CLAP", [this] {
        comeIn(dad_, "dadAtDoor", "",
               tells({{&dad_, "talks", "DADTALK", "h_cards"}, {&quenby_, "agrees", "YES"}}, quenby_.asks("h_cards")));
    });
}

void Step1_Pelloma::kissDad() {
    dad_.hold("card-bag-full");
    tell({{&dad_, "kisses", "DADKISS"}, {&quenby_, "kisses"}}, [this] { goOut(dad_, "", quenby_.asks("h_sofaquenby")); });
}

// --- Mom has been shopping

// What she has made the cards with goes into the drawers.
void Step1_Pelloma::sitOnSofa() {
    constexpr int ticks = 15;
    endPicking();
    const Ref table = child("table");
    for (const std::string tool : {"comb", "mirror", "stencil", "cutter", "glue"})
        fly(tool, {table->x, table->y - 40}, [=, this] { hide(tool); }, ticks);
    after(ticks, [this] {
        resumePicking();
        show("remote", "kabab");
        quenby_.ask("h_remote");
    });
}

void Step1_Pelloma::momComesHome() {
    quenby_.use("kabab", "eats", [this] {
        send("kabab", "eaten");
        mom_.wear("yellow coat");
        mom_.hold("shopping-bags");
        comeIn(mom_, "momAtDoor", "", tells({{&quenby_, "talks", "TALK", "question"}}, mom_.asks("h_mom")));
    });
}

void Step1_Pelloma::eatCake() {
    quenby_.act("eatsCake", [this] {
        quenby_.wear("little creamed");
        tell({{&mom_, "frowns"},
              {&quenby_, "thinks", "", "party"},
              {&quenby_, "thanks", "TALK", "love"},
              {&mom_, "wipes", "MOMLAUGH"}},
             {quenby_.wears("no creamed"), tells({{&quenby_, "thinks", "", "h_set"}}, quenby_.asks("h_findset"))});
    });
}

// --- The tea set is missing

void Step1_Pelloma::missSet() {
    change("bag", "shaken", "empty");
    tell({{&quenby_, "searches"}, {&quenby_, "shrugs", "TENSED"}, {&quenby_, "talks", "TALK", "noSet"}},
         {[this] { quenby_.show("tense"); }, mom_.asks("h_mom1")});
}

void Step1_Pelloma::fetchSet() {
    mom_.settle("momAtDoor");
    goOut(mom_, "", [this] {
        quenby_.act("complains", [this] {
            quenby_.act("sobbing");
            mom_.wear("red dress");
            mom_.settle("momAtDoor");
            mom_.act("comesSet", "APPEAR", [this] {
                quenby_.show("sobbing"); // silently now
                send("Dmom", "brings");
                mom_.act("hasSet");
                mom_.ask("h_mom2");
            });
        });
    });
}
