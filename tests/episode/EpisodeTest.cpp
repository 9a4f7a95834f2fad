#include <gtest/gtest.h>

#include "EpisodeGame.h"
#include "levels/Level.h"

namespace {

// The last level has been won or the first one lost.
void end(EpisodeGame& game, bool won) {
    Episode& episode = *game.episode();
    episode.visit.sceneCode = (won ? episode.rules.levels.back() : episode.rules.levels.front()).order.front();
    episode.endLevel(won);
}

TEST(EpisodeTest, TheMenuComesBackAfterTheEnd) {
    for (const char* name : {"Quillet", "Kestova"})
        for (const bool won : {true, false}) {
            EpisodeGame game(name);
            end(game, won);
            game.tick(249);
            EXPECT_TRUE(game.episode()) << name;
            game.tick();
            EXPECT_FALSE(game.episode()) << name;
            EXPECT_EQ(game.heard(), "silence") << name;
            // It has no effect any more.
            game.stage.deactivate();
            game.stage.activate();
            game.tick(100);
            EXPECT_EQ(game.heard(), "silence") << name;
        }
}

TEST(EpisodeTest, RatesThePlay) {
    struct Case {
        const char* episode;
        std::vector<int> grades;
        int stars;
    };
    const Case cases[]{
        {"Quillet", {1, 1, 1, 1}, 3}, {"Quillet", {1, 1, 1, 2}, 2}, {"Quillet", {2, 2, 2, 2}, 2},
        {"Quillet", {3, 2, 2, 2}, 1}, {"Tovrin", {1, 1, 2}, 3},     {"Tovrin", {1, 2, 2}, 2},
        {"Tovrin", {3, 3, 3}, 1},     {"Ennisk", {3, 2, 2, 2, 2}, 3}, {"Ennisk", {2, 2, 2, 2, 2}, 2},
        {"Ennisk", {1, 1, 1, 1, 1}, 1}, {"Amberlo", {1, 2, 2, 2}, 3}, {"Amberlo", {3, 3, 3, 2}, 2},
        {"Amberlo", {3, 3, 3, 3}, 1}, {"Orvelle", {3, 3, 2, 2}, 3}, {"Orvelle", {2, 2, 2, 2}, 2},
        {"Orvelle", {3, 3, 3, 3}, 1}, {"Pelloma", {2, 2, 2, 2}, 3}, {"Pelloma", {2, 1, 1, 1}, 2},
        {"Pelloma", {1, 1, 1, 1}, 1},
    };
    for (const Case& test : cases) {
        EpisodeGame game(test.episode);
        for (int level = 0; level < std::ssize(test.grades); ++level)
            game.episode()->run.star[level + 1] = test.grades[static_cast<std::size_t>(level)];
        end(game, true);
        EXPECT_EQ(game.episode()->run.stars, test.stars) << test.episode;
        const std::string face = game.on("mySmiley").label(); // or a row of stars
        EXPECT_TRUE(face.empty() || face == "stars" + std::to_string(test.stars)) << test.episode;
    }
}

TEST(EpisodeTest, ShowsTheScoreOfAllLevels) {
    EpisodeGame game("Kestova");
    game.episode()->run.totalScore = {{1, 1200}, {2, 30}};
    game.episode()->taskupStar() = 7;
    end(game, false);
    EXPECT_EQ(game.on("finalScore").text(), "1230");
    EXPECT_EQ(game.on("starText").text(), "7");
}

// The star counter lives as long as the app, the switches as long as the visit, the scores as long as the play.
TEST(EpisodeTest, ForgetsInItsTime) {
    EpisodeGame game("Quillet");
    game.press("soundBn.s1");
    game.episode()->taskupStar() = 3;
    game.episode()->run.totalScore[1] = 100;
    game.press("BtnInstruction");
    game.press("BtnBack");
    EXPECT_TRUE(game.episode()->run.totalScore.empty());
    EXPECT_EQ(game.heard(), "MUSIC_WELCOME 0/60, CLICK");

    game.tap("btn_back");
    game.tap("btn_Games.Quillet");
    game.tick();
    EXPECT_EQ(game.heard(), "MUSIC_WELCOME 60/60");
    EXPECT_EQ(game.episode()->taskupStar(), 3);
}

// From its first scene on, and as the run was then. Once a level of Brannock is lost, all begins anew.
TEST(EpisodeTest, TheRoundArrowRepeatsTheLevel) {
    for (const bool lost : {false, true}) {
        EpisodeGame game("Brannock");
        Episode& episode = *game.episode();
        episode.run.totalScore[1] = 100;
        episode.visit.sceneCode = 2;
        episode.startLevel();
        episode.nextScene();
        episode.run.notes["met"] = true;
        if (lost) {
            episode.endLevel(false);
            game.press("BtnReplay");
        } else {
            episode.replayLevel();
        }
        EXPECT_EQ(game.screen(), lost ? "Brannock_Step1" : "Brannock_Step3");
        EXPECT_TRUE(episode.run.notes.empty());
        EXPECT_EQ(episode.run.totalScore[1], lost ? 0 : 100);
    }
}

TEST(EpisodeTest, AnEndScreenWaitsForWhoHasLeftTheApp) {
    EpisodeGame game("Quillet");
    end(game, true);
    game.stage.deactivate();
    game.tick(300);
    game.stage.activate();
    game.tick(249);
    EXPECT_TRUE(game.episode());
    game.tick();
    EXPECT_FALSE(game.episode());
}

// On the pause screen and on a level-up.
TEST(EpisodeTest, TheHouseAsksBeforeAPlayIsLost) {
    for (const bool levelUp : {false, true}) {
        EpisodeGame game("Ennisk");
        game.press("BtnPlay");
        game.press("btnStart");
        const std::string level = game.screen();
        if (levelUp) {
            dynamic_cast<Level&>(*game.episode()->child("Container_ennisk." + level)).popUps.showLevelUp();
            game.tick(20);
        } else {
            game.episode()->pauseGame();
        }
        const std::string screen = game.screen();
        const std::string popUp = "Container_ennisk." + level + ".levelUp.scoreBox.btnHome";
        const auto goHome = [&] { levelUp ? void(game.tap(popUp)) : game.press("BtnHome"); };
        goHome();
        game.tick(16);
        EXPECT_FALSE(game.episode()->children().back()->seen()); // the question stands alone
        game.tap("exitpopup.btnNo");
        game.tick();
        EXPECT_EQ(game.screen(), screen);
        EXPECT_TRUE(game.episode()->children().back()->seen());
        goHome();
        game.agree();
        EXPECT_EQ(game.screen(), "Welcome_ennisk");
        EXPECT_EQ(game.heard(), "MUSIC_WELCOME 80/100, CLICK");
    }
}

// Over a level as well, whose button is not seen meanwhile.
TEST(EpisodeTest, ASoundButtonShowsWhatAnotherHasSwitched) {
    EpisodeGame game("Orvelle");
    game.press("BtnPlay");
    game.press("btnStart");
    game.episode()->pauseGame();
    game.press("soundBn.s1");
    game.press("btnPlay");
    game.tick();
    EXPECT_EQ(game.at("Container_Orvelle." + game.screen() + ".soundBn").frame(), 2);
}

// Writes down which pictures stand still.
class Photos : public Canvas {
public:
    std::string all;

