#include "episodes/quillet/Step4_Quillet.h"

#include "stage/Members.h"

namespace {

constexpr int wayBackTicks = 10; // of the friend, from the pinata
constexpr int partingTicks = 20; // from the car's leaving to the clown's look at his watch

} // namespace

Step4_Quillet::Step4_Quillet() : QuilletLevel(Rules{}) {
    const Moods laden{.waiting = {{"normal1", "tense1", "tense1"}}, .wrongDrop = {{"normal1", "tense1", "tense1"}}};
    heroine_.places = {{.name = "baby", .moods = quenby}, {.name = "baby1", .moods = quenby + quenby.in("5")}};
    girl_.places = {{.name = "girl", .moods = girl + laden}, {.name = "girl1", .moods = girl + laden}};

    deeds = {
        // who       wish           thing         to               then
        {&girl_,    "makeMeStand", herself,      "placeGirl",     [this] { goToPinata(); }, Hint::Both},
        {&heroine_, "fr_skipping", "skipping",   herself,         [this] { skip(); }},
        {&girl_,    "wantStick",   "stick",      herself,         [this] { girl_.ask("wantTap", "normal1"); }},
        {&girl_,    "wantTap",     "tap",        herself,         [this] { aim(); }},
        {&girl_,    "clickPinata", "",           "pinata",        [this] { girl_.act("moveAhead"); }, Hint::Thing},
        {&girl_,    "removeTap",   "girl1.hit",  "hitTap",        [this] { see(girl_, "angryAnim"); }, Hint::Goal},
        {&heroine_, "makeMeStand", herself,      "placeQuenby",   [this] { meetClown(); }, Hint::Goal},

        {&girl_,    "wantCandy",   "hitCandy",   herself,         [this] { girl_.act("candyAnim"); }},
        {&heroine_, "wantCandy",   "hitCandy",   herself,         [this] { heroine_.act("candyAnim"); }},
        {&heroine_, "wantBat",     "hitBat",     herself,         [this] { takeBat(); }},
        {&heroine_, "wantTap",     "tap",        herself,         [this] { wearBlindfold(); }},
        {&girl_,    "giveBasket",  "basket",     herself,         [this] { holdBasket(); }},
        {&heroine_, "clickPinata", "",           "pinata",        [this] { hitPinata(); }, Hint::Thing},
        {&girl_,    "takeBasket",  "basketHit",  "hitBasket",     [this] { putBasketDown(); }, Hint::Goal},
        {&heroine_, "removeTap",   "baby1.hit1", "hitTap",        [this] { see(heroine_, "pinataView"); }, Hint::Goal},
        {&heroine_, "takeBat",     "baby1",      "hitBat1",       [this] { wantLollies(); }, Hint::Goal},

        {&girl_,    "wantCandy1",  "basket1",    herself,         [this] { girl_.act("lollyAnim"); }, Hint::Thing},
        {&heroine_, "wantCandy1",  "basket1",    herself,         [this] { heroine_.act("lollyAnim"); }, Hint::Thing},
        {&heroine_, "fr_fire2",    "fire2",      "placeFireWork", [this] { setUp(1, "fr_fire1"); }, Hint::Goal},
        {&heroine_, "fr_fire1",    "fire1",      "placeFireWork", [this] { setUp(2, "callJoker"); }, Hint::Goal},
        {&heroine_, "callJoker",   "",           "joker1",        [this] { lightFireWorks(); }, Hint::Thing},
        {&girl_,    "openDoor",    "",           "door",          [this] { callCar(); }, Hint::Thing},
        {&girl_,    "pickMe",      herself,      "hitDoor",       [this] { driveHome(); }, Hint::Both},
    };

    using enum Pick::Origin;
    // What she wears or holds is taken from her for good. Her bubble closes then, but her wish goes on.
    const auto from = [](Character& who, const char* wish, const char* thing, const char* twin, const char* look) {
        return Pick{.thing = thing,
                    .origin = Stays,
                    .twin = twin,
                    .keeps = true,
                    .when = [&who, wish] { return who.ready(wish); },
                    .picked = [&who, wish, look] {
                        who.expect(wish);
                        who.wait(look);
                    }};
    };
    const auto fromClown = [this](const char* thing, const char* twin) {
        return Pick{.thing = thing,
                    .origin = Stays,
                    .twin = twin,
                    .keeps = true,
                    .picked = [this] { child("joker")->next(); }}; // with one thing fewer
    };
    picks = {
        from(girl_, "removeTap", "hit", "Dtap", "normal1"),
        from(heroine_, "removeTap", "hit1", "Dtap", "normal4"),
        from(heroine_, "takeBat", "baby1", "Dbat", "normal5"),
        from(girl_, "takeBasket", "basketHit", "DfullBasket", "normal"),
        fromClown("hitCandy", "Dcandy"),
        fromClown("hitBat", "Dbat"),
        {.thing = "basket1", .origin = StepsOn},
    };
}

