/*
 * Plays the shell from the splash to the menu, into episodes and back, on movies that are written
 * into a temporary folder. Movies looks after that folder, and ShellTest runs a Game on it that
 * has already reached the menu. Tests tap buttons and let ticks pass, then look at the clips that
 * are shown, the debug text and the requests made to the fake machine. Reading those requests also
 * clears them, so a second look tells only what came since the first.
 */
#include <gtest/gtest.h>

#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "Game.h"
#include "episodes/Episodes.h"
#include "links/URLHandler.h"
#include "shell/SWCClass.h"

namespace {

namespace fs = std::filesystem;

// The real shell with small episodes of our own: a folder of movies to be changed at will.
class Movies {
public:
    Movies() {
        fs::create_directory(folder_);
        // The shell is read from the same folder as the episodes, so its movie has to lie here,
        // too.
        fs::copy_file(fs::path(MOVIES) / "Festwyn.movie", folder_ / "Festwyn.movie");
    }
    ~Movies() { fs::remove_all(folder_); }

    // Writes an episode that the shell accepts: a main clip of the movie's name and a welcome
    // clip, whose play button fills the stage.
    void put(const std::string& episode) const {
        write(episode, episode + ": {}\nWelcome_" + episode + ": {children: {BtnPlay: zone 0 0 800 480}}\n");
    }
    void write(const std::string& movie, const std::string& clips) const {
        MovieFile file;
        file.files["clips.yaml"] = clips;
        file.write(path(movie));
    }
    fs::path path(const std::string& movie) const { return folder_ / (movie + ".movie"); }
    std::string folder() const { return folder_.string(); }

private:
    // The process id keeps test runs that go on side by side out of each other's folder.
    fs::path folder_ = fs::path(testing::TempDir()) / ("festwyn-" + std::to_string(getpid()));
};

std::string asked(FakeMachine& machine) {
    std::string all;
    for (const FakeMachine::Request& request : machine.asked())
        all += (all.empty() ? "" : ", ") + request.what + (request.words.empty() ? "" : " ") + request.words;
    return all;
}

std::string asked(Game& game) { return asked(game.machine); }

std::string debugText(Game& game) { return game.at("gtext").text(); }

// Names of what the shell holds, back to front.
std::string order(Game& game) {
    std::string all;
    // A clip without a name leaves just its blank. That is why two blanks follow each other where
    // an episode stands between gtext and btn_back.
    for (const auto& child : game.at("gtext").parent()->children()) all += child->name() + ' ';
    return all;
}

class ShellTest : public testing::Test {
protected:
    ShellTest() { restart({}); }

    // Opens the menu.
    void restart(const FakeMachine::Device& device) {
        // The old game goes first, so two of them never live side by side.
        game_.reset();
        game_ = std::make_unique<Game>(Game::Settings{.movies = movies.folder(), .device = device});
        // The splash takes this long: its button does nothing until the 82nd tick.
        game().tick(82);
        game().tap("mc2.bar1.start2");
        game().tick(13); // until taps count again
        // Called only to clear the requests made on the way to the menu, so that tests begin with
        // an empty list.
        game().machine.asked();
    }

    void open(const std::string& episode) {
        game().tap("btn_Games." + episode);
        // The tap only asks for the movie. An episode that has not been read before stands on the
        // stage one tick later.
        game().tick();
    }

    Game& game() { return *game_; }

    // Declared before game_ and therefore destroyed after it, so the folder outlasts the game that
    // reads from it.
    Movies movies;

private:
    std::unique_ptr<Game> game_;
};

} // namespace

TEST(ShellStartTest, TheSplashLeadsToTheMenuOnceItHasPlayed) {
    Game game;
    EXPECT_EQ(asked(game), "screen Primpora, keepAwake");
    EXPECT_EQ(debugText(game), "android");
    for (int tick = 1; tick < 82; ++tick) {
        // During the first 81 ticks none of these taps may have an effect, neither on the splash
        // nor on the menu behind it.
        game.tick();
        game.tap("mc2.bar1.start2");
        game.tap("mc2.bar.start2");
        game.tap("btn_Games.Quillet");
        ASSERT_TRUE(game.shows("mc2")) << tick;
    }
    EXPECT_EQ(debugText(game), "-1");
    game.tick();
    // The tap is aimed at start1, but start2 is what takes it.
    EXPECT_EQ(game.tap("mc2.bar1.start1"), "mc2.bar1.start2");
    EXPECT_FALSE(game.shows("mc2"));
    EXPECT_FALSE(game.shows("bar"));
    EXPECT_EQ(game.tap("btn_Games.Quillet"), "btn_Games.Quillet");
}

