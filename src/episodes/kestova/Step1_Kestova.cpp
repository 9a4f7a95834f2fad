#include "episodes/kestova/Step1_Kestova.h"

#include <algorithm>

namespace {

constexpr int panelGoes = 7; // frame of the nail panel

std::vector<std::string> numbered(const std::string& name, int count) {
    std::vector<std::string> all;
    for (int i = 1; i <= count; ++i) all.push_back(name + std::to_string(i));
    return all;
}
const std::vector<std::string> nails = numbered("N", 10), colours = numbered("nail", 9);

} // namespace

Step1_Kestova::Step1_Kestova() : KestovaLevel({.barSteps = 3}) {
    deeds = {
        {&quenby_, "wantSwing", &quenby_, "swing", quenby_.acts("swings", quenby_.asks("pickMe"))},
        {&quenby_, "pickMe", &quenby_, "hitFloor",
         {sends("swing", "goesUp"), quenby_.settles("quenby2"), quenby_.asks("wantKitty")}},
        {&quenby_, "wantKitty", "kitty", {"hitFloor", &quenby_}, [this] { playWithKitty(); }, Hint::None},
        {&quenby_, "openDoor", "", {"door", "bell"}, [this] { lusetteComes(); }, Hint::Thing},

        {&lusette_, "pickMe", &lusette_, "hitLusTable",
         {lusette_.settles("lusette1"), lusette_.holds(""), appears("purse"), lusette_.asks("wantQuenby")}},
        {&lusette_, "wantQuenby", &quenby_, {"quenby3", "hitChair"}, lusette_.asks("wantBook")},
        {&lusette_, "wantBook", "book", &quenby_, [this] { askForHairstyle(); }, Hint::Thing},
        {&quenby_, "chooseHair", "", &quenby_, [this] { chooseHairstyle(); }, Hint::Thing},
        {&lusette_, "wantCloth", "cloth", &quenby_, {quenby_.wears("cape"), lusette_.asks("wantScissor")}},
        {&lusette_, "wantScissor", "scissor", {&lusette_, &quenby_},
         {lusette_.holds("scissors"), lusette_.asks("startHairstyle")}},
        {&lusette_, "startHairstyle", "", {&quenby_, &lusette_}, [this] { cutHair(); }, Hint::Thing},
        {&lusette_, "removeCloth", "hitCloth", "hitCloth1",
         {appears("cloth"), tells({{{&quenby_, &lusette_}, "laugh"}}, quenby_.asks("openCupboard"))}, Hint::Thing},

        {&quenby_, "openCupboard", "", "door1", [this] { openWardrobe("pickMe1"); }, Hint::Thing},
        {&quenby_, "pickMe1", &quenby_, "hitCupboard",
         {quenby_.settles("quenby4"), quenby_.acts("chooses", quenby_.asks("wantRed"))}},
        {&quenby_, "wantRed", "dress3", &quenby_, [this] { likeRed(); }},
        {&quenby_, "wantBlue", "dress4", &quenby_, [this] { likeBlue(); }},
        {&quenby_, "pickMe2", &quenby_, "hitChair",
         {quenby_.settles("quenby3"),
          tells({lusette_.says("nails")}, {sends("purse", "empty"), appears("box"), lusette_.asks("wantBox")})}},

        {&lusette_, "wantBox", "box", "hitBox1", {lays("box", "hitBox1"), quenby_.asks("openBox")}, Hint::Thing},
        {&quenby_, "openBox", "", "box", [this] { paintNails(); }, Hint::Thing},
        {&lusette_, "wantSharper", "box", {&lusette_, &quenby_}, {lusette_.acts("files"), quenby_.asks("pickMe3")}},

        {&quenby_, "pickMe3", &quenby_, {"quenby", "hitFloor"}, quenby_.asks("openCupboard1")},
        {&quenby_, "openCupboard1", "", "door1", [this] { openWardrobe("wantBag"); }},
        {&quenby_, "wantBag", "bag", {"bag1", "hitBag", "hitFloor"}, quenby_.asks("openBag")},
        {&quenby_, "openBag", "", "bag1", {sends("bag1", "open"), [this] { packNext(); }}, Hint::Thing},
        {&quenby_, "closeBag", "", "bag1", {sends("bag1", "shut"), quenby_.asks("wantGogs")}, Hint::Thing},
        {&quenby_, "wantGogs", "gogs", &quenby_,
         {quenby_.wears("goggles"), [this] { shutWardrobe(); }, quenby_.asks("wantCap")}},
        {&quenby_, "wantCap", "cap", &quenby_, [this] { cheer(); }},

        {&lusette_, "dropBox", "box", "purse", {sends("purse", "full"), lusette_.asks("wantBag")}},
        {&lusette_, "wantBag", "purse", &lusette_, {lusette_.holds("handbag"), lusette_.asks("pickMe1")}, Hint::Thing},
        {&lusette_, "pickMe1", &lusette_, {"lusette2", "hitFloor"}, [this] { finale({&quenby_, &lusette_}); }},
    };
    for (const std::string& thing : toPack_)
        deeds.push_back({&quenby_, "fr_" + thing, thing, "bag1", {appears("bag1." + thing), [this] { packNext(); }},
                         thing == "perfume" ? Hint::Thing : Hint::Goal});
    for (const std::string& nail : nails)
        deeds.push_back({nobody, "nails", "artNails.bottles", "hit" + nail, [=, this] { paint(nail); }, Hint::Thing,
                         [=, this] { return isBare(nail); }});
    deeds.push_back({&quenby_, "nails", "", "artNails.btnDone", [this] { showNails(); }, Hint::Thing,
                     [this] { return allPainted(); }, 0});

    picks = {{.thing = "hitCloth", .origin = Stays, .twin = "Dcloth", .keeps = true, .picked = quenby_.wears("no cape")},
             {.thing = "box", .origin = StepsOn, .twin = "Dfile", .when = [this] { return lusette_.wants("wantSharper"); }},
             {.thing = "box", .keeps = true},
             {.thing = "purse", .early = false},
             {.thing = "bottles", .origin = Stays, .twin = "Dnail", .keeps = true}};
}