    void picture(const std::shared_ptr<const Picture>& picture, const Paint&) override { all += picture->words() + '\n'; }
    void living(const void*, const std::shared_ptr<const Shapes>&, const Paint&) override {}
    void words(const Words&, const Paint&) override {}
    void fill(const Box&, Colour, const Paint&) override {}
    void clip(const std::optional<Box>&) override {}
};

TEST(EpisodeTest, ThePhotoOnThePausePanelDoesNotWearWhatTheLevelHasPutOn) {
    EpisodeGame game("Brannock");
    game.episode()->startLevel();
    game.stage.pictures.wear("tobrin", "wristwatch");
    game.episode()->pauseGame();
    Photos photos;
    game.stage.draw(photos);
    EXPECT_NE(photos.all.find("tobrin half, laughs"), std::string::npos);
    EXPECT_EQ(photos.all.find("wristwatch"), std::string::npos);
}

TEST(EpisodeTest, LoweredMusicEndsWithItsLevel) {
    EpisodeGame game("Ennisk");
    Episode& episode = *game.episode();
    const auto music = [&game] { return game.heard().substr(0, game.heard().find('/')); };
    episode.startLevel();
    episode.sounds().setVolume("MUSIC_INGAME1", 10);
    EXPECT_EQ(music(), "MUSIC_INGAME1 10");
    episode.pauseGame();
    EXPECT_EQ(music(), "MUSIC_INGAME1 0");
    game.press("btnPlay");
    EXPECT_EQ(music(), "MUSIC_INGAME1 10");
    episode.endLevel(false);
    EXPECT_EQ(music(), "MUSIC_GAMEOVER 80");
    game.press("BtnReplay");
    episode.sounds().setVolume("MUSIC_INGAME1", 10);
    episode.pauseGame();
    game.press("BtnHome");
    game.agree();
    EXPECT_EQ(music(), "MUSIC_WELCOME 80");
    episode.startLevel();
    episode.pauseGame();
    episode.sounds().setVolume("MUSIC_INGAME1", 10); // a clip goes on under the pause screen
    EXPECT_EQ(music(), "MUSIC_INGAME1 0");
}

TEST(EpisodeTest, ASceneHandsOverUnderThePauseScreen) {
    EpisodeGame game("Amberlo");
    Episode& episode = *game.episode();
    episode.visit.sceneCode = 3;
    episode.startLevel();
    episode.pauseGame();
    episode.nextScene();
    EXPECT_EQ(game.screen(), "PauseScreen_Amberlo");
    EXPECT_EQ(game.heard(), "MUSIC_INGAME3 0/0");
    game.press("btnPlay");
    EXPECT_EQ(game.screen(), "Step4_Amberlo");
    EXPECT_EQ(game.heard(), "MUSIC_INGAME3 60/100, SELECTION");
}

TEST(EpisodeTest, APauseShowsThePointerOrItsHand) {
    struct Case {
        const char* episode;
        const char* hand;
    };
    for (const auto& [name, hand] : {Case{"Brannock", ""}, Case{"Amberlo", "bigHand"}}) {
        EpisodeGame game(name);
        game.episode()->startLevel();
        game.stage.showPointer(false); // the level draws a hand of its own
        game.stage.deactivate();
        game.stage.deactivate();
        EXPECT_EQ(game.episode()->children().size(), 3u);
        EXPECT_EQ(game.stage.pointerShown(), *hand == '\0') << name;
        if (*hand) {
            game.move({123, 234});
            game.tick();
            EXPECT_EQ(game.on(hand).place(), (Point{123, 234}));
        }
        game.press("btnPlay");
        EXPECT_FALSE(game.stage.pointerShown()) << name;
        game.episode()->createWelcome();
        EXPECT_TRUE(game.stage.pointerShown()) << name;
    }
}

TEST(EpisodeTest, ClosingAsksFirstAndNoLeavesAllAsItWas) {
    for (const char* where : {"Welcome_Quillet", "PauseScreen_Quillet", "YouWin_Quillet"}) {
        EpisodeGame game("Quillet");
        if (where == std::string("PauseScreen_Quillet")) {
            game.episode()->startLevel();
            game.tick(); // the level draws a hand of its own
            game.episode()->pauseGame();
        } else if (where == std::string("YouWin_Quillet")) {
            end(game, true);
        }
        const std::string heard = game.heard();
        const bool pointer = game.stage.pointerShown();
        game.press("btnClose");
        game.tick(300); // longer than a win screen stays
        EXPECT_TRUE(game.stage.pointerShown()) << where;
        game.stage.backKey();
        game.tap("exitpopup.btnNo");
        EXPECT_FALSE(game.shows("exitpopup")) << where;
        ASSERT_EQ(game.screen(), where);
        EXPECT_TRUE(game.heard().starts_with(heard)) << game.heard(); // the menu has sounds of its own
        EXPECT_EQ(game.stage.pointerShown(), pointer) << where;
        game.asked();

        game.press("btnClose");
        game.tick(16);
        game.tap("exitpopup.btnYes");
        EXPECT_EQ(game.asked(), ", quit ") << where;
    }
}

// By the arrow and by the back key; menus and end screens are left at once.
TEST(EpisodeTest, LeavingALevelAsksFirst) {
    for (const bool key : {true, false}) {
        EpisodeGame game("Quillet");
        const auto leave = [&] { key ? game.stage.backKey() : void(game.tap("btn_back")); };
        game.press("BtnPlay");
        game.press("btnStart");
        const std::string level = game.screen();
        leave();
        EXPECT_TRUE(game.episode()->visit.paused);
        game.tick(16);
        game.tap("exitpopup.btnNo");
        EXPECT_EQ(game.screen(), level);
        EXPECT_FALSE(game.episode()->visit.paused);
        leave();
        game.agree();
        EXPECT_FALSE(game.episode());

        game.tap("btn_Games.Quillet");
        end(game, true);
        leave();
        EXPECT_FALSE(game.episode());
    }
}

TEST(EpisodeTest, ButtonsSoundUnderThePointer) {
    struct Case {
        const char* episode;
        const char* sound; // empty: none on the menu
    };
    for (const auto& [name, sound] : {Case{"Kestova", ", MOUSEOVER"}, Case{"Orvelle", ", MOUSEBUTTON"}, Case{"Ennisk", ""}}) {
        EpisodeGame game(name);
        const Point button = game.on("BtnInstruction").place();
        game.move({400, 200});
        game.listen();
        const std::string silent = game.heard();
        game.move(button);
        EXPECT_EQ(game.heard(), silent + sound);
        game.listen();
        game.move({button.x + 2, button.y});
        EXPECT_EQ(game.heard(), silent);
        game.move({400, 200});
        game.move(button);
        EXPECT_EQ(game.heard(), silent + sound);
    }
}

TEST(EpisodeTest, BrannockHidesWhatLeadsOutOfTheApp) {
    EpisodeGame game("Brannock");
    game.press("BtnSetting");
    game.press("BtnCredit");
    EXPECT_FALSE(game.on("btnDBKUrl").visible);
    EXPECT_FALSE(game.on("btnQNGUrl").visible);
    game.press("BtnBack");
    game.press("BtnBack");
    game.press("BtnPlay");
    EXPECT_FALSE(game.on("circleLogo").visible);
    game.press("btnStart");
    game.episode()->pauseGame();
    EXPECT_FALSE(game.on("circleLogo").visible);
}

TEST(EpisodeTest, MenusActOnThePressOrOnTheRelease) {
    for (const auto& [name, onPress] : {std::pair{"Quillet", true}, std::pair{"Kestova", false}}) {
        EpisodeGame game(name);
        game.tick(13); // until taps count
        const std::string menu = game.screen();
        const Point button = game.on("BtnInstruction").place();
        game.down(button);
        EXPECT_EQ(game.screen() != menu, onPress) << name;
        game.up({400, 200});
        EXPECT_EQ(game.screen() != menu, onPress) << name;
    }
}

// What is dragged through a level may be dropped on them.
TEST(EpisodeTest, SoundButtonsAreOnlySwitchedByATapOfTheirOwn) {
    EpisodeGame game("Quillet");
    game.tick(13);
    const Point button = game.on("soundBn").place();
    for (const auto& [down, up, on] : {std::tuple{Point{400, 200}, button, true}, {button, Point{400, 200}, true}, {button, button, false}}) {
        game.down(down);
        game.up(up);
        EXPECT_EQ(game.on("soundBn").frame() == 1, on);
    }
}

TEST(EpisodeTest, ALevelLeadsThroughItsScenesAndThenToTheNextCard) {
    EpisodeGame game("Amberlo");
    game.press("BtnPlay");
    std::string way;
    while (game.screen() != "YouWin_Amberlo" && way.size() < 100) {
        Episode& episode = *game.episode();
        way += std::to_string(episode.visit.sceneCode);
        if (game.screen().starts_with("Tutorial")) {
            way += ": ";
            game.press("btnStart");
            continue;
        }
        way += ' ';
        const std::size_t scenes = episode.rules.levels[episode.rules.levelOf(episode.visit.sceneCode)].order.size();
        if (static_cast<std::size_t>(episode.progress.scene) + 1 < scenes)
            episode.nextScene();
        else
            episode.endLevel(true);
    }
    EXPECT_EQ(way, "1: 1 2 1 3: 3 4 5 4 6: 6 7 6 8: 8 10 8 9 8 ");
}

} // namespace
