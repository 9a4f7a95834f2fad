#include "episodes/pelloma/Step3_Pelloma.h"

Step3_Pelloma::Step3_Pelloma() : PellomaLevel({.barSteps = 3.8}) {
    deeds = {
        {&quenby_, "h_nailpaint", "", {&quenby_, "nailpaint"}, [this] { paintNails(); }},
        {&quenby_, "h_quenby", &quenby_, {"standing", "hitRug", "cushion"}, [this] { scoldBramm(); }},
        {&quenby_, "h_dog1", "dog", "cushion",
         {lays("dog", "cushion"), sends("dog", "tense"), quenby_.asks("h_falldress")}},
        {&quenby_, "h_falldress", "falldress", {"beddress", "bed"}, [this] { momBringsDress(); }},

        // The new dress
        {&quenby_, "h_dress", "momHands", &quenby_, [this] { momLeaves(); }},
        {&quenby_, "h_dress1", "", &quenby_, [this] { dance(); }},
        {&quenby_, "h_dog", "dog", &quenby_,
         quenby_.acts("pampers", "DOGHAPPY", {quenby_.acts("holdsDog"), quenby_.asks("h_bow")})},
        {&quenby_, "h_bow", "bow", &quenby_, [this] { bindBow(); }},
        {&quenby_, "h_gloves", "gloves", &quenby_, putsOn("pink gloves", "h_earring")},
        {&quenby_, "h_earring", "earring", &quenby_, putsOn("flower earrings", "h_lipstick")},

        // Make-up
        {&quenby_, "h_lipstick", "lipstick", &quenby_, [this] { smearLips(); }},
        {&quenby_, "h_makeupbox", "", "makeupbox", {sends("makeupbox", "open"), quenby_.asks("h_brush")}},
        {&quenby_, "h_brush", "brush", "makeupbox", [this] {
             endPicking();
             send("makeupbox", "dips", [this] {
                 send("makeupbox", "open");
                 resumePicking();
                 carry("brush");
                 quenby_.ask("h_brush1");
             });
         }},
        {&quenby_, "h_brush1", "brush", &quenby_,
         quenby_.uses("brush", "powders", {sends("makeupbox", "shut"), putsOn("blush", "h_necklase")})},
        {&quenby_, "h_necklase", "necklase", &quenby_, [this] { missTiara(); }},

        // The cat has her tiara
        {&quenby_, "h_cookie", "cookie", "cat2", {sends("cat2", "eats"), quenby_.asks("h_tiera")}},
        {&quenby_, "h_tiera", "cat2", &quenby_, {sends("cat2", "angry"), putsOn("tiara", "h_cattiera")}},
        {&quenby_, "h_cattiera", "tiera1", "cat2",
         {sends("cat2", "happy"), quenby_.acts("laugh", {sends("cat2", "crowned"), quenby_.asks("h_shoes")})}},
        {&quenby_, "h_shoes", "shoes", &quenby_, [this] { momBringsWand(); }},
        {&quenby_, "h_stick", "momHands", &quenby_,
         quenby_.acts("magic", {quenby_.holds("star-wand"), [this] { finale({&quenby_, &mom_}); }})},
    };
    rubs = {{&quenby_, "h_tissue", "tissue", &quenby_, 8, [this] { rubLips(); }}};
    calm = {"h_tissue"}; // she sobs until her lips are clean
    const Then takes = mom_.holds("");
    picks = {
        {.thing = "tissue", .keeps = true, .picked = sends("bubble.hint", "h_move")}, // what it is for
        {.thing = "dog", .keeps = true, .picked = [this] {
             if (quenby_.wants("h_dog")) cue("DOGTENSE"); // is she still angry?
         }},
        {.thing = "momHands", .origin = Stays, .twin = "Ddress", .keeps = true,
         .when = [this] { return quenby_.wants("h_dress"); }, .picked = takes},
        {.thing = "momHands", .origin = Stays, .twin = "Dwand", .keeps = true, .picked = takes},
        {.thing = "cat2", .origin = Stays, .twin = "Dtiera", .keeps = true, .picked = sends("cat2", "bare")},
    };
}

