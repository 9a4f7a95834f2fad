#include "episodes/orvelle/Step2_Orvelle.h"

Step2_Orvelle::Step2_Orvelle() : OrvelleLevel({.patience = 60, .barSteps = 2}) {
    deeds = {
        {&cira_, "h_apple", "apple", &cira_,
         cira_.acts("eatsApple", {sends("bell", "rings"), cues("BELL"), cira_.asks("h_opendoor")}), Hint::Thing},
        {&cira_, "h_opendoor", "", {"gate", "bell"}, [this] { quenbyComes(); }, Hint::Thing},
        {&quenby_, "h_chair", &quenby_, {"quenbyAtTable", "onTable"},
         {appears("mug", "cake"),
          tells({{&quenby_, "greets", "HI"}, {&cira_, "greets", "CIRAHI"}}, [this] { nextGame(); })}, Hint::Thing},

        {&cira_, "h_juice", "juice", &quenby_,
         {quenby_.acts("drinks", quenby_.holds("orange-juice")), cira_.asks("h_strawberryjuice")}},
        {&cira_, "h_strawberryjuice", "strawberry", &cira_,
         cira_.acts("drinks", {quenby_.holds(""), sends("juice", "empty"), sends("strawberry", "empty"),
                               appears("juice", "strawberry"),
                               tells({{&quenby_, "enjoys", "TASTY"}, {both_, "laugh"}}, [this] { nextGame(); })})},

        {&quenby_, "h_ball", "ball", {&quenby_, "rumbo"}, [this] { throwBall(); }, Hint::None},

        {&cira_, "h_tic", "tic", {"tic1", "onTable"}, quenby_.asks("h_leaf"), Hint::Thing},
        {&quenby_, "h_leaf", "leaves", {&quenby_, "tic1"}, [this] { move(quenby_); }, Hint::Thing},
        {&cira_, "h_apricot", "apricots", {&cira_, "tic1"}, [this] { move(cira_); }, Hint::Thing},
        {&quenby_, "h_placetic", "tic1", {"ticHome", "lawn"},
         {appears("tic"), tells({{both_, "laugh"}}, [this] { nextGame(); })}, Hint::Thing},

        {&quenby_, "h_windleaf", "windLeaf", "basket", {sends("basket", "leaves"), quenby_.asks("h_paper")}, Hint::Thing},
        {&quenby_, "h_windleaf", "basket", "windLeaf",
         {[this] { hide("windLeaf"); }, appears("basket"), sends("basket", "leaves"), quenby_.asks("h_paper")}},
        {&quenby_, "h_paper", "paper", {"paper1", "onTable"}, quenby_.asks("h_pen"), Hint::Thing},
        {&quenby_, "h_pen", "pen", {&quenby_, "paper1"},
         works("paper1", "draws", "drawn", {appears("pen"), quenby_.asks("h_glue")})},
        {&quenby_, "h_glue", "glue", {&quenby_, "paper1"},
         works("paper1", "glues", "leaves", {appears("glue"), [this] { nextLeaf(); }})},
        {&quenby_, "h_askcraft", "", {&quenby_, "paper1"}, [this] { showCollage(); }, Hint::Thing},
        {&cira_, "h_box", "", "fruitBox", {sends("fruitBox", "open"), quenby_.asks("h_pear")}, Hint::Thing},
        {&quenby_, "h_pear", "fruitBox", &quenby_, [this] { eatPear(); }, Hint::Thing},
        {&quenby_, "h_placepaper", "paper1", {"paperHome", "lawn"},
         {appears("paper"), sends("paper", "done"), tells({{both_, "laugh"}}, [this] { nextGame(); })}, Hint::Thing},

        {&quenby_, "h_askfloor", &quenby_, {"onLawn", "lawn"}, cira_.asks("h_askfloor"), Hint::Thing},
        {&cira_, "h_askfloor", &cira_, {"ciraOnLawn", "lawn"}, cira_.asks("h_broom"), Hint::Thing},
        {&cira_, "h_broom", "broom", {&cira_, "leavesLeft", "leavesRight"}, [this] { sweep(); }},
        {&quenby_, "h_basket", "basket", "leavesLeft", {lays("basket", "besideLeaves"), quenby_.asks("h_dust1")}},
        {&quenby_, "h_dust1", "leavesLeft", {&quenby_, "basket"}, putsLeaves("full", cira_.asks("h_asktable"))},
        {&cira_, "h_asktable", &cira_, {"ciraByTable", "table", "leavesRight"},
         {cira_.acts("sweepsOn"), [this] { nextPlace(); }}, Hint::Thing},
        {&quenby_, "h_swing", &quenby_, "onSwing", quenby_.asks("h_cloth"), Hint::Thing},
        {&quenby_, "h_cloth", "cloth", &quenby_, quenby_.uses("cloth", "wipes", [this] { nextPlace(); }), Hint::Thing},
        {&quenby_, "h_askpumpkin", &quenby_, {"byDoor", "gate"}, quenby_.asks("h_pumpkin"), Hint::Thing},
        {&quenby_, "h_pumpkin", "pumpkin", {"doorstep", "gate"},
         {appears("pumpkin1"), [this] { nextPlace(); }}, Hint::Thing},
        {&quenby_, "h_asktable", &quenby_, {"byTable", "table", "leavesRight"}, [this] { sweepAgain(); }, Hint::Thing},
        {&quenby_, "h_floorbasket", "basket", {"onTable", "table"},
         {lays("basket", "basketPlace"), quenby_.asks("h_dust2")}},
        {&quenby_, "h_dust2", "leavesRight", {&quenby_, "basket"}, putsLeaves("heaped", quenby_.asks("h_askcira"))},
        {&quenby_, "h_askcira", &quenby_, {"quenbyAtTable", "onTable"}, cira_.asks("h_chair"), Hint::Thing},
        {&cira_, "h_chair", &cira_, {"ciraAtTable", "onTable"}, quenby_.asks("h_mug"), Hint::Thing},

        {&quenby_, "h_mug", "mug", {&quenby_, &cira_}, gives("mug", "givesMug", "takesMug", quenby_.asks("h_cake"))},
        {&quenby_, "h_cake", "cake", {&quenby_, &cira_}, gives("cake", "givesCake", "takesCake", [this] { finale(both_); })},
    };
    picks = {{.thing = "leaves", .origin = Stays, .early = false},
             {.thing = "apricots", .origin = Stays, .early = false},
             {.thing = "tic1", .keeps = true},
             {.thing = "paper1", .keeps = true},
             {.thing = "fruitBox", .origin = StepsOn, .keeps = true}};
    for (const int leaf : leaves_) {
        const std::string number = std::to_string(leaf);
        deeds.push_back({&quenby_, "h_leaf" + number, "basket", {&quenby_, "paper1"}, [=, this] { layLeaf(leaf); }});
        picks.push_back({.thing = "basket", .origin = Stays, .twin = "Dleaf" + number,
                         .when = [=, this] { return quenby_.wants("h_leaf" + number); }});
    }
    picks.push_back({.thing = "basket", .keeps = true});
    deeds.push_back({&quenby_, "h_leaf3", "leaves", {&quenby_, "paper1"}, [this] { layLeaf(3); }});
}

