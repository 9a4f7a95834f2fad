#include "episodes/kestova/Step3_Kestova.h"

namespace {

// "shareVarra": a piece of the kebab for her.
std::string pieceFor(const Character& who) {
    std::string name = who.name();
    name[0] = static_cast<char>(name[0] - 'a' + 'A');
    return "share" + name;
}

} // namespace

Step3_Kestova::Step3_Kestova() : KestovaLevel({.seconds = 300, .barSteps = 2}) {
    deeds = {
        {&varra_, "wantCracker", "cracker", &varra_, {varra_.holds("party-popper"), marvy_.asks("wantWhistle")}},
        {&marvy_, "wantWhistle", "whistle", &marvy_,
         {marvy_.holds("whistle"), [this] { after(10, [this] { friendsCome(); }); }}},
        {&varra_, "doBlast", "", &varra_, [this] { blast(); }, Hint::Thing},

        {&marvy_, "pickMe", &marvy_, "hitCastle", [this] {
             marvy_.settle("marvy2");
             shows("sand3", "start") ? toCastle() : waveComes();
         }},
        {&lusette_, "pickMe", &lusette_, "hitCastle",
         {lusette_.settles("lusette2"), lusette_.acts("builds"), sends("pit", "mark"),
          tells({varra_.says("barbecue"), {&quenby_, "talks", "OK", "yes"}}, quenby_.asks("pickMe"))}},
        {&quenby_, "pickMe", &quenby_, {"quenby2", "hitFire"}, varra_.asks("pickMe")},
        {&varra_, "pickMe", &varra_, {"varra2", "hitFire"}, quenby_.asks("wantSpead")},

        {&quenby_, "wantSpead", "spead", {"pit", &quenby_},
         quenby_.uses("spead", "digs", {sends("pit", "dug"), quenby_.asks("wantStone")})},
        {&quenby_, "wantStone", "stone", "pit", {sends("pit", "stones"), varra_.asks("wantCoal")}, Hint::Thing},
        {&varra_, "wantCoal", "coal", "pit", {sends("pit", "coal"), quenby_.asks("wantLighter")}},
        {&quenby_, "wantLighter", "lighter", {"pit", &quenby_}, quenby_.uses("lighter", "lights", quenby_.asks("wantKabab"))},
        {&quenby_, "wantKabab", "kabab", "pit", [this] { cook(); }},
        {&quenby_, "wantPlate", "plate", {"pit", &quenby_},
         {quenby_.holds("picnic-plate"), quenby_.asks("wantKabab1")}, Hint::None},
        {&quenby_, "wantKabab1", "pit", &quenby_,
         {quenby_.holds("kebab-plate-4"), quenby_.acts("serves", quenby_.asks("pickMe1"))}, Hint::Thing},

        {&quenby_, "pickMe1", &quenby_, {"quenby1", "hitQuenbySand"}, varra_.asks("pickMe1")},
        {&varra_, "pickMe1", &varra_, "hitSandE1",
         {varra_.settles("varra1"),
          tells({quenby_.says("kebab"), {&lusette_, "talks", "AOK", "yes"}},
                {marvy_.acts("normal"), lusette_.asks("wantFriends")})}},
        {&lusette_, "wantFriends", {&lusette_, &marvy_}, {"hitTowel", "hitFriends"}, [this] { sitTogether(); }},

        {&quenby_, "pickMe2", &quenby_, "hitCastle", [this] { buildAgain(); }},
        {&quenby_, "wantBucket", "bucket", {"bucket1", "hitBucket", "hitCastle"}, quenby_.asks("wantSpead1")},
        {&quenby_, "wantSpead1", "spead", {"hitCastle", &quenby_}, [this] { fillBucket(); }},
        {&marvy_, "wantStones", "shells", &marvy_, {marvy_.holds("beach-shells"), marvy_.asks("wantThread")}},
        {&marvy_, "wantThread", "thread", &marvy_,
         {marvy_.holds(""), marvy_.acts("threads"), quenby_.asks("wantBucket1")}, Hint::Thing},
        {&quenby_, "wantBucket1", "bucket1", {"hitHeap", &quenby_},
         quenby_.uses("bucket", "pours", {sends("sand3", "new"), quenby_.acts("builds", quenby_.asks("wantFlag"))})},
        {&quenby_, "wantFlag", "sand2", {"hitHeap", "hitCastle", &quenby_}, [this] { plantFlag(); }},
        {&marvy_, "giveNeck", "hitNeck", &quenby_, [this] { thankForNecklace(); }, Hint::Thing},

        {&quenby_, "wantVarra", {&quenby_, &marvy_}, {"hitTowel", "hitFriends"}, [this] { planGame(); }},
        {&quenby_, "pickMe3", all_, "hitRope", [this] {
             quenby_.settle("quenby4");
             for (Character* who : all_.without(quenby_)) who->settle(who->name() + "3");
             quenby_.ask("wantRope");
         }, Hint::Thing},
        {&quenby_, "wantRope", "rope", {"hitRope", &quenby_},
         {sends("longRope", "lies"), tells({quenby_.says("tug")}, quenby_.expects("startPlay"))}},
        {&quenby_, "startPlay", "", "hitRope", [this] { tugOfWar(); }, Hint::Thing, {}, 0},
        {&lusette_, "wantBaloon", "baloon", &lusette_, [this] { flyAway(); }, Hint::Thing},
        {&quenby_, "wantStone1", "stones", {&quenby_, &lusette_}, [this] { throwStone(); }, Hint::Thing},
        {&lusette_, "throwTube", "hitTube", &lusette_, [this] { floatInRing(); }},
        {&quenby_, "goWater", "", "btnIcon", [this] {
             takeWay([this] { rollTo("sea", [this] { enterSea(); }); });
         }, Hint::Thing},

        {&varra_, "wantShark", "shark", {"hitPool", &varra_}, {varra_.holds("toy-shark"), varra_.expects("goIn")}, Hint::None},
        {&varra_, "goIn", "", &varra_, [this] { sharkComes(); }, Hint::Thing},
    };
    for (Character* who : all_) {
        deeds.push_back({&quenby_, pieceFor(*who), "kababPlate", who, [=, this] { eat(*who); }, Hint::Thing});
        if (who == &lusette_) continue;
        for (const char* ring : {"tube1", "tube2", "tube3"})
            deeds.push_back({who, "wantTube", ring, who, {who->wears("red swim ring"), who->asks("dropInWater")}});
        deeds.push_back({who, "dropInWater", who, "hitPool", [=, this] { jumpIn(*who); }});
    }
    calm = {"throwTube"}; // she is sad until she has it
    picks = {{.thing = "pit", .origin = Stays, .twin = "Dkebab", .keeps = true, .picked = sends("pit", "empty")},
             {.thing = "kababPlate", .origin = StepsOn, .twin = "Dpiece", .keeps = true},
             {.thing = "hitNeck", .origin = Stays, .twin = "Dneck", .keeps = true, .picked = marvy_.holds("")},
             {.thing = "hitTube", .keeps = true}};
    for (const char* thing : {"stone", "plate", "bucket1", "sand2", "shells", "baloon", "stones"})
        picks.push_back({.thing = thing, .early = false});
}

