#include "episodes/quillet/Step1_Quillet.h"

#include "stage/Members.h"
#include "stage/Stage.h"

Step1_Quillet::Step1_Quillet()
    : QuilletLevel({.seconds = 120, .barStep = 8, .barWindow = 65, .calmSavesBar = true}) {
    const Moods onSofa = quenby + quenbyShort.in("1") +
                         Moods{.waiting = {{"lookAtRabbit", "tense", "tense"}},
                               .wrongDrop = {{"lookAtRabbit", "tense", "tense"}}};
    const Moods atWardrobe = quenby + quenby.in("1") + quenby.in("2") +
                             Moods{.wrongDrop = {{"sobbing1", "crying1", "cry"}}};
    heroine_.places = {{.name = "baby", .moods = onSofa}, {.name = "baby1", .moods = atWardrobe}};

    deeds = {
        // who       wish            thing       to             then
        {&heroine_, "giveTeddy",    "teddy",    "baby",        [this] { heroine_.act("teddyAnim", "teddy"); }},
        {&heroine_, "giveLolly",    "lolly",    "baby",        [this] { heroine_.act("lollyAnim"); }, Hint::Thing},
        {&heroine_, "giveRabbit",   "rabbit",   "baby",        [this] { heroine_.ask("giveCarrot", "normal1"); }},
        {&heroine_, "giveCarrot",   "basket",   "baby",        [this] { heroine_.act("carrotAnim"); }},
        {&heroine_, "giveLolly1",   "lolly1",   "baby",        [this] { heroine_.act("lollyAnim1"); }, Hint::Thing},
        {&rabbit_,  "fr_water",     "bowl",     "placeRabbit", [this] { drink(); }},
        {&heroine_, "giveRemote",   "remote",   "baby",        [this] { heroine_.act("tvAnim"); }, Hint::Thing},
        {&heroine_, "givePhone",    "phone",    "baby",        [this] { heroine_.act("pickingPhone"); }},
        {&heroine_, "pickMe",       herself,    "hitBaby1",    [this] { dressUp(); }, Hint::Both},
        {&heroine_, "giveDress",    "dress",    "baby1",       [this] { heroine_.ask("giveNecklace", "normal1"); }},
        {&heroine_, "giveNecklace", "necklace", "baby1",       [this] { heroine_.ask("giveShoes", "normal2"); }},
        {&heroine_, "giveShoes",    "shoes",    "baby1",       [this] { wearShoes(); }, Hint::Goal},
    };
    picks = {
        {.thing = "basket", .origin = Pick::Origin::StepsOn},
        {.thing = "dress", .origin = Pick::Origin::StepsOn},
        {.thing = "dress1", .origin = Pick::Origin::StepsOn},
        {.thing = "dress2", .origin = Pick::Origin::StepsOn},
        {.thing = "rabbit",
         .keeps = true,
         .when = [this] { return heroine_.ready("giveRabbit"); },
         .picked = [this] { holdRabbit(); }},
    };
}

void Step1_Quillet::describe(Members& members) {
    QuilletLevel::describe(members);
    members.operation("teddyDone", &Step1_Quillet::teddyDone);
    members.operation("lollyDone", &Step1_Quillet::lollyDone);
    members.operation("carrotDone", &Step1_Quillet::carrotDone);
    members.operation("jumpDone", &Step1_Quillet::jumpDone);
    members.operation("callWater", &Step1_Quillet::callWater);
    members.operation("lollyDone1", &Step1_Quillet::lollyDone1);
    members.operation("rabbitWaterDone", &Step1_Quillet::rabbitWaterDone);
    members.operation("tvDone", &Step1_Quillet::tvDone);
    members.operation("whatNext", &Step1_Quillet::whatNext);
    members.operation("startThinking", &Step1_Quillet::startThinking);
    members.operation("callFriend", &Step1_Quillet::callFriend);
    members.operation("startTalk", &Step1_Quillet::startTalk);
    members.operation("convoDone", &Step1_Quillet::convoDone);
    members.operation("phoneDone", &Step1_Quillet::phoneDone);
    members.operation("shoesDone", &Step1_Quillet::shoesDone);
    members.operation("setRabbit", &Step1_Quillet::setRabbit);
    members.field<Step1_Quillet>("loopCnt", [](Step1_Quillet& level) -> int& { return level.heroine_.passes; });
    members.field<Step1_Quillet>("loopCnt1", [](Step1_Quillet& level) -> int& { return level.rabbit_.passes; });
    members.field("rabbitCnt", &Step1_Quillet::rabbitCnt_);
}

