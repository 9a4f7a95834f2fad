#include <gtest/gtest.h>

#include "SmallLevel.h"
#include "levels/LevelClock.h"

TEST(LevelClock, CountsDownAndStandsAtZero) {
    for (const auto& [seconds, text] : {std::pair{300, "05:00"}, {119, "01:59"}, {9, "00:09"}, {0, "00:00"}})
        EXPECT_EQ(LevelClock(seconds).text(), text);
    LevelClock clock(1);
    for (int tick = 1; tick <= 60; ++tick) EXPECT_EQ(clock.tick(25), tick == 25) << tick;
    EXPECT_EQ(clock.seconds(), 0);
}

class Engine : public SmallLevelTest {
protected:
    // Until a wish that was just asked for can be met.
    void awaitBubble() { tick(10); }
};

TEST_F(Engine, AWishIsMetOnceItsBubbleStands) {
    SmallLevel::tables = [](SmallLevel& level) {
        level.deeds = {{&level.quenby, "teddy", "teddy", &level.quenby, [&] { level.quenby.act("eats", level.quenby.asks("ball")); }},
                       {&level.quenby, "ball", "ball", &level.quenby}};
    };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("teddy"); };
    start();
    press("teddy");
    press("quenby"); // too early
    EXPECT_EQ(points(), 0);
    tick(12); // it has flown back
    EXPECT_TRUE(at("teddy").seen());
    press("teddy");
    EXPECT_EQ(level().carried(), "teddy");
    press("quenby");
    EXPECT_EQ(points(), 100);
    EXPECT_EQ(level().quenby.look(), "eats");
    tick(20);
    EXPECT_FALSE(level().quenby.wants("ball"));
    tick(12);
    EXPECT_EQ(level().quenby.look(), "normal");
    EXPECT_TRUE(level().quenby.wants("ball"));
}

TEST_F(Engine, SeveralStepsFollowOneAnotherAtOnce) {
    SmallLevel::tables = [](SmallLevel& level) {
        level.deeds = {{&level.quenby, "teddy", "teddy", &level.quenby,
                        {level.sends("box", "open"), {}, level.appears("teddy"), level.tells({level.mom.says("door")}),
                         level.quenby.asks("ball")}}};
    };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("teddy"); };
    start();
    awaitBubble();
    press("teddy");
    press("quenby");
    EXPECT_EQ(at("box").label(), "open");
    EXPECT_TRUE(at("teddy").seen());
    EXPECT_EQ(level().mom.look(), "talks");
    EXPECT_TRUE(level().quenby.wants("ball"));
}

TEST_F(Engine, ABubbleCoversNoThing) {
    SmallLevel::story = [](SmallLevel& level) {
        level.quenby.settle("quenby2");
        level.quenby.ask("teddy");
    };
    for (const bool isInTheWay : {false, true}) {
        start();
        if (isInTheWay) at("ball").y = 200;
        tick(10);
        EXPECT_EQ(at("bubble").scaleX, isInTheWay ? -1 : 1);
    }
}

TEST_F(Engine, AHandThatHelpsCoversNeitherFacesNorThings) {
    SmallLevel::tables = [](SmallLevel& level) {
        level.deeds = {{&level.quenby, "ball", "ball", &level.quenby, {}, Hint::Thing}};
    };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("ball"); };
    const Point beside{740, 400}; // the ball
    for (const std::string inTheWay : {"", "Dmom", "teddy"}) {
        start();
        if (inTheWay == "Dmom") at("Dmom").x = beside.x, at("Dmom").y = beside.y + 170; // her head
        if (inTheWay == "teddy") at("teddy").x = beside.x, at("teddy").y = beside.y;
        tick(20);
        EXPECT_TRUE(at("hand1").visible);
        EXPECT_EQ(at("hand1").scaleX, inTheWay.empty() ? 1 : -1) << inTheWay;
    }
}

TEST_F(Engine, AHandHelpsOnceSheIsWorriedButGivesNoRiddleAway) {
    for (const Hint hint : {Hint::Goal, Hint::None}) {
        SmallLevel::tables = [=](SmallLevel& level) {
            level.deeds = {{&level.quenby, "teddy", "teddy", &level.quenby, {}, hint}};
        };
        SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("teddy"); };
        start();
        tick(100);
        EXPECT_FALSE(at("hand1").visible);
        tick(40);
        EXPECT_EQ(level().quenby.look(), "tense");
        EXPECT_EQ(at("hand1").visible, hint == Hint::Goal);
    }
}

