#include "episodes/quillet/Step3_Quillet.h"

#include "stage/Members.h"
#include "stage/Stage.h"

namespace {

constexpr int swimTicks = 60;
constexpr int danceTicks = 20;
constexpr double rubbedOff = 0.2; // of the water, at each step

using Steps = std::vector<MoodStep>;
const Steps quenbyOnSwing = {{"babyNormal", "babyTense", "tense"}, {"babyTense", "babySobbing", "sob"}};
const Steps girlOnSwing = {{"girlNormal", "girlWatch", "watch1"}, {"girlWatch", "girlTense", "tense1"}};
const Steps girlOnSwingTense = {{"girlNormal", "girlTense", "tense1"}, {"girlWatch", "girlTense", "tense1"}};

} // namespace

Step3_Quillet::Step3_Quillet() : QuilletLevel({.barWindow = 26, .pausesInFinale = true, .goodDropPicks = false}) {
    heroine_.places = {
        {.name = "tub.baby3", .moods = quenby, .carried = "dry"},
        {.name = "baby2", .moods = quenby + quenbyShort.in("1"), .carried = "splashed"},
        {.name = "baby", .moods = {.wrongDrop = quenbyShort.wrongDrop, .calm = quenby.calm}, .carried = "wet"},
    };
    girl_.places = {
        {.name = "tub.girl3", .moods = girl, .carried = "dry"},
        {.name = "girl2", .moods = girl + girl.in("1"), .carried = "splashed"},
        {.name = "girl", .moods = girl, .carried = "wet"},
    };

    deeds = {
        // who       wish          thing    to           then
        {&heroine_, "giveTeddy",  "teddy", herself,     [this] { playWithTeddy(); }},
        {&girl_,    "push",       "",      herself,     [this] { pushGirl(); }, Hint::Thing},
        {&heroine_, "push",       "",      herself,     [this] { heroine_.act("fr_baby"); }, Hint::Thing},
        {&heroine_, "openCap",    "",      "jug",       [this] { openJug(); }, Hint::Thing},
        {&heroine_, "fillGlass",  "jug",   "glass",     [this] { pour(); }, Hint::Goal},
        {&heroine_, "giveJuice",  "glass", herself,     [this] { heroine_.act("juiceAnim"); }},
        {&heroine_, "wantPool",   herself, "hitTub",    [this] { swim(heroine_, "tub.baby3", "splash"); }, Hint::Both},
        {&girl_,    "wantPool",   herself, "hitTub",    [this] { swim(girl_, "tub.girl3", "splash1"); }, Hint::Both},
        {&heroine_, "wantSlide",  herself, "hitSlide",  [this] { slide(); }, Hint::Both},
        {&heroine_, "wantBucket", herself, "hitBucket", [this] { waitAtBucket(); }, Hint::Both},
        {&girl_,    "wantBucket", herself, "hitBucket", [this] { joinAtBucket(); }, Hint::Both},
        {&heroine_, "wantBaloon", "",      "hitBaloon", [this] { heroine_.act("baloonAnim"); }, Hint::Thing},
        {&girl_,    "wantBaloon", "",      "hitBaloon", [this] { girl_.act("baloonAnim"); }, Hint::Thing},
        {&heroine_, "wantDance",  herself, "hitDance",  [this] { waitUnderShower(); }, Hint::Both},
        {&girl_,    "wantDance",  herself, "hitDance",  [this] { dance(); }, Hint::Both},
    };
    rubs = {
        {&heroine_, "moveHand", "",      herself, 5, [this] { comfort(); }},
        {&heroine_, "rubWater", "towel", herself, 3, [this] { rub(heroine_); }},
        {&girl_,    "rubWater", "towel", herself, 3, [this] { rub(girl_); }},
    };
    picks = {
        {.thing = "jug", .when = [this] { return !heroine_.wants("openCap"); }},
        {.thing = "glass", .when = [this] { return shows("glass", "empty") || shows("glass", "full"); }},
        {.thing = "towel",
         .origin = Pick::Origin::StepsOn,
         .keeps = true,
         .when = [this] { return heroine_.wants("rubWater") || girl_.wants("rubWater"); }},
        {.thing = "towel", .origin = Pick::Origin::StepsOn},
    };

    // Either chair and either swing will do.
    for (const std::string number : {"1", "2"}) {
        const std::string chair = "chair" + number;
        const std::string swing = "swing" + number;
        heroine_.places.push_back({chair, quenby, chair + ".baby1", "fr_baby", "blank", "dry"});
        heroine_.places.push_back({swing, {quenbyOnSwing, quenbyOnSwing}, "", "babyNormal", "free", "dry"});
        heroine_.places.push_back({.name = "hitBaby" + number, .figure = swing, .carried = "fallen"});
        girl_.places.push_back({chair, girl, chair + ".girl1", "fr_girl", "blank", "dry"});
        girl_.places.push_back({swing, {girlOnSwing, girlOnSwingTense}, "", "girlNormal", "free", "dry"});

        deeds.push_back({&heroine_, "wannaSit", herself, chair, [=, this] { cryOn(chair); }, Hint::Both});
        for (Character* who : {&girl_, &heroine_}) {
            deeds.push_back({who, "fr_swing", herself, swing, [=, this] { sitOnSwing(*who, swing); }, Hint::Both});
            deeds.push_back({who, "makeMeStand", herself, chair, [=, this] { sitWet(*who, chair); }, Hint::Goal});
        }
    }
}

