#include "episodes/quillet/Step2_Quillet.h"

Step2_Quillet::Step2_Quillet() : QuilletLevel({.barSteps = 2.33}) {
    struct Decoration {
        const char* wish;
        const char* thing;
        const char* goal;
        const char* there; // what stands there afterwards
        const char* look;  // how she likes it
    };
    for (const Decoration& one : {Decoration{"fr_glass", "tub.glass", "hitTable", "glass1", "seesTable"},
                                  {"fr_jug", "tub.jug", "hitTable", "jug1", "seesTable"},
                                  {"fr_banana", "tub.banana", "hitTable", "banana1", "seesTable"},
                                  {"fr_teddy", "tub.teddy", "hitTable", "teddy1", "seesTable"},
                                  {"fr_bucket", "tub.bucket", "hitBucket", "bucket1", "seesTable"},
                                  {"fr_gun", "tub.gun", "hitBucket", "gun1", "seesTable"},
                                  {"fr_pipe", "pipe", "tap", "pipe1", "seesTree"},
                                  {"fr_pinata", "pinata", "hitPinata", "pinata1", "seesTree"}})
        deeds.push_back({&quenby_, one.wish, one.thing, one.goal, [=, this] {
                             show(one.there);
                             quenby_.act(one.look, [this] { decorate(); });
                         }, std::string_view(one.thing).starts_with("tub") ? Hint::Goal : Hint::Thing});

    const auto serves = [this] { // the last visitors ring as soon as both have something, in any order
        if (++served_ == 2) ringBell();
    };
    for (Character* who : both_) {
        for (const char* chair : {"chair1", "chair2"})
            deeds.push_back({who, "wannaSit", who, chair, [=, this] {
                                 const Then then = seated_[who];
                                 then();
                             }, Hint::Thing});
        deeds.push_back({who, "makeMeStand", who, {who->name() + "Fights", "hitBucket"},
                         who->settles(who->name() + "Fights"), Hint::Thing});
        deeds.push_back({who, "giveGun", "gun1", who, [=, this] { throwBalloon(*who, who == &friend_ ? quenby_ : friend_); }});
    }
    deeds.insert(deeds.end(), {
        {&quenby_, "giveTeddy", "teddy1", &quenby_,
         quenby_.acts("drums", "DRUM", {appears("teddy1"), [this] { playWithWater(); }})},
        {&quenby_, "fillTub", &quenby_, {"tub", "hitTub"}, [this] { bathe("tub"); }, Hint::Thing},
        {&quenby_, "fillBucket", &quenby_, {"bucket1", "hitBucket"}, [this] { bathe("bucket1"); }, Hint::Thing},
        {&quenby_, "openTap", "", "tap", [this] { openTap(); }, Hint::Thing},
        {&quenby_, "closeTap", "", "tap", [this] { closeTap(); }, Hint::Thing},
        {&quenby_, "putColor", "color", {"bucket1", &quenby_},
         quenby_.uses("color", "pours", quenby_.acts("claps", "CLAP", [this] { callTaskUp([this] { playWithWater(); }); }))},

        {&quenby_, "giveBanana", "banana1", &quenby_, [this] {
             quenby_.act("eats", [this] { quenby_.show("eatsOn"); }); // until her friend is there
             after(33, [this] { ringBell(); });
         }},
        {&quenby_, "openDoor", "", {"door", "bell"}, [this] { openDoor(); }, Hint::Thing},
        {&friend_, "giveBanana", "banana1", &friend_, {friend_.acts("eats"), serves}},
    });
    addJuice(friend_, "open", "shut1", [this] {
        quenby_.ask("makeMeStand");
        afterAll(both_, [this] { fightWithWater(); });
    });
    addJuice(quenby_, "open1", "empty", serves);
    picks = {
        {.thing = "glass1", .twin = "Dglass"},
        {.thing = "jug1", .twin = "Djug"},
        {.thing = "teddy1", .twin = "Dteddy"},
        {.thing = "gun1", .twin = "Dgun"},
        {.thing = "banana1", .origin = StepsOn},
    };
    calm = {"closeTap"}; // she enjoys the water
}

