#include "episodes/brannock/Brannock_Step5.h"

Brannock_Step5::Brannock_Step5() : BrannockLevel({.seconds = 360, .happyPause = 30, .barSteps = 1.4}) {
    deeds = {
        // --- Hair
        {&mom_, "fr_removeHairBow", "hitBow", {"bow", "hitTable", "hitTools"}, mom_.asks("fr_comb"), Hint::Thing},
        {&mom_, "fr_comb", "comb", {"hitHair", &quenby_, &mom_}, [this] { comb(); }},
        {&mom_, "fr_hairCurler", "curler", {"hitHair", &quenby_}, {quenby_.wears("curlers"), mom_.asks("fr_spray")}},
        {&mom_, "fr_spray", "spray", {"hitHair", &quenby_, &mom_},
         mom_.uses("spray", "sprays", {mom_.expects("fr_removeCurler"), tells({mom_.says("curlersOff")})})},
        {&mom_, "fr_removeCurler", "hitHair", {"curler", "hitTable", "hitTools"}, mom_.asks("fr_clickMe"), Hint::Thing},
        {&mom_, "fr_clickMe", "", {"hitHair", &quenby_, &mom_},
         mom_.acts("sets", {quenby_.wears("ringlets hair"), mom_.asks("fr_brooch")}), Hint::Thing},
        {&mom_, "fr_brooch", "brooch", {"hitHair", &quenby_}, [this] { pinBrooch(); }},

        // --- Jewels. The first earrings do not match.
        {&mom_, "fr_box", "", "box", [this] {
             send("box", "open");
             bringStrip({"earRing1", "earRing2", "necklace"}, quenby_.asks("fr_earRing1"));
         }, Hint::None, {}, 0},
        {&quenby_, "fr_earRing1", "earRing1", &quenby_,
         {quenby_.wears("green earrings"),
          tells({{&mom_, "talks", "PICKEARRINGS", "fr_earRing2"}}, quenby_.asks("fr_earRing2"))}},
        {&quenby_, "fr_earRing2", "earRing2", &quenby_, [this] {
             quenby_.wear("flower earrings");
             show("earRing1");
             tell({{&mom_, "thumb"}, {&quenby_, "claps", "CLAP"}, {&mom_, "thinks"}}, mom_.asks("fr_necklace"));
         }},
        {&mom_, "fr_necklace", "necklace", &quenby_, [this] { wearNecklace(); }},

        // --- At the wardrobe
        {&quenby_, "openWardrobe", "", "wardrobe", [this] {
             show("gloves", "socks", "shoes", "umbrella");
             open("wardrobe");
             quenby_.ask("fr_pickBoth");
         }, Hint::Thing},
        {&quenby_, "fr_pickBoth", {&quenby_, &mom_}, {"standing", "hitStanding", "wardrobe"},
         {mom_.settles("momStands"), quenby_.asks("fr_gloves")}},
        {&quenby_, "fr_gloves", "gloves", &quenby_, {quenby_.wears("pink gloves"), quenby_.acts("shows", mom_.asks("fr_socks"))}},
        {&mom_, "fr_socks", "socks", &quenby_, [this] {
             quenby_.wear("turquoise socks");
             show("slippers");
             quenby_.ask("fr_shoes");
         }},
        {&quenby_, "fr_shoes", "shoes", &quenby_,
         {quenby_.wears("orange shoes"), tells({{&quenby_, "cheers", "HURRAY"},
                                                {&quenby_, "talks", "READYFORPARTY", "party"},
                                                {&mom_, "laugh"}},
                                               quenby_.asks("fr_umbrella"))}},
        {&quenby_, "fr_umbrella", "umbrella", &quenby_, [this] { pose(); }},
        {&mom_, "fetchTobrin", "", &mom_, [this] { bringTobrin(); }, Hint::Thing},
    };
    picks = {{.thing = "hitBow", .origin = Stays, .twin = "Dbow", .picked = quenby_.wears("no bow, loose hair")},
             {.thing = "hitHair", .origin = Stays, .twin = "Dcurlers", .picked = quenby_.wears("wavy hair, no curlers")}};
    for (const char* thing : {"comb", "gloves", "socks", "shoes", "umbrella"})
        picks.push_back({.thing = thing, .early = false, .keeps = false});
    picks.push_back({.thing = "spray", .keeps = false});
}

void Brannock_Step5::init() {
    quenby_.settle("atTable");
    mom_.settle("besideTable");
    mom_.ask("fr_removeHairBow");
}

// --- Hair

void Brannock_Step5::comb() {
    mom_.hold("comb");
    tell({{&mom_, "combs"}, {&mom_, "talks", "DONTMOVE", "still"}, {&quenby_, "nods", "OKMOM"}, {&mom_, "combs"}},
         {quenby_.wears("combed hair"), mom_.holds(""), appears("comb"), mom_.asks("fr_hairCurler")});
}

void Brannock_Step5::pinBrooch() {
    quenby_.wear("brooch");
    send("mirror", "face");
    tell({{&mom_, "thumb"}, {&quenby_, "mirror"}, {&quenby_, "laugh"}}, [this] {
        send("mirror", "empty");
        mom_.ask("fr_box");
    });
}

void Brannock_Step5::wearNecklace() {
    quenby_.wear("necklace");
    hide("earRing1");
    send("box", "shut");
    takeStrip();
    tell({{&quenby_, "wow", "BEAUTIFULNECKLACE", "heart"}},
         {quenby_.expects("openWardrobe"), tells({quenby_.says("wardrobe")})});
}

// --- Like a lady

void Brannock_Step5::pose() {
    quenby_.settle("strolling");
    tell({{&quenby_, "poses"},
          {&quenby_, "winks"},
          {&mom_, "talks", "SOBEAUTIFUL", "heart"},
          {&mom_, "talks", "LETMEBRING", "tobrin"}},
         mom_.expects("fetchTobrin"));
}

void Brannock_Step5::bringTobrin() {
    goOut(mom_, "", [this] {
        comeIn(tobrin_, "tobrin", "");
        comeIn(mom_, "momReturns", "",
               tells({{&tobrin_, "looks", "TOBRINPOSITIVE", "heart"}, {&quenby_, "thanks", "THANKYOU", "heart"}},
                     [this] { finale({&quenby_, &mom_, &tobrin_}); }));
    });
}
