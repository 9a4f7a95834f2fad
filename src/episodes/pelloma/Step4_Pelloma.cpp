#include "episodes/pelloma/Step4_Pelloma.h"

Step4_Pelloma::Step4_Pelloma() : PellomaLevel({.barSteps = 1.9}) {
    const Then next = [this] { nextDessert(); };
    deeds = {
        // Photos
        {&quenby_, "h_cat", "", "cat", [this] { catIsDown(); }},
        {&mom_, "h_camera", "camera", &mom_, {mom_.holds("camera"), mom_.asks("h_mom1")}},
        {&mom_, "h_mom1", "", {&mom_, &quenby_},
         {quenby_.acts("poses"), mom_.acts("clicks", {quenby_.acts("normal"), mom_.asks("h_teddy")})}},
        {&mom_, "h_teddy", "teddy", &quenby_, [this] { petsJoin(); }},
        {&mom_, "h_mom", "", {"momAt", &quenby_, "cat"}, mom_.acts("clicks", [this] { petsLeave(); })},
        {&mom_, "goodbye", "", {&mom_, "door"}, [this] { momGoes(); }},

        // The friends come
        {&quenby_, "h_cakepop", "cakepop", &quenby_, [this] { ring(); }},
        {&quenby_, "h_quenby", &quenby_, {"atDoor", "door"}, quenby_.asks("h_door")},
        {&quenby_, "h_door", "", "door", [this] { friendsCome(); }},
        {&quenby_, "h_allfrnd", friends_, {"table1", "seat2", "seat3", "seat4", "seat1"}, [this] { sitDown(); }},
        {&quenby_, "h_quenby1", &quenby_, {"seat1", "table1"},
         tells({{&quenby_, "talks", "TALK", "h_cakepop"}}, pirra_.asks("h_cakepop"))},

        // Something sweet
        {&pirra_, "h_cakepop", "cakepop", &pirra_, {pirra_.acts("eatsPop", "LOLLY"), next}},
        {&quenby_, "h_pcookies", "pcookies", &quenby_, {quenby_.acts("eatsCookie", "COOKIEEAT"), next}},
        {&cira_, "h_pcookies", "pcookies", &cira_, {cira_.acts("eatsCookie", "COOKIEEAT"), next}},
        {&sennet_, "h_cakepop", "cakepop", &sennet_, {sennet_.acts("eatsPop"), next}},

        {&quenby_, "h_juicetray", "juicetray", {"tray", "table1"}, [this] { startGame(); }},

        // Music, and tea
        {&quenby_, "h_radio", "", "radio", [this] { dance(); }},
        {&quenby_, "h_teapot", "", "teapot",
         {quenby_.acts("pours"), changes("teapot", "pours", "c4", {quenby_.acts("normal"), [this] { nextTea(); }})}},

        // Presents, and a last photo
        {&quenby_, "h_princessbag", "princessbag", {"princessbag1", "table1"}, [this] { nextPresent(); }},
        {&mom_, "h_mom2", "", {&mom_, &quenby_, &pirra_, &sennet_, &cira_}, mom_.acts("clicks", [this] {
             send("wands", "all");
             finale({&quenby_, &pirra_, &sennet_, &cira_, &mom_});
         })},
    };
    for (const Taste& taste : game_) deeds.push_back({taste.offers, taste.wish, taste.juice, taste.drinks, [this] { drink(); }});
    for (Character* who : all_) {
        deeds.push_back({who, "h_fold", "bfold", who, {who->wears("purple blindfold"), [this] { offerJuice(); }}});
        deeds.push_back({who, "h_tea", "teapot", who,
                         {who->acts("drinksTea", "TEADRINK"), [this] { after(16, [this] { nextTea(); }); }}});
    }
    for (Character* who : friends_) {
        const std::string cup = "cup-" + who->name();
        deeds.push_back({&quenby_, "h_" + cup, "princessbag1", {cup, who},
                         {sends(cup, "gift"), [this] { nextPresent(); }}});
    }
    picks = {
        {.thing = "cakepop", .origin = StepsOn},
        {.thing = "pcookies", .origin = StepsOn},
        {.thing = "teapot", .origin = StepsOn, .twin = "Dtea", .early = false},
        {.thing = "princessbag1", .origin = StepsOn},
    };
}

void Step4_Pelloma::init() {
    quenby_.wear("turquoise gown, tiara, flower earrings, necklace, pink gloves, orange shoes");
    pirra_.wear("purple gown");
    sennet_.wear("yellow gown");
    cira_.wear("green gown");
    quenby_.settle("seat1");
    mom_.settle("momAt");
    send("cat", "jumps", {sends("cat", "onTable"), tells({{&quenby_, "scolds", "", "naughty"}}, quenby_.asks("h_cat"))});
}

// --- Mom takes photos

void Step4_Pelloma::catIsDown() {
    send("cat", "inArms");
    quenby_.act("lifts", [this] {
        change("cat", "down", "normal", [this] { meow("cat"); });
        tell({{&mom_, "talks", "MOMTALK", "love"}}, mom_.asks("h_camera"));
    });
}

void Step4_Pelloma::petsJoin() {
    quenby_.act("withTeddy");
    change("cat", "jumps", "onTable");
    change("dog", "jumps", "none", {appears("dogOnChair"), mom_.asks("h_mom")});
}

void Step4_Pelloma::petsLeave() {
    show("teddy");
    hide("dogOnChair");
    send("dog", "normal");
    change("cat", "down", "normal");
    tell({{&quenby_, "talks", "TALK", "friends"}, {&mom_, "talks", "MOMTALK", "h_door"}}, mom_.asks("goodbye"));
}

