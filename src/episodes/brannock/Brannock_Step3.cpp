#include "episodes/brannock/Brannock_Step3.h"

namespace {

constexpr int spots = 3;

std::string spotName(int spot) { return "spot" + std::to_string(spot); }

} // namespace

Brannock_Step3::Brannock_Step3() : BrannockLevel({.seconds = 300}) {
    deeds = {
        {&tobrin_, "fr_toy", "toy", {&tobrin_, "hitBed"}, [this] { playWithRattle(); }},
        {&mom_, "fr_wannaGo", &mom_, {"roomDoor", "bathDoor"}, [this] { momLeaves(); }},
        {&quenby_, "openBath", "", "bathDoor",
         [this] {
             open("bathDoor");
             after(12, [this] { nextScene(); });
         }, Hint::Thing},

        {&quenby_, "fr_pickUs", &quenby_, "hitBed", [this] { layDown(); }},
        {&quenby_, "fr_removeBathrobe", "hitClothes", {"robe", "hitHook"}, quenby_.asks("fr_nappy1")},
        {&quenby_, "fr_nappy1", "hitNappy", "bin",
         [this] { send("bin", "swallows", quenby_.asks("fr_powder")); }, Hint::Thing, {}, 0},
        {&quenby_, "fr_openCupboard", "", "wardrobe", [this] { openWardrobe(); }, Hint::Thing},
        {&quenby_, "fr_nappy", "nappy", &tobrin_, [this] { putOn("dotted nappy", "fr_dress"); }},
        {&quenby_, "fr_dress", "dungarees", &tobrin_, [this] { likeDungarees(); }},
        {&quenby_, "fr_socks", "socks", &tobrin_, [this] { nextClothes(); }},
        {&quenby_, "fr_shoes", "shoes", &tobrin_, [this] { dislikeShoes(); }},
        {&quenby_, "fr_tie", "tie", &tobrin_, [this] { dislikeTie(); }},
        {&quenby_, "fr_knot", "knot", &tobrin_, [this] { wearBowTie(); }, Hint::Thing},
        {&quenby_, "fr_watch", "watch", &tobrin_,
         [this] {
             tobrin_.wear("wristwatch");
             hide("tie");
             takeStrip();
             tobrin_.act("admires", "TOBRINPOSITIVE", quenby_.asks("fr_perfume"));
         }},
        {&quenby_, "fr_perfume", "perfume", &tobrin_, [this] { spray(); }},
    };
    for (int i = 1; i <= spots; ++i)
        deeds.push_back({nobody, "fr_powder", "powder", {"hitSpot" + std::to_string(i), &tobrin_}, [=, this] { powderSpot(i); },
                         Hint::Goal, [=, this] { return !child(spotName(i))->visible; }, 100});
    picks = {{.thing = "toy", .keeps = false},
             {.thing = "hitClothes", .origin = Stays, .twin = "Dbathrobe", .picked = [this] { tobrin_.wear("nappy"); }},
             {.thing = "hitNappy", .origin = Stays, .twin = "DoldNappy",
              .picked = [this] {
                  tobrin_.wear("turquoise towel");
                  send("bin", "open");
              }}};
    rubs = {{&quenby_, "fr_rubPowder", "", &tobrin_, 9, [this] { rubIn(); }}};
}

void Brannock_Step3::init() {
    if (scene() > 0) return comeFromBath();
    tobrin_.settle("onBed");
    quenby_.settle("bedside");
    tobrin_.ask("fr_toy");
}

// --- Before the bath

void Brannock_Step3::playWithRattle() {
    tobrin_.act("plays", "TOY2");
    quenby_.act("laugh", [this] {
        quenby_.show("toMom");
        comeIn(mom_, "momInside", "roomDoor", [this] {
            tell({{&mom_, "talks", "CANYOUMAKETOBRINREADY", "ready"}, {&quenby_, "nods", "OK", "bath"}}, mom_.asks("fr_wannaGo"));
        });
    });
}

void Brannock_Step3::momLeaves() {
    mom_.settle("momInside");
    goOut(mom_, "roomDoor", quenby_.expects("openBath"));
}

// --- After it: powder