TEST_F(Engine, WhoHasItInHandAndDoesNotSeeWhomItIsForIsShown) {
    SmallLevel::tables = [](SmallLevel& level) { level.deeds = {{&level.quenby, "teddy", "teddy", &level.quenby}}; };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("teddy"); };
    start();
    awaitBubble();
    press("teddy");
    tick(100);
    EXPECT_FALSE(at("hand1").visible);
    tick(60);
    EXPECT_TRUE(at("hand1").visible);
}

TEST_F(Engine, WhoTapsThePointingHandMeansWhatItPointsAt) {
    SmallLevel::tables = [](SmallLevel& level) {
        level.deeds = {{&level.quenby, "ball", "ball", "door", {}, Hint::Thing}};
    };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("ball"); };
    start();
    awaitBubble();
    for (const char* goal : {"ball", "door"}) {
        const Box hand = at("hand1").box(), box = at(goal).box();
        const Point wrist{at("hand1").scaleX > 0 ? hand.x + hand.width - 4 : hand.x + 4,
                          at("hand1").scaleY > 0 ? hand.y + hand.height - 4 : hand.y + 4};
        EXPECT_FALSE(box.holds(wrist)) << goal;
        press(wrist);
        EXPECT_EQ(level().carried(), goal == std::string("ball") ? "ball" : "");
        tick(12);
    }
    EXPECT_EQ(points(), 100);
}

TEST_F(Engine, AWishThatComesAgainHasANewPicture) { // which may tell of somebody else
    start();
    Ref before;
    for (int i = 0; i < 2; ++i) {
        level().quenby.ask("door");
        awaitBubble();
        const Ref picture(at("bubble.hint").children().front());
        EXPECT_NE(picture, before);
        before = picture;
    }
}

TEST_F(Engine, ABubbleStandsOverWhoWishesAndNotOverHerNeighbour) {
    SmallLevel::story = [](SmallLevel& level) {
        level.quenby.settle("quenby");
        level.mom.settle("mom");
        level.quenby.ask("teddy");
    };
    start();
    at("mom").x = at("quenby").x + 110;
    tick(10);
    const double centre = at("bubble").x + 64 * at("bubble").scaleX;
    EXPECT_LT(std::abs(at("quenby").x - centre), std::abs(at("mom").x - centre));
}

TEST_F(Engine, WhoWaitsLosesHeartAndAWrongDropHurts) {
    SmallLevel::tables = [](SmallLevel& level) { level.deeds = {{&level.quenby, "teddy", "teddy", &level.quenby}}; };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("teddy"); };
    start();
    awaitBubble();
    for (const char* look : {"normal", "watch", "tense", "sobbing", "tense", "sobbing"}) {
        EXPECT_EQ(level().quenby.look(), look);
        tick(60);
    }
    EXPECT_EQ(level().quenby.look(), "tense");
    at("gameBar").go(10);
    for (const int bar : {8, 6}) { // who sobs already goes on
        press("ball");
        press("mom");
        EXPECT_EQ(level().quenby.look(), "sobbing");
        EXPECT_EQ(at("gameBar").frame(), bar);
        tick(20);
    }
    press("teddy"); // it is on its way
    tick(200);
    EXPECT_EQ(level().quenby.look(), "sobbing");
}

TEST_F(Engine, OverACalmWishNobodyLosesHeartNorIsConsoledByTime) {
    SmallLevel::tables = [](SmallLevel& level) {
        level.deeds = {{&level.quenby, "teddy", "teddy", &level.quenby}};
        level.calm = {"teddy"};
    };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("teddy", "tense"); };
    start();
    awaitBubble();
    tick(200);
    press("ball");
    press("mom");
    EXPECT_EQ(level().quenby.look(), "tense");
}

TEST_F(Engine, ANewWishBeginsContent) {
    start();
    tick(70);
    EXPECT_EQ(level().quenby.look(), "watch"); // she looks about
    level().quenby.ask("teddy");
    awaitBubble();
    EXPECT_EQ(level().quenby.look(), "normal");
}