void Step2_Orvelle::init() {
    dressUp();
    cue("DAY");
    cira_.settle("ciraAtTable");
    cira_.ask("h_apple");
}

void Step2_Orvelle::quenbyComes() {
    silence("BELL");
    send("bell", "still");
    comeIn(quenby_, "atDoor", "gate", quenby_.asks("h_chair"));
}

void Step2_Orvelle::nextGame() {
    if (games_.empty()) return startCleaning();
    (this->*drawOne(games_))();
}

// --- Juice

void Step2_Orvelle::offerJuice() { cira_.ask("h_juice"); }

// --- Rumbo fetches the ball.

void Step2_Orvelle::rumboComes() {
    send("rumbo", "comes", [this] {
        send("rumbo", "jumps");
        tell({quenby_.says("fetch")}, changes("rumbo", "barks", "jumps", quenby_.asks("h_ball")));
    });
}

void Step2_Orvelle::throwBall() {
    quenby_.act("throws", [this] {
        play("flyingBall");
        send("rumbo", "fetches", [this] {
            send("rumbo", "plays", [this] {
                send("rumbo", "leaves");
                tell({{both_, "claps", "KIDSCLAP"}}, [this] { nextGame(); });
            });
        });
    });
}

// --- Leaves against apricots: seven moves, and Quenby wins.

void Step2_Orvelle::playBoard() { tell({cira_.says("h_tic"), {&quenby_, "agrees", "YES"}}, cira_.asks("h_tic")); }

void Step2_Orvelle::move(Character& who) {
    ++moves_;
    const Then lay = [&, this] {
        who.act("lays");
        send("tic1", "move" + std::to_string(moves_), [this] { nextMove(); });
    };
    if (moves_ == 1 || moves_ == 4 || moves_ == 5)
        who.act("ponders", lay);
    else
        lay();
}

