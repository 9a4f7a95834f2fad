#include "episodes/tovrin/Step2_Tovrin.h"

Step2_Tovrin::Step2_Tovrin() : TovrinLevel({.barSteps = 2.5}) {
    const auto jumps = [this] {
        quenby_.act("jumps");
        quenby_.expect("clickBird2");
    };
    const Then hangsHouse = [this] {
        quenby_.use("house11", "hangs", [this] {
            change("bird", "comes", "sits", [this] { quenby_.act("seesBird", quenby_.asks("h_baby1")); });
        });
    };
    const Then looksForApple = [this] {
        boys_.show("normal");
        quenby_.hold("");
        quenby_.ask("h_Dbaby");
    };
    deeds = {
        // --- The first birdhouse: a bird looks at it, and settles in the tree.
        {&quenby_, "h_Dcolor1", "color1", {"house1", &quenby_}, [this] {
             send("house1", "roof");
             quenby_.use("color1", "dabs", [this] { tell({{&quenby_, "laugh"}}, quenby_.asks("h_Dbrush1")); });
         }},
        {&quenby_, "h_Dbrush1", "brush1", {"house1", "color1", &quenby_}, [this] {
             send("house1", "walls");
             quenby_.use("brush1", "paintsHouse", [this] {
                 tell({{&quenby_, "claps", "CLAP"}}, quenby_.asks("h_Dstring1"));
             });
         }},
        {&quenby_, "h_Dstring1", "string1", {"house1", &quenby_}, [this] {
             quenby_.act("ties", [this] {
                 send("house1", "string");
                 tell({{&quenby_, "claps", "CLAP"}, {&quenby_, "thinks", "", "thinkHouse"}}, quenby_.asks("h_baby5"));
             });
         }, Hint::Thing},
        {&quenby_, "h_baby5", &quenby_, {"quenbyAtPost", "hitBaby3"}, quenby_.asks("h_Dhouse1"), Hint::Thing},
        {&quenby_, "h_baby5", "house1", "hitPost", [=, this] {
             grant(quenby_); // her way there counts, too
             comeIn(quenby_, "quenbyAtPost", "", hangsHouse);
         }},
        {&quenby_, "h_Dhouse1", "house1", "hitPost", hangsHouse},
        {&quenby_, "h_baby1", &quenby_, {"hitBaby2", "quenbyByTree"}, [this] {
             quenby_.act("seesBird");
             change("bird", "leaves", "normal", [this] {
                 tell({{&quenby_, "laugh"}, {&quenby_, "thinks", "", "h_Dlantern1"}}, quenby_.asks("h_Dlantern1"));
             });
         }, Hint::Thing},
        {&quenby_, "h_Dlantern1", "lantern1", {"lantern11", "hitLantern"}, [this] { friendsCome(); }},

        // --- Her friends
        {&sennet_, "l_sennet1", guests_, "hitBaby2", [this] { greet(); }, Hint::Thing},
        {&quenby_, "h_baby2", all_, "hitBaby1", [this] { sitDown(); }, Hint::Thing},
        {&sennet_, "l_Dcolor2", "color2", {"house2", &sennet_}, [this] { paint(sennet_, "house2"); }},
        {&renjo_, "a_Dbrush1", "brush2", {"pot11", &renjo_}, [this] { paint(renjo_, "pot11"); }},
        {&pomrey_, "j_Dcolor3", "color3", {"drawing", &pomrey_}, [this] { paint(pomrey_, "drawing"); }},
        {&quenby_, "h_Dpebble1", "pebble1", {"pebble2", "hitPebble"}, quenby_.asks("h_Dbrush2")},
        {&quenby_, "h_Dbrush2", "brush2", {"pebble2", &quenby_}, [this] {
             send("pebble2", "paints");
             send("house2", "painted");
             quenby_.act("paintsPebble", "SPRAY");
             sennet_.ask("l_Dstring2", "normal");
         }},
        {&sennet_, "l_Dstring2", "string2", {"house2", &sennet_}, [this] { tieString(); }},
        {&quenby_, "h_Dhouse2", "house2", {"house21", "hitHouse2", "hitLantern"}, [this] { hangSecondHouse(); }},

        // --- Two change places.
        {&renjo_, "a_renjo1", &renjo_, {"hitRenjo4", "hitBaby2", "renjoBeside"}, sennet_.asks("l_sennet2"), Hint::Thing},
        {&sennet_, "l_sennet2", &sennet_, {"hitSeat2", "seat2", "hitBaby1"}, [this] {
             renjo_.act("comes", "APPEAR", [this] {
                 renjo_.settle("seat3");
                 nextPaper();
             });
         }, Hint::Thing},

        // --- The clues
        {&quenby_, "h_Dclick", "", &quenby_, [this] {
             read("msg1", [this] { // a point for the boys
                 tell({{{&renjo_, &pomrey_, &quenby_, &sennet_}, "thinks", "", "a_Dpalette"},
                       {&renjo_, "snaps"},
                       {&renjo_, "laugh"}},
                      renjo_.asks("a_Dpalette"));
             });
         }, Hint::Thing},
        {&renjo_, "a_Dpalette", "palette3", &renjo_, [this] { showPalette(); }, Hint::Thing},
        {&quenby_, "h_Dclick1", "", &quenby_, [this] {
             read("msg2", [this] { // a point for the girls
                 boys_.show("sad");
                 tell({{girls_, "laugh"}, {&quenby_, "highFives"}}, quenby_.asks("h_baby3"));
             });
         }, Hint::Thing},
        {&quenby_, "h_baby3", &quenby_, {"hitRenjo4", "hitBaby2", "quenbyByTree"}, looksForApple, Hint::Thing},
        {&quenby_, "h_baby3", "", "apple", [=, this] { comeIn(quenby_, "quenbyByTree", "", looksForApple); }},
        {&quenby_, "h_Dbaby", "", &quenby_, jumps, Hint::Thing},
        {&quenby_, "h_Dbaby", "", "apple", jumps},
        {&quenby_, "clickBird2", "", {"bird", "apple"}, [this] {
             cue("FLY");
             send("bird", "plucks", [this] {
                 change("bird", "returns", "normal");
                 quenby_.hold("apple");
                 tell({{&quenby_, "takes"}, {&quenby_, "yeah", "TALK"}}, quenby_.asks("h_baby4"));
             });
         }, Hint::Thing},
        {&quenby_, "h_baby4", &quenby_, {"quenbyAtTable", "hitBaby1"}, [this] { showApple(); }, Hint::Thing},
        {&quenby_, "h_Dpaper1", "paper", &quenby_, [this] {
             quenby_.hold("clue-note");
             nextClue();
         }},
        {&quenby_, "h_Dclick2", "", &quenby_, [this] {
             read("msg3", [this] { tell({{&quenby_, "talks", "TALK", "l_Dpot1"}}, sennet_.asks("l_Dpot1")); });
         }, Hint::Thing},
        {&sennet_, "l_Dpot1", "pot1", &sennet_, [this] { winPot(); }},
    };
    // Who has got a glass, or a paper, holds it until all have one.
    for (Character* who : all_) {
        const Then hasGlass = {who->holds("glass-full"), [this] { nextDrink(); }};
        deeds.push_back({who, "glass", "glass", who, hasGlass});
        deeds.push_back({who, "glass", "glass", "hitTable", hasGlass, Hint::None}); // from which she takes it
        deeds.push_back({who, "paper", "paper", who, [=, this] {
                             who->hold("clue-note");
                             nextPaper();
                         }});
    }
    takeOnlyForWish({"glass"}, StepsOn);
    takeOnlyForWish({"paper"}, Stays);
    takeOnlyForWish({"color1", "string1", "house1", "lantern1", "pebble1", "house2", "palette3", "pot1"});
    // These can be taken at any time, until the birdhouse has its string: then they lie there only to be put away.
    const std::pair<const char*, const char*> tools[] = {
        {"brush1", "house1"}, {"color2", "house2"}, {"brush2", "house2"}, {"color3", "house2"}, {"string2", "house2"}};
    for (const auto& [thing, house] : tools)
        picks.push_back({.thing = thing, .when = [=, this] { return !shows(house, "string"); }});
}

