#include "episodes/kestova/Step2_Kestova.h"

namespace {

constexpr int spots = 4; // hands and feet

std::string spotName(int spot) { return "c" + std::to_string(spot); }

} // namespace

Step2_Kestova::Step2_Kestova() : KestovaLevel({.bubbleDelay = 4}) {
    deeds = {
        {&varra_, "wantNeck1", "neck1", &quenby_, {quenby_.wears("turquoise garland"), varra_.asks("wantNeck2")}},
        {&varra_, "wantNeck2", "neck2", &lusette_, [this] { admireGarlands(); }},
        {&quenby_, "takeStuff", "hitStuff", "hitTable",
         {appears("capOnRack", "gogsOnRack"), lusette_.asks("takePurse")}, Hint::Thing},
        {&lusette_, "takePurse", "hitPurse", {"purseOnRack", "hitTable"}, quenby_.asks("takeBag"), Hint::Thing},
        {&quenby_, "takeBag", "bag", {"bagOnRack", "hitBag", "hitTable"}, marvy_.asks("pickMe")},
        {&marvy_, "pickMe", &marvy_, "hitDrum", {marvy_.settles("marvyDrums"), [this] { drum(); }}, Hint::Thing},
        {&marvy_, "pickMe", "drum", &marvy_, [this] { drum(); }},
        {&quenby_, "wannaDance", {&quenby_, &lusette_, &varra_}, "hitDanceFloor", [this] { dance(); }, Hint::Thing},

        {&varra_, "pickMe", &varra_, "hitJuiceE", {varra_.settles("varra3"), [this] { nextSeat(); }}},

        {&varra_, "wannaGo", {&varra_, &marvy_}, "hitBeach", [this] { friendsGo(); }},
        {&lusette_, "wantPurse", "purse", &lusette_, {lusette_.holds("handbag"), lusette_.asks("wannaChange")}},
        {&lusette_, "wannaChange", &lusette_, {"cabin1", "cabin2"},
         {[this] { goInside("cabin1"); }, quenby_.asks("wannaChange")}},
        {&quenby_, "wannaChange", &quenby_, {"cabin2", "cabin1"}, [this] {
             goInside("cabin2");
             rollTo("changing", [this] { undress(); });
         }},

        {&quenby_, "openBag", "", "bag1", {sends("bag1", "open"), quenby_.asks("removeNeck")}, {}, {}, 0},
        {&quenby_, "removeNeck", "hitQuenbyNeck", {"neck", "hitTable1"}, quenby_.asks("wantLotion"), Hint::Thing},
        {&quenby_, "wantDress", "bag1.dress1", &quenby_,
         {quenby_.wears("pink swimsuit"), appears("bag1.dress"), quenby_.asks("closeBag")}, Hint::Thing},
        {&quenby_, "closeBag", "", "bag1", {sends("bag1", "shut"), quenby_.asks("wantNeck")}, {}, {}, 0},
        {&quenby_, "wantNeck", "neck", &quenby_,
         {quenby_.wears("turquoise garland, red shoes"),
          quenby_.acts("laugh", [this] { offerWay(quenby_.asks("wannaGoOut")); })}},
        {&quenby_, "wannaGoOut", "", "btnIcon", [this] {
             takeWay([this] { rollTo("ready", [this] { comeOut(); }); });
         }, Hint::Thing},
        {&lusette_, "wantQuenby", &lusette_, "hitLusFinal", [this] { meetOutside(); }, Hint::Thing},
        {&quenby_, "gotoBeach", "", {"btnIcon", "sign3"}, [this] {
             takeWay([this] { finale({&quenby_, &lusette_}); });
         }, Hint::Thing},
    };
    for (const auto& [who, fruit] : {std::pair{&lusette_, "strawberry"}, {&marvy_, "mango"}, {&quenby_, "orange"}}) {
        deeds.push_back({who, "fr_" + std::string(fruit), "", fruit, [=, this] { press(*who, fruit); }, Hint::Thing, {}, 0});
        deeds.push_back({who, "wantJuice", "glass", who, [=, this] { drink(*who); }});
    }
    for (const char* stool : {"stool1", "stool2", "stool3"})
        for (const auto& [who, wish] : {std::pair{&lusette_, "pickMe"}, {&marvy_, "pickMe1"}, {&quenby_, "pickMe"}})
            deeds.push_back({who, wish, who, stool, [this] { nextSeat(); }});
    for (int i = 1; i <= spots; ++i) {
        const std::string zone = "hitC" + std::to_string(i);
        deeds.push_back({nobody, "wantLotion", "bag1.lotion", zone, [=, this] { putLotion(i); }, Hint::Thing,
                         [=, this] { return shows(spotName(i), "none"); }});
        rubs.push_back({&quenby_, "moveHand", "", zone, 4, [=, this] { rubIn(i); },
                        [=, this] { return shows(spotName(i), "much"); }});
    }
    picks = {{.thing = "hitStuff", .origin = Stays, .twin = "Dstuff", .keeps = true,
              .picked = quenby_.wears("no cap, no goggles")},
             {.thing = "hitPurse", .origin = Stays, .twin = "Dpurse", .keeps = true, .picked = lusette_.holds("")},
             {.thing = "hitQuenbyNeck", .origin = Stays, .twin = "Dneck", .keeps = true,
              .picked = quenby_.wears("no garland")},
             {.thing = "bag", .early = false},
             {.thing = "drum", .early = false},
             {.thing = "glass", .keeps = true},
             {.thing = "purse", .early = false},
             {.thing = "lotion", .keeps = true},
             {.thing = "dress1", .keeps = true}};
}

