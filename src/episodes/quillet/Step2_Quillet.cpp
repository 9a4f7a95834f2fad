#include "episodes/quillet/Step2_Quillet.h"

#include <array>

#include "stage/Members.h"
#include "stage/Stage.h"

Step2_Quillet::Step2_Quillet() : QuilletLevel({.barWindow = 15}) {
    const Moods inWater = quenbyShort + quenby.in("1"); // before it runs, and after
    heroine_.places = {{.name = "baby", .moods = quenby},
                       {.name = "tub", .moods = inWater, .free = "empty"},
                       {.name = "bucket1", .moods = inWater, .free = "empty"},
                       {.name = "baby2", .moods = quenby}};
    girl_.places = {{.name = "girl", .moods = girl}, {.name = "girl2", .moods = girl}};

    const auto place = [this](const std::string& what, const std::string& look) {
        return [this, what, look] {
            show(what);
            heroine_.act(look);
        };
    };
    deeds = {
        // who       wish           thing         to            then
        {&heroine_, "fr_glass",    "tub.glass",  "hitGlass",   place("glass1", "tableView"), Hint::Goal},
        {&heroine_, "fr_jug",      "tub.jug",    "hitJug",     place("jug1", "tableView"), Hint::Goal},
        {&heroine_, "fr_banana",   "tub.banana", "hitBanana",  place("banana1", "tableView"), Hint::Goal},
        {&heroine_, "fr_teddy",    "tub.teddy",  "hitTeddy",   place("teddy1", "tableView"), Hint::Goal},
        {&heroine_, "fr_bucket",   "tub.bucket", "hitBucket",  place("bucket1", "bucketView"), Hint::Goal},
        {&heroine_, "fr_gun",      "tub.gun",    "hitBucket",  place("gun1", "bucketView"), Hint::Goal},
        {&heroine_, "fr_pipe",     "pipe",       "hitPipe",    place("pipe1", "treeView1"), Hint::Both},
        {&heroine_, "fr_pinata",   "pinata",     "hitPinata",  place("pinata1", "treeView1"), Hint::Both},

        {&heroine_, "giveTeddy",   "teddy1",     herself,      [this] { heroine_.act("teddyAnim", "drum"); }},
        {&heroine_, "fillTub",     herself,      "hitTub",     [this] { bathe("tub"); }, Hint::Both},
        {&heroine_, "fillBucket",  herself,      "hitBucket1", [this] { bathe("bucket1"); }, Hint::Both},
        {&heroine_, "openTap",     "",           "hitPipe",    [this] { openTap(); }, Hint::Thing},
        {&heroine_, "closeTap",    "",           "hitPipe",    [this] { closeTap(); }, Hint::Thing},
        {&heroine_, "putColor",    "color",      herself,      [this] { heroine_.act("colorAnim"); }},

        {&heroine_, "giveBanana",  "banana1",    herself,      [this] { heroine_.act("bananaAnim"); }},
        {&heroine_, "openDoor",    "",           "door",       [this] { openDoor(); }, Hint::Thing},
        {&girl_,    "openCap",     "",           "jug1",       [this] { openCap(girl_); }, Hint::Thing},
        {&girl_,    "fillGlass",   "jug1",       "glass1",     [this] { pour(girl_, "pours"); }, Hint::Goal, {},
         &heroine_},
        {&girl_,    "giveJuice",   "glass1",     herself,      [this] { drinkFirst(); }},

        {&heroine_, "makeMeStand", herself,      "hitBucket1", [this] { waitAtBucket(); }, Hint::Both},
        {&girl_,    "makeMeStand", herself,      "hitBucket1", [this] { joinAtBucket(); }, Hint::Both, {},
         &heroine_},
        {&heroine_, "giveGun",     "gun1",       herself,      [this] { throwBalloon(heroine_, girl_); }},
        {&girl_,    "giveGun",     "gun1",       herself,      [this] { throwBalloon(girl_, heroine_); }},

        {&girl_,    "giveBanana",  "banana1",    herself,      [this] { serve(girl_, "bananaAnim"); }},
        {&heroine_, "openCap",     "",           "jug1",       [this] { openCap(heroine_); }, Hint::Thing},
        {&heroine_, "fillGlass",   "jug1",       "glass1",     [this] { pour(heroine_, "pours1"); }, Hint::Goal},
        {&heroine_, "giveJuice",   "glass1",     herself,      [this] { serve(heroine_, "juiceAnim"); }},
    };
    picks = {
        {.thing = "glass1",
         .twin = "Dglass",
         .when = [this] { return shows("glass1", "empty") || shows("glass1", "full"); }},
        {.thing = "jug1", .twin = "Djug"},
        {.thing = "teddy1", .twin = "Dteddy"},
        {.thing = "gun1", .twin = "Dgun"},
        {.thing = "banana1", .origin = Pick::Origin::StepsOn},
    };

    // Either chair will do.
    for (const std::string chair : {"chair1", "chair2"}) {
        heroine_.places.push_back({chair, quenby, chair + ".baby1", "fr_baby", "blank"});
        girl_.places.push_back({chair, girl, chair + ".girl1", "fr_girl", "blank"});
        deeds.push_back({&heroine_, "wannaSit", herself, chair, [=, this] { seat(chair); }, Hint::Both});
        deeds.push_back({&girl_, "wannaSit", herself, chair, [=, this] { seatGirl(chair); }, Hint::Both});
    }
}

