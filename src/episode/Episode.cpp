#include "episode/Episode.h"

#include "episode/Host.h"
#include "episode/LevelBase.h"
#include "stage/Snapshot.h"

Episode::Episode(const EpisodeRules& rules, SoundOutput& output, std::shared_ptr<App> app)
    : rules(rules), app_(std::move(app)), sounds_(rules.sounds, output) {}

Episode::~Episode() {
    if (stage().sounds == this) stage().sounds = nullptr;
}

Members Episode::members(const EpisodeRules& rules) {
    Members members;
    members.sounds(rules.sounds.names());
    members.field<Episode>("taskupStar", [](Episode& episode) -> int& { return episode.taskupStar(); });
    members.field<Episode>("stars", [](Episode& episode) -> int& { return episode.run.stars; });
    for (const auto& [name, value] : rules.notes)
        members.field<Episode>(name, [name](Episode& episode) -> Value& { return episode.run.notes[name]; });
    return members;
}

// --- Start and end of a visit

void Episode::Main() {
    stage().sounds = this;
    createWelcome();
}

// A level and the screen at its end go with all their sound. The music of the menu and of a card runs on
// until the next one takes its place.
void Episode::clearGraphics() {
    sounds_.stopAllSoundEffects();
    if (isPlaying()) sounds_.stopAllMusics();
    sounds_.levelVolumes();
    while (!children().empty()) children().back()->drop();
    stage().rest();
    visit.paused = false;
    visit.isLevelUp = false;
    stage().showPointer(true);
}

void Episode::resetAll() {
    sounds_.stopAllMusics();
    visit = {};
}

void Episode::closeGame() {
    if (Host* host = above<Host>()) host->closeGame();
}

// --- Screens

Clip& Episode::show(ScreenKind kind) {
    const std::string name = rules.clip(kind);
    const Ref screen = addNew(name, name);
    hideLinks(*screen);
    stage().rest();
    return *screen;
}

void Episode::hideLinks(const Clip& clip) const {
    if (!rules.hidesLinks) return;
    for (const char* link : {"circleLogo", "BtnMoreGame", "imgLinks", "BtnFacebook", "btnDBKUrl", "btnQNGUrl"})
        clip.child(link)->visible = false;
}

void Episode::createWelcome() {
    const bool afterPlay = isPlaying();
    clearGraphics();
    visit.sceneCode = firstCode();
    run = {.notes = rules.notes};
    show(ScreenKind::Menu);
    setVolumes(afterPlay ? rules.menuAfterPlay : rules.menu);
    sound("MUSIC_WELCOME");
}

void Episode::open(ScreenKind kind) {
    if (!rules.overlays) clearGraphics();
    show(kind);
}

void Episode::back() {
    const bool instruction = static_cast<bool>(screen(ScreenKind::Instruction));
    if (rules.overlays && !(instruction && rules.renewsMenu)) {
        children().back()->drop();
        stage().rest();
        return;
    }
    if (instruction && rules.restartsMusic) sounds_.stopCurrentMusic();
    createWelcome();
}

// --- The way through the levels

void Episode::play() {
    if (Host* host = above<Host>()) host->showPopup();
    if (rules.levels.front().card)
        createTutorial();
    else
        startLevel();
}

void Episode::createTutorial() {
    clearGraphics();
    show(ScreenKind::Card).go(rules.levels[rules.levelOf(visit.sceneCode)].card);
    setVolumes(rules.card);
    sounds_.playMusic(rules.scene(visit.sceneCode).music);
}

void Episode::startLevel() {
    began_ = run;
    progress = {};
    startScene();
}

void Episode::startScene() {
    const bool paused = visit.paused;
    clearGraphics();
    const SceneRules& scene = rules.scene(visit.sceneCode);
    stage().pictures.outfits = run.outfits;
    for (auto& [who, outfit] : stage().pictures.outfits) outfit = {.wears = outfit.wears}; // hands are empty, nobody is sad
    const Ref container = addNew(rules.clip("Container"), rules.clip("Container"));
    const Ref level = container->addNew(std::string(scene.clip), std::string(scene.clip));
    hideLinks(*level);
    setVolumes(rules.level);
    sounds_.playMusic(scene.music);
    auto& running = dynamic_cast<LevelBase&>(*level);
    running.prepare();
    running.init();
    // The clips of a scene go on while it is paused, and the last one may hand over to the next scene.
    if (paused) pauseGame();
}

