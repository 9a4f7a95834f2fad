#include "episodes/quillet/Step1_Quillet.h"

Step1_Quillet::Step1_Quillet() : QuilletLevel({.seconds = 120, .patience = 80, .barSteps = 8}) {
    const auto next = [this] { nextWish(); };
    const auto isOpen = [this] { return shows("door1", "open"); }; // the wardrobe
    const auto cries = [this](bool may) { return [=, this] { quenby_.parts.cries = may; }; }; // over her necklace
    deeds = {
        {&quenby_, "giveTeddy", "teddy", &quenby_,
         quenby_.acts("hugs", "TEDDY", {appears("teddy"), quenby_.acts("laugh", next)})},
        {&quenby_, "giveLolly", "lolly", &quenby_, quenby_.acts("eatsLolly", next), Hint::Thing},
        {&quenby_, "giveRabbit", &rabbit_, {"sofa", &quenby_},
         {rabbit_.settles("rabbitOnSofa"), quenby_.asks("giveCarrot", "normal")}},
        {&quenby_, "giveCarrot", "basket", {&quenby_, &rabbit_}, [this] { feedRabbit(); }},
        {&quenby_, "giveLolly1", "lolly1", &quenby_, quenby_.acts("eatsLolly1"), Hint::Thing},
        {&rabbit_, "fr_water", "bowl", &rabbit_, rabbit_.acts("drinks", rabbit_.settles("rabbitHops"))},

        {&quenby_, "giveRemote", "remote", &quenby_, [this] { watchTelevision(); }, Hint::Thing},
        {&quenby_, "giveRemote", "remote", "tv", [this] { watchTelevision(); }, Hint::None},
        {&quenby_, "givePhone", "phone", &quenby_, [this] { phoneFriend(); }},

        // At the wardrobe; her shoes are the last thing that she puts on.
        {&quenby_, "pickMe", &quenby_, "hitWardrobe", {quenby_.settles("atWardrobe"), quenby_.asks("giveDress")}, Hint::Thing},
        {nobody, "", "", "door1", [this] { tapped("door1"); }, Hint::Thing,
         [=, this] { return quenby_.isAt("atWardrobe") && !isOpen(); }},
        {&quenby_, "giveDress", "dress", &quenby_, {quenby_.wears("pink dress"), cries(true), quenby_.asks("giveNecklace")},
         {}, isOpen},
        {&quenby_, "giveNecklace", "necklace", &quenby_,
         {quenby_.wears("necklace"), cries(false), quenby_.asks("giveShoes")}, {}, isOpen},
        {&quenby_, "giveShoes", "shoes", &quenby_,
         {quenby_.wears("red shoes"),
          quenby_.acts("looksDown", {sends("door1", "closed"), sends("door2", "closed"), [this] { finale(&quenby_); }})},
         {}, isOpen},
    };
    picks = {{.thing = "basket", .origin = StepsOn}};
}

void Step1_Quillet::init() {
    quenby_.wear("turquoise pyjamas, barefoot, no necklace");
    quenby_.settle("onSofa");
    rabbit_.settle("rabbit");
    runAbout();
    after(10, [this] { nextWish(); });
}

// Three wishes in any order, then the television.
void Step1_Quillet::nextWish() {
    const std::string wish = wishes_.empty() ? "giveRemote" : drawOne(wishes_);
    quenby_.ask(wish, wish == "giveRabbit" ? "looksAtRabbit" : "");
}

void Step1_Quillet::tapped(const std::string& name) {
    if (name != "door1" && name != "door2") return;
    const bool opens = shows(name, "closed");
    send(name, opens ? "open" : "closed");
    cue(opens ? "DOOROPEN" : "DOORCLOSE");
}

// --- Her rabbit runs to the wardrobe and back, until she wants it.

void Step1_Quillet::runAbout() {
    if (!quenby_.wants("giveRabbit")) rabbit_.act("runs", [this] { runAbout(); });
}

void Step1_Quillet::feedRabbit() {
    tell({{{&quenby_, &rabbit_}, "carrot"}, {{&quenby_, &rabbit_}, "jumpsDown", "JUMP"}}, [this] {
        rabbit_.settle("rabbit");
        rabbit_.act("smells", "SMELL");
        quenby_.act("claps", "CLAP", [this] { bothAreHungry(); });
    });
}

void Step1_Quillet::bothAreHungry() {
    quenby_.ask("giveLolly1");
    rabbit_.act("hopsToBowl", [this] {
        rabbit_.settle("rabbitAtBowl");
        rabbit_.ask("fr_water");
        afterAll({&quenby_, &rabbit_}, quenby_.acts("laugh", [this] { nextWish(); }));
    });
}

// --- Television, and an idea

void Step1_Quillet::watchTelevision() {
    tell({{&quenby_, "switchesOn"}, {&quenby_, "watches"}, {&quenby_, "cheers", "THINK"}, {&quenby_, "thinks", "", "friend"}},
         quenby_.asks("givePhone"));
}

void Step1_Quillet::phoneFriend() {
    quenby_.act("dials", [this] {
        friend_.settle("friendOnPhone");
        tell({{both_, "quenbyTalks", "TALK", "party"}, {both_, "friendTalks", "TALK"},
              {both_, "quenbyTalks", "TALK", "giveDress"}, {both_, "friendTalks", "TALK"}},
             [this] {
                 friend_.leave();
                 show("phone");
                 quenby_.act("laugh", quenby_.asks("pickMe"));
             });
    });
}
