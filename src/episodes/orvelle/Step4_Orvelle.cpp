#include "episodes/orvelle/Step4_Orvelle.h"

#include "stage/Members.h"

namespace {

constexpr Point hole{720, 388};   // of the board
constexpr Point beside{694, 330}; // on the board
constexpr Point fallen{676, 452}; // where a bean bag falls
constexpr int overHeads = 205;    // a bean bag flies so high

} // namespace

void Step4_Orvelle::describe(Members& members) {
    OrvelleLevel::describe(members);
    members.field("reyeDraw", &Step4_Orvelle::reyeDraw_);
    members.field("leyeDraw", &Step4_Orvelle::leyeDraw_);
    members.field("noseDraw", &Step4_Orvelle::noseDraw_);
    members.field("mouthDraw", &Step4_Orvelle::mouthDraw_);
}

Step4_Orvelle::Step4_Orvelle() : OrvelleLevel({.patience = 90}) {
    deeds = {
        {&quenby_, "h_door", "", {"gate", "bell"}, [this] { boysCome(); }, Hint::Thing},
        {&quenby_, "h_askcorrinrenjo", {&corrin_, &renjo_}, {"corrinAtTable", "onTable"}, [this] {
             renjo_.settle("renjoAtTable");
             tell({{&quenby_, "greets", "HI"}, {&cira_, "greets", "CIRAHI"}, {{&corrin_, &renjo_}, "greets", "BOYSHI"}},
                  [this] { nextGame(); });
         }, Hint::Thing},

        {&cira_, "h_dicegame", "dicegame", "onTable", {appears("chart1"), [this] { nextTurn(); }}, Hint::Thing},
        {&quenby_, "h_quenbydice1", "dice", {&quenby_, "chart1", "onTable"}, [this] {
             throwDie(quenby_, "six", quenby_.acts("cheers", "HURRAY", quenby_.asks("h_quenbydice2")));
         }, Hint::None},

        {&quenby_, "h_askfloor", all_, {"ciraOnFloor", "quenbyOnFloor", "corrinOnFloor", "renjoOnFloor", "lawn"},
         [this] { sitDown(); }, Hint::Thing},
        {&quenby_, "h_candies", "candies", &cira_,
         {cira_.holds("party-candy"), tells({{all_.without(cira_), "claps", "KIDSCLAP"}}, cira_.asks("h_quenbycandy"))},
         Hint::Thing},
        {&cira_, "h_quenbycandy", "candies", &quenby_, {quenby_.holds("party-candy"), cira_.asks("h_corrincandy")}},
        {&cira_, "h_corrincandy", "candies", &corrin_, {corrin_.holds("party-candy"), cira_.asks("h_renjocandy")}},
        {&cira_, "h_renjocandy", "candies", &renjo_, [this] { eatCandies(); }},
        {&cira_, "h_pickall", all_, {"quenbyAtTable", "onTable"}, [this] { backToTable(); }, Hint::Thing},

        {&corrin_, "h_lcake", "cake", &corrin_, [this] { praiseCupcakes(); }},
    };
    picks = {{.thing = "candies", .origin = StepsOn}, {.thing = "cake", .origin = StepsOn}};

    addTurn(renjo_, "one", "righteye", "RIGHTEYE");
    addTurn(cira_, "four", "lefteye", "LEFTEYE");
    addTurn(corrin_, "three", "nose", "NOSE");
    addTurn(quenby_, "two", "mouth", "MOUTH");

    addThrow(renjo_, "h_renjoball", [this] { miss(renjo_, "misses", "OOPS", renjo_.acts("tense")); });
    addThrow(corrin_, "h_corrinball", [this] { miss(corrin_, "misses", "OHNO"); });
    addThrow(quenby_, "h_quenbyball", [this] {
        cue("BAGSHAKE");
        quenby_.act("afraid", "NO");
        change("beanbag", "shakes", "stands", [this] { miss(quenby_, "afraid", "AFRAID"); });
    });
    addThrow(cira_, "h_ciraball", [this] { hitBoard(); });

    for (const auto& [who, wish] : {std::pair{&renjo_, "h_acake"}, {&quenby_, "h_hcake"}, {&cira_, "h_jcake"}})
        deeds.push_back({who, wish, "cake", who, {who->acts("eats"), [this] { nextCupcake(); }}});
}

void Step4_Orvelle::init() {
    dressUp();
    renjo_.wear("cloak, crown");
    corrin_.wear("dungarees, straw hat");
    cue("NIGHT");
    quenby_.settle("quenbyAtTable");
    cira_.settle("ciraAtTable");
    send("bell", "rings");
    cue("BELL");
    quenby_.ask("h_door");
}

void Step4_Orvelle::boysCome() {
    silence("BELL");
    send("bell", "still");
    corrin_.settle("corrinByDoor");
    corrin_.act("comes");
    comeIn(renjo_, "renjoByDoor", "gate", quenby_.asks("h_askcorrinrenjo"));
}

// Two games in any order, the second of them on the floor or back at the table.
void Step4_Orvelle::nextGame() {
    if (!games_.empty()) return (this->*drawOne(games_))();
    go("feast");
    hide("chart1");
    praisePumpkin();
}

// --- Dice tell who draws which part of the pumpkin's face.

void Step4_Orvelle::proposeDice() {
    tell({cira_.says("h_dicegame"), {all_.without(cira_), "claps", "KIDSCLAP"}}, cira_.asks("h_dicegame"));
}

