#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "episode/Host.h"
#include "links/URLHandler.h"
#include "shell/Store.h"
#include "stage/Clip.h"
#include "stage/Machine.h"

class Episode;

// The outermost clip of the app: the splash, the menu, the one episode that runs, and the panel that asks before
// anything is left. It lives until the app ends.
class SWCClass : public Clip, public Host {
public:
    static void describe(Members& members);

    SWCClass(); // for the store that the app is built for
    explicit SWCClass(const Store& store);

    void playGame(); // takes the splash away for good

    void backBtn_Press() override;
    void trackScreen(const std::string& screentype) override;
    void showPopup() override;
    void closeGame() override;
    void ask(const std::string& what, std::function<void()> then) override;
    bool asks() const override { return bool(exitScreen); }

protected:
    void created() override;
    void onDown(const PointerEvent& event) override;
    void onActivate() override;
    void onDeactivate() override;
    void onBackKey() override;

private:
    enum class State { Menu, Play };

    void checkOs();
    void track(const std::string& screenView) const;

    void loadSwf(const std::string& episode);
    void startEpisode();
    void loadFailed(const std::string& debugText);

    void goBack();
    void openPage(const std::vector<std::string>& addresses);
    void removeExitScreen();

    const Store& store_;
    URLHandler links_;
    State GameState = State::Menu;
    bool isActive = true;                  // the player is in the app
    std::string classname;                 // of the episode that is being loaded or runs
    bool isLoaded = false;                 // from the tap on a thumbnail until the menu is back
    std::shared_ptr<Episode> loadedObject; // the running episode
    Ref btn_Games;                         // the menu, which is off the display while an episode runs
    Ref exitScreen;
    std::function<void()> agreed_;         // what follows when the player says yes
    bool canClick = false;                 // the buttons of the exit screen act
    bool holdsLevel_ = false;              // the level goes on when the exit screen has gone
    bool pointerBefore_ = true;            // the exit screen shows the pointer; what it lies over may have a hand
    int screenNumber = 0;
};