TEST_F(Engine, WhoMeansWellPaysNothing) {
    struct Case {
        const char* what;
        const char* to;
        int patience;
        bool hurts;
    };
    for (const Case& one : {Case{"apples", "mom", 60, true}, {"apples", "quenby", 60, false}, // she wants it next
                            {"ball", "door", 60, false}, {"ball", "mom", 60, true}, {"ball", "mom", 0, false}}) {
        SmallLevel::rules = {.patience = one.patience};
        SmallLevel::tables = [](SmallLevel& level) {
            level.deeds = {{&level.quenby, "teddy", "teddy", &level.quenby},
                           {&level.quenby, "apple", "apples", &level.quenby},
                           {nobody, "sit", "ball", "door"}};
        };
        SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("teddy"); };
        start();
        awaitBubble();
        at("gameBar").go(10);
        press(one.what);
        press(one.to);
        EXPECT_EQ(at("gameBar").frame(), one.hurts ? 8 : 10) << one.what << " to " << one.to;
        EXPECT_EQ(level().quenby.look(), one.hurts ? "tense" : "normal") << one.what << " to " << one.to;
        tick(12);
        EXPECT_EQ(level().carried(), "");
        EXPECT_TRUE(at(one.what).seen());
    }
}

TEST_F(Engine, NobodyLaughsOnBesideWhoWeeps) {
    SmallLevel::story = [](SmallLevel& level) {
        level.quenby.ask("teddy");
        level.mom.show("laugh");
    };
    start();
    for (const auto& [ticks, mood, look] : {std::tuple{150, "tense", "laugh"}, {60, "sobbing", "watch"}}) {
        tick(ticks);
        EXPECT_EQ(level().quenby.look(), mood);
        EXPECT_EQ(level().mom.look(), look);
    }
}

TEST_F(Engine, AnActLastsToTheEndOfItsStoryAndNoLookLongerThanTheHappyPause) {
    std::string told;
    SmallLevel::story = [&](SmallLevel& level) {
        level.quenby.act("eats", [&] { told += "eaten "; });
        level.mom.act("dances", [&] { told += "danced "; });
        level.send("box", "opens", [&] { told += "opened "; });
    };
    start();
    for (const auto& [ticks, all] : {std::pair{9, ""}, {4, "opened "}, {10, "opened danced "}, {10, "opened danced eaten "}}) {
        tick(ticks);
        EXPECT_EQ(told, all);
    }
}

TEST_F(Engine, ASceneIsToldLineByLineAndGoesOnWithoutWhoIsCalledAway) {
    std::string told;
    SmallLevel::story = [&](SmallLevel& level) {
        level.tell({{{&level.quenby, &level.mom}, "eats"}, level.mom.says("ball"), {&level.quenby, "dances"}},
                   [&] { told = "all"; });
    };
    start();
    tick(5);
    EXPECT_EQ(level().mom.look(), "eats");
    level().mom.act("laugh");
    tick(27);
    EXPECT_EQ(level().mom.look(), "talks");
    EXPECT_EQ(level().quenby.look(), "looksRight"); // listens
    tick(22);
    EXPECT_EQ(level().quenby.look(), "dances");
    EXPECT_EQ(told, "");
    EXPECT_EQ(level().mom.look(), "looksLeft");
    tick(22);
    EXPECT_EQ(told, "all");
    EXPECT_EQ(level().mom.look(), "normal");
}

TEST_F(Engine, WhatSomebodyHoldsStaysInHerHandWhileTheSceneGoesOn) {
    SmallLevel::story = [](SmallLevel& level) {
        level.tell({{&level.quenby, "gives"}, {&level.mom, "talks"}, {&level.quenby, "dances"}});
    };
    start();
    for (const char* held : {"", "ball", "ball", ""}) {
        EXPECT_EQ(level().quenby.held(), held);
        tick(22);
    }
}

TEST_F(Engine, WhoIsSeenInSomebodyElsesPictureIsNotSeenTwice) {
    start();
    for (const char* look : {"combs", "dances"}) {
        level().mom.act(look);
        tick();
        EXPECT_EQ(at("quenby").seen(), look != std::string("combs"));
    }
}