void Step2_Tovrin::init() {
    quenby_.wear("blue dress, pink bow, necklace, flower earrings");
    cue("NATURE");
    quenby_.settle("quenbyAtTable");
    after(6, quenby_.asks("h_Dcolor1"));
}

// --- Sennet, Renjo and Pomrey come in at the gate.

void Step2_Tovrin::friendsCome() {
    quenby_.act("superb", "SUPERB", [this] {
        open("gate");
        guests_.settle("*ByGate");
        tell({{guests_, "comes", "APPEAR"}}, [this] {
            shut("gate");
            sennet_.ask("l_sennet1");
        });
    });
}

void Step2_Tovrin::greet() {
    guests_.settle("*ByTree");
    tell({{&sennet_, "greets"}, {boys_, "greets"}, {&quenby_, "greets"}}, [this] {
        send("bird", "sings");
        cue("BIRDSING");
        tell({{all_, "laugh"}, sennet_.says("niceHouse"), {&quenby_, "thanks", "THANX"}, {all_, "laugh"}}, [this] {
            send("bird", "normal");
            quenby_.ask("h_baby2");
        });
    });
}

// --- All paint, each something else. They go on until Sennet's birdhouse has its string.

void Step2_Tovrin::sitDown() {
    quenby_.settle("quenbyAtTable");
    renjo_.settle("seat2");
    sennet_.settle("seat3");
    pomrey_.settle("pomreyAtTable");
    clear({"color1", "brush1"});
    show("house2", "pot11", "drawing", "color2", "color3", "brush2", "pebble1", "string2");
    sennet_.ask("l_Dcolor2");
}