void Step2_Kestova::init() {
    quenby_.wear("blue dress, red shoes, ringlets hair, cap, goggles, no garland");
    lusette_.wear("yellow dress, orange shoes, no garland");
    lusette_.hold("handbag");
    varra_.settle("varra1");
    marvy_.settle("marvy1");
    cue("BEACH");
    after(10, [this] { arrive(); });
}

// --- At the hut

void Step2_Kestova::arrive() {
    quenby_.settle("quenby1");
    lusette_.settle("lusette1");
    tell({{{&quenby_, &lusette_}, "comes", "APPEAR"}}, [this] {
        show("bag");
        tell({{&varra_, "greets", "", "hello"},
              {{&quenby_, &lusette_}, "greets", "", "hello"},
              {&quenby_, "admires", "TALK", "garlands"},
              {&varra_, "talks", "ETHANKS", "heart"}},
             varra_.asks("wantNeck1"));
    });
}

void Step2_Kestova::admireGarlands() {
    lusette_.wear("garland");
    tell({lusette_.says("heart"), {&quenby_, "talks", "YES", "yes"}, {all_, "laugh"}}, quenby_.asks("takeStuff"));
}

void Step2_Kestova::drum() {
    hide("drum");
    marvy_.act("drums");
    cue("DRUM");
    volume("MUSIC_INGAME2", 20);
    after(20, tells({quenby_.says("dance")}, quenby_.asks("wannaDance")));
}

void Step2_Kestova::dance() {
    quenby_.settle("quenbyDances");
    lusette_.settle("lusetteDances");
    varra_.settle("varraDances");
    marvy_.settle("marvyDrums"); // beside the mat, even if the drum was brought to her
    marvy_.act("drums");
    People{&quenby_, &lusette_, &varra_}.act("dances");
    after(40, [this] {
        silence("DRUM");
        show("drum");
        volume("MUSIC_INGAME2", 50);
        tell({{all_, "laugh"}}, [this] { callTaskUp([this] { openBar(); }); });
    });
}

// --- At the juice bar

void Step2_Kestova::openBar() {
    go("bar");
    for (Character* who : all_) who->settle(who->name() + "2");
    tell({varra_.says("juice")}, lusette_.asks("pickMe"));
}

void Step2_Kestova::nextSeat() {
    if (standing_.empty()) return tell({varra_.says("whichJuice")}, [this] { nextOrder(); });
    Character& next = *drawOne(standing_);
    next.ask(&next == &marvy_ ? "pickMe1" : "pickMe");
}

void Step2_Kestova::nextOrder() {
    Character& next = thirsty_.empty() ? quenby_ : *drawOne(thirsty_);
    next.ask(&next == &quenby_ ? "fr_orange" : &next == &marvy_ ? "fr_mango" : "fr_strawberry");
}

void Step2_Kestova::press(Character& who, const std::string& fruit) {
    hide(fruit);
    varra_.act("presses");
    send("juicer", fruit, [=, this, &who] {
        varra_.act("normal");
        send("juicer", "empty");
        show(fruit);
        send("glass", fruit);
        show("glass");
        who.ask("wantJuice");
    });
}

void Step2_Kestova::drink(Character& who) {
    who.act("drinks");
    if (&who != &quenby_) return nextOrder();
    afterAll({&quenby_, &lusette_, &marvy_}, tells({varra_.says("beach")}, varra_.asks("wannaGo")));
}

void Step2_Kestova::friendsGo() {
    play("goMc", tells({lusette_.says("swimsuits")}, lusette_.asks("wantPurse")));
}

// The door is open as soon as somebody is on her way.
void Step2_Kestova::lifted(Character& who) {
    if (!who.wants("wannaChange")) return;
    send(&who == &lusette_ ? "cabin1" : "cabin2", "open");
    cue("DOPEN1");
}

void Step2_Kestova::goInside(const std::string& cabin) {
    send(cabin, "shut");
    silence("DOPEN1"); // that of its opening may still be heard
    cue("DOPEN1");
}

// --- Inside

void Step2_Kestova::undress() {
    volume("BEACH", 20);
    quenby_.wear("barefoot");
    quenby_.settle("quenby4");
    quenby_.ask("openBag");
}

bool Step2_Kestova::allSpots(const std::string& look) const {
    for (int i = 1; i <= spots; ++i)
        if (!shows(spotName(i), look)) return false;
    return true;
}

// The bottle stays in the hand until there is lotion everywhere.
void Step2_Kestova::putLotion(int spot) {
    send(spotName(spot), "falls", [=, this] {
        send(spotName(spot), "much");
        if (!allSpots("much")) return;
        putBack();
        show("bag1.lotion");
        quenby_.ask("moveHand");
    });
    carry("bag1.lotion");
}

void Step2_Kestova::rubIn(int spot) {
    send(spotName(spot), "sinksIn");
    if (!allSpots("sinksIn")) return;
    grant(quenby_);
    quenby_.ask("wantDress");
}

// --- And out again

void Step2_Kestova::comeOut() {
    volume("BEACH", 50);
    quenby_.settle("quenby5");
    lusette_.wear("yellow swimsuit");
    after(20, [this] {
        send("cabin", "open");
        cue("DOPEN1");
        comeIn(lusette_, "lusette4", "", lusette_.asks("wantQuenby"));
    });
}

void Step2_Kestova::meetOutside() {
    lusette_.settle("lusette5");
    goInside("cabin");
    tell({quenby_.says("beach"), lusette_.says("yes")}, [this] { offerWay(quenby_.asks("gotoBeach")); });
}
