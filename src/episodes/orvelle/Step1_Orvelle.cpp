#include "episodes/orvelle/Step1_Orvelle.h"

#include "episodes/orvelle/LetterPage.h"

Step1_Orvelle::Step1_Orvelle() : OrvelleLevel({.patience = 90, .barSteps = 2.66}) {
    deeds = {
        {&quenby_, "h_table", &quenby_, {"atTable", "onTable"},
         {[this] { score(0, 3.34); }, tells({{&quenby_, "thinks"}, quenby_.says("h_book")}, quenby_.asks("h_book"))},
         Hint::Thing},

        {&quenby_, "h_book", "book", {"book1", "onTable"}, quenby_.asks("h_pen"), Hint::Thing},
        {&quenby_, "h_pen", "pen", {&quenby_, "book1"}, {quenby_.holds("crayon"), [this] { openLetter('x'); }}},
        {&quenby_, "h_turnpage", "", "book1", [this] { turnPage('y'); }, Hint::Thing},
        {&quenby_, "h_turnpage1", "", "book1", [this] { turnPage('z'); }, Hint::Thing},
        {&quenby_, "h_placebook", "book1", {"book", "bookHome", "rug"}, quenby_.asks("h_craftbox"), Hint::Thing},

        {&quenby_, "h_craftbox", "craftbox", {"craftbox1", "onTable"}, quenby_.asks("h_openbox"), Hint::Thing},
        {&quenby_, "h_openbox", "", "craftbox1", {sends("craftbox1", "open"), quenby_.asks("h_searchbox")}, Hint::Thing},
        {&quenby_, "h_searchbox", "", "craftbox1",
         quenby_.acts("searchesPot", {appears("blackbox"), quenby_.asks("h_searchpaper")}), Hint::Thing},
        {&quenby_, "h_searchpaper", "", "craftbox1",
         quenby_.acts("searchesPaper", {appears("paper", "string"), quenby_.asks("h_placebox")}), Hint::Thing},
        {&quenby_, "h_placebox", "craftbox1", {"craftbox", "boxHome", "rug"}, quenby_.asks("h_paper"), Hint::Thing},

        {&quenby_, "h_paper", "paper", {"paper1", "onTable"}, quenby_.asks("h_pen1")},
        {&quenby_, "h_pen1", "pen", {&quenby_, "paper1"},
         works("paper1", "draws", "drawn", {appears("pen"), quenby_.asks("h_scissor")})},
        {&quenby_, "h_scissor", "scissors", {&quenby_, "paper1"},
         works("paper1", "cuts", "drawn",
               {[this] { hide("paper1"); }, appears("scissors", "orangemask"), quenby_.asks("h_blackbox")})},

        {&quenby_, "h_blackbox", "blackbox", {"pot1", &quenby_, "onTable"}, quenby_.asks("h_glue")},
        {&quenby_, "h_glue", "glue", {&quenby_, "pot1"},
         works("pot1", "glues", "glued", {appears("glue"), quenby_.asks("h_orangemask")})},
        {&quenby_, "h_orangemask", "orangemask", {&quenby_, "pot1"},
         works("pot1", "sticks", "face", {sends("phone", "rings"), cues("RING"), quenby_.asks("h_phone")})},
        {&quenby_, "h_phone", "phone", &quenby_, [this] { phoneCalira(); }},
        {&quenby_, "h_pen2", "pen", {&quenby_, "pot1"},
         works("pot1", "pokes", "holes", {appears("pen"), quenby_.asks("h_string")})},
        {&quenby_, "h_string", "string", {&quenby_, "pot1"}, works("pot1", "ties", "tied", quenby_.asks("h_jar"))},
        {&quenby_, "h_jar", "jar", "onTable",
         {appears("jar1"), works("pot1", "fills", "filled", quenby_.acts("ready", "READY", quenby_.asks("h_placejar")))},
         Hint::Thing},
        {&quenby_, "h_placejar", "jar1", {"jar", "jarHome", "rug"}, quenby_.asks("h_plastic"), Hint::Thing},
        {&quenby_, "h_plastic", "plastic", {&quenby_, "pot1"},
         {cues("PLASTIC"), works("pot1", "wraps", "done", quenby_.acts("cheers", "HURRAY", quenby_.asks("h_askfloor")))},
         Hint::Thing},

        {&quenby_, "h_askfloor", &quenby_, {"atWardrobe", "cdoor"},
         {[this] { go("dressing"); }, quenby_.asks("h_opendoor")}, Hint::Thing},
        {&quenby_, "h_opendoor", "", "cdoor", {[this] { open("cdoor"); }, quenby_.asks("h_dress")}, Hint::Thing},
        {&quenby_, "h_dress", "dress", &quenby_, {quenby_.wears("purple gown"), quenby_.asks("h_cap")}, Hint::Thing},
        {&quenby_, "h_cap", "cap", &quenby_, {quenby_.wears("orange witch hat"), quenby_.asks("h_shoes")}, Hint::Thing},
        {&quenby_, "h_shoes", "shoes", &quenby_, [this] {
             quenby_.wear("orange shoes");
             shut("cdoor");
             send("door", "knocks");
             cue("KNOCK");
             quenby_.ask("h_openmomdoor");
         }, Hint::Thing},
        {&quenby_, "h_openmomdoor", "", "door", [this] { momComes(); }, Hint::Thing},
        {&quenby_, "h_cupcake", "mom", &quenby_, {quenby_.holds("cupcake"), quenby_.asks("h_mug")}, Hint::Thing},
        {&quenby_, "h_mug", "mug", &quenby_, [this] { sayThanks(); }, Hint::Thing},
    };
    picks = {{.thing = "book1", .keeps = true},
             {.thing = "craftbox1", .keeps = true},
             {.thing = "jar1", .keeps = true},
             {.thing = "mom", .origin = Stays, .twin = "Dcupcake", .keeps = true, .picked = mom_.holds("")}};
    for (const char* garment : {"dress", "cap", "shoes"}) picks.push_back({.thing = garment, .early = false});
}