void Step2_Tovrin::paint(Character& who, const std::string& what) {
    send(what, "paints");
    who.act("paints", "SPRAY");
    paintings_.empty() ? quenby_.ask("h_Dpebble1") : drawOne(paintings_)();
}

void Step2_Tovrin::tieString() {
    sennet_.act("ties", [this] {
        send("house2", "string");
        for (const char* work : {"pot11", "drawing"}) send(work, "done");
        all_.without(sennet_).show("normal");
        show("color2", "brush2", "color3", "string2");
        tell({{&sennet_, "laugh"}, sennet_.says("myHouse"), {&quenby_, "wow", "WOW"}, {&sennet_, "thanks", "THANXL"},
              {all_, "claps", "CLAP1"}},
             quenby_.asks("h_Dhouse2"));
    });
}

// Off the stage, where it is seen going.
void Step2_Tovrin::clear(const std::vector<std::string>& things) {
    for (const std::string& thing : things) fly(thing, {child(thing)->x, 540});
}

void Step2_Tovrin::hangSecondHouse() {
    clear({"color2", "brush2", "color3", "string2"});
    fly("pebble2", {104, 374});
    fly("pot11", {758, 430});
    fly("drawing", {718, 316}); // on the tree
    show("glass");
    nextDrink();
}

// --- A drink, then a game

void Step2_Tovrin::nextDrink() {
    if (!thirsty_.empty()) return drawOne(thirsty_)->ask("glass");
    hide("glass");
    all_.hold("");
    tell({{all_, "drinks"}}, [this] {
        show("emptyGlasses");
        tell({sennet_.says("yummy"), {&quenby_, "thanks", "THANX"}, {all_, "laugh"}, quenby_.says("letsPlay"),
              {{&sennet_, &pomrey_}, "agrees"}, {&renjo_, "agrees"}, {&quenby_, "agrees"}},
             renjo_.asks("a_renjo1"));
    });
}

void Step2_Tovrin::nextPaper() {
    hide("emptyGlasses");
    show("paper");
    if (!players_.empty()) return drawOne(players_)->ask("paper");
    hide("pot11"); // it can be taken now
    show("palette3", "pot1");
    nextClue();
}

// --- The clues: two in any order, and the last one decides.

void Step2_Tovrin::nextClue() { quenby_.ask(clues_.empty() ? "h_Dclick2" : drawOne(clues_)); }

// The page stays a little longer, and tells the answer.
void Step2_Tovrin::read(const std::string& clue, Then then) {
    send("msg_box", clue);
    tell({{all_, "reads", "TALK"}}, std::move(then));
}

void Step2_Tovrin::showPalette() {
    girls_.show("sad");
    pomrey_.show("laugh");
    renjo_.hold("palette");
    tell({{&renjo_, "showsPalette", "PALATTEA"}, {&quenby_, "forgets"}, quenby_.says("a_Dpalette"), {all_, "laugh"}}, [this] {
        show("paletteTable");
        renjo_.hold("clue-note");
        nextClue();
    });
}

void Step2_Tovrin::showApple() {
    quenby_.hold("");
    boys_.show("sad");
    sennet_.act("laugh");
    quenby_.act("showsApple", "APPLE", [this] {
        boys_.show("normal");
        show("appleTable");
        tell({{girls_, "claps", "CLAP1"}, {&renjo_, "talks", "GOODA"}, {&quenby_, "thanks", "THANX"}},
             quenby_.asks("h_Dpaper1"));
    });
}

void Step2_Tovrin::winPot() {
    all_.hold("");
    boys_.show("sad");
    sennet_.act("showsPot", "POTL", [this] {
        show("potTable");
        tell({{girls_, "cheers", "HURRAY"}, quenby_.says("weWon"), {boys_, "congratulates"}}, [this] { finale(all_); });
    });
}