void Step2_Quillet::init() {
    quenby_.settle("quenby");
    after(10, tells({{&quenby_, "thinks", "THINK", "party"}}, [this] { decorate(); }));
}

// --- Decorating the yard: eight things in any order

void Step2_Quillet::decorate() {
    if (decorations_.empty())
        return quenby_.act("wellDone", "THINK1", [this] { sitDown(quenby_, quenby_.asks("giveTeddy")); });
    quenby_.ask(drawOne(decorations_));
    decorations_.insert(decorations_.end(), later_.begin(), later_.end());
    later_.clear();
}

void Step2_Quillet::sitDown(Character& who, Then then) {
    seated_[&who] = std::move(then);
    who.ask("wannaSit");
}

// --- Water: the tub and the bucket in any order

void Step2_Quillet::playWithWater() {
    if (plays_.empty()) return sitDown(quenby_, quenby_.asks("giveBanana"));
    const bool isFirst = plays_.size() == 2;
    const std::string next = drawOne(plays_);
    if (isFirst) {
        send("tub", "empty");
        quenby_.ask(next);
    } else {
        tell({{&quenby_, "thinks", "THINK", next == "fillTub" ? "waterTub" : "waterBucket"}}, quenby_.asks(next));
    }
}

void Step2_Quillet::bathe(const std::string& place) {
    send("pipe1", place);
    quenby_.ask("openTap");
}

void Step2_Quillet::openTap() {
    const std::string place = quenby_.isAt("tub") ? "tub" : "bucket1";
    cue("CLICK");
    cue("PIPE");
    send("tap", "open");
    send("pipe1", place + "Runs");
    play(place + ".water");
    quenby_.act("bathes", quenby_.asks("closeTap"));
}

void Step2_Quillet::closeTap() {
    cue("CLICK");
    silence("PIPE");
    send("tap", "shut");
    send("pipe1", "hangs");
    if (quenby_.isAt("tub"))
        quenby_.act("claps", "CLAP", [this] { playWithWater(); });
    else
        quenby_.ask("putColor");
}

// --- The door: first her friend, in the end two more

void Step2_Quillet::ringBell() {
    send("bell", "rings");
    cue("BELL");
    quenby_.expect("openDoor");
}

void Step2_Quillet::openDoor() {
    silence("BELL");
    send("bell", "still");
    send("door", "opens", [this] { friend_.isHere() ? guestsCome() : friendComes(); });
}

void Step2_Quillet::friendComes() {
    friend_.settle("friend");
    friend_.act("comes", [this] {
        send("door", "closes");
        tell({{&quenby_, "seesFriend", "HELLO"}, {&quenby_, "claps", "CLAP"}},
             [this] { sitDown(friend_, friend_.asks("openCap")); });
    });
}

// --- The water fight: two balloons each, in turn

void Step2_Quillet::fightWithWater() {
    friend_.ask("makeMeStand");
    afterAll({&friend_}, quenby_.asks("giveGun"));
}

void Step2_Quillet::throwBalloon(Character& who, Character& other) {
    other.show("watch");
    who.act("throws", [this, &other] {
        show("gun1");
        send("bucket1.balloons", std::to_string(++balloons_));
        if (balloons_ < 4) return other.ask("giveGun");
        friend_.act("claps");
        quenby_.act("claps", "CLAP", [this] {
            friend_.show("normal");
            sitDown(quenby_, [this] { sitDown(friend_, [this] { eatAndDrink(); }); });
        });
    });
}

// --- The last visitors come while they still eat and drink.

void Step2_Quillet::eatAndDrink() {
    friend_.ask("giveBanana");
    quenby_.ask("openCap");
}

void Step2_Quillet::guestsCome() {
    silence("MILK");
    send("glass1", "empty"); // she puts it down
    show("glass1");
    tell({{both_, "seesFriend"}, {both_, "claps", "CLAP"}});
    send("guests", "come", [this] {
        send("door", "shut");
        cue("HELLO1");
        cue("HELLO2");
        play("confetti");
        episode().run.notes["quenbySits"] = quenby_.isAt("chair1") ? "chair1" : "chair2";
        friend_.act("claps", "CLAP");
        finale(&quenby_);
    });
}
