#include "episodes/orvelle/Step3_Orvelle.h"

Step3_Orvelle::Step3_Orvelle() : OrvelleLevel({.patience = 60, .early = false}) {
    deeds = {
        {&quenby_, "h_asktable", {&quenby_, &cira_}, {"quenbyAtTable", "onTable"},
         {cira_.settles("ciraAtTable"),
          tells({cira_.says("decorations"), {&quenby_, "agrees", "OK"}}, cira_.asks("h_askdoor"))}, Hint::Thing},
        {&cira_, "h_askdoor", &cira_, "door", [this] { goInside(); }, Hint::Thing},

        {&quenby_, "h_lighter", "", "lighter", [this] { lightCandle(); }, Hint::Thing},
        {&quenby_, "h_blowcandle", "candle", "hitpumpkin",
         {sends("zoomPumpkin", "lit"), [this] { wishTool({"h_string", "string"}); }}, Hint::Thing},
        {&quenby_, "h_string", "string", "hitpumpkin", [this] { laughAtPumpkin(); }, Hint::Thing},

        {&cira_, "h_chair1", &cira_, {"ciraAtTable", "onTable"}, quenby_.asks("h_lid"), Hint::Thing},
        {&quenby_, "h_lid", "lid", {&quenby_, "pumpkin1"}, [this] { closePumpkin(); }, Hint::Thing},
        {&quenby_, "h_hangpumpkin", "pumpkin1", {"hungPumpkin", "treehit"}, quenby_.asks("h_cake")},
        {&quenby_, "h_cake", "gifts", {&quenby_, "onTable"},
         {quenby_.holds("carries gift-tray"), sends("tools", "leave", cira_.asks("h_tablecloth"))}, Hint::Thing},
        {&cira_, "h_tablecloth", "tablecloth", "hittable",
         {sends("tools", "gone"), sends("cloth1", "askew"), cira_.asks("h_movehand")}, Hint::Thing},
        {&cira_, "h_movehand", "", {&cira_, "hittable"}, [this] { layTable(); }, Hint::Thing},
        {&quenby_, "h_both", "quenbyAtTable", "giftTable",
         {appears("gifts"), tells({cira_.says("candies"), {&quenby_, "agrees", "OK"}}, cira_.asks("h_askdoor"))}, Hint::Thing},

        {&quenby_, "h_swing", &quenby_, {"onSwing", "swing"}, [this] { nextDecoration(); }, Hint::Thing},
        {&quenby_, "h_chair", &quenby_, {"onChair", "chair2"}, quenby_.asks("h_chairdecor"), Hint::Thing},
        {&quenby_, "h_chairdecor", "chairdecor", {"chair2", "chair1"},
         {sends("chair1", "decorated"), sends("chair2", "decorated"),
          quenby_.acts("claps", "CLAP", quenby_.asks("h_askchair"))}, Hint::Thing},
        {&quenby_, "h_askchair", &quenby_, {"quenbyAtTable", "onTable"}, [this] { bringCandies(); }, Hint::Thing},
        {&cira_, "h_chair2", &cira_, {"ciraAtTable", "onTable"},
         {cira_.holds(""), appears("candy"),
          tells({{&cira_, "marvels", "WOW"}}, [this] { finale({&quenby_, &cira_}); })}, Hint::Thing},
    };
    addCut("h_knife", "saw", "cuts", "open", {"h_scoop", "scoop"});
    addCut("h_scoop", "scoop", "scoops", "empty", {"h_pen", "facepen"});
    addCut("h_pen", "facepen", "draws", "drawn", {"h_knife1", "saw"});
    addCut("h_knife1", "saw", "carves", "face", {"h_lighter", "lighter"});
    addDecoration("h_swingdecor", "swingdecor", "swing", sends("swing", "decorated"));
    addDecoration("h_doordecor", "doordecor", "door", appears("door.wreath"));
    addDecoration("h_lamp", "lampdecor", {"lampsPlace", "treehit"}, appears("lights"));
    addDecoration("h_grass", "grassdecor", {"grass", "yard"}, sends("grass1", "stand"));
    for (const char* tool : {"saw", "scoop", "facepen", "string"})
        picks.push_back({.thing = tool, .keeps = true, .picked = [this] { silence("HIGHLIGHT"); }});
    picks.push_back({.thing = "candle", .keeps = true});
    picks.push_back({.thing = "quenbyAtTable", .origin = Stays, .twin = "Dgifts", .keeps = true,
                     .picked = quenby_.holds("")});
}

