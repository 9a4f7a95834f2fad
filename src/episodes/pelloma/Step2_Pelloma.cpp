#include "episodes/pelloma/Step2_Pelloma.h"

namespace {

// What a mouse that rests on them is told.
const std::map<std::string, std::string> names{
    {"sugar", "sugar"},     {"hibbiscus", "hibiscus"}, {"wafer", "wafers"},   {"bread", "bread"},
    {"cakepop", "cakepop"}, {"cupcake", "cupcake"},    {"cookies", "cookies"}};

} // namespace

Step2_Pelloma::Step2_Pelloma() : PellomaLevel({.barSteps = 2.38}) {
    const Then hasBerry = {quenby_.holds("strawberry"), [this] { shut("door"); }, quenby_.asks("h_quenby2")};
    deeds = {
        {&mom_, "h_hibbiscus", "hibbiscus", {"bowl", &mom_}, [this] { makeLeafTea(); }},
        {&quenby_, "h_quenby", &quenby_, {"atPot", "stove", "bowl"},
         tells({{&mom_, "talks", "MOMTALK", "h_sugar"}}, quenby_.asks("h_sugar"))},
        {&quenby_, "h_sugar", "sugar", {"bowl", &quenby_, &mom_}, [this] { sweeten(); }},
        {&quenby_, "h_wafer", "wafer", &quenby_, [this] { eatWafer(); }},
        {&quenby_, "h_wafer", "wafer", "bowl", [this] { eatWafer(); }, Hint::None}, // as flowers and sugar

        // Mom mixes while Quenby looks at the ants
        {&mom_, "h_mom", &mom_, {"mixing", "table"}, mom_.asks("h_spoon")},
        {&mom_, "h_spoon", "spoon", {"mombowl", &mom_}, {[this] { hide("mombowl"); }, mom_.acts("mixes")}},
        {&quenby_, "h_magnifier", "magnifier", {"scube", &quenby_}, [this] { findAnts(); }},
        {&quenby_, "h_ant", "scube", &quenby_, {quenby_.holds("ant"), quenby_.asks("h_quenby1")}},
        {&quenby_, "h_quenby1", &quenby_, {"plant", "byPlant"}, [this] { putAntDown(); }},

        // A strawberry, and a dog
        {&mom_, "h_mom1", &mom_, {"serving", "mixing", "table"},
         tells({{&mom_, "thinks", "", "question"}, {&mom_, "talks", "MOMTALK", "h_berry"}, {&quenby_, "agrees", "YES"}},
               quenby_.asks("h_momquenby"))},
        {&quenby_, "h_momquenby", &quenby_, {"door", "byDoor"}, quenby_.expects("h_door")},
        {&quenby_, "h_door", "", "door", [this] { brammComes(); }},
        {&quenby_, "h_dog", "", &quenby_, [this] { brammLeaves(); }},
        {&quenby_, "h_berry", "strawberry", &quenby_, hasBerry},
        {&quenby_, "h_berry", "strawberry", &mom_, mom_.acts("givesberry", hasBerry), Hint::None},
        {&quenby_, "h_quenby2", &quenby_, {"atPot", "stove", "bowl"}, [this] { askMom(); }},
        {&quenby_, "h_pot", "", {&quenby_, "bowl"}, [this] { makeBerryTea(); }},

        // The table is laid
        {&quenby_, "h_quenby3", &quenby_, {"atTable", "table"}, mom_.asks("h_tabletray")},
        {&mom_, "h_tabletray", "tabletray", {"tray", "table"}, {[this] { fly("mombowl", {196, 444}); }, mom_.asks("h_ready")}},
        {&mom_, "h_ready", "", {"bowl", "flame"}, [this] { teaIsReady(); }},
        {&mom_, "h_teapot", "teapot1", {"teapot", "table"}, quenby_.asks("h_sieve")},
        {&quenby_, "h_sieve", "sieve", {"teapot", "table", &quenby_},
         quenby_.acts("sieves", changes("teapot", "sieved", "sieve", mom_.asks("h_asktpot")))},
        {&mom_, "h_asktpot", "", {&mom_, "bowl", "stove"}, [this] { comeIn(mom_, "atStove", "", mom_.asks("h_tpot")); }},
        {&mom_, "h_tpot", "bowl", {"teapot", "table", &mom_}, [this] { pourTea(); }},
        {&mom_, "h_cookie", "traycookies", {&mom_, &quenby_},
         tells({{&mom_, "givescookie"}, {&quenby_, "takes"}, {&quenby_, "thanks", "THANKS", "love"}},
               [this] { finale({&quenby_, &mom_}); })},
    };
    for (const std::string& food : foods_)
        deeds.push_back({&mom_, "h_" + food, food, {"tray", "table", &mom_}, [=, this] { place(food); }});
    picks = {{.thing = "bowl", .keeps = true},
             {.thing = "scube", .origin = StepsOn, .keeps = true},
             {.thing = "traycookies", .origin = StepsOn}};
}

void Step2_Pelloma::init() {
    quenby_.settle("atTable");
    mom_.settle("atStove");
    quenby_.act("spreads");
    cue("BOIL");
    mom_.ask("h_hibbiscus");
}

