#include "episodes/pelloma/Step4_Pelloma.h"

Step4_Pelloma::Step4_Pelloma() : PellomaLevel({.barSteps = 2}) {
    const auto eats = [this](Character& who, const std::string& look) {
        return [this, &who, look] {
            who.act(look);
            after(6, [this] { nextDessert(); });
        };
    };
    const auto fold = [this](Character& who, const std::string& next, Character& offers) {
        return [=, this, &who, &offers] { blindfold(who, next, offers); };
    };
    deeds = {
        // Photos
        {&quenby_, "h_cat", "", "catOnTable", [this] { catIsDown(); }},
        {&mom_, "h_camera", "camera", &mom_, [this] {
             mom_.hold("camera");
             mom_.ask("h_mom1");
         }},
        {&mom_, "h_mom1", "", &mom_, [this] { tell({{&quenby_, "poses"}, {&mom_, "clicks"}}, mom_.asks("h_teddy")); }},
        {&mom_, "h_teddy", "teddy", &quenby_, [this] {
             quenby_.hold("teddy");
             mom_.ask("h_mom");
         }},
        {&mom_, "h_mom", "", &mom_, [this] { takePhotos(); }},
        {&mom_, "goodbye", "", "btnIcon", [this] {
             hide("btnIcon");
             send("dog", "goes");
             mom_.act("goes", "APPEAR", [this] {
                 mom_.leave();
                 quenby_.ask("h_cakepop");
             });
         }},

        // The friends come
        {&quenby_, "h_cakepop", "cakepop", &quenby_, [this] { ring(); }, {}, [this] { return !pirra_.isHere(); }},
        {&quenby_, "h_quenby", &quenby_, "byDoor", quenby_.asks("h_door")},
        {&quenby_, "h_door", "", "door", [this] { friendsCome(); }},
        {&quenby_, "h_allfrnd", friends_, "table1", [this] {
             send("door", "shut");
             cue("DOORCLOSE");
             pirra_.settle("seat2");
             sennet_.settle("seat3");
             cira_.settle("seat4");
             quenby_.ask("h_quenby1");
         }},
        {&quenby_, "h_quenby1", &quenby_, "seat1",
         [this] { tell({{&quenby_, "talks", "TALK", "h_cakepop"}}, pirra_.asks("h_cakepop")); }},

        // Something sweet
        {&pirra_, "h_cakepop", "cakepop", &pirra_, eats(pirra_, "eatsPop")},
        {&quenby_, "h_pcookies", "pcookies", &quenby_, eats(quenby_, "eatsCookie")},
        {&cira_, "h_pcookies", "pcookies", &cira_, eats(cira_, "eatsCookie")},
        {&sennet_, "h_cakepop", "cakepop", &sennet_, eats(sennet_, "eatsPop")},

        // Which juice is it?
        {&quenby_, "h_juicetray", "juicetray", "placejuicetray", [this] { startGame(); }},
        {&pirra_, "h_fold", "bfold", &pirra_, fold(pirra_, "h_milk", quenby_)},
        {&quenby_, "h_milk", "milk", &pirra_, [this] {
             guess(pirra_, "lemon", false, [this] { takeFoldOff(pirra_, sennet_.asks("h_fold")); });
         }},
        {&sennet_, "h_fold", "bfold", &sennet_, fold(sennet_, "h_apple", quenby_)},
        {&quenby_, "h_apple", "applejuice", &sennet_, [this] { guess(sennet_, "apple", true, quenby_.asks("h_orange")); }},
        {&quenby_, "h_orange", "orangejuice", &sennet_, [this] {
             guess(sennet_, "strawberry", false, [this] { takeFoldOff(sennet_, cira_.asks("h_fold")); });
         }},
        {&cira_, "h_fold", "bfold", &cira_, fold(cira_, "h_strawberry", quenby_)},
        {&quenby_, "h_strawberry", "berryjuice", &cira_, [this] {
             guess(cira_, "orange", false, [this] { takeFoldOff(cira_, quenby_.asks("h_fold")); });
         }},
        {&quenby_, "h_fold", "bfold", &quenby_, fold(quenby_, "h_cranberry", sennet_)},
        {&sennet_, "h_cranberry", "cranberryjuice", &quenby_, [this] { guess(quenby_, "cherries", true, cira_.asks("h_pine")); }},
        {&cira_, "h_pine", "pinejuice", &quenby_, [this] {
             guess(quenby_, "pineapple", true, [this] {
                 takeFoldOff(quenby_, [this] { tell({{&quenby_, "cheers", "YIPEE"}}, quenby_.asks("h_radio")); });
             });
         }},

        // A dance, and tea
        {&quenby_, "h_radio", "", "radio", [this] { dance(); }},
        {&quenby_, "h_teapot", "", "teapot", [this] {
             cue("POUR");
             send("teapot", "pours", [this] {
                 silence("POUR");
                 send("teapot", "set");
                 nextTea();
             });
         }},

        // Presents, and a last photo
        {&quenby_, "h_princessbag", "princessbag", "placebag", [this] {
             show("princessbag1");
             quenby_.ask("h_cup");
         }},
        {&mom_, "h_mom2", "", &mom_, [this] { mom_.act("clicks", [this] { finale({&quenby_, &pirra_, &sennet_, &cira_, &mom_}); }); }},
    };
    for (Character* who : all_)
        deeds.push_back({who, "h_tea", "teapot", who, [this, who] {
                             who->act("drinksTea");
                             after(21, [this] { nextTea(); });
                         }});
    for (const std::string number : {"1", "2", "3"})
        deeds.push_back({&quenby_, "h_cup", "princessbag1", "placecup" + number, [=, this] {
                             show("cup" + number);
                             ++presents_ == 3 ? thank() : quenby_.ask("h_cup");
                         }, {}, [=, this] { return !child("cup" + number)->visible; }});
    picks = {
        {.thing = "cakepop", .origin = StepsOn},
        {.thing = "pcookies", .origin = Stays},
        {.thing = "bfold", .keeps = true},
        {.thing = "teapot", .origin = Stays, .twin = "Dtea", .keeps = true},
        {.thing = "princessbag1", .origin = StepsOn, .keeps = true},
    };
}

