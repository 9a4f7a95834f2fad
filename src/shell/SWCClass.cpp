/*
 * Runs the menu from which episodes are chosen, and the way into and out of them. A press on a
 * name in gamelist goes from onDown() to loadSwf(), which loads the movie if the library lacks it,
 * and on to startEpisode(); backBtn_Press() leads back to the menu. Leaving an episode under way,
 * quitting from the menu and opening a page pass through ask(), which shows one question at a time
 * and keeps the action in agreed_ until btnYes is pressed.
 */
#include "shell/SWCClass.h"

#include <algorithm>
#include <iostream>
#include <iterator>

#include "episode/Episode.h"
#include "stage/Members.h"
#include "stage/Stage.h"

namespace {

// The thumbnail, the movie and the main class of an episode all have its name.
constexpr std::string_view gamelist[] = {"Orvelle", "Ennisk",  "Kestova",  "Pelloma",
                                         "Tovrin",  "Quillet", "Brannock", "Amberlo"};

// Keeps the picture wide once it is: it may swing to the other side, but not stand upright.
bool mayTurn(Orientation to) {
    const Machine& machine = stage().machine;
    const Orientation now = machine.orientation();
    // On a wide screen held TurnedLeft, Upright is refused and TurnedRight allowed; while the
    // screen stands upright, all four sides are allowed.
    const bool isWide = machine.screenWidth() > machine.screenHeight() &&
                        (now == Orientation::TurnedLeft || now == Orientation::TurnedRight);
    return !isWide || to == Orientation::TurnedLeft || to == Orientation::TurnedRight;
}

} // namespace

void SWCClass::describe(Members& members) {
    members.leads();
    members.operation("playGame", &SWCClass::playGame);
}

SWCClass::SWCClass() : SWCClass(storeNamed(FESTWYN_STORE)) {}

// links_ hands the addresses of a link to openPage(), so that the player is asked before a page
// opens.
SWCClass::SWCClass(const Store& store)
    : store_(store),
      links_(*stage().file("links"), [this](const std::vector<std::string>& addresses) { openPage(addresses); }) {}

void SWCClass::created() {
    btn_Games = child("btn_Games");
    if (store_.tracksStart) track("Primpora");
    if (stage().machine.processor() == "ARM") stage().turnGuard = mayTurn;
    stage().openLink = [this](const std::string& link) { links_.open(link); };
    stage().library.links = [this](const std::string& link) { return links_.knows(link); };
    // No control of an episode may have a name on which onDown() acts.
    stage().library.reserved = {"btn_back", "btn_exit", "btnYes", "btnNo"};
    stage().library.reserved.insert(std::begin(gamelist), std::end(gamelist));
    checkOs();
}

void SWCClass::checkOs() {
    const Machine& machine = stage().machine;
    // One side is enough: 2560 by 1080 is large, 1920 by 1080 is not.
    const bool isLarge = machine.screenWidth() > 1920 || machine.screenHeight() > 1080;
    cutTo = store_.knowsLargeScreens && isLarge ? Box{0, 0, 1440, 1080} : stageBox;
    child("gtext")->text(std::string(store_.debugText));
}

void SWCClass::playGame() {
    child("mc2")->drop();
    child("bar")->drop();
    stage().rest();
}

void SWCClass::onActivate() {
    isActive = true;
    stage().machine.keepAwake();
}

void SWCClass::onDeactivate() {
    isActive = false;
    if (loadedObject) loadedObject->pauseGame();
}

// Every press comes here, also those inside an episode.
void SWCClass::onDown(const PointerEvent& event) {
    const std::string& name = event.name;
    const auto game = std::find(std::begin(gamelist), std::end(gamelist), name);
    if (game != std::end(gamelist)) {
        child("gtext")->text(name + ".movie");
        loadSwf(name);
        return;
    }
    child("gtext")->text("-1");
    if (name == "btn_back") {
        goBack();
    } else if (name == "btn_exit") {
        closeGame();
    } else if (name == "btnYes" && canClick) {
        // The question goes before its action: removeExitScreen() may have to unpause
        // loadedObject, which the action for "leave" lets go of.
        removeExitScreen();
        agreed_();
    } else if (name == "btnNo" && canClick) {
        showPopup();
        removeExitScreen();
    }
}

// --- Episodes

void SWCClass::loadSwf(const std::string& episode) {
    // Set from the press on, not when the movie is there, so that further presses during the load
    // start no second one. loadFailed() and backBtn_Press() clear it.
    if (isLoaded) return;
    isLoaded = true;
    classname = episode;
    if (stage().library.has(classname)) {
        startEpisode();
        return;
    }
    stage().load(classname, [this](Loaded result) {
        if (result == Loaded::Yes)
            startEpisode();
        else
            loadFailed(result == Loaded::Refused ? "secrity load failed" : "load failed");
    });
}