void Step2_Pelloma::onMove(const PointerEvent& event) {
    Level::onMove(event);
    const auto name = names.find(event.name);
    const bool isTold = name != names.end() && !event.finger && carried().empty() && !inFinale;
    child("tag")->visible = isTold;
    if (!isTold) return;
    const Box box = event.target->box();
    child("tag.word")->text(name->second);
    child("tag")->x = box.x + box.width / 2;
    child("tag")->y = box.y - 16;
}

void Step2_Pelloma::onDown(const PointerEvent& event) {
    Level::onDown(event);
    hide("tag"); // until the mouse moves on
}

// --- Hibiscus, sugar and a wafer

void Step2_Pelloma::makeLeafTea() {
    mom_.act("drops", [this] {
        send("bowl", "leaf");
        send("steam", "rises");
        tell({{&quenby_, "smells"}, {&quenby_, "talks", "TALK", "question"}, {&mom_, "agrees", "MOMTALK", "h_quenby"}},
             {sends("steam", "none"), quenby_.asks("h_quenby")});
    });
}

void Step2_Pelloma::sweeten() {
    quenby_.act("sweetens", {appears("scube"), tells({{{&quenby_, &mom_}, "laugh"}}, quenby_.asks("h_wafer"))});
}

void Step2_Pelloma::eatWafer() {
    tell({{&mom_, "thinks", "", "food"}}, mom_.asks("h_mom"));
    quenby_.act("eats", {sends("scube", "ants"), quenby_.acts("shock", quenby_.asks("h_magnifier"))});
}

// --- The ants. When they are away Mom goes on, whatever she was about

void Step2_Pelloma::findAnts() {
    change("scube", "seen", "ants");
    quenby_.act("looks", tells({{&quenby_, "talks", "TALK", "h_ant"}}, {appears("magnifier"), quenby_.asks("h_ant")}));
}

void Step2_Pelloma::putAntDown() {
    quenby_.hold("");
    if (mom_.isAt("atStove")) { // she makes room
        mom_.hush();
        goOut(mom_, "", mom_.settles("mixing"));
    }
    send("scube", "leaves", [this] { hide("scube"); });
    quenby_.act("putsDown", quenby_.acts("claps", "CLAP", [this] { momRemembers(); }));
}

void Step2_Pelloma::momRemembers() {
    show("mombowl");
    if (carried() != "spoon") show("spoon");
    mom_.act("normal");
    mom_.ask("h_mom1");
}

// --- Bramm

void Step2_Pelloma::brammComes() {
    open("door");
    quenby_.act("waits");
    send("bramm", "comes", [this] {
        send("bramm", "none");
        quenby_.act("scolds", {quenby_.acts("hugsDog"), quenby_.asks("h_dog")});
    });
}

void Step2_Pelloma::brammLeaves() {
    quenby_.act("laugh");
    send("bramm", "leaves", [this] {
        send("bramm", "none");
        quenby_.act("normal");
        show("strawberry");
        quenby_.ask("h_berry");
    });
}

// --- Strawberry tea

void Step2_Pelloma::askMom() {
    tell({{&quenby_, "talks", "TALK", "question"}, {&mom_, "talks", "MOMTALK", "h_pot"}}, quenby_.asks("h_pot"));
}

void Step2_Pelloma::makeBerryTea() {
    quenby_.hold("");
    quenby_.act("drops", [this] {
        send("bowl", "tea");
        tell({{&mom_, "talks", "MOMTALK", "food"}, {&quenby_, "agrees", "YES"}},
             {appears("tabletray", "teapot1", "sieve"), quenby_.asks("h_quenby3")});
    });
}

void Step2_Pelloma::teaIsReady() {
    send("flame", "off");
    tell({{&mom_, "talks", "MOMTALK", "h_ready"}, {&quenby_, "cheers", "YIPEE"}}, mom_.asks("h_teapot"));
}

void Step2_Pelloma::pourTea() {
    mom_.act("brings", "APPEAR", [this] {
        mom_.settle("serving");
        mom_.act("pours", [this] {
            show("bowl", "sieve");
            send("bowl", "empty");
            send("teapot", "bare");
            for (const std::string& food : foods_) show(food);
            tell({{&quenby_, "smells"}, {&mom_, "talks", "MOMTALK", "love"}}, [this] { nextFood(); });
        });
    });
}

// --- The tray is filled in any order

void Step2_Pelloma::nextFood() {
    if (foods_.empty()) return waitForCookie();
    mom_.ask("h_" + drawOne(foods_));
}

void Step2_Pelloma::place(const std::string& food) {
    mom_.act("gives" + food, [=, this] {
        show("tray." + food);
        after(5, [this] { nextFood(); });
    });
}

void Step2_Pelloma::waitForCookie() {
    tell({{&quenby_, "licks"}, {&quenby_, "reaches"}, {&mom_, "talks", "MOMTALK", "h_cookie"}}, [this] {
        quenby_.act("sobbing"); // until she gets one
        hide("tray.cookies");
        show("traycookies");
        mom_.ask("h_cookie");
    });
}