void Step4_Pelloma::init() {
    quenby_.wear("turquoise gown, tiara, pink gloves, orange shoes");
    pirra_.wear("purple gown");
    sennet_.wear("yellow gown");
    cira_.wear("green gown");
    quenby_.settle("seat1");
    mom_.settle("momAt");
    cue("JUMP");
    send("catOnTable", "jumps", [this] {
        send("catOnTable", "normal");
        tell({{&quenby_, "scolds", "TALK"}}, quenby_.asks("h_cat"));
    });
}

// --- Mom takes photos

void Step4_Pelloma::catIsDown() {
    cue("CAT");
    send("catOnTable", "down", [this] {
        send("catOnTable", "none");
        tell({{&mom_, "talks", "MOMTALK", "love"}}, mom_.asks("h_camera"));
    });
}

void Step4_Pelloma::takePhotos() {
    mom_.act("clicks", [this] {
        quenby_.hold("");
        show("teddy");
        tell({{&quenby_, "talks", "TALK", "friends"}, {&mom_, "talks", "MOMTALK", "h_door"}}, [this] {
            show("btnIcon");
            mom_.expect("goodbye");
        });
    });
}

// --- The friends come

void Step4_Pelloma::ring() {
    quenby_.act("eatsPop", [this] {
        send("bell", "rings");
        cue("BELL");
        quenby_.ask("h_quenby");
    });
}

void Step4_Pelloma::friendsCome() {
    silence("BELL");
    send("bell", "still");
    send("door", "open");
    cue("DOOROPEN");
    pirra_.settle("atDoor1");
    sennet_.settle("atDoor2");
    cira_.settle("atDoor3");
    tell({{&pirra_, "greets", "PIRRAHI"}, {&sennet_, "greets", "SENNETHI"}, {&cira_, "greets", "CIRAHI"}, {&quenby_, "greets", "QUENBYHI"}},
         quenby_.asks("h_allfrnd"));
}

// --- Something sweet for everybody, in any order

void Step4_Pelloma::nextDessert() {
    if (hungry_.empty()) return afterAll(all_, [this] { eatTogether(); });
    Character* who = drawOne(hungry_);
    who->ask(who == &sennet_ ? "h_cakepop" : "h_pcookies");
}

void Step4_Pelloma::eatTogether() {
    tell({{all_, "laugh"}, {&quenby_, "talks", "TALK", "h_juicetray"}}, quenby_.asks("h_juicetray"));
}

// --- Who is blindfolded guesses the juice

void Step4_Pelloma::startGame() {
    show("tray");
    for (const char* thing : {"camera", "teddy", "cakepop", "pcookies"}) hide(thing);
    for (const char* thing : {"bfold", "milk", "applejuice", "orangejuice", "berryjuice", "cranberryjuice", "pinejuice"}) show(thing);
    tell({{&quenby_, "talks", "TALK", "h_fold"}, {friends_, "agrees", "GIRLOK"}}, pirra_.asks("h_fold"));
}

void Step4_Pelloma::blindfold(Character& who, const std::string& next, Character& offers) {
    who.wear("blindfold");
    offers.ask(next);
}

void Step4_Pelloma::guess(Character& who, const std::string& fruit, bool isRight, Then then) {
    Character& judge = &who == &quenby_ ? cira_ : quenby_;
    who.act("drinks", [=, this, &who, &judge] {
        if (isRight)
            tell({who.says(fruit), {&judge, "claps", "CLAP", "right"}}, then);
        else
            tell({who.says(fruit), {&judge, "talks", "THUMBDOWN", "wrong"}, {all_, "laugh", "LAUGH"}}, then);
    });
}

void Step4_Pelloma::takeFoldOff(Character& who, Then then) {
    who.wear("no blindfold");
    show("bfold");
    then();
}

// --- Music and tea

void Step4_Pelloma::dance() {
    hide("bfold");
    send("radio", "on");
    cue("RADIO");
    for (Character* who : all_) who->act("dances");
    after(70, [this] {
        silence("RADIO");
        send("radio", "off");
        for (Character* who : friends_) who->act("normal");
        tell({{&quenby_, "talks", "TALK", "h_tea"}}, quenby_.asks("h_teapot"));
    });
}

void Step4_Pelloma::nextTea() {
    if (thirsty_.empty()) return afterAll(all_, [this] { endTea(); });
    drawOne(thirsty_)->ask("h_tea");
}

void Step4_Pelloma::endTea() {
    tell({{&pirra_, "talks", "PIRRATALK", "love"},
          {&sennet_, "talks", "SENNETTALK", "party"},
          {&cira_, "talks", "CIRATALK", "home"},
          {&quenby_, "talks", "TALK", "gift"}},
         quenby_.asks("h_princessbag"));
}

// --- Everybody gets a present

void Step4_Pelloma::thank() {
    tell({{friends_, "thanks", "FRNDTHANKS"}}, [this] {
        mom_.settle("momAt");
        mom_.act("talks", "MOMTALK", mom_.asks("h_mom2"));
    });
}