void SWCClass::loadFailed(const std::string& debugText) {
    isLoaded = false;
    child("gtext")->text(debugText);
    btn_Games->child(classname)->opacity(0.4);
    btn_Games->child("notice")->text("This party can not be opened.");
    std::cerr << "Festwyn: Cannot load the specified file.\n";
}

void SWCClass::startEpisode() {
    // The movie may hold something under this name that is no Episode. The cast then gives null,
    // and the menu has not been taken away yet.
    loadedObject = std::dynamic_pointer_cast<Episode>(stage().library.make(classname).shared());
    if (!loadedObject) {
        std::cerr << "Festwyn: " << classname << ".movie: there is no episode in it\n";
        loadFailed("load failed");
        return;
    }
    // A question may have been opened while the movie was loading. holdsLevel_ was settled then,
    // without an episode, so this does not unpause the new one.
    removeExitScreen();
    btn_Games->child("notice")->text("");
    btn_Games->child(classname)->opacity(1);
    add(Ref(loadedObject));
    // The member still holds the menu, for backBtn_Press() to add again.
    btn_Games->leave();
    links_.setPortal(std::string(store_.portal));
    loadedObject->Main();
    add(child("btn_back"));
    GameState = State::Play;
    // The player may have gone to another window while the movie was read.
    if (!isActive) loadedObject->pauseGame();
}

void SWCClass::backBtn_Press() {
    if (!loadedObject) return;
    loadedObject->clearGraphics();
    loadedObject->resetAll();
    loadedObject->drop();
    loadedObject.reset();
    isLoaded = false;
    // The menu leaves room for the back button, which comes to lie under it.
    add(btn_Games, static_cast<int>(children().size()) - 1);
    add(child("btn_back"), positionOf(btn_Games) - 1);
    GameState = State::Menu;
    stage().showPointer(true);
}

// --- Screen views

void SWCClass::track(const std::string& screenView) const {
    if (stage().machine.hasTracker()) stage().machine.track(screenView);
}

void SWCClass::trackScreen(const std::string& screentype) { track("Festwyn" + screentype); }

void SWCClass::showPopup() { track("Primpora" + std::to_string(++screenNumber)); }

// --- Leaving

void SWCClass::onBackKey() {
    // While a question is open the back key does nothing; it does not count as btnNo.
    if (!exitScreen) goBack();
}

void SWCClass::goBack() {
    // An episode that is not under way is left without a question. loadedObject is not checked,
    // because GameState turns to Play after it has been set.
    if (GameState == State::Menu)
        closeGame();
    else if (loadedObject->isUnderWay())
        ask("leave", [this] { backBtn_Press(); });
    else
        backBtn_Press();
}

void SWCClass::closeGame() {
    // SdlMachine::quit() merely raises a flag; Window::run() returns when it next looks at
    // quitting().
    ask("quit", [] { stage().machine.quit(); });
}

void SWCClass::openPage(const std::vector<std::string>& addresses) {
    // Holds a copy of the addresses, because the answer comes later. They are tried in order until
    // one opens.
    ask("page", [addresses] {
        for (const std::string& address : addresses)
            if (stage().machine.openPage(address)) return;
    });
}

void SWCClass::ask(const std::string& what, std::function<void()> then) {
    // A second question is dropped together with its action, so agreed_ belongs to the one on the
    // screen.
    if (exitScreen) return;
    agreed_ = std::move(then);
    canClick = false;
    // Read before showPointer(true) below, so that removeExitScreen() can bring back a hidden
    // pointer.
    pointerBefore_ = stage().pointerShown();
    exitScreen = stage().library.make("ExitScreen");
    add(exitScreen);
    // Remembered, so that removeExitScreen() unpauses just what was paused here, and not an
    // episode that ran no level.
    holdsLevel_ = loadedObject && loadedObject->runsLevel();
    if (holdsLevel_) loadedObject->pauseGame();
    const Ref panel = exitScreen->child("exitpopup");
    for (const char* part : {"picture", "btnYes"}) panel->child(part)->go(what);
    panel->child("picture.episode")->go(classname);
    stage().showPointer(true);
    // The buttons count once the panel has arrived, after 0.6 seconds. The comparison keeps the
    // end of an earlier screen's slide from unlocking a newer one.
    stage().tween({.clip = panel,
                   .property = Tween::Property::Y,
                   .from = -240,
                   .to = 250,
                   .seconds = 0.6,
                   .ease = Ease::Back,
                   .ended = [this, shown = exitScreen] { canClick = exitScreen == shown; }});
    stage().tween({.clip = exitScreen->child("blackPatch"),
                   .property = Tween::Property::Opacity,
                   .from = 0,
                   .to = 0.9,
                   .seconds = 0.2,
                   .ease = Ease::Back});
}

void SWCClass::removeExitScreen() {
    if (!exitScreen) return;
    exitScreen->drop();
    exitScreen = {};
    if (holdsLevel_) loadedObject->unpauseGame();
    stage().showPointer(pointerBefore_);
    stage().rest();
}
