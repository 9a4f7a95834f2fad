#include "episodes/quillet/Step3_Quillet.h"

namespace {

constexpr int swimTicks = 60;
constexpr int danceTicks = 20;
const char* const drops[] = {"less wet", "little wet", "hardly wet", "no hardly wet"}; // after each stroke of the towel

} // namespace

Step3_Quillet::Step3_Quillet() : QuilletLevel({.barSteps = 4.17}) {
    deeds = {
        {&quenby_, "giveTeddy", "teddy", &quenby_,
         {quenby_.acts("drums", "DRUM"), [this] { friend_.ask(drawOne(games_)); }}},
        {&quenby_, "wantSlide", &quenby_, "hitSlide", [this] { slide(quenby_, [this] { swimOn(); }); }, Hint::Thing},
    };
    addJuice(quenby_, "open", "empty", [this] {
        afterAll({&quenby_}, quenby_.acts("laugh", [this] { nextGame(quenby_); }));
    });
    calm = {"wannaSit", "moveHand",  // she cries until she is comforted
            "makeMeStand"};          // they dance on
    for (Character* who : both_) {
        // Either chair and either swing will do.
        for (const std::string number : {"1", "2"}) {
            deeds.push_back({who, "fr_swing", who, "swing" + number, who->expects("push"), Hint::Thing});
            deeds.push_back({who, "makeMeStand", who, "chair" + number, [=, this] { sitWet(*who); }, Hint::Thing});
            deeds.push_back({who, "wannaSit", who, "chair" + number,
                             {sends("Dquenby", "enjoys"), who->asks("moveHand", "crying")}, Hint::Thing});
        }
        deeds.push_back({who, "push", "", who, [=, this] { swing(*who); }, Hint::Thing});
        deeds.push_back({who, "wantPool", who, "hitPool", [=, this] { swim(*who); }, Hint::Thing});
        deeds.push_back({who, "wantPool", who, "hitSlide", [=, this] { slide(*who, [=, this] { swim(*who); }); }, Hint::None});
        deeds.push_back({who, "wantBucket", who, "hitBucket", [=, this] { standAtBucket(*who); }, Hint::Thing});
        deeds.push_back({who, "wantBaloon", "", "bucket", [=, this] { throwBalloon(*who, other(*who)); }, Hint::Thing});
        deeds.push_back({who, "wantDance", who, {"shower", "hitDance"}, [=, this] { standUnderShower(*who); }, Hint::Thing});
        rubs.push_back({who, "rubWater", "towel", who, 3, [=, this] { rubDry(*who); }});
    }
    for (const char* chair : {"chair1", "chair2"}) // her bubble is for both
        deeds.push_back({&quenby_, "makeMeStand", &friend_, chair, [this] { sitWet(friend_); }, {},
                         [this] { return !sits(friend_); }});
    rubs.push_back({&quenby_, "moveHand", "", &quenby_, 5,
                    {[this] { grant(quenby_); }, friend_.acts("swings"), quenby_.asks("openCap")}});
    const auto areWet = [this] { return quenby_.wants("rubWater") || friend_.wants("rubWater"); };
    picks = {{.thing = "towel", .origin = StepsOn, .keeps = true, .when = areWet}, {.thing = "towel", .origin = StepsOn}};
}

// They sit as the level before has left them.
void Step3_Quillet::init() {
    const bool left = episode().run.notes["quenbySits"].text() != "chair2";
    quenby_.settle(left ? "chair1" : "chair2");
    friend_.settle(left ? "chair2" : "chair1");
    after(10, quenby_.asks("giveTeddy"));
}

// --- One begins a game, and the other one leaves what she does and wants to play along. Who is in the pool splashes on.

void Step3_Quillet::playAlong(Character& who, const std::string& wish) {
    show("teddy");
    who.ask(wish, who.isAt("pool." + who.name()) ? "" : "normal");
}

// After both games they go to the water balloons.
void Step3_Quillet::nextGame(Character& who) {
    if (games_.empty())
        quenby_.ask("wantBucket");
    else
        who.ask(drawOne(games_));
}

// --- The swings. Who sits on one waits for a push, and only her face tells it.

void Step3_Quillet::step() {
    for (Character* who : both_)
        if (who->wants("push") && ++waited_ % who->patience() == 0) who->loseHeart(false);
}

void Step3_Quillet::swing(Character& who) {
    waited_ = 0;
    if (&who == &quenby_) return quenby_.act("swings", [this] { fallDown(); });
    friend_.act("swings");
    playAlong(quenby_, "fr_swing");
}

void Step3_Quillet::fallDown() {
    quenby_.settle(quenby_.isAt("swing1") ? "fallen1" : "fallen2");
    quenby_.ask("wannaSit", "crying");
    send("Dquenby", "hurts");
    friend_.act("worries");
}

// --- The pool, and the slide into it

void Step3_Quillet::swim(Character& who) {
    who.settle("pool." + who.name());
    who.act("swims", &who == &quenby_ ? "SWIM" : "SWIM1");
    if (other(who).isAt("pool." + other(who).name()))
        after(swimTicks, quenby_.asks("wantSlide"));
    else
        playAlong(other(who), "wantPool");
}

void Step3_Quillet::slide(Character& who, Then then) {
    who.settle("pool." + who.name());
    who.act("slides", "SLIDER", std::move(then));
}

void Step3_Quillet::swimOn() {
    quenby_.act("swims", "SWIM");
    after(swimTicks, [this] { nextGame(friend_); });
}

// --- Water balloons, one each

void Step3_Quillet::standAtBucket(Character& who) {
    who.settle(who.name() + "AtBucket");
    if (&who == &quenby_)
        playAlong(friend_, "wantBucket");
    else
        quenby_.ask("wantBaloon");
}

void Step3_Quillet::throwBalloon(Character& who, Character& other) {
    play("bucket", &who == &quenby_ ? 2 : 3);
    after(23, [&other] {
        other.wear("splashed");
        other.show("tense");
    });
    who.act("throws", [this, &who] {
        if (&who == &quenby_) return friend_.ask("wantBaloon", "normal");
        friend_.act("claps");
        quenby_.act("claps", "CLAP", {[this] { friend_.show("normal"); }, quenby_.asks("wantDance")});
    });
}

// --- The shower. Then both want to sit down, and either may be first.

void Step3_Quillet::standUnderShower(Character& who) {
    who.settle(who.name() + "Showers");
    if (&who == &quenby_) return friend_.ask("wantDance");
    for (const char* thing : {"shower", "puddle", "box"}) send(thing, "on");
    for (Character* one : both_) {
        one->wear("wet");
        one->act("dances");
    }
    after(danceTicks, quenby_.asks("makeMeStand")); // they stand close together: one bubble will do
}

// --- The towel

void Step3_Quillet::sitWet(Character& who) {
    who.ask("rubWater");
    if (!sits(other(who))) other(who).ask("makeMeStand");
}

// With the second one the shower is left.
void Step3_Quillet::lifted(Character& who) {
    if (!who.wants("makeMeStand") || !sits(other(who))) return;
    for (const char* thing : {"shower", "box"}) send(thing, "off");
}

void Step3_Quillet::rubDry(Character& who) {
    who.wear(drops[strokes_[&who]]);
    if (++strokes_[&who] < std::ssize(drops)) return;
    grant(who);
    who.show("laugh");
    if (!other(who).wants("rubWater")) putBack();
    if (strokes_[&other(who)] < std::ssize(drops)) return;
    friend_.act("claps", "CLAP");
    finale(&quenby_);
}
