#include "episodes/brannock/Brannock_Step3.h"

namespace {

constexpr int spots = 3;

std::string spotName(int spot) { return "spot" + std::to_string(spot); }

} // namespace

Brannock_Step3::Brannock_Step3() : BrannockLevel({.seconds = 300}) {
    deeds = {
        // --- Before the bath
        {&tobrin_, "fr_toy", "toy", {"onBed", "hitBed"}, [this] { playWithRattle(); }},
        {&mom_, "fr_wannaGo", &mom_, "roomDoor", [this] { momGoes("momInside"); }},
        {&mom_, "fr_wannaGo", &mom_, "bathDoor", [this] { momGoes("momAtBath"); }, Hint::None},
        {&quenby_, "openBath", "", "bathDoor", [this] {
             open("bathDoor");
             after(12, [this] { nextScene(); });
         }, Hint::Thing},

        // --- After it
        {&quenby_, "fr_pickUs", &quenby_, "hitBed", [this] {
             quenby_.settle("bedside");
             tobrin_.settle("onBed");
             quenby_.ask("fr_removeBathrobe");
         }},
        {&quenby_, "fr_removeBathrobe", "hitClothes", {"robe", "hitHook"}, quenby_.asks("fr_nappy1")},
        {&quenby_, "fr_nappy1", "hitNappy", "bin",
         [this] { send("bin", "swallows", quenby_.asks("fr_powder")); }, Hint::Thing, {}, 0},

        // --- What he wears. He does not like everything.
        {&quenby_, "fr_openCupboard", "", "wardrobe", [this] { openWardrobe(); }, Hint::Thing},
        {&quenby_, "fr_nappy", "nappy", &tobrin_, [this] {
             tobrin_.wear("dotted nappy");
             tobrin_.act("laugh");
             quenby_.act("claps", "CLAP", [this] {
                 tobrin_.show("normal");
                 quenby_.ask("fr_dress");
             });
         }},
        {&quenby_, "fr_dress", "dungarees", &tobrin_, [this] { likeDungarees(); }},
        {&quenby_, "fr_socks", "socks", &tobrin_, [this] {
             tobrin_.wear("turquoise socks");
             takeStrip([this] { bringStrip({"shoes", "tie", "watch"}, quenby_.asks("fr_shoes")); });
         }},
        {&quenby_, "fr_shoes", "shoes", &tobrin_,
         {tobrin_.wears("red shoes"),
          tells({{&tobrin_, "kicks", "TOBRINNEGATIVE", "noShoes"}},
                {tobrin_.acts("kicks"), tells({{&quenby_, "talks", "DONTREMOVESHOES", "fr_shoes"}}, quenby_.asks("fr_tie"))})}},
        {&quenby_, "fr_tie", "tie", &tobrin_,
         {tobrin_.wears("red tie"),
          tells({{&tobrin_, "pulls", "TOBRINNEGATIVE", "noTie"}},
                {tobrin_.acts("pulls"), tells({{&quenby_, "shocked", "SHOCK"},
                                               {&quenby_, "talks", "WEARTIE", "fr_tie"},
                                               {&tobrin_, "saysNo", "TOBRINNEGATIVE"},
                                               {&quenby_, "thinks", "", "fr_knot"}},
                                              quenby_.asks("fr_knot"))})}},
        {&quenby_, "fr_knot", "knot", &tobrin_, [this] { wearBowTie(); }, Hint::Thing},
        {&quenby_, "fr_watch", "watch", &tobrin_, [this] {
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
             {.thing = "hitClothes", .origin = Stays, .twin = "Dbathrobe", .picked = tobrin_.wears("nappy")},
             {.thing = "hitNappy", .origin = Stays, .twin = "DoldNappy",
              .picked = {tobrin_.wears("turquoise towel"), [this] { send("bin", "open"); }}}};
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
    score(0, 4);
    tobrin_.act("plays");
    quenby_.act("laugh", [this] {
        quenby_.show("toMom");
        comeIn(mom_, "momInside", "roomDoor",
               tells({{&mom_, "talks", "CANYOUMAKETOBRINREADY", "ready"}, {&quenby_, "nods", "OK", "bath"}},
                     mom_.asks("fr_wannaGo")));
    });
}

// Through her own door, wherever she was put down.
void Brannock_Step3::momGoes(const std::string& from) {
    mom_.settle(from);
    goOut(mom_, "roomDoor", {quenby_.expects("openBath"), tells({quenby_.says("bath")})});
}

// --- After it: powder

void Brannock_Step3::comeFromBath() {
    show("bin", "powder", "perfume");
    hide("toy");
    comeIn(quenby_, "fromBath", "bathDoor", quenby_.asks("fr_pickUs"));
}

void Brannock_Step3::powderSpot(int spot) {
    show(spotName(spot));
    cue("OBJECTPLACED");
    if (++powdered_ < spots) return carry("powder");
    quenby_.hush();
    show("powder");
    play("fragrance", quenby_.acts("smells", "SMELL", quenby_.asks("fr_rubPowder")));
}

void Brannock_Step3::rubIn() {
    const char* const looks[] = {"less", "little", ""};
    const std::string look = looks[rubbed_++];
    for (int i = 1; i <= spots; ++i) look.empty() ? hide(spotName(i)) : send(spotName(i), look);
    if (!look.empty()) return;
    grant(quenby_);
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

void Brannock_Step3::likeDungarees() {
    tobrin_.wear("dungarees");
    tobrin_.act("claps", "TOBRINCLAP");
    quenby_.act("laugh", [this] {
        tobrin_.show("normal");
        tell({{&quenby_, "talks", "DIDYOULIKE", "fr_dress"}, {&tobrin_, "nods", "TOBRINPOSITIVE"}}, quenby_.asks("fr_socks"));
    });
}

void Brannock_Step3::wearBowTie() {
    tobrin_.wear("red bow tie");
    show("tie");
    shut("wardrobe");
    tell({{&quenby_, "talks", "LIKEBOW", "fr_knot"}, {{&quenby_, &tobrin_}, "laugh"}}, quenby_.asks("fr_watch"));
}

void Brannock_Step3::spray() {
    const People both{&quenby_, &tobrin_};
    quenby_.act("sprays");
    tobrin_.use("perfume", "sprayed", [=, this] {
        play("fragrance", tells({{both, "smells", "SMELL"}, {both, "laugh"}, {&quenby_, "talks", "LOOKINGSOCUTE", "heart"}},
                                [this] { momPraises(); }));
    });
}

void Brannock_Step3::momPraises() {
    quenby_.show("toMom");
    comeIn(mom_, "momInside", "roomDoor",
           tells({{&mom_, "wow"}, {&mom_, "talks", "DRESSEDUPTOBRIN", "heart"}, {&quenby_, "nods", "THANKYOU"}},
                 [this] { finale({&quenby_, &tobrin_, &mom_}); }));
}