TEST_F(ShellTest, HostsOneEpisodeAfterTheOther) {
    movies.put("Orvelle");
    movies.put("Quillet");
    // Tapped without open, to see what the shell shows between the press and the start of the
    // episode.
    game().tap("btn_Games.Orvelle");
    EXPECT_EQ(debugText(game()), "Orvelle.movie");
    game().tap("btn_Games.Quillet"); // too late
    game().tick();
    EXPECT_EQ(order(game()), "ground gtext  btn_back ");
    EXPECT_FALSE(game().sounds.playing().empty());

    game().tap("Welcome_Orvelle.BtnPlay");
    EXPECT_EQ(debugText(game()), "-1");

    // An episode may leave the pointer hidden. The way back to the menu has to show it again.
    game().stage.showPointer(false);
    game().tap("btn_back");
    EXPECT_EQ(order(game()), "ground btn_back gtext btn_Games ");
    EXPECT_TRUE(game().sounds.playing().empty());
    EXPECT_TRUE(game().stage.pointerShown());

    open("Quillet");
    EXPECT_TRUE(game().shows("Welcome_Quillet"));
    // The back key leaves an episode just as the arrow does.
    game().stage.backKey();
    EXPECT_EQ(order(game()), "ground btn_back gtext btn_Games ");

    // What was read once is not read again, and starts within the press.
    fs::remove(movies.path("Orvelle"));
    game().tap("btn_Games.Orvelle");
    EXPECT_TRUE(game().shows("Welcome_Orvelle"));
}

TEST_F(ShellTest, AMovieThatCanNotBeUsedLeavesTheMenuAtWork) {
    movies.put("Quillet");
    // Each movie fails in a way of its own: this one is cut short, Kestova uses a word that is not
    // known, Tovrin lacks its main clip, Ennisk opens a place that does not exist, Amberlo is no
    // movie file, and for Pelloma there is no file at all.
    fs::resize_file(movies.path("Quillet"), fs::file_size(movies.path("Quillet")) - 5);
    movies.write("Kestova", "Kestova: {plays: 3}");
    movies.write("Tovrin", "Welcome_Tovrin: {}");
    movies.write("Brannock", "Brannock: {children: {btn_back: zone 0 0 9 9}}"); // the name is the shell's
    movies.write("Ennisk", "Ennisk: {1: open nowhere}");
    std::ofstream(movies.path("Amberlo")) << "no movie";
    for (const char* episode : {"Quillet", "Kestova", "Tovrin", "Brannock", "Ennisk", "Amberlo", "Pelloma"}) {
        // All run in the same game, so each round also proves that the menu survived the failure
        // before it.
        open(episode);
        EXPECT_EQ(debugText(game()), "load failed") << episode;
        EXPECT_TRUE(game().shows("btn_Games"));
    }

    movies.put("Orvelle");
    fs::permissions(movies.path("Orvelle"), fs::perms::none);
    // Permissions do not hold root back, so a test run as root becomes another user while the
    // movie is opened. Only the effective user changes, which is what lets the test return to root
    // afterwards.
    const bool isRoot = geteuid() == 0 && seteuid(65534) == 0; // who may read everything
    open("Orvelle");
    ASSERT_TRUE(!isRoot || seteuid(0) == 0);
    // A movie that is there but may not be read gets another text than a broken one.
    EXPECT_EQ(debugText(game()), "secrity load failed");

    fs::permissions(movies.path("Orvelle"), fs::perms::owner_all);
    // The failure is not remembered: as soon as the file can be read, the same button works.
    open("Orvelle");
    EXPECT_TRUE(game().shows("Welcome_Orvelle"));
}