TEST_F(Engine, StarsPraiseAGoodDeedWhereItWasDone) {
    SmallLevel::tables = [](SmallLevel& level) { level.deeds = {{&level.quenby, "door", "", "door"}}; };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("door"); };
    start();
    awaitBubble();
    EXPECT_FALSE(at("praise").playing());
    press(Point{730, 150});
    EXPECT_TRUE(at("praise").playing());
    EXPECT_EQ(at("praise").place(), (Point{730, 150}));
}

TEST_F(Engine, WhatADeedEndsEarlyHappensAllTheSame) {
    std::string told;
    SmallLevel::tables = [&](SmallLevel& level) {
        level.deeds = {{&level.quenby, "teddy", "teddy", &level.quenby, [&] { level.quenby.act("dances"); }}};
    };
    SmallLevel::story = [&](SmallLevel& level) {
        level.quenby.act("eats", [&] { told += "eaten "; });
        level.quenby.ask("teddy");
    };
    start();
    awaitBubble();
    press("teddy");
    press("quenby");
    EXPECT_EQ(told, "eaten ");
    EXPECT_EQ(level().quenby.look(), "dances");
}

TEST_F(Engine, PeopleAreCarriedToTheirPlaces) {
    SmallLevel::tables = [](SmallLevel& level) {
        level.deeds = {{&level.mom, "sit", &level.quenby, "seat"}, // for somebody else's wish
                       {&level.quenby, "door", {&level.quenby, &level.mom}, "door", [&] {
                            level.quenby.settle("quenby2");
                            level.mom.settle("mom");
                        }}};
    };
    SmallLevel::story = [](SmallLevel& level) { level.mom.ask("sit"); };
    start();
    awaitBubble();
    press("quenby");
    EXPECT_EQ(level().carried(), "quenby");
    press(Point{700, 300}); // she stays on the pointer
    EXPECT_EQ(level().carried(), "quenby");
    press("seat");
    EXPECT_TRUE(level().quenby.isAt("seat"));
    EXPECT_TRUE(at("seat").at("quenby"));
    EXPECT_FALSE(at("quenby").seen());

    level().quenby.ask("door");
    awaitBubble();
    press("mom"); // either takes both
    EXPECT_FALSE(at("mom").seen());
    EXPECT_NE(at("Dmom").x, at("Dquenby").x);
    press("door");
    EXPECT_TRUE(level().quenby.isAt("quenby2") && level().mom.isAt("mom"));
    EXPECT_TRUE(at("seat").at("empty"));
    EXPECT_EQ(points(), 200);
}

TEST_F(Engine, WhoIsCarriedIsWhereHerBodyIs) {
    SmallLevel::tables = [](SmallLevel& level) { level.deeds = {{&level.quenby, "sit", &level.quenby, "seat"}}; };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("sit"); };
    start();
    awaitBubble();
    press("quenby");
    game_->move({460, 60});
    EXPECT_GT(at("Dquenby").box().y, 50); // her face stays below the clock and the buttons
    press(Point{460, 430}); // her feet before the seat
    EXPECT_TRUE(level().quenby.isAt("seat"));
}

TEST_F(Engine, WhatIsTakenAndPutBackLeavesNoTrace) {
    SmallLevel::tables = [](SmallLevel& level) {
        level.deeds = {{&level.quenby, "apple", "apples", &level.quenby}, {&level.quenby, "apple", &level.mom, "seat"}};
        level.picks = {{.thing = "apples", .origin = Pick::Origin::StepsOn, .picked = [&] {
                            level.send("box", "open");
                            level.mom.wear("apron");
                            level.mom.hold("apple");
                        }}};
    };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("apple"); };
    start();
    awaitBubble();
    at("gameBar").go(10);
    press("apples");
    EXPECT_TRUE(at("apples").at("one") && at("box").at("open"));
    tick(8);
    press("apples"); // back where it lay: nobody minds
    tick(12);
    EXPECT_TRUE(at("apples").at("two") && at("box").at("shut"));
    const Outfit& mom = game_->stage.pictures.outfits["mom"];
    EXPECT_EQ(mom.wears + mom.holds, "");
    EXPECT_EQ(at("gameBar").frame(), 10);
    EXPECT_EQ(level().quenby.look(), "normal");

    press("mom");
    EXPECT_FALSE(at("mom").seen());
    press("btnPause"); // with her in the hand
    EXPECT_TRUE(level().mom.isAt("mom") && at("mom").seen());
    EXPECT_EQ(level().carried(), "");
}