void Step3_Pelloma::init() {
    quenby_.settle("onStool");
    for (const char* cat : {"cat1", "cat2"}) meow(cat);
    quenby_.ask("h_nailpaint");
}

Then Step3_Pelloma::putsOn(const std::string& clothes, const std::string& next) {
    return {quenby_.wears(clothes), quenby_.asks(next)};
}

// --- Bramm pulls her dress off the bed

void Step3_Pelloma::paintNails() {
    hide("nailpaint", "beddress");
    quenby_.act("paints");
    send("dog", "pulls", [this] {
        send("dog", "happy");
        show("falldress", "nailpaint");
        quenby_.act("jumps");
        quenby_.ask("h_quenby");
    });
}

void Step3_Pelloma::scoldBramm() {
    send("dog", "tense");
    send("cat1", "laughs");
    tell({{&quenby_, "scolds", "", "naughty"}}, {sends("cat1", "normal"), quenby_.asks("h_dog1")});
}

// --- Mom brings a new one

void Step3_Pelloma::momBringsDress() {
    show("beddress");
    mom_.hold("gown-turquoise");
    comeIn(mom_, "momIn", "", tells({{&mom_, "talks", "MOMTALK", "love"}, {&quenby_, "jumps"}}, quenby_.asks("h_dress")));
}

void Step3_Pelloma::momLeaves() {
    quenby_.hold("gown-turquoise");
    tell({{&mom_, "talks", "MOMTALK", "tea"}, {&quenby_, "agrees", "OK"}},
         [this] { goOut(mom_, "", {quenby_.settles("dressing"), quenby_.asks("h_dress1")}); });
}

void Step3_Pelloma::dance() {
    quenby_.hold("");
    quenby_.wear("turquoise gown");
    send("dog", "normal");
    tell({{&quenby_, "dresses"}, {&quenby_, "dances", "LAUGH"}}, [this] {
        send("dog", "tense");
        tell({{&quenby_, "calls", "", "h_dog"}}, quenby_.asks("h_dog"));
    });
}

void Step3_Pelloma::bindBow() {
    quenby_.use("dog", "ties", {changes("dog", "runs", "dressed"), quenby_.acts("laugh", quenby_.asks("h_gloves"))});
}

// --- The cat jumps past, and takes her tiara

void Step3_Pelloma::smearLips() {
    quenby_.use("lipstick", "paintsLips", {quenby_.wears("lipstick, smeared"), quenby_.acts("wails", "SOB")});
    after(25, [this] {
        hide("tiera");
        send("cat1", "jumps", [this] {
            send("cat1", "none");
            send("cat2", "normal");
            show("tissue");
            quenby_.ask("h_tissue");
        });
    });
}

void Step3_Pelloma::rubLips() {
    grant(quenby_);
    putBack();
    hide("tissue");
    quenby_.wear("no smeared");
    quenby_.act("laugh", quenby_.asks("h_makeupbox"));
}

void Step3_Pelloma::missTiara() {
    quenby_.wear("necklace");
    tell({{&quenby_, "thinks", "", "tiara"}, {&quenby_, "agrees", "YES", "tiara"}, {&quenby_, "asks", "", "tiara"}}, [this] {
        send("cat2", "refuses");
        after(26, {sends("cat2", "normal"), tells({{&quenby_, "idea", "", "idea"}}, quenby_.asks("h_cookie"))});
    });
}

// --- Shoes and a wand

void Step3_Pelloma::momBringsWand() {
    quenby_.wear("orange shoes");
    quenby_.act("wearsShoes", [this] {
        mom_.hold("star-wand");
        comeIn(mom_, "momIn", "", tells({{&mom_, "talks", "MOMTALK", "love"}}, quenby_.asks("h_stick")));
    });
}
