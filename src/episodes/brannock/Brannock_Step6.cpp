#include "episodes/brannock/Brannock_Step6.h"

#include <algorithm>

namespace {

constexpr int fairyFliesOn = 14; // once she is out of her box

} // namespace

Brannock_Step6::Brannock_Step6() : BrannockLevel({.seconds = 360, .happyPause = 15}) {
    deeds = {
        // --- Pirra decorates the room.
        {&pirra_, "fr_balloon1", "balloons", "hitLeft", [this] { hang("balloonLeft"); }, Hint::Thing},
        {&pirra_, "fr_balloon2", "balloons", "hitRight", [this] { hang("balloonRight"); }, Hint::Thing},
        {&pirra_, "fr_keepChair2", "chairs", "hitChairs2", [this] {
             send("chairs2", "there");
             placeChairs("fr_keepChair1");
         }, Hint::Thing},
        {&pirra_, "fr_keepChair1", "chairs", "hitChairs1", [this] {
             send("chairs1", "there");
             comeIn({{&aunty_, "rampAunty"}}, tells({{&aunty_, "looks"},
                                                     {&aunty_, "talks", "BEAUTIFULDECOR", "decor"},
                                                     {&pirra_, "talks", "PIRRATHANX", "heart"}},
                                                    pirra_.asks("fr_wannaSeat")));
         }, Hint::Thing},

        // --- Aunty fetches the birthday girl.
        {&aunty_, "fr_wannaGo", &aunty_, "curtain", [this] { serveJuice(); }},

        // --- Everybody walks the ramp.
        {&marvy_, "fr_curtain", &marvy_, "curtain", marvy_.expects("openCurtain"), Hint::Thing},
        {&marvy_, "openCurtain", "", "curtain", [this] { walkRamp({&marvy_, "rampMarvy"}, {{&marvy_, "poses"}}); }, Hint::Thing},
        {&pirra_, "fr_curtain", &pirra_, "curtain", pirra_.expects("openCurtain"), Hint::Thing},
        {&pirra_, "openCurtain", "", "curtain", [this] {
             walkRamp({&pirra_, "rampPirra"}, {{&pirra_, "poses"}, {&pirra_, "kiss", "PIRRAKISS"}, {&pirra_, "kiss", "PIRRAKISS"}});
         }, Hint::Thing},
        {&quenby_, "fr_curtain", {&quenby_, &tobrin_}, "curtain", quenby_.expects("openCurtain"), Hint::Thing},
        {&quenby_, "openCurtain", "", "curtain", [this] {
             comeIn({{&quenby_, "rampQuenby"}, {&tobrin_, "rampTobrin"}},
                    tells({{&quenby_, "poses"}, {&quenby_, "kiss", "KISS"}, {all_, "cheers", "GROUPCHEERS"}},
                          quenby_.asks("fr_chair")));
         }, Hint::Thing},
        {&aunty_, "fr_tessaly", &aunty_, {"besideTessaly", &tessaly_}, aunty_.asks("fr_curtain"), Hint::Thing},
        {&aunty_, "fr_curtain", {&aunty_, &tessaly_}, "curtain", aunty_.expects("openCurtain"), Hint::Thing},
        {&aunty_, "openCurtain", "", "curtain", [this] {
             comeIn({{&aunty_, "rampAunty"}, {&tessaly_, "rampTessaly"}},
                    tells({{&aunty_, "poses"},
                           {&aunty_, "kiss", "AUNTYKISS"},
                           {&aunty_, "kiss", "AUNTYKISS"},
                           {all_.without(aunty_), "cheers", "GROUPCHEERS"},
                           {&aunty_, "talks", "CAKECUTTALK", "cake"}},
                          pirra_.asks("fr_outside")));
         }, Hint::Thing},

        // --- The cake, and a present
        {&pirra_, "fr_outside", &pirra_, {"hitExit", "hitExit2", "curtain"}, [this] { fetchCake(); }},
        {&aunty_, "fr_pickAll", all_, {"cake", "trolley"}, [this] { gather(); }, Hint::Thing},
        {&marvy_, "fr_bomb", "bomb", &marvy_, [this] {
             marvy_.act("popper");
             tessaly_.ask("fr_blowCandle");
         }},
        {&tessaly_, "fr_blowCandle", "", {&tessaly_, "cake"}, [this] { blowCandles(); }},
        {&aunty_, "fr_tessalyCake", "cake", &tessaly_, [this] {
             tessaly_.act("eats");
             aunty_.act("feeds", [this] {
                 tessaly_.act("normal");
                 nextSlice();
             });
         }, Hint::Thing},
        {&aunty_, "fr_auntyCake", "cake", &aunty_, aunty_.acts("eats", [this] {
             all_.show("normal");
             tell({{&quenby_, "thinks", "", "fr_gift"}}, {appears("gift"), quenby_.asks("fr_gift")});
         }), Hint::Thing},
        {&quenby_, "fr_gift", "gift", {&quenby_, &tessaly_}, [this] { giveGift(); }},
        {&tessaly_, "fr_clickMe", "", &tessaly_, [this] {
             hide("inLap");
             all_.act("looksUp");
             cue("MOMLAUGH");
             play("fairy", [this] {
                 play("fairy", fairyFliesOn);
                 finale(all_);
             });
         }},
    };

    // --- Everybody sits where she is put, first as the guests come, then after the ramp.
    for (const auto& [seat, beside] : {std::pair{"seat1", "seat2"}, {"seat2", "seat1"}, {"seat3", "seat4"}, {"seat4", "seat3"}})
        deeds.insert(deeds.end(), {
            {&pirra_, "fr_wannaSeat", {&pirra_, &aunty_}, seat, {aunty_.settles(beside), [this] { marvyComes(); }}},
            {&marvy_, "fr_wannaSeat", &marvy_, seat, [this] { quenbyComes(); }},
            {&quenby_, "fr_wannaSeat", {&quenby_, &tobrin_}, seat,
             {tobrin_.settles("sitTobrin"), tells({{&quenby_, "talks", "WHEREISBIRTHDAYGIRL", "tessaly"},
                                                   {&aunty_, "talks", "IWILLGETHER", "fetch"}},
                                                  aunty_.asks("fr_wannaGo"))}},
            {&aunty_, "fr_wannaSeat2", {&aunty_, &tessaly_}, seat,
             {tessaly_.settles("stroller"), [this] { startRampWalk(); }}},
            {&marvy_, "fr_chair", &marvy_, seat, pirra_.asks("fr_curtain"), Hint::Thing},
            {&pirra_, "fr_chair", &pirra_, seat,
             tells({{&quenby_, "talks", "WILLYOUJOIN", "ramp"}, {&tobrin_, "nods", "TOBRINYES"}}, quenby_.asks("fr_curtain")),
             Hint::Thing},
            {&quenby_, "fr_chair", {&quenby_, &tobrin_}, seat,
             {tobrin_.settles("sitTobrin"), aunty_.expects("fr_tessaly"), tells({aunty_.says("besideTessaly")})}, Hint::Thing}});

    // --- Juice and cake
    for (Character* who : thirsty_) {
        deeds.push_back({who, "fr_juice", "juiceTray", who, [=, this] {
                             who->act("drinks");
                             nextJuice();
                         }});
        deeds.push_back({&aunty_, sliceFor(*who), "cake", who, [=, this] {
                             who->act("eats");
                             nextSlice();
                         }, Hint::Thing});
    }
    for (Character* who : thirsty_) // before her turn
        deeds.push_back({nobody, "fr_juice", "juiceTray", who, [=, this] {
                             std::erase(thirsty_, who);
                             who->act("drinks");
                         }, Hint::None, [=, this] { return std::ranges::count(thirsty_, who) > 0; }, 100});

    picks = {{.thing = "balloons", .origin = StepsOn, .keeps = false},
             {.thing = "chairs", .origin = StepsOn},
             {.thing = "juiceTray", .origin = StepsOn},
             {.thing = "cake", .origin = StepsOn}};
    for (const char* thing : {"bomb", "gift"}) picks.push_back({.thing = thing, .keeps = false});
}