TEST_F(Engine, AGlowComesBackWithItsThing) {
    start();
    level().glow("ball");
    press("ball");
    EXPECT_FALSE(at("ball").glow);
    tick(8);
    press("ball");
    tick(12);
    EXPECT_TRUE(at("ball").seen() && at("ball").glow);
}

TEST_F(Engine, WhoTapsWhatIsWishedForWantsThatAndNotWhatSheHolds) {
    SmallLevel::tables = [](SmallLevel& level) {
        level.deeds = {{&level.quenby, "teddy", "teddy", &level.quenby, level.quenby.asks("door")},
                       {&level.quenby, "door", "", "door"}};
    };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("teddy"); };
    start();
    awaitBubble();
    at("gameBar").go(10);
    press("ball");
    press("teddy");
    EXPECT_EQ(level().carried(), "teddy");
    EXPECT_TRUE(at("ball").seen());
    press("quenby");
    awaitBubble();
    press("ball");
    press("door");
    EXPECT_EQ(level().carried(), "");
    EXPECT_EQ(points(), 200);
    EXPECT_GE(at("gameBar").frame(), 10);
}

TEST_F(Engine, AfterAWrongTapWhatStaysInTheHandHidesNobody) {
    SmallLevel::tables = [](SmallLevel& level) {
        level.deeds = {{&level.quenby, "teddy", "teddy", &level.quenby}, {&level.mom, "sit", &level.mom, "seat"}};
        level.picks = {{.thing = "teddy", .keeps = true}};
    };
    SmallLevel::story = [](SmallLevel& level) { People{&level.quenby, &level.mom}.ask("teddy"); };
    for (const char* what : {"teddy", "mom"}) {
        start();
        if (what == std::string("mom")) level().mom.ask("sit");
        awaitBubble();
        const Box box = at(what).box();
        const std::string twin = std::string("D") + what;
        press(what);
        press(Point{600, 200});
        EXPECT_EQ(level().carried(), what);
        tick(8);
        EXPECT_EQ(at(twin).place(), (Point{box.x + box.width / 2, box.y + box.height / 2}));
        game_->move({620, 310});
        EXPECT_EQ(at(twin).place(), (Point{620, 310}));
    }
}

TEST_F(Engine, WhatTheStoryHandsOnWaitsWhereItLay) {
    SmallLevel::tables = [](SmallLevel& level) { level.deeds = {{&level.quenby, "teddy", "teddy", &level.quenby}}; };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("teddy"); };
    start();
    awaitBubble();
    press("quenby");
    const Point home = at("teddy").place();
    level().carry("teddy");
    tick(8);
    EXPECT_EQ(at("Dteddy").place(), home);
    press("quenby");
    EXPECT_EQ(points(), 100);
}

TEST_F(Engine, SomebodyIsCarriedToSomebodyElse) {
    SmallLevel::tables = [](SmallLevel& level) { level.deeds = {{&level.quenby, "sit", &level.mom, &level.quenby}}; };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("sit"); };
    start();
    awaitBubble();
    press("mom");
    press("quenby");
    EXPECT_EQ(points(), 100);
}

TEST_F(Engine, APileIsUsedUpAndWhatIsWishedForIsThereAgain) {
    SmallLevel::tables = [](SmallLevel& level) {
        level.deeds = {{&level.quenby, "apple", "apples", &level.quenby, level.quenby.asks("apple")}};
        level.picks = {{.thing = "apples", .origin = Pick::Origin::StepsOn}};
    };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("apple"); };
    start();
    for (const char* left : {"two", "one", "two"}) {
        awaitBubble();
        EXPECT_TRUE(at("apples").at(left));
        press("apples");
        press("quenby");
    }
    EXPECT_EQ(points(), 300);
}

TEST_F(Engine, AnEmptyPileGivesNothing) {
    SmallLevel::tables = [](SmallLevel& level) { level.picks = {{.thing = "hats", .origin = Pick::Origin::StepsOn}}; };
    start();
    for (const char* look : {"two", "none"}) {
        at("hats").go(look);
        press("hats");
        EXPECT_EQ(level().carried(), look == std::string("two") ? "hats" : "");
        if (look == std::string("two")) tick(8), press("hats"), tick(12);
    }
}