void Step2_Quillet::describe(Members& members) {
    QuilletLevel::describe(members);
    members.operation("thinkDone", &Step2_Quillet::thinkDone);
    members.operation("tableSeen", &Step2_Quillet::arrangeItems);
    members.operation("bucketSeen", &Step2_Quillet::arrangeItems);
    members.operation("treeSeen", &Step2_Quillet::treeSeen);
    members.operation("itemsArranged", &Step2_Quillet::itemsArranged);
    members.operation("teddyDone", &Step2_Quillet::teddyDone);
    members.operation("tubWaterDone", &Step2_Quillet::waterDone);
    members.operation("bucketWaterDone", &Step2_Quillet::waterDone);
    members.operation("waterChanged", &Step2_Quillet::waterChanged);
    members.operation("ringBell", &Step2_Quillet::ringBell);
    members.operation("setNext", &Step2_Quillet::setNext);
    members.operation("girlReached", &Step2_Quillet::girlReached);
    members.operation("wantMyFreind", &Step2_Quillet::wantMyFreind);
    members.operation("juiceDroped", &Step2_Quillet::juiceDroped);
    members.operation("juiceDone", &Step2_Quillet::juiceDone);
    members.operation("juiceDone1", &Step2_Quillet::juiceDone1);
    members.operation("girlBananaDone", &Step2_Quillet::girlBananaDone);
    members.operation("quenbyThrown", &Step2_Quillet::quenbyThrown);
    members.operation("girlThrown", &Step2_Quillet::girlThrown);
    members.operation("callCorrin", &Step2_Quillet::callCorrin);
    members.operation("endLevel1", &Step2_Quillet::endLevel1);
    members.field<Step2_Quillet>("loopCnt", [](Step2_Quillet& level) -> int& { return level.heroine_.passes; });
    members.field<Step2_Quillet>("loopCnt1", [](Step2_Quillet& level) -> int& { return level.girl_.passes; });
    members.field("nextAction3", &Step2_Quillet::nextAction3_);
}

void Step2_Quillet::init() {
    heroine_.settle("baby");
    after(10, [this] {
        heroine_.act("thinking");
        heroine_.think("party");
    });
}

// She has thought about how to begin, or about her second play with water.
void Step2_Quillet::thinkDone() {
    if (heroine_.isAt("baby"))
        arrangeItems();
    else
        heroine_.ask(stage().random.draw(plays_), "normal1");
}

// --- Decorating the yard: eight things in any order

void Step2_Quillet::arrangeItems() {
    if (decorations_.empty()) {
        heroine_.act("wellDoneAnim", "think1");
        return;
    }
    heroine_.ask(stage().random.draw(decorations_), "normal");
    decorations_.insert(decorations_.end(), later_.begin(), later_.end());
    later_.clear();
}

void Step2_Quillet::treeSeen() {
    rejoice(heroine_, "clap1", "clap", [this] { arrangeItems(); });
}

void Step2_Quillet::itemsArranged() { heroine_.ask("wannaSit", "normal"); }

void Step2_Quillet::seat(const std::string& chair) {
    heroine_.settle(chair);
    ++sitCnt_;
    if (sitCnt_ < 3) {
        heroine_.ask(sitCnt_ == 1 ? "giveTeddy" : "giveBanana", "normal");
    } else {
        heroine_.content();
        girl_.ask("wannaSit", "normal");
    }
}

// --- Water: the tub and the bucket in any order

void Step2_Quillet::teddyDone() {
    show("teddy1");
    send("tub", "empty");
    heroine_.ask(stage().random.draw(plays_), "normal");
}

void Step2_Quillet::bathe(const std::string& place) {
    heroine_.settle(place);
    send("pipe1", place);
    heroine_.ask("openTap");
}

void Step2_Quillet::openTap() {
    playEffects("click");
    send("button", "open");
    heroine_.act("waterAnim", "pipe");
}

void Step2_Quillet::waterDone() { heroine_.ask("closeTap"); }

void Step2_Quillet::closeTap() {
    playEffects("click");
    send("button", "shut");
    send("pipe1", "hangs");
    if (heroine_.isAt("tub")) {
        show("tub.water");
        rejoice(heroine_, "clap", "clap", [this] { playOn(); }, "normal1");
    } else {
        show("bucket1.water");
        heroine_.ask("putColor", "normal1");
    }
}