void Step3_Orvelle::init() {
    dressUp();
    cue("DAY");
    quenby_.settle("quenbyStands");
    cira_.settle("ciraStands");
    quenby_.ask("h_asktable");
}

// Calira fetches something: the first time Quenby carves meanwhile, the second time she decorates.
void Step3_Orvelle::goInside() {
    cira_.settle("ciraAtDoor");
    goOut(cira_, "door", [this] {
        if (carved_) return quenby_.ask("h_swing");
        silence("DAY");
        cue("SWISH");
        go("carving");
        quenby_.settle("quenbyCarves");
        wishTool({"h_knife", "saw"});
    });
}

// --- The pumpkin is carved.

void Step3_Orvelle::wishTool(const Tool& tool) {
    quenby_.ask(tool.wish);
    glow(tool.thing);
    cue("HIGHLIGHT");
}

// The pumpkin is changed by a tool, and looks otherwise then.
void Step3_Orvelle::addCut(const std::string& wish, const std::string& tool, const std::string& changes,
                           const std::string& into, const Tool& next) {
    deeds.push_back({&quenby_, wish, tool, "hitpumpkin", [=, this] {
                         quenby_.show("watches");
                         change("zoomPumpkin", changes, into, {appears(tool), [=, this] { wishTool(next); }});
                     }, Hint::Thing});
}

void Step3_Orvelle::lightCandle() {
    silence("HIGHLIGHT");
    cue("LIGHTER");
    change("lighter", "lit", "out", {quenby_.asks("h_blowcandle"), [this] { carry("candle"); }});
}

void Step3_Orvelle::laughAtPumpkin() {
    change("zoomPumpkin", "ties", "tied", [this] {
        quenby_.act("laugh", [this] {
            carved_ = true;
            go("decorating");
            cue("DAY");
            quenby_.settle("quenbyAtTable");
            bringTrolley();
        });
    });
}

// --- The table

void Step3_Orvelle::bringTrolley() {
    send("trolley", "rolls");
    comeIn(cira_, "ciraWithTrolley", "door", [this] {
        send("trolley", "here");
        show("tablecloth", "swingdecor", "doordecor", "lampdecor", "grassdecor", "chairdecor");
        cira_.settle("ciraBeside");
        cira_.ask("h_chair1");
    });
}

void Step3_Orvelle::closePumpkin() {
    quenby_.act("putsLid");
    change("pumpkin1", "closes", "closed", [this] {
        tell({{&cira_, "talks", "WOW", "lovely"}, {{&quenby_, &cira_}, "laugh"}, cira_.says("tree"),
              {&quenby_, "agrees", "OK"}},
             quenby_.asks("h_hangpumpkin"));
    });
}

void Step3_Orvelle::layTable() {
    cira_.act("smooths");
    change("cloth1", "smooths", "laid", quenby_.asks("h_both"));
}

// --- The garden

void Step3_Orvelle::addDecoration(const std::string& wish, const std::string& thing, const Target& place, Then then) {
    deeds.push_back({&quenby_, wish, thing, place, {then, [this] { nextDecoration(); }}, Hint::Thing});
}

void Step3_Orvelle::nextDecoration() { quenby_.ask(decorations_.empty() ? "h_chair" : drawOne(decorations_)); }

void Step3_Orvelle::bringCandies() {
    comeIn(cira_, "ciraAtDoor", "door", {cira_.holds("candy-bowl"), cira_.asks("h_chair2")});
}