TEST_F(Engine, ThingsThatKeepAreTakenForAWishAndStayUntilTheyAreWhereTheyBelong) {
    SmallLevel::rules = {.keeps = true};
    SmallLevel::tables = [](SmallLevel& level) { level.deeds = {{&level.quenby, "teddy", "teddy", &level.quenby}}; };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("teddy"); };
    start();
    awaitBubble();
    press("ball");
    EXPECT_EQ(level().carried(), "");
    press("teddy");
    press("door");
    EXPECT_EQ(level().carried(), "teddy");
    level().quenby.hush(); // nobody wants it any more
    tick(8);
    press("door");
    tick(12);
    EXPECT_EQ(level().carried(), "");
    EXPECT_TRUE(at("teddy").seen());
}

TEST_F(Engine, AThingThatIsNotThereEarlyIsTakenOnlyForAWish) {
    SmallLevel::tables = [](SmallLevel& level) {
        level.deeds = {{&level.quenby, "teddy", "teddy", &level.quenby}};
        level.picks = {{.thing = "teddy", .early = false}};
    };
    start();
    press("teddy");
    EXPECT_EQ(level().carried(), "");
    level().quenby.ask("teddy");
    awaitBubble();
    press("teddy");
    press(Point{460, 200}); // it flies back all the same
    tick(12);
    EXPECT_EQ(level().carried(), "");
}

TEST_F(Engine, ADropCountsWhereTheThingTouches) {
    for (const bool touches : {false, true}) {
        SmallLevel::rules = {.dropTouches = touches};
        SmallLevel::tables = [](SmallLevel& level) { level.deeds = {{&level.quenby, "teddy", "teddy", &level.quenby}}; };
        SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("teddy"); };
        start();
        awaitBubble();
        press("teddy");
        press(Point{166, 320}); // 26 beside her
        EXPECT_EQ(points(), touches ? 100 : 0);
    }
}

TEST_F(Engine, AFingerMayJustMissASmallThing) {
    start();
    const Box box = at("ball").box();
    const auto pressBeside = [&](double distance) { press(Point{box.x + box.width + distance, box.y + box.height / 2}); };
    pressBeside(20);
    EXPECT_EQ(level().carried(), "");
    tick(8);
    pressBeside(8);
    EXPECT_EQ(level().carried(), "ball");
    press(Point{400, 200});
    tick(12);
    at("ball").taps = {false, false}; // behind a closed door
    pressBeside(8);
    EXPECT_EQ(level().carried(), "");
}

TEST_F(Engine, RubbingTakesSoManyMovesOrATap) {
    int steps = 0;
    SmallLevel::tables = [&](SmallLevel& level) {
        level.rubs = {{&level.quenby, "sit", "teddy", &level.quenby, 3, [&] {
                           if (++steps == 3) level.grant(level.quenby);
                       }}};
    };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("sit"); };
    start();
    awaitBubble();
    press("teddy");
    for (int i = 0; i < 6; ++i) game_->move({100.0 + i, 300});
    EXPECT_EQ(steps, 2);
    game_->down({100, 300});
    EXPECT_EQ(steps, 3);
    EXPECT_EQ(points(), 100);
    EXPECT_TRUE(at("quenby").box().holds(at("Dteddy").place())); // it is seen at work
    tick(20);
    EXPECT_FALSE(at("quenby").box().holds(at("Dteddy").place())); // and then what it has done
}

TEST_F(Engine, ATapGoesOnRubbingUntilTheWishIsMetOrSomethingElseIsTapped) {
    int steps = 0;
    SmallLevel::tables = [&](SmallLevel& level) {
        level.rubs = {{&level.quenby, "sit", "teddy", &level.quenby, 3, [&] {
                           if (++steps == 4) level.grant(level.quenby);
                       }}};
        level.picks = {{.thing = "teddy", .keeps = true}};
    };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("sit"); };
    start();
    awaitBubble();
    press("teddy");
    press("quenby");
    tick(15);
    EXPECT_EQ(steps, 2);
    press(Point{700, 200});
    tick(50);
    EXPECT_EQ(steps, 2);
    press("quenby");
    tick(50);
    EXPECT_EQ(steps, 4);
    EXPECT_EQ(points(), 100);
}