void Step4_Quillet::describe(Members& members) {
    QuilletLevel::describe(members);
    members.operation("thinkDone", &Step4_Quillet::thinkDone);
    members.operation("showGirlHit", &Step4_Quillet::showGirlHit);
    members.operation("girlTried", &Step4_Quillet::girlTried);
    members.operation("callQuenby", &Step4_Quillet::callQuenby);
    members.operation("quenbySeen", &Step4_Quillet::quenbySeen);
    members.operation("jokerAppeared", &Step4_Quillet::jokerAppeared);
    members.operation("quenbyAfraid", &Step4_Quillet::quenbyAfraid);
    members.operation("offerCandy", &Step4_Quillet::offerCandy);
    members.operation("quenbyCandyDone", &Step4_Quillet::quenbyCandyDone);
    members.operation("girlCandyDone", &Step4_Quillet::girlCandyDone);
    members.operation("quenbyTried", &Step4_Quillet::quenbyTried);
    members.operation("goGirl", &Step4_Quillet::goGirl);
    members.operation("pickBasket", &Step4_Quillet::pickBasket);
    members.operation("girlReached", &Step4_Quillet::girlReached);
    members.operation("quenbyJumpDone", &Step4_Quillet::quenbyJumpDone);
    members.operation("lollyDone", &Step4_Quillet::lollyDone);
    members.operation("lollyDone1", &Step4_Quillet::lollyDone1);
    members.operation("jokerCameAhead", &Step4_Quillet::jokerCameAhead);
    members.operation("setJokerBack", &Step4_Quillet::setJokerBack);
    members.operation("startWorks", &Step4_Quillet::startWorks);
    members.operation("haveToGoHome", &Step4_Quillet::haveToGoHome);
    members.operation("seeWatch", &Step4_Quillet::seeWatch);
    members.operation("momCame", &Step4_Quillet::momCame);
    members.operation("checkHome", &Step4_Quillet::checkHome);
    members.field<Step4_Quillet>("loopCnt", [](Step4_Quillet& level) -> int& { return level.heroine_.passes; });
    members.field<Step4_Quillet>("loopCnt1", [](Step4_Quillet& level) -> int& { return level.girl_.passes; });
    members.field("sadCnt", &Step4_Quillet::sadCnt_);
}

void Step4_Quillet::init() {
    heroine_.settle("baby");
    girl_.settle("girl");
    after(10, [this] { decideFirstAction(); });
}

void Step4_Quillet::boys(const std::string& first, const std::string& second) {
    send("boy1", first);
    send("boy2", second);
}

// --- The friend's try at the pinata, while the heroine skips

void Step4_Quillet::decideFirstAction() {
    girl_.act("thinking");
    girl_.think("thinkPinata");
}

// Of the pinata first, later of the heroine.
void Step4_Quillet::thinkDone() {
    if (girl_.isAt("girl")) {
        girl_.ask("makeMeStand", "normal");
    } else {
        girl_.hush();
        girl_.act("turnAround");
    }
}

void Step4_Quillet::goToPinata() {
    girl_.settle("girl1");
    girl_.content();
    heroine_.ask("fr_skipping", "normal");
}

void Step4_Quillet::skip() {
    heroine_.act("skippingAnim", "skipping");
    girl_.ask("wantStick", "normal");
}

// Blindfolded, she waits to be sent to the pinata.
void Step4_Quillet::aim() {
    girl_.act("normal2");
    girl_.ask("clickPinata");
}

// The blindfold is back at its place.
void Step4_Quillet::see(Character& who, const std::string& look) {
    show("tap");
    who.act(look);
}

void Step4_Quillet::showGirlHit() {
    hide("girl1");
    send("pinata", 2);
}

void Step4_Quillet::girlTried() {
    send("pinata", 1);
    show("girl1");
    girl_.act("comeBack");
    after(wayBackTicks, [this] { girl_.ask("removeTap"); });
}

void Step4_Quillet::callQuenby() {
    girl_.act("thinking");
    girl_.think("myFreind");
}

void Step4_Quillet::quenbySeen() {
    girl_.content("normal");
    show("skipping");
    heroine_.ask("makeMeStand", "normal");
}

// --- The clown frightens them, and makes up for it

void Step4_Quillet::meetClown() {
    heroine_.settle("baby1");
    heroine_.act();
    girl_.act();
    show("joker");
    send("joker", "appear");
    play("joker.mc");
}

void Step4_Quillet::jokerAppeared() {
    send("joker", "normal");
    heroine_.act("afraid", "hShock");
    girl_.act("afraid", "fShock");
}

void Step4_Quillet::quenbyAfraid() {
    heroine_.act("sobbing", "sob");
    girl_.act("tense", "tense1");
    send("joker", "sad");
    playEffects("jokerTense");
}

void Step4_Quillet::offerCandy() {
    send("joker", "offerAnim");
    heroine_.ask("wantCandy");
    girl_.ask("wantCandy");
}

void Step4_Quillet::quenbyCandyDone() {
    heroine_.act("normal");
    if (candies_.done("heroine")) laughWithClown();
}

void Step4_Quillet::girlCandyDone() {
    girl_.act("normal");
    if (candies_.done("girl")) laughWithClown();
}