void Step3_Kestova::init() {
    quenby_.wear("pink swimsuit, barefoot, ringlets hair, turquoise garland, no cap, no goggles, no swim ring");
    lusette_.wear("yellow swimsuit, barefoot, garland");
    lusette_.hold("");
    varra_.wear("blue swimsuit, barefoot, no swim ring, no wet");
    marvy_.wear("green swimsuit, barefoot, no swim ring");
    varra_.settle("varra1");
    marvy_.settle("marvy1");
    cue("BEACH");
    after(10, varra_.asks("wantCracker"));
}

// --- Things come out of the bag, and go back into it.

void Step3_Kestova::bring(const std::vector<std::string>& things, const std::string& from) {
    for (const std::string& thing : things) {
        const Ref clip = child(thing);
        const Point home{clip->x, clip->y};
        lay(thing, from);
        fly(thing, home);
    }
}

void Step3_Kestova::putAway(const std::vector<std::string>& things) {
    const Ref bag = child("travelBag");
    for (const std::string& thing : things) fly(thing, {bag->x, bag->y}, [this, thing] { hide(thing); });
}

// --- The party begins

void Step3_Kestova::friendsCome() {
    quenby_.settle("quenby1");
    lusette_.settle("lusette1");
    tell({{{&quenby_, &lusette_}, "comes", "APPEAR"}}, varra_.asks("doBlast"));
}

void Step3_Kestova::blast() {
    varra_.act("blasts", [this] {
        silence("WHISTLE");
        People{&varra_, &marvy_}.hold("");
        show("cracker", "whistle");
        marvy_.act("normal");
        tell({varra_.says("party"), marvy_.says("castle")}, marvy_.asks("pickMe"));
    });
    after(4, marvy_.acts("whistles", "WHISTLE"));
    after(10, tells({{{&quenby_, &lusette_}, "laugh"}}));
}

void Step3_Kestova::toCastle() {
    send("sand3", "small");
    marvy_.act("builds");
    tell({lusette_.says("castle")}, lusette_.asks("pickMe"));
}

// --- The barbecue

void Step3_Kestova::cook() {
    send("pit", "raw");
    People{&quenby_, &varra_}.act("chats", "GOSSIP");
    cue("CLOCK");
    play("clock", [this] {
        for (const char* sound : {"FIRE", "CLOCK"}) silence(sound);
        send("pit", "done");
        tell({{{&quenby_, &varra_}, "laugh"}}, [this] { callTaskUp(quenby_.asks("wantPlate")); });
    });
}

void Step3_Kestova::sitTogether() {
    lusette_.settle("lusette1");
    marvy_.settle("marvy1");
    quenby_.hold("");
    show("kababPlate");
    nextPiece();
}

void Step3_Kestova::nextPiece() { quenby_.ask(pieceFor(hungry_.empty() ? quenby_ : *drawOne(hungry_))); }

void Step3_Kestova::eat(Character& who) {
    if (&who != &quenby_) {
        who.act("eats");
        return nextPiece();
    }
    quenby_.act("eats", [this] {
        hide("kababPlate");
        marvy_.ask("pickMe");
    });
}