void Step1_Kestova::init() {
    quenby_.wear("pink dress, red shoes, buns hair, no cap, no goggles, no garland");
    lusette_.wear("yellow dress, orange shoes, no garland");
    lusette_.hold("handbag");
    for (const std::string& colour : colours) send("artNails.bottles." + colour + ".colour", colour);
    send("Dnail.colour", colours.front());
    quenby_.settle("start");
    after(10, quenby_.asks("wantSwing"));
}

// --- Quenby alone

void Step1_Kestova::playWithKitty() {
    quenby_.act("plays", "TEDDY",
                {appears("kitty"), quenby_.acts("laugh", {sends("bell", "rings"), cues("BELL"), quenby_.asks("openDoor")})});
}

// --- Lusette comes, and cuts her hair

void Step1_Kestova::lusetteComes() {
    silence("BELL");
    send("bell", "still");
    send("door", "open");
    cue("DOPEN1");
    comeIn(lusette_, "lusette", "", [this] {
        send("door", "shut");
        cue("DOPEN1");
        tell({{&lusette_, "greets", "", "hello"},
              {&quenby_, "talks", "HI", "hello"},
              lusette_.says("beach"),
              {&quenby_, "talks", "SORRY", "sorry"},
              lusette_.says("dressUp"),
              {&quenby_, "talks", "OK", "yes"}},
             lusette_.asks("pickMe"));
    });
}

void Step1_Kestova::askForHairstyle() {
    quenby_.show("reads");
    tell({lusette_.says("hair")}, quenby_.asks("chooseHair"));
}

void Step1_Kestova::chooseHairstyle() {
    tell({{&quenby_, "turnsPage"}, quenby_.says("curls"), lusette_.says("yes")},
         {appears("book"), lusette_.asks("wantCloth")});
}

void Step1_Kestova::cutHair() {
    lusette_.use("scissor", "cuts",
                 {lusette_.holds(""), quenby_.wears("ringlets hair"), lusette_.asks("removeCloth")});
}

// --- Two dresses

void Step1_Kestova::openWardrobe(const std::string& wish) {
    open("door1");
    quenby_.ask(wish);
}

void Step1_Kestova::shutWardrobe() { shut("door1"); }

void Step1_Kestova::likeRed() {
    quenby_.wear("red dress");
    tell({quenby_.says("wantRed"), lusette_.says("another"), {&quenby_, "chooses"}}, quenby_.asks("wantBlue"));
}

void Step1_Kestova::likeBlue() {
    quenby_.wear("blue dress");
    show("dress3");
    tell({quenby_.says("wantBlue"), lusette_.says("heart")}, [this] {
        shutWardrobe();
        tell({{{&quenby_, &lusette_}, "laugh"}}, [this] { callTaskUp(quenby_.asks("pickMe2")); });
    });
}

// --- Ten nails in nine colours. A colour stays in the hand until it is changed, or all nails are painted.

void Step1_Kestova::paintNails() {
    send("box", "open");
    cue("GLOW");
    endPicking();
    play("artNails", [this] {
        resumePicking();
        quenby_.expect("nails");
    });
}

// Besides the rows: another colour can be taken at any time, and a painted nail gets another coat.
void Step1_Kestova::onDown(const PointerEvent& event) {
    if (quenby_.wants("nails")) {
        const bool takesColour = std::find(colours.begin(), colours.end(), event.name) != colours.end();
        if (takesColour || event.name == "btnDone") putBack();
        if (takesColour) {
            send("Dnail.colour", event.name);
            return carry("artNails.bottles");
        }
        const Point at = stage().pointer();
        for (const std::string& nail : nails)
            if (!carried().empty() && !isBare(nail) && child("hit" + nail)->holds(at) && !hands.meant(at)) return paint(nail);
    }
    Level::onDown(event);
}

void Step1_Kestova::paint(const std::string& nail) {
    send("artNails." + nail, child("Dnail.colour")->label());
    cue("CREAM");
    putBack();
    if (allPainted() && !child("artNails.btnDone")->visible) return show("artNails.btnDone");
    carry("artNails.bottles"); // for any number of coats
}

bool Step1_Kestova::allPainted() const {
    return std::none_of(nails.begin(), nails.end(), [this](const std::string& nail) { return isBare(nail); });
}

void Step1_Kestova::help() {
    if (quenby_.wants("nails")) putBack();
}

void Step1_Kestova::showNails() {
    play("artNails", panelGoes, [this] {
        tell({{&quenby_, "admires", "TALK", "heart"}, lusette_.says("bag")}, lusette_.asks("wantSharper"));
    });
}

// --- The bag is packed

void Step1_Kestova::packNext() { quenby_.ask(toPack_.empty() ? "closeBag" : "fr_" + drawOne(toPack_)); }

void Step1_Kestova::cheer() {
    quenby_.wear("cap");
    tell({quenby_.says("beach"), {&quenby_, "cheers", "HURRAY"}}, [this] {
        send("box", "shut");
        lusette_.show("normal");
        lusette_.ask("dropBox");
    });
}