TEST_F(Engine, ABubbleShowsWhetherATapOrRubbingIsMeant) {
    SmallLevel::tables = [](SmallLevel& level) {
        level.deeds = {{&level.quenby, "door", "", "door"}, {&level.quenby, "ball", "ball", &level.quenby}};
        level.rubs = {{&level.quenby, "teddy", "teddy", &level.quenby, 3, [] {}}};
    };
    start();
    for (const auto& [wish, sign] : {std::pair{"door", "TapSign"}, {"teddy", "RubSign"}, {"ball", ""}}) {
        level().quenby.ask(wish);
        awaitBubble();
        const Ref shown = level().child("bubble.hint.sign");
        EXPECT_EQ(shown ? shown->className() : "", sign) << wish;
    }
}

TEST_F(Engine, WhoSeesItDoneIsContentAgain) {
    SmallLevel::tables = [](SmallLevel& level) { level.rubs = {{&level.quenby, "sit", "", &level.mom, 9, [] {}}}; };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("sit"); };
    start();
    awaitBubble();
    tick(130);
    EXPECT_EQ(level().quenby.look(), "tense");
    press("mom");
    EXPECT_EQ(level().quenby.look(), "normal");
}

TEST_F(Engine, WhoSeesAStepOfHerWishIsContentAgain) {
    SmallLevel::tables = [](SmallLevel& level) { level.deeds = {{nobody, "sit", "teddy", "door"}}; };
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("sit"); };
    start();
    awaitBubble();
    tick(130);
    EXPECT_EQ(level().quenby.look(), "tense");
    press("teddy");
    press("door");
    EXPECT_EQ(level().quenby.look(), "normal");
    EXPECT_TRUE(level().quenby.wants("sit"));
}

TEST_F(Engine, TheLastLaughLastsUntilThePopUp) {
    SmallLevel::rules = {.happyPause = 5};
    start();
    level().finale(&level().quenby);
    tick(35);
    EXPECT_EQ(level().quenby.look(), "laugh");
    tick(40);
    EXPECT_TRUE(game_->sees("levelUp 15"));
}

TEST_F(Engine, TheClockRunsWhileAStoryIsToldAndDoesNotCutItShort) {
    SmallLevel::rules = {.seconds = 2};
    start();
    tick(49);
    EXPECT_EQ(at("txtTime").text(), "00:01");
    tick(100);
    EXPECT_EQ(at("txtTime").text(), "00:00");
    ASSERT_TRUE(game_->level());
    level().quenby.ask("teddy");
    tick();
    EXPECT_FALSE(game_->level());
}

TEST_F(Engine, TheClockDoesNotEndTheLastLaugh) {
    SmallLevel::rules = {.seconds = 1};
    start();
    level().finale(&level().quenby);
    tick(75);
    EXPECT_TRUE(game_->sees("levelUp 15"));
}

TEST_F(Engine, WithoutAClockNobodyLoses) {
    SmallLevel::rules = {.seconds = 0};
    SmallLevel::story = [](SmallLevel& level) { level.quenby.ask("teddy"); };
    start();
    tick(2000);
    ASSERT_TRUE(game_->level());
    level().end();
    EXPECT_FALSE(game_->level());
}

TEST_F(Engine, ScenesHandOnAndReplayBeginsAnew) {
    start("Amberlo");
    game_->episode().run.notes["met"] = 1;
    game_->episode().startLevel(); // as a stand-in; only what the episode keeps counts here
    Episode& episode = game_->episode();
    stage().pictures.wear("quenby", "tiara");
    episode.progress.score = 300;
    episode.progress.seconds = 200;
    episode.nextScene();
    EXPECT_EQ(episode.progress.scene, 1);
    EXPECT_EQ(episode.progress.score, 300);
    EXPECT_EQ(game_->level()->child("scoreText")->text(), "300");
    EXPECT_EQ(episode.progress.seconds, 200);
    EXPECT_FALSE(stage().pictures.outfits.empty());
    episode.run.notes["met"] = 2;
    episode.replayLevel();
    EXPECT_EQ(episode.progress.scene, 0);
    EXPECT_EQ(episode.progress.score, 0);
    EXPECT_EQ(episode.run.notes["met"].number(), 1);
    EXPECT_TRUE(stage().pictures.outfits.empty());
}