void Brannock_Step3::comeFromBath() {
    show("bin", "powder", "perfume");
    hide("toy");
    comeIn(quenby_, "fromBath", "bathDoor", quenby_.asks("fr_pickUs"));
}

void Brannock_Step3::layDown() {
    quenby_.settle("bedside");
    tobrin_.settle("onBed");
    quenby_.ask("fr_removeBathrobe");
}

void Brannock_Step3::powderSpot(int spot) {
    show(spotName(spot));
    cue("OBJECTPLACED");
    if (++powdered_ < spots) return carry("powder");
    quenby_.hush();
    smellPowder();
}

void Brannock_Step3::smellPowder() {
    show("powder");
    play("fragrance", [this] { quenby_.act("smells", "SMELL", quenby_.asks("fr_rubPowder")); });
}

void Brannock_Step3::rubIn() {
    const char* const looks[] = {"less", "little", ""};
    const std::string look = looks[rubbed_++];
    for (int i = 1; i <= spots; ++i) look.empty() ? hide(spotName(i)) : send(spotName(i), look);
    if (!look.empty()) return;
    grant(quenby_);
    tobrin_.act("laugh");
    quenby_.ask("fr_openCupboard");
}

// --- And what he wears

void Brannock_Step3::openWardrobe() {
    show("knot");
    open("wardrobe");
    bringStrip({}, [this] {
        play("clothesFly", [this] {
            show("nappy", "dungarees", "socks");
            quenby_.ask("fr_nappy");
        });
    });
}

void Brannock_Step3::putOn(const std::string& clothes, const std::string& wish) {
    tobrin_.wear(clothes);
    tobrin_.act("laugh");
    quenby_.act("claps", "CLAP", quenby_.asks(wish));
}

void Brannock_Step3::likeDungarees() {
    tobrin_.wear("dungarees");
    tobrin_.act("claps", "TOBRINCLAP");
    quenby_.act("laugh", [this] {
        tell({{&quenby_, "talks", "DIDYOULIKE", "fr_dress"}, {&tobrin_, "nods", "TOBRINPOSITIVE"}}, quenby_.asks("fr_socks"));
    });
}

void Brannock_Step3::nextClothes() {
    tobrin_.wear("turquoise socks");
    takeStrip([this] { bringStrip({"shoes", "tie", "watch"}, quenby_.asks("fr_shoes")); });
}

void Brannock_Step3::dislikeShoes() {
    tobrin_.wear("red shoes");
    tell({{&tobrin_, "kicks", "TOBRINNEGATIVE"}, {&quenby_, "talks", "DONTREMOVESHOES", "fr_shoes"}}, quenby_.asks("fr_tie"));
}

void Brannock_Step3::dislikeTie() {
    tobrin_.wear("red tie");
    tell({{&tobrin_, "pulls", "TOBRINNEGATIVE"},
          {&quenby_, "shocked", "SHOCK"},
          {&quenby_, "talks", "WEARTIE", "fr_tie"},
          {&tobrin_, "saysNo", "TOBRINNEGATIVE"},
          {&quenby_, "thinks", "", "fr_knot"}},
         quenby_.asks("fr_knot"));
}

void Brannock_Step3::wearBowTie() {
    tobrin_.wear("red bow tie");
    show("tie");
    shut("wardrobe");
    tell({{&quenby_, "talks", "LIKEBOW", "fr_knot"}, {{&quenby_, &tobrin_}, "laugh"}}, quenby_.asks("fr_watch"));
}

void Brannock_Step3::spray() {
    quenby_.act("sprays");
    tobrin_.act("sprayed", [this] {
        show("perfume");
        play("fragrance", [this] {
            tell({{{&quenby_, &tobrin_}, "smells", "SMELL"}, {{&quenby_, &tobrin_}, "laugh"}, {&quenby_, "talks", "LOOKINGSOCUTE", "heart"}},
                 [this] { momPraises(); });
        });
    });
}

void Brannock_Step3::momPraises() {
    quenby_.show("toMom");
    comeIn(mom_, "momInside", "roomDoor", [this] {
        tell({{&mom_, "wow"}, {&mom_, "talks", "DRESSEDUPTOBRIN", "heart"}, {&quenby_, "nods", "THANKYOU"}},
             [this] { finale({&quenby_, &tobrin_, &mom_}); });
    });
}
