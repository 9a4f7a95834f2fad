#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "episode/EpisodeRules.h"
#include "sound/SoundController.h"
#include "stage/Clip.h"
#include "stage/Stage.h"
#include "stage/Value.h"

class LevelBase;

enum class SoundKind { Music, Effects };

// The main class of an episode: its state, its way from screen to screen, pause and activation. One
// design serves all eight; what differs is in their rules.
class Episode : public Clip, public SoundBoard {
public:
    // As long as the app runs.
    struct App {
        int taskupStar = 0;       // the star counter of the levels
        bool reactivated = false; // the app has been left and entered again
    };

    // As long as one visit, from the shell's menu and back to it.
    struct Visit {
        int sceneCode = 1;      // of the scene that runs or is next; a level may have several
        bool paused = false;    // the pause screen lies over a running level
        bool isLevelUp = false; // the running level shows its level-up pop-up
        bool musicOff = false;  // switched off by the player
        bool soundOff = false;
    };

    // As long as one play, from the welcome screen to the end.
    struct Run {
        Points totalScore;                  // of each level, with its time bonus
        Points star;                        // the grade of each level, 1 is best unless the rules say otherwise
        std::map<std::string, Value> notes; // what one level leaves for another
        Outfits outfits;                    // what people have on as a level begins
        int stars = 0;                      // how many the win screen shows, 3 at best
    };

    // What the scenes of one level hand on.
    struct Progress {
        int scene = 0;              // how many came before this one
        int score = 0;
        int bar = 1;                // the happiness bar
        std::optional<int> seconds; // left; none before the first scene with a clock
    };

    Episode(const EpisodeRules& rules, SoundOutput& output, std::shared_ptr<App> app);
    ~Episode() override;
    static Members members(const EpisodeRules& rules);

    const EpisodeRules& rules;
    Visit visit;
    Run run;
    Progress progress;

    // The star counter, which goes on for as long as the app runs.
    int& taskupStar() { return app_->taskupStar; }
    SoundController& sounds() { return sounds_; }

    // --- What the shell calls, with the episode on the stage
    void Main();
    void pauseGame();
    void unpauseGame();
    bool runsLevel() const { return container() && !visit.paused; }
    // In a level or on the card of a later one: who leaves now has to begin anew.
    bool isUnderWay() const { return container() || (screen(ScreenKind::Card) && level() != firstCode()); }
    // Before it takes the episode away, in this order: no screen is left, no sound, no state of the visit.
    void clearGraphics();
    void resetAll();

    // --- What levels call. A level that is won, lost or left is gone when these return.
    void endLevel(bool won);
    void createWelcome();
    void startLevel();  // for `Visit::sceneCode`, without a card
    void replayLevel(); // from its first scene on, with points, notes and clothes as they were
    void nextScene();   // of the running level
    int level() const { return rules.levels[rules.levelOf(visit.sceneCode)].order.front(); } // whichever scene runs

    // --- What the buttons of the screens do
    void play();
    void createInstruction() { open(ScreenKind::Instruction); }
    void createCreditScreen() { open(ScreenKind::Credits); }
    void createSetting() { open(ScreenKind::Settings); }
    void back();
    void playAgain();
    void replay();
    void goHome(); // from a level, once the player has agreed
    void closeGame();

    // Switches music or effects on or off. While the game is paused the sound waits for its end.
    void switchSound(SoundKind kind, bool on);

    void sound(const std::string& name) override { sounds_.sound(name); }
    void silence(const std::string& name) override { sounds_.silence(name); }

protected:
    void onActivate() override;
    void onDeactivate() override;

private:
    Clip& show(ScreenKind kind);
    void open(ScreenKind kind);
    void startScene();
    void takePicture(LevelBase& level);
    void createTutorial();
    void createYouWin();
    void createYouLose();
    void hideLinks(const Clip& clip) const;
    void setVolumes(const Volumes& volumes);
    void track(const std::string& what) const;
    Ref screen(ScreenKind kind) const { return child(rules.clip(kind)); }
    Ref container() const { return child(rules.clip("Container")); }
    // A level runs or has just ended: no menu, no page of it and no card.
    bool isPlaying() const { return container() || screen(ScreenKind::Win) || screen(ScreenKind::Lose); }
    int firstCode() const { return rules.levels.front().order.front(); }

    std::shared_ptr<App> app_;
    SoundController sounds_;
    Run began_;                             // as the run was when the level began
    Ref picture_;                           // of the level that stands still
    bool pointerInLevel_ = true;
};
