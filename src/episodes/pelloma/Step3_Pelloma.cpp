#include "episodes/pelloma/Step3_Pelloma.h"

Step3_Pelloma::Step3_Pelloma() : PellomaLevel({}) {
    deeds = {
        {&quenby_, "h_nailpaint", "", {&quenby_, "nailpaint"}, [this] { paintNails(); }},
        {&quenby_, "h_quenby", &quenby_, {"standing", "hitRug", "cushion"}, [this] { scoldBramm(); }},
        {&quenby_, "h_dog1", "dog", "cushion", [this] {
             lay("dog", "cushion");
             send("dog", "tense");
             quenby_.ask("h_falldress");
         }},
        {&quenby_, "h_falldress", "falldress", {"beddress", "bed"}, [this] { momBringsDress(); }},

        // The new dress
        {&quenby_, "h_dress", "momHands", &quenby_, [this] { momLeaves(); }},
        {&quenby_, "h_dress1", "", &quenby_, [this] { dance(); }},
        {&quenby_, "h_dog", "dog", &quenby_, [this] {
             quenby_.act("pampers", "DOGHAPPY", [this] {
                 quenby_.act("holdsDog");
                 quenby_.ask("h_bow");
             });
         }},
        {&quenby_, "h_bow", "bow", &quenby_, [this] { bindBow(); }},
        {&quenby_, "h_gloves", "gloves", &quenby_, putsOn("pink gloves", "h_earring")},
        {&quenby_, "h_earring", "earring", &quenby_, putsOn("earrings", "h_lipstick")},

        // Make-up
        {&quenby_, "h_lipstick", "lipstick", &quenby_, [this] { smearLips(); }},
        {&quenby_, "h_makeupbox", "", "makeupbox", [this] {
             send("makeupbox", "open");
             quenby_.ask("h_brush");
         }},
        {&quenby_, "h_brush", "brush", "makeupbox", [this] {
             endPicking();
             send("makeupbox", "dips", [this] {
                 send("makeupbox", "open");
                 resumePicking();
                 carry("brush");
                 quenby_.ask("h_brush1");
             });
         }},
        {&quenby_, "h_brush1", "brush", &quenby_, [this] {
             quenby_.act("powders", [this] {
                 send("makeupbox", "shut");
                 show("brush");
                 putsOn("blush", "h_necklase")();
             });
         }},
        {&quenby_, "h_necklase", "necklase", &quenby_, [this] { missTiara(); }},

        // The cat has her tiara
        {&quenby_, "h_cookie", "cookie", "cat2", [this] {
             send("cat2", "eats");
             quenby_.ask("h_tiera");
         }},
        {&quenby_, "h_tiera", "cat2", &quenby_, putsOn("tiara", "h_cattiera")},
        {&quenby_, "h_cattiera", "tiera1", "cat2", [this] {
             send("cat2", "happy");
             quenby_.act("laugh", [this] {
                 send("cat2", "crowned");
                 quenby_.ask("h_shoes");
             });
         }},
        {&quenby_, "h_shoes", "shoes", &quenby_, [this] { momBringsWand(); }},
        {&quenby_, "h_stick", "momHands", &quenby_, [this] {
             quenby_.act("magic", [this] {
                 quenby_.hold("star-wand");
                 finale({&quenby_, &mom_});
             });
         }},
    };
    rubs = {{&quenby_, "h_tissue", "tissue", &quenby_, 8, [this] { rubLips(); }}};
    const auto takes = [this] { mom_.hold(""); };
    picks = {
        {.thing = "tissue", .keeps = true, .picked = [this] { send("bubble.hint", "h_move"); }}, // what it is for
        {.thing = "dog", .keeps = true, .picked = [this] {
             if (quenby_.wants("h_dog")) cue("DOGTENSE"); // is she still angry?
         }},
        {.thing = "momHands", .origin = Stays, .twin = "Ddress", .keeps = true,
         .when = [this] { return quenby_.wants("h_dress"); }, .picked = takes},
        {.thing = "momHands", .origin = Stays, .twin = "Dwand", .keeps = true, .picked = takes},
        {.thing = "cat2", .origin = Stays, .twin = "Dtiera", .keeps = true, .picked = [this] { send("cat2", "angry"); }},
    };
}

void Step3_Pelloma::init() {
    quenby_.settle("onStool");
    for (const char* cat : {"cat1", "cat2"}) meow(cat);
    quenby_.ask("h_nailpaint");
}

Then Step3_Pelloma::putsOn(const std::string& clothes, const std::string& next) {
    return [=, this] {
        quenby_.wear(clothes);
        quenby_.ask(next);
    };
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
    quenby_.act("scolds", [this] {
        send("cat1", "normal");
        quenby_.ask("h_dog1");
    });
}

// --- Mom brings a new one

void Step3_Pelloma::momBringsDress() {
    show("beddress");
    mom_.hold("gown-turquoise");
    comeIn(mom_, "momIn", "", [this] {
        tell({{&mom_, "talks", "MOMTALK", "love"}, {&quenby_, "jumps"}}, quenby_.asks("h_dress"));
    });
}

void Step3_Pelloma::momLeaves() {
    quenby_.hold("gown-turquoise");
    tell({{&mom_, "talks", "MOMTALK", "tea"}, {&quenby_, "agrees", "OK"}},
         [this] { goOut(mom_, "", quenby_.asks("h_dress1")); });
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
    quenby_.act("ties", [this] {
        show("dog");
        send("dog", "runs", [this] { send("dog", "dressed"); });
        quenby_.act("laugh", quenby_.asks("h_gloves"));
    });
}

// --- The cat jumps past, and takes her tiara

void Step3_Pelloma::smearLips() {
    quenby_.act("paintsLips", [this] {
        show("lipstick");
        quenby_.wear("lipstick, smeared");
        quenby_.act("wails", "SOB");
    });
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
        after(26, [this] {
            send("cat2", "normal");
            tell({{&quenby_, "idea", "", "idea"}}, quenby_.asks("h_cookie"));
        });
    });
}

// --- Shoes and a wand

void Step3_Pelloma::momBringsWand() {
    quenby_.wear("orange shoes");
    quenby_.act("wearsShoes", [this] {
        mom_.hold("star-wand");
        comeIn(mom_, "momIn", "", [this] { tell({{&mom_, "talks", "MOMTALK", "love"}}, quenby_.asks("h_stick")); });
    });
}