void Brannock_Step6::init() {
    pirra_.settle("start");
    nextBalloon();
}

// --- Pirra decorates the room.

void Brannock_Step6::nextBalloon() {
    if (balloons_.empty()) return placeChairs("fr_keepChair2");
    const std::string wish = drawOne(balloons_);
    send(wish == "fr_balloon1" ? "balloonLeft" : "balloonRight", "wanted");
    pirra_.ask(wish);
}

void Brannock_Step6::hang(const std::string& place) {
    send(place, "hung");
    nextBalloon();
}

void Brannock_Step6::placeChairs(const std::string& wish) {
    send(wish == "fr_keepChair1" ? "chairs1" : "chairs2", "wanted");
    pirra_.ask(wish);
}

// --- The guests come, through the curtain.

void Brannock_Step6::comeIn(const std::vector<Guest>& guests, const Then& then) {
    open("curtain");
    std::vector<Character*> who;
    for (const Guest& guest : guests) {
        guest.who->settle(guest.place);
        who.push_back(guest.who);
    }
    tell({{who, "comes"}}, [=, this] {
        shut("curtain");
        then();
    });
}

void Brannock_Step6::marvyComes() {
    comeIn({{&marvy_, "rampMarvy"}},
           tells({{&marvy_, "waves"}, {{&aunty_, &pirra_}, "waves"}}, marvy_.asks("fr_wannaSeat")));
}