void Episode::nextScene() {
    run.outfits = stage().pictures.outfits;
    visit.sceneCode = rules.levels[rules.levelOf(visit.sceneCode)].order[static_cast<std::size_t>(++progress.scene)];
    startScene();
}

void Episode::replayLevel() {
    visit.sceneCode = level();
    run = began_;
    startLevel();
}

void Episode::endLevel(bool won) {
    run.outfits = rules.keepsClothes ? stage().pictures.outfits : Outfits();
    if (!won) {
        createYouLose();
        track("GameLose");
        return;
    }
    const std::size_t level = rules.levelOf(visit.sceneCode);
    if (level + 1 == rules.levels.size()) {
        createYouWin();
        track("GameWin");
        return;
    }
    visit.sceneCode = rules.levels[level + 1].order.front();
    createTutorial();
    // What begins without a card is an opening scene and no level to win.
    if (rules.levels[level].card) track(std::to_string(visit.sceneCode));
}

void Episode::track(const std::string& what) const {
    if (Host* host = above<Host>(); host && rules.tracksLevels) host->trackScreen(what);
}

void Episode::createYouWin() {
    clearGraphics();
    visit.sceneCode = firstCode();
    if (rules.stars) run.stars = rules.stars(run.star);
    show(ScreenKind::Win);
    sound("MUSIC_YOUWIN");
}

void Episode::createYouLose() {
    clearGraphics();
    show(ScreenKind::Lose);
    sound("MUSIC_GAMEOVER");
}

void Episode::playAgain() {
    const bool hushed = (screen(ScreenKind::Win) && rules.hushes.contains(ScreenKind::Win)) ||
                        (screen(ScreenKind::Lose) && rules.hushes.contains(ScreenKind::Lose));
    createWelcome();
    if (hushed) sounds_.stopAllSoundEffects();
}

void Episode::replay() {
    if (!rules.replaysAll) return replayLevel();
    visit.sceneCode = firstCode();
    run = {.notes = rules.notes};
    startLevel();
}

// --- Pause and activation

void Episode::pauseGame() {
    const Ref level = container();
    const Host* host = above<Host>();
    if (level && !visit.paused && (rules.pausesLevelUp || !visit.isLevelUp || (host && host->asks()))) {
        visit.paused = true;
        pointerInLevel_ = stage().pointerShown();
        takePicture(dynamic_cast<LevelBase&>(*level->children().front()));
        level->visible = false; // it goes on unseen, and need not be drawn
        show(ScreenKind::Pause);
    }
    sounds_.setMusicVolume(0);
    sounds_.setSoundVolume(0);
}

// Without its pop-ups, as a panel will lie over it.
void Episode::takePicture(LevelBase& level) {
    level.onPause();
    const Ref popUps[] = {level.child("taskUp"), level.child("levelUp")};
    for (const Ref& popUp : popUps) popUp->visible = false;
    const auto picture = std::make_shared<Clip>();
    picture->graphic(std::make_unique<Snapshot>(*container()));
    for (const Ref& popUp : popUps) popUp->visible = true;
    picture_ = Ref(picture);
    add(picture_);
}

void Episode::unpauseGame() {
    screen(ScreenKind::Pause)->drop();
    picture_->drop();
    container()->visible = true;
    visit.paused = false;
    stage().rest();
    stage().showPointer(pointerInLevel_);
    setVolumes(rules.resume);
    if (app_->reactivated) setVolumes(rules.resumeAgain);
}

void Episode::goHome() {
    Host* host = above<Host>();
    if (!host) return;
    host->ask("home", [this] {
        if (visit.paused) unpauseGame();
        createWelcome();
        sounds_.playSound(rules.homeClick);
    });
}

void Episode::onActivate() {
    app_->reactivated = true;
    if (!visit.paused) setVolumes(rules.activated);
}

void Episode::onDeactivate() { pauseGame(); }

// --- Volumes

void Episode::setVolumes(const Volumes& volumes) {
    if (volumes.music && !visit.musicOff) sounds_.setMusicVolume(*volumes.music);
    if (volumes.effects && !visit.soundOff) sounds_.setSoundVolume(*volumes.effects);
}

void Episode::switchSound(SoundKind kind, bool on) {
    const bool music = kind == SoundKind::Music;
    (music ? visit.musicOff : visit.soundOff) = !on;
    if (visit.paused) return;
    const int volume = on ? (music ? rules.musicSwitch : rules.effectsSwitch).onLevel : 0;
    if (music)
        sounds_.setMusicVolume(volume);
    else
        sounds_.setSoundVolume(volume);
}