void Step2_Quillet::waterChanged() {
    show("color");
    rejoice(heroine_, "clap", "clap", [this] {
        heroine_.act("normal1");
        callTaskUp([this] { playOn(); });
    });
}

void Step2_Quillet::playOn() {
    if (plays_.empty()) {
        heroine_.ask("wannaSit", "normal1");
        return;
    }
    heroine_.act("thinking");
    heroine_.think(plays_.front() == "fillTub" ? "waterTub" : "waterBucket");
}

// --- The door: first her friend, in the end two more

void Step2_Quillet::ringBell() {
    play("bell");
    playEffects("bell");
}

void Step2_Quillet::setNext() { heroine_.expect("openDoor"); }

void Step2_Quillet::openDoor() {
    send("bell", 1);
    silenceCue("bell");
    play("door");
}

void Step2_Quillet::girlReached() {
    playEffects("hello");
    girl_.settle("girl");
    play("door", 16);
    silenceCue("eat");
    heroine_.act("friendView");
}

void Step2_Quillet::wantMyFreind() {
    heroine_.content("normal");
    if (nextAction3_.empty()) girl_.ask("wannaSit");
}

void Step2_Quillet::seatGirl(const std::string& chair) {
    girl_.settle(chair);
    if (++sitCnt1_ == 1) {
        girl_.ask("openCap", "normal");
    } else {
        girl_.ask("giveBanana", "normal");
        heroine_.ask("openCap", "normal");
    }
}

// --- Juice, for her friend and later for her

void Step2_Quillet::openCap(Character& who) {
    child("jug1")->next();
    show("cap");
    who.ask("fillGlass", "normal");
}

void Step2_Quillet::pour(Character& who, const std::string& look) {
    who.act("normal");
    send("glass1", look);
}

void Step2_Quillet::juiceDroped() {
    Character& who = shows("glass1", "pours") ? girl_ : heroine_;
    send("glass1", "full");
    child("jug1")->next();
    show("jug1");
    hide("cap");
    who.ask("giveJuice", "normal");
}

void Step2_Quillet::drinkFirst() {
    girl_.act("juiceAnim");
    heroine_.ask("makeMeStand", "normal");
}

void Step2_Quillet::juiceDone() {
    send("glass1", "empty");
    show("glass1");
    girl_.content("normal");
    if (toFight_.done("her friend has drunk")) girl_.ask("makeMeStand", "normal");
}

void Step2_Quillet::juiceDone1() {
    send("glass1", "empty");
    show("glass1");
    heroine_.content("normal");
}

// --- The water fight: two balloons each, in turn

void Step2_Quillet::waitAtBucket() {
    heroine_.settle("baby2");
    heroine_.content();
    if (toFight_.done("she is there")) girl_.ask("makeMeStand", "normal");
}

void Step2_Quillet::joinAtBucket() {
    girl_.settle("girl2");
    girl_.act();
    heroine_.ask("giveGun", "normal");
}

void Step2_Quillet::throwBalloon(Character& who, Character& other) {
    who.act("waterAnim");
    other.act("watch");
}

void Step2_Quillet::quenbyThrown() {
    addBalloon();
    heroine_.act("normal");
    girl_.ask("giveGun", "normal");
}

void Step2_Quillet::girlThrown() {
    addBalloon();
    if (balloons_ < 4) {
        girl_.act("normal");
        heroine_.ask("giveGun", "normal");
        return;
    }
    girl_.act("clap");
    rejoice(heroine_, "clap", "clap", [this] {
        girl_.content("normal");
        heroine_.ask("wannaSit");
    });
}

void Step2_Quillet::addBalloon() {
    static constexpr std::array places{"b1", "b3", "b2", "b4"};
    show(std::string("bucket1.") + places[balloons_++]);
}

// --- The last visitors come when both have been served, in any order

void Step2_Quillet::serve(Character& who, const std::string& look) {
    who.act(look);
    if (served_.done(look)) callPomrik();
}

void Step2_Quillet::girlBananaDone() { girl_.act("normal"); }

void Step2_Quillet::callPomrik() {
    nextAction3_ = "openDoor";
    ringBell();
    heroine_.expect("openDoor");
    if (heroine_.isContent()) heroine_.wait();
}

void Step2_Quillet::callCorrin() {
    for (const char* cue : {"eat", "milk"}) silenceCue(cue);
    if (heroine_.figure()->at("juiceAnim")) juiceDone1(); // she puts her glass down
    if (heroine_.isAt("chair1")) girl_.act("fView");
    heroine_.act("friendView");
    show("freind");
    play("freind");
}

void Step2_Quillet::endLevel1() {
    playEffects("hello1");
    playEffects("hello2");
    send("door", 1);
    girl_.act("clap2", "clap");
    finale(heroine_, "endLaugh1");
}

void Step2_Quillet::won() {
    for (const char* chair : {"chair1", "chair2"})
        episode().run.notes[std::string(chair) + "Stat"] = child(chair)->label();
}