void Step3_Quillet::describe(Members& members) {
    QuilletLevel::describe(members);
    members.operation("babyFallen", &Step3_Quillet::babyFallen);
    members.operation("juiceDroped", &Step3_Quillet::juiceDroped);
    members.operation("juiceDone", &Step3_Quillet::juiceDone);
    members.operation("sliderDone", &Step3_Quillet::sliderDone);
    members.operation("quenbyBaloon", &Step3_Quillet::quenbyBaloon);
    members.operation("girlBaloon", &Step3_Quillet::girlBaloon);
    members.field<Step3_Quillet>("loopCnt", [](Step3_Quillet& level) -> int& { return level.heroine_.passes; });
}

// They sit as the level before has left them.
void Step3_Quillet::init() {
    Value& first = episode().run.notes["chair1Stat"];
    Value& second = episode().run.notes["chair2Stat"];
    const bool swapped = first.isSet() && second.text() == "fr_baby";
    first = second = "";
    heroine_.settle(swapped ? "chair2" : "chair1");
    girl_.settle(swapped ? "chair1" : "chair2");
    after(10, [this] {
        heroine_.ask("giveTeddy", "normal");
        girl_.content();
    });
}

void Step3_Quillet::wishShown(Character& who) {
    if (!who.wants("moveHand")) QuilletLevel::wishShown(who);
}

// Both of them wait anew after it.
void Step3_Quillet::wrongDrop() {
    QuilletLevel::wrongDrop();
    girl_.restartMood();
}

// --- The teddy keeps her busy until her friend has begun something better.

void Step3_Quillet::playWithTeddy() {
    heroine_.act("teddyAnim", "drum");
    girl_.ask(stage().random.draw(actArray_), "normal");
}

// She stops what she does where she is, and wants to do the same.
void Step3_Quillet::playAlong(Character& who, const std::string& wish) {
    show("teddy");
    who.settle(who.place()->name);
    who.wait();
    who.ask(wish);
}

// To the game that they have not played yet, or to the water balloons.
void Step3_Quillet::goOn(Character& who) {
    if (actArray_.empty())
        heroine_.ask("wantBucket", "normal");
    else
        who.ask(stage().random.draw(actArray_), "normal");
}

// --- The swings. Who sits on one waits for a push.

void Step3_Quillet::sitOnSwing(Character& who, const std::string& swing) {
    who.settle(swing);
    who.wait();
    who.expect("push");
}

void Step3_Quillet::pushGirl() {
    girl_.act("fr_girl");
    playAlong(heroine_, "fr_swing");
}

void Step3_Quillet::babyFallen() {
    heroine_.settle(heroine_.isAt("swing1") ? "hitBaby1" : "hitBaby2");
    heroine_.act("babyFall", "cry");
    heroine_.ask("wannaSit");
}

void Step3_Quillet::cryOn(const std::string& chair) {
    heroine_.settle(chair);
    heroine_.act("crying", "cry");
    heroine_.ask("moveHand");
}

void Step3_Quillet::comfort() {
    score(heroine_);
    heroine_.act("normal");
    heroine_.ask("openCap");
}

// --- Juice

void Step3_Quillet::openJug() {
    send("jug", "open");
    show("cap");
    heroine_.ask("fillGlass", "normal");
}