void Step2_Orvelle::nextMove() {
    const Then herTurn = quenby_.asks("h_leaf");
    if (moves_ == 7) {
        send("tic1", "won");
        tell({quenby_.says("h_leaf")}, [this] {
            cira_.act("claps", "CLAP");
            quenby_.act("cheers", "HURRAY", quenby_.asks("h_placetic"));
        });
    } else if (moves_ == 6) {
        quenby_.act("worries");
        tell({{&cira_, "laugh", "CIRAPLAYLAUGH"}, {&quenby_, "thinks"}}, herTurn);
    } else if (moves_ == 4) {
        quenby_.act("thinks", herTurn);
    } else if (moves_ == 2) {
        herTurn();
    } else {
        cira_.ask("h_apricot");
    }
}

// --- The wind brings a leaf, and Quenby makes a picture of leaves.

void Step2_Orvelle::windBlows() {
    cue("AIR");
    both_.act("afraid", "AFRAID");
    play("wind", [this] { haveIdea(); });
}

void Step2_Orvelle::haveIdea() {
    cira_.show("normal");
    tell({{&quenby_, "takesLeaf"}, {&quenby_, "wonders", "", "idea"}, quenby_.says("idea"), {&cira_, "agrees", "GREAT"}},
         {appears("windLeaf"), quenby_.asks("h_windleaf")});
}

void Step2_Orvelle::nextLeaf() {
    if (leaves_.empty()) return pressCollage();
    quenby_.ask("h_leaf" + std::to_string(drawOne(leaves_)));
}

// Each leaf becomes something, and one of the two says what.
void Step2_Orvelle::layLeaf(int leaf) {
    struct Shape {
        const char* sound;
        const char* picture;
    };
    constexpr Shape shapes[] = {{"TURTLE", "turtle"}, {"BIRD", "bird"}, {"BUTTERFLY", "butterfly"}, {"BOY", "boy"}};
    const Shape shape = shapes[leaf - 1];
    const std::string path = "leaf" + std::to_string(leaf);
    hide("basket." + path);
    quenby_.act("laysLeaf" + std::to_string(leaf));
    send("paper1." + path, "lands", [=, this] {
        tell({{leaf % 2 ? &quenby_ : &cira_, "talks", shape.sound, shape.picture}}, [this] { nextLeaf(); });
    });
}

void Step2_Orvelle::pressCollage() {
    send("basket", "empty");
    tell({{&quenby_, "presses"}, {&quenby_, "claps", "CLAP"}}, quenby_.asks("h_askcraft"));
}

void Step2_Orvelle::showCollage() {
    hide("paper1");
    quenby_.act("showsCraft", {appears("paper1"), sends("paper1", "done"),
                               tells({{&cira_, "admires", "JBEAUTY"}}, cira_.asks("h_box"))});
}

void Step2_Orvelle::eatPear() {
    tell({{&quenby_, "eatsPear"}, cira_.says("h_pear"), {&quenby_, "enjoys", "YUMMY"}, {both_, "laugh"}},
         quenby_.asks("h_placepaper"));
}

// --- The yard is made clean.

void Step2_Orvelle::startCleaning() {
    go("cleaning");
    play("tidies", 1, [this] {
        tell({quenby_.says("clean"), cira_.says("clean"), {&quenby_, "agrees", "OK"}}, quenby_.asks("h_askfloor"));
    });
}

void Step2_Orvelle::sweep() {
    cira_.hold("wields broom");
    cira_.act("sweeps");
    change("leavesLeft", "gathers", "heap", quenby_.asks("h_basket"));
}

Then Step2_Orvelle::putsLeaves(const std::string& basket, Then then) {
    return quenby_.acts("putsLeaves", "GARBADGE", {sends("basket", basket), then});
}

// The swing and the pumpkin in any order, while Calira sweeps on.
void Step2_Orvelle::nextPlace() { quenby_.ask(places_.empty() ? "h_asktable" : drawOne(places_)); }

void Step2_Orvelle::sweepAgain() {
    cira_.act("sweeps", {cira_.holds(""), appears("broom")});
    change("leavesRight", "gathers", "heap", quenby_.asks("h_floorbasket"));
}

// --- Presents for Calira. She puts them back on the table.

Then Step2_Orvelle::gives(const std::string& present, const std::string& gives, const std::string& takes, Then then) {
    return tells({{&quenby_, gives, "TALK"}, {&cira_, takes, "JTHANKS"}}, {appears(present), then});
}