void Step1_Quillet::init() {
    heroine_.settle("baby");
    heroine_.wait();
    after(5, [this] {
        send("rabbit", "watch");
        go(2);
    });
    after(10, [this] { decideRandomAction(); });
}

// Three wishes in any order, then the television.
void Step1_Quillet::decideRandomAction() {
    heroine_.ask(actArr_.empty() ? "giveRemote" : stage().random.draw(actArr_));
    heroine_.restartMood();
    if (!heroine_.wants("giveRabbit")) return;
    heroine_.show("lookAtRabbit");
    canRun_ = false;
}

void Step1_Quillet::teddyDone() {
    show("teddy");
    rejoice(heroine_, "laugh1", "laugh", [this] { decideRandomAction(); });
}

void Step1_Quillet::lollyDone() {
    heroine_.wait("normal");
    decideRandomAction();
}

// --- Her rabbit: it eats a carrot with her, then she wants a lolly and it wants water.

void Step1_Quillet::carrotDone() { heroine_.act("rabbitJump"); }

void Step1_Quillet::jumpDone() {
    playEffects("jump");
    show("rabbit");
    send("rabbit", "smelling");
    rejoice(heroine_, "clap1", "clap", [this] {
        heroine_.ask("giveLolly1");
        send("rabbit", "jumping");
        play("rabbit.innerRabbit");
    });
}

void Step1_Quillet::callWater() {
    hide("rabbit");
    show("bowl1");
    rabbit_.ask("fr_water");
}

void Step1_Quillet::drink() {
    send("bowl1", "drinks");
    if (heroine_.isContent()) heroine_.content("normal");
}

void Step1_Quillet::lollyDone1() {
    heroine_.content("normal");
    if (treats_.done("lolly")) bothServed();
}

void Step1_Quillet::rabbitWaterDone() {
    send("bowl1", "empty");
    show("rabbit3");
    play("rabbit3");
    if (treats_.done("water")) bothServed();
}

void Step1_Quillet::bothServed() {
    rejoice(heroine_, "laugh1", "laugh", [this] { decideRandomAction(); });
}

// --- Television, and an idea

void Step1_Quillet::tvDone() { heroine_.act("watch1"); }
void Step1_Quillet::whatNext() { heroine_.act("excitedAnim", "think"); }
void Step1_Quillet::startThinking() { heroine_.act("thinking"); }

void Step1_Quillet::callFriend() {
    heroine_.ask("givePhone", "normal");
}

// --- The phone call: she speaks, her friend answers, twice.

void Step1_Quillet::startTalk() {
    ++turn_;
    heroine_.act("talkAnim");
    child("baby.mc")->play();
    play("popUp1.hint", "convo" + std::to_string(turn_));
}

void Step1_Quillet::convoDone() {
    if (turn_ == 1)
        play("popUp.hint");
    else
        play("popUp.hint", "f69");
}

void Step1_Quillet::phoneDone() {
    show("phone");
    rejoice(heroine_, "laugh", "laugh", [this] { heroine_.ask("pickMe"); });
}

// --- Dressing up

void Step1_Quillet::dressUp() {
    heroine_.settle("baby1");
    heroine_.ask("giveDress");
}

void Step1_Quillet::wearShoes() {
    endPicking();
    heroine_.act("wearShoes");
}

void Step1_Quillet::tapped(const std::string& name) {
    if (name == "door1" || name == "door2") toggleDoor(name);
}

void Step1_Quillet::toggleDoor(const std::string& door) {
    const bool opens = shows(door, "1");
    send(door, opens ? 2 : 1);
    playEffects(opens ? "doorOpen" : "doorClose");
}

void Step1_Quillet::shoesDone() {
    for (const char* door : {"door1", "door2"}) {
        send(door, 1);
        child(door)->taps = {false, false};
    }
    finale(heroine_, "endLaugh");
}

// --- The rabbit's own life

void Step1_Quillet::holdRabbit() {
    send("rabbit", "sobbing");
    for (const char* cue : {"jump", "smell"}) silenceCue(cue);
}

void Step1_Quillet::setRabbit() {
    if (!hasBegun()) return;
    send("rabbit", canRun_ ? "running" : "watch");
    play("rabbit.innerRabbit");
}