// --- The wave, and a new castle

void Step3_Kestova::waveComes() {
    endPicking();
    marvy_.act("builds");
    People{&quenby_, &varra_}.act("chats", "GOSSIP"); // they notice nothing
    after(10, [this] {
        cue("WAVE");
        marvy_.act("seesWave");
        play("water", [this] {
            resumePicking();
            marvy_.act("shocked", [this] { marvyCries(); });
        });
    });
}

void Step3_Kestova::marvyCries() {
    marvy_.act("crying");
    all_.without(marvy_).act("worries");
    after(20, tells({quenby_.says("marvyCries")}, quenby_.asks("pickMe2")));
}

void Step3_Kestova::buildAgain() {
    quenby_.settle("quenby3");
    putAway({"cracker", "whistle"});
    bring({"thread", "sand2"}, "travelBag");
    tell({quenby_.says("castle")}, [this] {
        People{&lusette_, &varra_}.act("looksLeft"); // no sooner than Marvy has stopped crying
        tell({{&marvy_, "talks", "KOK", "yes"}}, quenby_.asks("wantBucket"));
    });
}

void Step3_Kestova::fillBucket() {
    quenby_.act("fills", [this] {
        show("spead");
        bring({"shells"}, "sand3"); // she has found them there
        send("bucket1", "full");
        send("sand3", "heap");
        marvy_.ask("wantStones");
    });
}

void Step3_Kestova::plantFlag() {
    quenby_.act("plants", [this] {
        send("sand3", "flag");
        marvy_.hold("shell-necklace");
        tell({{{&quenby_, &marvy_}, "laugh"}}, marvy_.asks("giveNeck"));
    });
}

void Step3_Kestova::thankForNecklace() {
    quenby_.wear("shells");
    tell({quenby_.says("heart"), {&marvy_, "talks", "KMOSTWELCOME", "heart"}, {{&quenby_, &marvy_}, "laugh"}},
         quenby_.asks("wantVarra"));
}

// --- Two against two

void Step3_Kestova::planGame() {
    quenby_.settle("quenby1");
    marvy_.settle("marvy1");
    putAway({"bucket", "spead", "lighter"});
    send("pit", "covered", [this] { hide("pit"); });
    send("ropePlace", "drawn");
    bring({"rope", "baloon", "stones"}, "travelBag");
    tell({varra_.says("play"), lusette_.says("teams"), {&quenby_, "talks", "OK", "yes"}}, quenby_.asks("pickMe3"));
}

void Step3_Kestova::tugOfWar() {
    send("longRope", "pulls");
    tell({{all_, "pulls"}, {&quenby_, "winks"}},
         {sends("longRope", "away"), tells({{all_, "laugh"}}, lusette_.asks("wantBaloon"))});
}

// --- The balloon is too strong for her.

void Step3_Kestova::flyAway() {
    lusette_.act("flies", lusette_.settles("inAir"));
    People{&varra_, &marvy_}.act("scared");
    tell({{&quenby_, "scared", "SCARE"}, {&quenby_, "thinks"}, {&quenby_, "snaps"}}, quenby_.asks("wantStone1"));
}

void Step3_Kestova::throwStone() {
    quenby_.act("throws");
    play("pebble", [this] {
        lusette_.act("falls", {lusette_.settles("lusetteSwims"),
                               tells({{all_.without(lusette_), "laugh"}}, lusette_.asks("throwTube"))});
    });
}

void Step3_Kestova::floatInRing() {
    lusette_.settle("lusetteFloats");
    tell({varra_.says("swim"), {&quenby_, "yippee", "YIPPE"}}, [this] { offerWay(quenby_.expects("goWater")); });
}

// --- Into the sea

void Step3_Kestova::enterSea() {
    lusette_.settle("lusette6");
    for (Character* who : onShore_) who->settle(who->name() + "5");
    cue("SWIM");
    nextRing();
}

void Step3_Kestova::nextRing() { drawOne(onShore_)->ask("wantTube"); }

void Step3_Kestova::jumpIn(Character& who) {
    who.wear("no swim ring");
    who.settle(who.name() + "6");
    cue("FALL");
    if (&who == &quenby_) cue("SWIM1");
    onShore_.empty() ? after(20, varra_.asks("wantShark")) : nextRing();
}

void Step3_Kestova::sharkComes() {
    endPicking();
    varra_.hold("");
    varra_.act("dives", [this] {
        varra_.leave();
        show("ring"); // hers
        for (const char* sound : {"SWIM", "SWIM1"}) silence(sound);
        play("fin", [this] { varraComesBack(); });
        after(20, [this] {
            tell({quenby_.says("shark")}, {cues("SCARE"), [this] { all_.without(varra_).act("scared"); }});
        });
    });
}

void Step3_Kestova::varraComesBack() {
    cue("WATER");
    varra_.settle("varra7");
    varra_.wear("wet");
    varra_.hold("toy-shark");
    tell({{&varra_, "comes"}, varra_.says("toy")}, [this] { finale(all_); });
}