void Step4_Pelloma::momGoes() {
    cue("CLICK");
    for (const char* pet : {"dog", "cat"}) send(pet, "runs", [=, this] { hide(pet); });
    goOut(mom_, "door", quenby_.asks("h_cakepop"));
}

// --- The friends come

void Step4_Pelloma::ring() {
    quenby_.act("eatsPop", "LOLLY");
    after(17, sends("bell", "rings"));
    after(75, quenby_.asks("h_quenby", "normal")); // it rings for the second time
}

void Step4_Pelloma::friendsCome() {
    send("bell", "still");
    open("door");
    pirra_.settle("atDoor1");
    sennet_.settle("atDoor2");
    cira_.settle("atDoor3");
    quenby_.settle("byDoor"); // she makes room
    quenby_.act("comes", tells({{all_, "greets"}}, quenby_.asks("h_allfrnd")));
}

void Step4_Pelloma::sitDown() {
    pirra_.settle("seat2");
    sennet_.settle("seat3");
    cira_.settle("seat4");
    send("wands", "all");
    quenby_.act("goes", [this] {
        quenby_.settle("atDoor");
        shut("door");
        quenby_.ask("h_quenby1");
    });
}

// --- Something sweet for everybody, in any order

void Step4_Pelloma::nextDessert() {
    if (hungry_.empty()) // all eat on until the last one has finished
        return after(40, {[this] { friends_.show("normal"); },
                          tells({{&quenby_, "talks", "TALK", "h_juicetray"}}, quenby_.asks("h_juicetray"))});
    Character* who = drawOne(hungry_);
    who->ask(who == &sennet_ ? "h_cakepop" : "h_pcookies");
}

// --- Who is blindfolded guesses the juice

void Step4_Pelloma::startGame() {
    show("tray", "bfold");
    for (const Taste& taste : game_) show(taste.juice);
    tell({{&quenby_, "talks", "TALK", "h_fold"}, {friends_, "agrees", "GIRLOK"}, {&quenby_, "talks", "TALK", "pirra"}},
         [this] { nextPlayer(); });
}

void Step4_Pelloma::nextPlayer() {
    if (guessed_ < game_.size()) return game_[guessed_].drinks->ask("h_fold");
    hide("tray", "bfold");
    for (const Taste& taste : game_) hide(taste.juice);
    tell({{&quenby_, "cheers", "YIPEE"}, {&quenby_, "talks", "TALK", "h_radio"}}, quenby_.asks("h_radio"));
}

void Step4_Pelloma::offerJuice() { game_[guessed_].offers->ask(game_[guessed_].wish); }

void Step4_Pelloma::drink() {
    const Taste& taste = game_[guessed_++];
    taste.drinks->act(taste.juice, [&taste, this] {
        taste.drinks->hold("empty-glass");
        guess(taste);
    });
}

void Step4_Pelloma::guess(const Taste& taste) {
    const People others = all_.without(*taste.drinks);
    std::vector<Line> lines{taste.drinks->says(taste.names)};
    if (taste.isRight)
        lines.insert(lines.end(), {{others, "agrees", "GIRLOK"}, {others, "claps", "CLAP"}});
    else
        lines.insert(lines.end(),
                     {taste.deny.empty() ? taste.offers->says(taste.juice)
                                         : Line{taste.deny, "denies", "THUMBDOWN", taste.juice},
                      {taste.drinks, "wonders", taste.drinks->moodSound("tense")},
                      {others, "laugh"}});
    tell(lines, [&taste, this, who = taste.drinks] {
        who->hold("");
        show(taste.juice);
        send(taste.juice, "empty");
        if (guessed_ < game_.size() && game_[guessed_].drinks == who) // and another one
            return tell({game_[guessed_].offers->says(game_[guessed_].wish)}, [this] { offerJuice(); });
        who->act("unties", [this, who] {
            who->wear("no blindfold");
            show("bfold");
            nextPlayer();
        });
    });
}

// --- Music and tea

void Step4_Pelloma::dance() {
    send("radio", "on");
    send("wands", "none");
    tell({{all_, "dances"}}, [this] {
        send("radio", "off");
        send("wands", "all");
        tell({{&quenby_, "talks", "TALK", "h_tea"}}, quenby_.asks("h_teapot"));
    });
}

void Step4_Pelloma::nextTea() {
    if (thirsty_.empty()) return after(18, [this] { endTea(); }); // they drink on, too
    drawOne(thirsty_)->ask("h_tea");
}

void Step4_Pelloma::endTea() {
    all_.show("normal");
    for (const Character* who : all_) show("cup-" + who->name());
    tell({{&pirra_, "talks", "PIRRATALK", "love"},
          {&sennet_, "talks", "SENNETTALK", "party"},
          {&cira_, "talks", "CIRATALK", "home"},
          {&quenby_, "talks", "TALK", "h_princessbag"}},
         quenby_.asks("h_princessbag"));
}

// --- Everybody gets a present

void Step4_Pelloma::nextPresent() {
    for (const Character* who : friends_)
        if (shows("cup-" + who->name(), "empty")) return quenby_.ask("h_cup-" + who->name());
    thank();
}

void Step4_Pelloma::thank() {
    tell({{friends_, "thanks", "FRNDTHANKS"}}, [this] {
        comeIn(mom_, "momAt", "door", tells({{&mom_, "talks", "MOMTALK", "h_mom2"}}, [this] {
                   send("wands", "none"); // they raise them
                   all_.act("raisesWand");
                   mom_.ask("h_mom2");
               }));
    });
}