TEST_F(Engine, TheBonusStaysBelowThePointsWhereItIsLimited) {
    struct Case {
        std::optional<int> below;
        int points;
        const char* bonus;
    };
    for (const Case& one : {Case{{}, 100, "3000"}, {80, 4000, "3000"}, {80, 3000, "2920"}, {80, 100, "20"}, {80, 50, "0"}}) {
        SmallLevel::rules = {.bonusBelow = one.below};
        start();
        level().score(one.points);
        level().popUps.showLevelUp();
        EXPECT_EQ(at("levelUp.scoreBox.happyScore").text(), one.bonus) << one.points;
    }
}

TEST_F(Engine, AllRestsBehindThePopUpInMidLevel) {
    bool isTold = false;
    SmallLevel::rules = {.patience = 10};
    SmallLevel::story = [&](SmallLevel& level) {
        level.quenby.ask("teddy");
        level.after(20, [&] { isTold = true; });
    };
    start();
    awaitBubble();
    level().callTaskUp([] {});
    tick(100);
    EXPECT_EQ(at("txtTime").text(), "05:00");
    EXPECT_EQ(level().quenby.look(), "normal");
    EXPECT_FALSE(isTold);
    press("teddy");
    EXPECT_EQ(level().carried(), "");
    press("taskUp.btnNextTS");
    tick(50);
    EXPECT_EQ(at("txtTime").text(), "04:58");
    EXPECT_NE(level().quenby.look(), "normal");
    EXPECT_TRUE(isTold);
}

TEST_F(Engine, ASoundThatTwoMakeLastsAsLongAsOneOfThemDoes) {
    start();
    const auto claps = [this] {
        const auto& all = game_->sounds.playing();
        return std::any_of(all.begin(), all.end(), [](const auto& sound) { return sound.second.resource == "ClapSound"; });
    };
    level().quenby.act("dances", "CLAP");
    level().mom.act("dances", "CLAP");
    EXPECT_TRUE(claps());
    level().quenby.act("talks");
    EXPECT_TRUE(claps());
    level().mom.act("talks");
    EXPECT_FALSE(claps());
}

TEST_F(Engine, AStarThatLandsAfterTheLevelHasBeenLeftCountsAndTellsNothing) {
    bool goesOn = false;
    start();
    level().callTaskUp([&] { goesOn = true; });
    tick(40);
    press("taskUp.btnNextTS");
    game_->episode().createWelcome();
    tick(12);
    EXPECT_EQ(game_->episode().taskupStar(), 1);
    EXPECT_FALSE(goesOn);
}

TEST_F(Engine, AStoryRunsToItsEndAfterItHasLeftItsScene) {
    start("Amberlo");
    const Ref old = game_->level();
    auto& left = dynamic_cast<SmallLevel&>(*old);
    left.nextScene();
    const Ref next = game_->level();
    left.quenby.act("laugh");
    left.nextScene();
    left.end();
    EXPECT_EQ(game_->level(), next);
}

TEST_F(Engine, WhatFliesBackAsTheSceneChangesTakesNothingOutOfThePlayersHand) {
    start("Amberlo");
    press("ball");
    press("mom");
    level().nextScene();
    const Ref next = game_->level();
    game_->stage.follow(next);
    tick(12);
    game_->move({500, 300});
    EXPECT_EQ(next->x, 500);
}

TEST_F(Engine, WhatThereIsNotIsNoted) {
    SmallLevel::tables = [](SmallLevel& l) { l.deeds = {{&l.quenby, "ball", "ball", "apples"}}; };
    SmallLevel::story = [](SmallLevel& l) { l.quenby.ask("ball"); };
    start();
    tick(30);
    level().send("apples", "none"); // nothing is there to be hit
    press("ball");
    level().send("moon", "full");
    level().quenby.act("flies");
    level().nextScene();
    EXPECT_TRUE(game_->level());
    EXPECT_EQ(game_->stage.mistakes.size(), 4u);
    game_->stage.mistakes.clear();
}