void Step1_Orvelle::init() {
    quenby_.settle("atStart");
    quenby_.ask("h_table");
}

// --- Letters

// She says which one it is; then it is traced.
void Step1_Orvelle::openLetter(char letter) {
    endPicking();
    send("letters", std::string(1, letter));
    quenby_.act("talks", letter == 'x' ? "X" : letter == 'y' ? "Y" : "Z");
    letter_ = letter;
    letterPage()->begin(letter);
    quenby_.expect("letter"); // the clock runs on
}

LetterPage* Step1_Orvelle::letterPage() const {
    return letter_ ? dynamic_cast<LetterPage*>(&*child("letters.page")) : nullptr;
}

void Step1_Orvelle::onDown(const PointerEvent& event) {
    OrvelleLevel::onDown(event);
    trace(event.at);
}

void Step1_Orvelle::onMove(const PointerEvent& event) {
    OrvelleLevel::onMove(event);
    if (event.pressed) trace(event.at);
}

void Step1_Orvelle::help() {
    if (letterPage())
        for (const Point at : letterPage()->way()) trace(at);
}

void Step1_Orvelle::trace(Point at) {
    LetterPage* page = letterPage();
    if (!page || episode().visit.paused) return;
    page->touch(at);
    if (page->isTraced()) writeLetter();
}

void Step1_Orvelle::writeLetter() {
    const char letter = std::exchange(letter_, 0);
    grant(quenby_);
    after(20, [=, this] {
        send("letters", "shut");
        resumePicking();
        const std::string written(1, letter);
        work("book1", "write" + written, written, [=, this] {
            if (letter == 'z') {
                quenby_.hold("");
                show("pen");
                tell({{&quenby_, "claps", "CLAP"}, quenby_.says("party"), {&quenby_, "snaps"}, quenby_.says("gift")},
                     quenby_.asks("h_placebook"));
            } else {
                quenby_.act("laugh", quenby_.asks(letter == 'x' ? "h_turnpage" : "h_turnpage1"));
            }
        });
    });
}

void Step1_Orvelle::turnPage(char letter) {
    change("book1", "turns", "open", [=, this] { openLetter(letter); });
}

// --- The pot of sweets

void Step1_Orvelle::phoneCalira() {
    silence("RING");
    tell({{&quenby_, "phones", "TALK", "cira"}, {&quenby_, "phones", "TALK", "party"}, {&quenby_, "laugh", "YEAH"}},
         {sends("phone", "still"), appears("phone"), quenby_.asks("h_pen2")});
}

// --- Mom

void Step1_Orvelle::momComes() {
    silence("KNOCK");
    mom_.hold("cupcake");
    comeIn(mom_, "mom", "door", tells({mom_.says("h_cupcake"), {&quenby_, "thanks", "THANKS"}}, quenby_.asks("h_cupcake")));
}

void Step1_Orvelle::sayThanks() {
    quenby_.settle("withPot");
    tell({{&mom_, "enjoys", "ENJOY", "gift"}, {&quenby_, "agrees", "SURE"}}, [this] { finale({&quenby_, &mom_}); });
}