void Step3_Quillet::pour() {
    heroine_.act("normal");
    send("glass", "pours");
}

void Step3_Quillet::juiceDroped() {
    send("glass", "full");
    send("jug", "empty");
    show("jug");
    hide("cap");
    heroine_.ask("giveJuice");
}

void Step3_Quillet::juiceDone() {
    send("glass", "empty");
    show("glass");
    rejoice(heroine_, "laugh1", "laugh", [this] { goOn(heroine_); });
}

// --- The pool, and the slide into it

void Step3_Quillet::swim(Character& who, const std::string& place, const std::string& cue) {
    who.settle(place);
    who.act("normal", cue);
    if (heroine_.isAt("tub.baby3") && girl_.isAt("tub.girl3"))
        after(swimTicks, [this] { heroine_.ask("wantSlide"); });
    else
        playAlong(&who == &heroine_ ? girl_ : heroine_, "wantPool");
}

void Step3_Quillet::slide() {
    heroine_.settle("tub.baby3");
    heroine_.act("slider", "slide");
}

void Step3_Quillet::sliderDone() {
    heroine_.act("normal", "splash");
    after(swimTicks, [this] { goOn(girl_); });
}

// --- Water balloons

void Step3_Quillet::waitAtBucket() {
    heroine_.settle("baby2");
    heroine_.content();
    playAlong(girl_, "wantBucket");
}

void Step3_Quillet::joinAtBucket() {
    girl_.settle("girl2");
    girl_.act();
    heroine_.ask("wantBaloon", "normal");
}

void Step3_Quillet::quenbyBaloon() {
    heroine_.content("normal");
    girl_.ask("wantBaloon", "normal1");
}

void Step3_Quillet::girlBaloon() {
    girl_.act("clap1");
    rejoice(heroine_, "clap1", "clap", [this] {
        girl_.content("normal1");
        heroine_.ask("wantDance");
    }, "normal1");
}

// --- The shower

void Step3_Quillet::waitUnderShower() {
    heroine_.settle("baby");
    heroine_.content();
    girl_.ask("wantDance", "normal1");
}

// Then both want to sit down. One bubble will do, and either may be first.
void Step3_Quillet::dance() {
    girl_.settle("girl");
    girl_.act("fr_girl");
    heroine_.act("fr_baby");
    for (const char* thing : {"shower", "water", "box"}) send(thing, 2);
    for (const char* cue : {"shower", "dance"}) playEffects(cue);
    after(danceTicks, [this] {
        heroine_.ask("makeMeStand");
        girl_.expect("makeMeStand");
    });
}

void Step3_Quillet::lifted(Character& who) {
    // The bubble was the friend's as well. The heroine asks again later.
    if (&who == &girl_ && heroine_.wants("makeMeStand")) heroine_.expect("makeMeStand");
    for (const char* swing : {"swing1", "swing2"})
        if (shows(swing, "babyFall")) send(swing, "free");
    if (shows("shower", "off") || heroine_.isAt("baby") || girl_.isAt("girl")) return;
    for (const char* thing : {"shower", "box"}) send(thing, "off");
    for (const char* cue : {"shower", "dance"}) silenceCue(cue);
}

// --- The towel

void Step3_Quillet::sitWet(Character& who, const std::string& chair) {
    who.settle(chair);
    send(chair, who.place()->taken + "1");
    who.wait();
    who.ask("rubWater");
    for (Character* other : {&heroine_, &girl_})
        if (other->wants("makeMeStand")) other->ask("makeMeStand");
}

void Step3_Quillet::rub(Character& who) {
    who.act("normal");
    const Ref water = child(who.place()->name + ".mc2");
    for (const auto& spot : water->children()) spot->opacity(spot->opacity() - rubbedOff);
    if (water->children().front()->opacity() > rubbedOff) return;
    water->visible = false;
    who.hush();
    score(who);
    if (!heroine_.wants("rubWater") && !girl_.wants("rubWater")) putBack();
    if (++dried_ < 2) return;
    girl_.act("clap", "clap");
    finale(heroine_, "endLaugh");
}

// Where the towel is at work, the bubble shows how.
void Step3_Quillet::step() {
    for (const Character* who : {&heroine_, &girl_})
        if (who->ready("rubWater"))
            send(who->parts().bubble + ".hint", carried().thing() == "towel" ? "cleanWater" : "rubWater");
}