void Step4_Quillet::laughWithClown() {
    girl_.act("laugh", "laugh1");
    send("joker", "laugh");
    playEffects("jokerLaugh");
    rejoice(heroine_, "laugh", "laugh", [this] {
        silenceCue("jokerLaugh");
        girl_.content("normal");
        send("joker", "normal2");
        heroine_.ask("wantBat");
    });
}

// --- The heroine's two swings: the second one breaks the pinata

void Step4_Quillet::takeBat() {
    send("joker", "goBack");
    heroine_.act("normal1");
    heroine_.ask("wantTap");
}

void Step4_Quillet::wearBlindfold() {
    heroine_.act("normal2");
    girl_.ask("giveBasket", "normal");
}

void Step4_Quillet::holdBasket() {
    girl_.act("normal3");
    heroine_.ask("clickPinata");
}

void Step4_Quillet::hitPinata() {
    hide("baby1");
    girl_.act();
    send("pinata", ++swings_ == 1 ? 3 : 4);
}

void Step4_Quillet::quenbyTried() {
    send("pinata", 1);
    show("baby1");
    heroine_.ask("clickPinata");
}

void Step4_Quillet::goGirl() {
    girl_.act("keepAnim");
    boys("cheers", "cheers");
    playEffects("clap");
    show("fallenCandy");
    play("fallenCandy");
}

void Step4_Quillet::pickBasket() {
    send("pinata", 5);
    silenceCue("pinataBreak");
    girl_.act("backWithCandy");
}

void Step4_Quillet::girlReached() {
    girl_.leave();
    girl_.settle("girl");
    girl_.ask("takeBasket", "normal1");
}

void Step4_Quillet::putBasketDown() {
    show("basket1");
    girl_.act("normal");
    heroine_.ask("removeTap");
}

void Step4_Quillet::quenbyJumpDone() {
    silenceCue("clap");
    boys("stands", "stands");
    heroine_.act("normal4");
    heroine_.ask("takeBat");
}

// --- Lollies out of the pinata

void Step4_Quillet::wantLollies() {
    show("bat");
    heroine_.ask("wantCandy1", "normal5");
    girl_.ask("wantCandy1", "normal");
}

void Step4_Quillet::lollyDone() {
    heroine_.content("normal5");
    if (lollies_.done("heroine")) laughAboutLollies();
}

// She eats on until the heroine has finished, too.
void Step4_Quillet::lollyDone1() {
    if (lollies_.done("girl")) laughAboutLollies();
}

void Step4_Quillet::laughAboutLollies() {
    silenceCue("lolly1"); // she may be in the middle of it
    girl_.act("laugh", "laugh1");
    rejoice(heroine_, "laugh5", "laugh", [this] {
        girl_.content("normal");
        heroine_.ask("fr_fire2");
    }, "normal5");
}

// --- Fireworks: the clown lights them

void Step4_Quillet::setUp(int fireWorks, const std::string& next) {
    show("fireWorks");
    send("fireWorks", fireWorks);
    heroine_.ask(next, "normal5");
}

void Step4_Quillet::lightFireWorks() {
    send("joker1", "moveAhead");
    heroine_.act("normal5");
}

void Step4_Quillet::jokerCameAhead() {
    hide("joker1");
    send("fireWorks", 3);
    heroine_.act("watch5");
}

void Step4_Quillet::setJokerBack() {
    show("joker1");
    send("joker1", "goBack");
}

void Step4_Quillet::startWorks() {
    send("joker1", "jumpAnim");
    send("fireWorks", 4);
    girl_.act("clap");
    boys("cheers", "waves");
    for (const char* cue : {"hurray", "fireWorks"}) playEffects(cue);
    rejoice(heroine_, "clap5", "clap", [this] { worksDone(); }, "normal5");
}

void Step4_Quillet::worksDone() {
    for (const char* cue : {"hurray", "fireWorks"}) silenceCue(cue);
    send("joker1", "normal");
    send("fireWorks", 5);
    boys("stands", "stands");
    heroine_.act();
    girl_.act("phoneRing", "ring");
}

// --- The friend must go home

void Step4_Quillet::haveToGoHome() { girl_.ask("openDoor", "normal"); }

void Step4_Quillet::callCar() {
    playEffects("click");
    play("door");
    show("car");
    play("car.mc");
    girl_.ask("pickMe", "normal");
}

void Step4_Quillet::lifted(Character& who) {
    if (who.wants("pickMe")) send("car", 2);
}

void Step4_Quillet::driveHome() {
    endPicking();
    send("car", 3);
    playEffects("car");
    heroine_.act("doBye");
}

void Step4_Quillet::seeWatch() {
    send("light", 2);
    playEffects("light");
    heroine_.think("doBye");
    after(partingTicks, [this] { send("joker1", "watchAnim"); });
}

void Step4_Quillet::momCame() {
    send("joker1", "normal");
    play("door");
}

// The door has opened: for the friend, or at the end for the clown.
void Step4_Quillet::checkHome() {
    if (shows("light", "2")) sendJoker();
}

void Step4_Quillet::sendJoker() {
    send("joker1", "byeAnim");
    playEffects("jokerBye");
    boys("waves", "waves");
    finale(heroine_, "endLaugh5");
}