TEST_F(ShellTest, TheBackKeyAsksBeforeQuitting) {
    game().stage.backKey();
    const Clip& panel = game().at("exitpopup");
    const Clip& dimmer = game().at("blackPatch");
    // The panel drops in from above the stage, swings past its place to 299 and rests at 250 on
    // the last tick. Tick 0 is the first one after the back key.
    const std::map<int, int> places{{0, -240}, {5, 228}, {9, 299}, {15, 250}};
    for (int tick = 0; tick <= 15; ++tick) {
        game().tick();
        if (places.contains(tick)) {
            EXPECT_NEAR(panel.y, places.at(tick), 0.5) << tick;
            EXPECT_NEAR(dimmer.opacity(), tick == 0 ? 0 : 0.9, 0.01) << tick;
        }
        // Until the panel rests, its buttons and the back key must do nothing, so they are pressed
        // on each tick but the last.
        if (tick < 15) {
            game().tap("exitpopup.btnYes");
            game().tap("exitpopup.btnNo");
            game().stage.backKey();
        }
    }
    EXPECT_EQ(asked(game()), "");

    game().tap("exitpopup.btnNo");
    EXPECT_EQ(asked(game()), "screen Primpora1");
    EXPECT_FALSE(game().shows("exitpopup"));

    game().stage.backKey();
    game().tap("exitpopup.btnYes");
    // The panel has only just been opened again, so this tap came too early. After 16 ticks, the 0
    // to 15 of the loop above, it counts.
    EXPECT_EQ(asked(game()), "");
    game().tick(16);
    game().tap("exitpopup.btnYes");
    EXPECT_EQ(asked(game()), "quit");
}

TEST_F(ShellTest, AnEpisodeTakesTheExitPanelAway) {
    movies.put("Quillet");
    game().tap("btn_Games.Quillet");
    // Pressed between the tap and the start of the episode, this opens the exit panel over the
    // menu. The tick then starts the episode, and the next back key leaves it. The panel must not
    // be there any more.
    game().stage.backKey();
    game().tick();
    game().stage.backKey();
    EXPECT_EQ(order(game()), "ground btn_back gtext btn_Games ");
    game().stage.backKey();
    EXPECT_TRUE(game().shows("exitpopup"));
}

TEST_F(ShellTest, TheButtonsOfTheMenuAskBeforeQuitting) {
    for (const char* button : {"btn_back", "btn_Games.btn_exit"}) {
        game().tap(button);
        EXPECT_TRUE(game().at("exitpopup.btnYes").at("quit")) << button;
        game().tick(16);
        game().tap("exitpopup.btnNo");
        // Answering No makes a request of its own, so the list is not compared with an empty one.
        EXPECT_EQ(asked(game()).find("quit"), std::string::npos) << button;
    }
}

// Three quick taps on the splash do not start an episode, and two on the arrow do not ask whether to quit.
TEST_F(ShellTest, AfterAChangeOfScreenTapsRest) {
    movies.put("Quillet");
    open("Quillet");
    // The taps go to a place, not to a clip by name, so they reach whatever lies there, like a
    // finger that keeps tapping.
    const Point arrow = game().at("btn_back").place();
    const auto tap = [&] {
        game().down(arrow);
        game().up(arrow);
    };
    game().tick(13);
    tap();
    EXPECT_TRUE(game().shows("btn_Games"));
    // The tap that left the episode starts the rest. Taps in the 13 rounds that follow do nothing,
    // and the first one after them asks.
    for (int tick = 0; tick < 13; ++tick) {
        tap();
        EXPECT_FALSE(game().shows("exitpopup")) << tick;
        game().tick();
    }
    tap();
    EXPECT_TRUE(game().shows("exitpopup"));
}

TEST_F(ShellTest, LeavingTheAppSilencesTheEpisode) {
    movies.put("Quillet");
    game().tap("btn_Games.Quillet");
    game().stage.deactivate(); // before there is an episode to pause
    game().tick();
    // Looks at the first sound that plays, so it may be called only while there is one.
    const auto volume = [this] { return game().sounds.playing().begin()->second.volume; };
    // The episode started while the app was away, so its sound has to begin silent.
    EXPECT_EQ(volume(), 0);
    game().stage.activate();
    EXPECT_GT(volume(), 0);
    EXPECT_EQ(asked(game()), "keepAwake");
    game().stage.deactivate();
    EXPECT_EQ(volume(), 0);
}

