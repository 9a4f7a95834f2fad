#include "episodes/pelloma/Step3_Pelloma.h"

Step3_Pelloma::Step3_Pelloma() : PellomaLevel({}) {
    deeds = {
        {&quenby_, "h_nailpaint", "", &quenby_, [this] { paintNails(); }},
        {&quenby_, "h_quenby", &quenby_, "standing", [this] {
             send("cat", "laughs");
             tell({{&quenby_, "scolds", "TALK"}}, quenby_.asks("h_dog1"));
         }},
        {&quenby_, "h_dog1", "dog", "dogPlace", [this] {
             lay("dog", "dogPlace");
             quenby_.ask("h_falldress");
         }},
        {&quenby_, "h_falldress", "falldress", "hitBed", [this] { momBringsDress(); }},

        // The new dress
        {&quenby_, "h_dress", "momHands", &quenby_, [this] { momLeaves(); }},
        {&quenby_, "h_dress1", "", &quenby_, [this] { dance(); }},
        {&quenby_, "h_dog", "dog", &quenby_, [this] { quenby_.act("pampers", "DOGHAPPY", quenby_.asks("h_bow", "pampers")); }},
        {&quenby_, "h_bow", "bow", &quenby_, [this] { bindBow(); }},
        {&quenby_, "h_gloves", "gloves", &quenby_, [this] { putOn("pink gloves", "h_earring"); }},
        {&quenby_, "h_earring", "earring", &quenby_, [this] { putOn("earrings", "h_lipstick"); }},

        // Make-up
        {&quenby_, "h_lipstick", "lipstick", &quenby_, [this] { smearLips(); }},
        {&quenby_, "h_makeupbox", "", "makeupbox", [this] {
             send("makeupbox", "open");
             quenby_.ask("h_brush");
         }},
        {&quenby_, "h_brush", "brush", "makeupbox", [this] {
             send("makeupbox", "dips", [this] {
                 send("makeupbox", "open");
                 carry("brush");
                 quenby_.ask("h_brush1");
             });
         }},
        {&quenby_, "h_brush1", "brush", &quenby_, [this] {
             quenby_.act("powders", [this] {
                 send("makeupbox", "shut");
                 putOn("blush", "h_necklase");
             });
         }},
        {&quenby_, "h_necklase", "necklase", &quenby_, [this] { missTiara(); }},

        // The cat has her tiara
        {&quenby_, "h_cookie", "cookie", "crownOnCat", [this] {
             send("cat", "eats");
             quenby_.ask("h_tiera");
         }},
        {&quenby_, "h_tiera", "crownOnCat", &quenby_, [this] { putOn("tiara", "h_cattiera"); }},
        {&quenby_, "h_cattiera", "tiera1", "crownOnCat", [this] {
             send("cat", "happy");
             quenby_.act("laugh", quenby_.asks("h_shoes"));
         }},
        {&quenby_, "h_shoes", "shoes", &quenby_, [this] { momBringsWand(); }},
        {&quenby_, "h_stick", "momHands", &quenby_, [this] {
             quenby_.act("waves2", [this] {
                 quenby_.hold("magic-wand");
                 finale({&quenby_, &mom_});
             });
         }},
    };
    rubs = {{&quenby_, "h_tissue", "tissue", &quenby_, 8, [this] { rubLips(); }}};
    const auto takes = [this] { mom_.hold(""); };
    picks = {
        {.thing = "dog", .keeps = true},
        {.thing = "momHands", .origin = Stays, .twin = "Ddress", .keeps = true,
         .when = [this] { return quenby_.wants("h_dress"); }, .picked = takes},
        {.thing = "momHands", .origin = Stays, .twin = "Dwand", .keeps = true, .picked = takes},
        {.thing = "crownOnCat", .origin = Stays, .twin = "Dtiera", .keeps = true, .picked = [this] { send("cat", "angry"); }},
    };
}

void Step3_Pelloma::init() {
    quenby_.settle("onStool");
    quenby_.ask("h_nailpaint");
}

void Step3_Pelloma::putOn(const std::string& clothes, const std::string& next) {
    quenby_.wear(clothes);
    quenby_.ask(next);
}

// --- Bramm pulls her dress off the bed

void Step3_Pelloma::paintNails() {
    hide("nailpaint");
    quenby_.act("paints");
    hide("beddress");
    send("dog", "pulls", [this] {
        send("dog", "normal");
        show("falldress");
        show("nailpaint");
        quenby_.ask("h_quenby", "watch");
    });
}

// --- Mom brings a new one

void Step3_Pelloma::momBringsDress() {
    show("beddress");
    mom_.hold("gown-turquoise");
    mom_.settle("momIn");
    mom_.act("comes", "APPEAR", [this] {
        tell({{&mom_, "talks", "MOMTALK", "h_dress"}, {&quenby_, "jumps", "CLAP"}}, quenby_.asks("h_dress"));
    });
}

void Step3_Pelloma::momLeaves() {
    quenby_.hold("gown-turquoise");
    tell({{&mom_, "talks", "MOMTALK", "tea"}, {&quenby_, "agrees", "OK"}}, [this] {
        mom_.act("goes", "APPEAR", [this] {
            mom_.leave();
            quenby_.ask("h_dress1");
        });
    });
}

void Step3_Pelloma::dance() {
    quenby_.hold("");
    quenby_.wear("turquoise gown");
    tell({{&quenby_, "dances", "LAUGH"}, {&quenby_, "calls", "TALK", "h_dog"}}, quenby_.asks("h_dog"));
}

void Step3_Pelloma::bindBow() {
    quenby_.act("ties", [this] {
        show("dog");
        cue("JUMP");
        send("dog", "dressed");
        quenby_.act("laugh", quenby_.asks("h_gloves"));
    });
}

// --- The cat jumps past, and takes her tiara

void Step3_Pelloma::smearLips() {
    quenby_.act("paintsLips", [this] {
        quenby_.wear("lipstick, smeared");
        hide("tiera");
        send("cat", "jumps", [this] {
            send("cat", "crowned");
            show("tissue");
            quenby_.ask("h_tissue", "sobbing");
        });
    });
}

void Step3_Pelloma::rubLips() {
    grant(quenby_);
    putBack();
    quenby_.wear("no smeared");
    quenby_.act("laugh", quenby_.asks("h_makeupbox"));
}

void Step3_Pelloma::missTiara() {
    quenby_.wear("necklace");
    tell({{&quenby_, "thinks", "", "h_tiera"}, {&quenby_, "asks"}}, [this] {
        cue("CATNO");
        send("cat", "refuses", [this] {
            send("cat", "crowned");
            tell({{&quenby_, "idea", "", "h_cookie"}}, quenby_.asks("h_cookie"));
        });
    });
}

// --- Shoes and a wand

void Step3_Pelloma::momBringsWand() {
    quenby_.wear("orange shoes");
    quenby_.act("wearsShoes", [this] {
        mom_.hold("magic-wand");
        mom_.settle("momIn");
        mom_.act("comes", "APPEAR",
                 [this] { tell({{&mom_, "talks", "MOMTALK", "love"}}, quenby_.asks("h_stick")); });
    });
}