void Brannock_Step6::quenbyComes() {
    comeIn({{&quenby_, "rampQuenby"}, {&tobrin_, "rampTobrin"}},
           tells({{&quenby_, "waves"}, {{&pirra_, &marvy_, &aunty_}, "waves"}}, quenby_.asks("fr_wannaSeat")));
}

// --- Juice, until Aunty comes back with the birthday girl

void Brannock_Step6::serveJuice() {
    show("juiceTray");
    cue("CARDAPPEAR");
    send("juiceTray", "comes", [this] { nextJuice(); });
}

void Brannock_Step6::nextJuice() {
    if (!thirsty_.empty()) return drawOne(thirsty_)->ask("fr_juice");
    after(20, [this] {
        all_.show("normal");
        send("juiceTray", "goes", [this] {
            hide("juiceTray");
            tessalyComes();
        });
    });
}

void Brannock_Step6::tessalyComes() {
    comeIn({{&aunty_, "rampAunty"}, {&tessaly_, "rampTessaly"}},
           tells({{all_, "claps", "GROUPCLAP"}}, aunty_.asks("fr_wannaSeat2")));
}

// --- Everybody walks the ramp.

void Brannock_Step6::startRampWalk() {
    tell({{&quenby_, "thinks"}, {&quenby_, "talks", "WALKTHERAMP", "ramp"}}, [this] {
        cue("MUSIC_RAMPBG");
        tell({{{&marvy_, &pirra_}, "cheers", "GROUPCHEERS"}}, marvy_.asks("fr_curtain"));
    });
}

// All cheer while she poses.
void Brannock_Step6::walkRamp(const Guest& guest, const std::vector<Line>& lines) {
    comeIn({guest}, [=, this] {
        all_.without(*guest.who).show("cheers");
        cue("GROUPCLAP");
        tell(lines, [=, this] {
            all_.show("normal");
            silence("GROUPCLAP");
            guest.who->ask("fr_chair");
        });
    });
}

// --- The cake

void Brannock_Step6::fetchCake() {
    pirra_.settle("tablePirra");
    goOut(pirra_, "", [this] {
        cue("MUSIC_BIRTHDAYBG");
        if (!shows("seat1", "empty") && !shows("seat2", "empty")) { // behind those who step aside
            quenby_.settle("seat3");
            marvy_.settle("seat4");
        }
        tell({{{&aunty_, &tessaly_}, "aside"}}, [this] { // so that there is room for the cake
            aunty_.settle("tableAunty");
            tessaly_.settle("tableTessaly");
            comeIn({{&pirra_, "withTrolley"}}, [this] {
                show("trolley", "cake", "candles", "bomb");
                pirra_.settle("tablePirra");
                pirra_.act("aside", aunty_.expects("fr_pickAll"));
            });
        });
    });
}

void Brannock_Step6::gather() {
    for (const char* chairs : {"chairs1", "chairs2"}) send(chairs, "none");
    for (const Guest& guest : {Guest{&aunty_, "tableAunty"}, {&pirra_, "tablePirra"}, {&tessaly_, "tableTessaly"},
                               {&quenby_, "tableQuenby"}, {&tobrin_, "tableTobrin"}, {&marvy_, "tableMarvy"}})
        guest.who->settle(guest.place);
    marvy_.ask("fr_bomb");
}

void Brannock_Step6::blowCandles() {
    tessaly_.act("blows", [this] {
        send("candles", "out");
        play("greeting"); // out of Marvy's popper
        cue("GROUPCLAP");
        tell({{{&quenby_, &pirra_, &aunty_, &tessaly_, &tobrin_}, "claps", "ALLSAYSHAPPYBIRTHDAY"}}, [this] { cutCake(); });
    });
}

void Brannock_Step6::cutCake() {
    hide("candles");
    marvy_.act("normal");
    tessaly_.act("cuts");
    aunty_.act("cuts", [this] {
        cue("CLAP");
        tell({{all_, "claps", "LAUGHNEWG"}}, [this] {
            silence("CLAP");
            aunty_.expect("fr_tessalyCake");
        });
    });
}

std::string Brannock_Step6::sliceFor(const Character& who) { return "fr_" + who.name() + "Cake"; }

void Brannock_Step6::nextSlice() { aunty_.expect(hungry_.empty() ? "fr_auntyCake" : sliceFor(*drawOne(hungry_))); }

// --- And a present

void Brannock_Step6::giveGift() {
    tell({{&quenby_, "gives", "THISGIFTISFORU", "heart"}}, [this] {
        play("giftSlides", {appears("inLap"), tells({{&tessaly_, "takes", "TESSALYLAUGH"}}, tessaly_.asks("fr_clickMe"))});
    });
}