TEST_F(ShellTest, EpisodesOpenThePagesOfTheStoreOnceAGrownUpAgrees) {
    movies.put("Quillet");
    open("Quillet");
    // Follows a link, waits until the panel rests and gives the answer if a panel is shown. It
    // returns what the machine was asked for meanwhile.
    const auto opens = [this](void (URLHandler::*link)() const, const char* answer) {
        (links().*link)();
        game().tick(16);
        if (game().shows("exitpopup")) game().tap(std::string("exitpopup.") + answer);
        return asked(game());
    };
    EXPECT_EQ(opens(&URLHandler::openAPKMoreGames, "btnNo"), "screen Primpora1");
    EXPECT_EQ(opens(&URLHandler::openAPKMoreGames, "btnYes"), "page https://play.example/developer");
    EXPECT_EQ(opens(&URLHandler::openMainSiteURL, "btnYes"), "page https://family.example/");
    // Even a Yes opens no page for this link.
    EXPECT_EQ(opens(&URLHandler::openFBURL, "btnYes"), "");
    game().machine.device.browser = false;
    links().openGooglePlayBtn("QNAmberlo");
    game().tick(16);
    game().tap("exitpopup.btnYes");
    // Without a browser the page of the developer is asked for after that of the game. The id
    // comes from the name of the button: QNAmberlo loses its first two letters and is written
    // small.
    EXPECT_EQ(asked(game()), "page https://play.example/details?id=amberlo, page https://play.example/developer");
}

TEST(ShellStartTest, KnowsTheStoreThatItIsMadeFor) {
    // Builds the shell without Game, so that SWCClass can be given a store of choice. The
    // library's function keeps only a reference to the store, which lives as long as this call.
    const auto start = [](const Store& store) {
        FakeMachine machine({});
        FakeSounds sounds;
        Stage stage(machine, MOVIES, 1);
        addEpisodes(stage.library, sounds);
        stage.library.native("SWCClass", [&store] { return std::make_shared<SWCClass>(store); }, {});
        stage.read("Festwyn");
        const Ref shell = stage.root().addNew("SWCClass", "");
        return shell->child("gtext")->text() + ", " + asked(machine);
    };
    EXPECT_EQ(start(storeNamed("android")), "android, screen Primpora");
    EXPECT_EQ(start(storeNamed("amz")), "kindle, screen Primpora");
    // Nothing is asked of the machine here, so the text ends with the separator.
    EXPECT_EQ(start(storeNamed("ios")), "isandroid, ");
}

TEST_F(ShellTest, AWidePictureStaysWide) {
    using enum Orientation;
    const auto turns = [this](const FakeMachine::Device& device) {
        // The device is handed over when a game starts, so each one needs a new game.
        restart(device);
        std::string allowed;
        for (const Orientation to : {Upright, UpsideDown, TurnedLeft, TurnedRight})
            allowed += game().stage.mayTurn(to) ? "yes " : "no ";
        return allowed;
    };
    // The answers stand in the order of the loop: only the two sideways positions are allowed. A
    // start upright, a screen higher than wide, or the x86 processor leaves all four free.
    EXPECT_EQ(turns({.orientation = TurnedRight}), "no no yes yes ");
    EXPECT_EQ(turns({.orientation = Upright}), "yes yes yes yes ");
    EXPECT_EQ(turns({.width = 480, .height = 800, .orientation = TurnedLeft}), "yes yes yes yes ");
    EXPECT_EQ(turns({.processor = "x86", .orientation = TurnedLeft}), "yes yes yes yes ");
}

TEST_F(ShellTest, TheDisplayGrowsWithTheScreen) {
    const auto width = [this](int screenWidth, int screenHeight) {
        restart({.width = screenWidth, .height = screenHeight});
        return game().at("gtext").parent()->cutTo->width;
    };
    // 1920 by 1080 is a ratio of about 1.78 and keeps the 800 of the stage. An upright screen gets
    // 1440, and so does one twice as wide as high.
    EXPECT_EQ(width(1920, 1080), 800);
    EXPECT_EQ(width(1080, 1920), 1440);
    EXPECT_EQ(width(2000, 1000), 1440);
}