void Step4_Orvelle::addTurn(Character& who, const std::string& face, const std::string& part, const std::string& sound) {
    const std::string wish = "h_" + who.name() + "pumpkin";
    const std::string place = "drop" + who.name() + "pumpkin";
    deeds.push_back({&who, "h_" + who.name() + (&who == &quenby_ ? "dice2" : "dice"), "dice", {&who, "chart1", "onTable"},
                     [=, &who, this] { throwDie(who, face, who.asks(wish)); }, Hint::None});
    deeds.push_back({&who, wish, "pumpkin", {place, "tableFront"}, {lays("pumpkin", place), who.asks("h_pen")}, Hint::Thing});
    deeds.push_back({&who, "h_pen", "pen", {&who, "pumpkin"}, [=, &who, this] { draw(who, part, sound); }});
}

void Step4_Orvelle::nextTurn() {
    if (!turns_.empty()) return drawOne(turns_)();
    tell({{all_, "laugh"}}, [this] { nextGame(); });
}

// It rolls back to where it lay, and the chart comes near.
void Step4_Orvelle::throwDie(Character& who, const std::string& face, Then then) {
    endPicking();
    const Point home{child("dice")->x, child("dice")->y};
    tell({{&who, "throwsDie", "DICE"}}, [=, &who, this] {
        send("dice", "rolls");
        placeInHand("dice", who, "AtTable");
        fly("dice", home, [=, this] {
            send("dice", face);
            change("zoomdice", face, "none", {[this] { resumePicking(); }, then});
        }, 15);
    });
}

void Step4_Orvelle::draw(Character& who, const std::string& part, const std::string& sound) {
    who.act("draws");
    change("zoompumpkin", part, "none", [=, &who, this] {
        show("pen");
        tell({{&who, "names", sound}, {&who, "giggles"}}, [this] { nextTurn(); });
    });
}

// --- Three miss the board with the bean bag, and Calira hits it.

void Step4_Orvelle::proposeBags() {
    tell({quenby_.says("beanbag"), {all_.without(quenby_), "agrees", "KIDSYES"}}, quenby_.asks("h_askfloor"));
}

void Step4_Orvelle::sitDown() {
    go("floor");
    hide("chart1");
    if (!turns_.empty()) hide("pumpkin"); // else it stands on the table
    settleAll("OnFloor");
    tell({cira_.says("beanbag"), {all_.without(cira_), "cheers", "CHEER"}}, [this] { nextThrow(); });
}

void Step4_Orvelle::addThrow(Character& who, const std::string& wish, Then then) {
    const Then throws = [=, &who, this] {
        who.act("throws", "THROW", [=, &who, this] {
            placeInHand("ball", who, "OnFloor");
            const Point to = &who == &cira_ ? hole : beside;
            fly("ball", {(child("ball")->x + to.x) / 2, overHeads}, [=, this] {
                fly("ball", to, {cues("BAGHIT"), then});
            });
        });
    };
    deeds.push_back({&who, wish, "ball", {who.name() + "OnFloor", "beanbag"}, throws, Hint::Thing});
}

void Step4_Orvelle::nextThrow() { throws_.empty() ? cira_.ask("h_ciraball") : drawOne(throws_)(); }

void Step4_Orvelle::miss(Character& who, const std::string& look, const std::string& sound, Then then) {
    fly("ball", fallen);
    who.act(look, sound, [&who] { who.show("tense"); });
    tell({{all_.without(who), "laugh"}}, {then, [this] { nextThrow(); }});
}

void Step4_Orvelle::hitBoard() {
    hide("ball");
    cue("BAGSHAKE");
    change("beanbag", "hit", "stands",
           {[this] { People{&corrin_, &renjo_}.show("normal"); },
            tells({{&quenby_, "talks", "AWESOME", "h_candies"}}, quenby_.asks("h_candies"))});
}

void Step4_Orvelle::eatCandies() {
    all_.hold("");
    tell({{all_, "eats"}}, [this] {
        if (!games_.empty()) return cira_.ask("h_pickall");
        tell({cira_.says("h_acake"), {all_.without(cira_), "agrees", "KIDSOK"}}, cira_.asks("h_pickall"));
    });
}

void Step4_Orvelle::backToTable() {
    go("table");
    show("pumpkin");
    settleAll("AtTable");
    nextGame();
}

// --- Cupcakes

void Step4_Orvelle::praisePumpkin() {
    tell({{&renjo_, "talks", "RENJONICE", "finished"}, cira_.says("madeBy"), {&renjo_, "talks", "BEAUTYFUL"},
          {&quenby_, "thanks", "THANKS"}},
         [this] { nextCupcake(); });
}

void Step4_Orvelle::nextCupcake() { cupcakes_.empty() ? corrin_.ask("h_lcake") : drawOne(cupcakes_)(); }

void Step4_Orvelle::praiseCupcakes() {
    tell({{&corrin_, "eats"}, corrin_.says("h_lcake"), cira_.says("mom"), corrin_.says("greatCook"),
          {&quenby_, "thanks", "THANKS"}},
         [this] { finale(all_); });
}

// --- What the games share

void Step4_Orvelle::settleAll(const std::string& where) {
    for (Character* who : all_) who->settle(who->name() + where);
}

// From where it is thrown.
void Step4_Orvelle::placeInHand(const std::string& thing, const Character& who, const std::string& where) {
    const Box box = child(who.name() + where)->box();
    const Point hand = fromStage({box.x + box.width, box.y + box.height / 3});
    child(thing)->x = hand.x;
    child(thing)->y = hand.y;
}
