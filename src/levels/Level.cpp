#include "levels/Level.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <utility>

#include "stage/Members.h"

namespace {

constexpr int barPace = 5; // ticks for a step of the bar
constexpr int deedPoints = 100;

} // namespace

Level::Level(const Rules& own) : rules(own.over(Rules::usual)) {}

void Level::describe(Members& members) {
    members.leads();
    members.operation("cue", &Level::cue);
    members.operation("silence", &Level::silence);
}

void Level::mistake(const std::string& what) const { stage().mistakes.insert(className() + ": " + what); }

Ref Level::find(const std::string& path) const {
    const Ref clip = child(path);
    if (!clip) mistake("there is no \"" + path + "\"");
    return clip;
}

void Level::look(const Ref& clip, const std::string& look, const std::string& path, bool anew) const {
    if (!clip) return;
    if (!clip->has(look)) return mistake("\"" + path + "\" has no look \"" + look + "\"");
    if (anew)
        clip->goAnew(look);
    else
        clip->go(look);
}

bool Level::hasSound(const std::string& name) const {
    const SoundTable& table = episode().rules.sounds;
    return table.effect(name) >= 0 || table.music(name) >= 0;
}

bool Level::knows(const std::string& sound) const {
    if (hasSound(sound)) return true;
    mistake("there is no sound \"" + sound + "\" in sounds.def");
    return false;
}

int Level::lengthOf(const std::string& sound) const {
    return static_cast<int>(episode().sounds().length(sound) * ticksPerSecond);
}

void Level::cue(const std::string& sound) {
    if (knows(sound) && !isDone()) episode().sound(sound);
}

void Level::silence(const std::string& sound) {
    if (knows(sound)) episode().silence(sound);
}

void Level::volume(const std::string& sound, int percent) {
    if (knows(sound)) episode().sounds().setVolume(sound, percent);
}

void Level::send(const std::string& path, const std::string& look, Then then) {
    const Ref clip = find(path);
    this->look(clip, look, path, bool(then));
    tales.await(clip, look, std::move(then));
}

// It shows this story, and looks so from then on.
void Level::change(const std::string& path, const std::string& story, const std::string& into, Then then) {
    send(path, story, [=, this] {
        send(path, into);
        if (then) then();
    });
}

Then Level::sends(const std::string& path, const std::string& look, Then then) {
    return [=, this] { send(path, look, then); };
}

Then Level::changes(const std::string& path, const std::string& story, const std::string& into, Then then) {
    return [=, this] { change(path, story, into, then); };
}

Then Level::lays(const std::string& thing, const std::string& where) {
    return [=, this] { lay(thing, where); };
}

Then Level::cues(const std::string& sound) {
    return [=, this] { cue(sound); };
}

Then Level::tells(std::vector<Line> lines, Then then) {
    return [=, this] { tell(lines, then); };
}

void Level::play(const std::string& path, int from, Then then) {
    const Ref clip = find(path);
    clip->playFrom(from);
    tales.await(clip, "", std::move(then));
}

bool Level::shows(const std::string& path, const std::string& look) const {
    const Ref clip = find(path);
    if (clip && !clip->has(look)) mistake("\"" + path + "\" has no look \"" + look + "\"");
    return clip->at(look) || std::to_string(clip->frame()) == look;
}

void Level::lay(const std::string& thing, const std::string& where) {
    const Ref clip = find(thing);
    const Ref goal = find(where);
    if (!clip || !goal) return;
    const Box box = goal->box();
    const bool isZone = dynamic_cast<ZoneGraphic*>(goal->graphic());
    const Point at = clip->parent()->fromStage(isZone ? Point{box.x + box.width / 2, box.y + box.height / 2} : goal->place());
    clip->x = at.x;
    clip->y = at.y;
    clip->visible = true;
    if (clip->parent() == goal->parent() && positionOf(clip) < positionOf(goal)) clip->parent()->addOver(clip, goal);
}

void Level::glow(const std::string& thing) { find(thing)->glow = Colour{255, 214, 64}; }

void Level::fly(const std::string& thing, Point to, Then then, int ticks) {
    const Ref clip = find(thing);
    const double seconds = static_cast<double>(ticks) / ticksPerSecond;
    clip->visible = true;
    stage().tween({clip, Tween::Property::X, clip->x, to.x, seconds, Ease::Quadratic});
    stage().tween({clip, Tween::Property::Y, clip->y, to.y, seconds});
    if (then) after(ticks, std::move(then));
}

// --- The story

void Level::turn(const std::string& door, const std::string& look, const std::string& sound) {
    send(door, look);
    std::string own = door;
    for (char& c : own) c = static_cast<char>(std::toupper(static_cast<unsigned char>(c)));
    const std::array sounds{own + sound, own, own + "OPEN", "DOOR" + sound, "D" + sound};
    const auto found = std::find_if(sounds.begin(), sounds.end(), [this](const std::string& name) { return hasSound(name); });
    if (found != sounds.end()) cue(*found);
}

void Level::comeIn(Character& who, const std::string& place, const std::string& door, Then then) {
    if (!door.empty()) open(door);
    who.settle(place);
    who.act("comes", hasSound("APPEAR") ? "APPEAR" : "", [=, this] {
        if (!door.empty()) shut(door);
        if (then) then();
    });
}

void Level::goOut(Character& who, const std::string& door, Then then) {
    if (!door.empty()) open(door);
    who.act("goes", hasSound("APPEAR") ? "APPEAR" : "", [=, this, &who] {
        who.leave();
        if (!door.empty()) shut(door);
        if (then) then();
    });
}

void Level::doDeed(const Then& deed) {
    const int before = std::exchange(deedBegan_, lastAct_ + 1);
    deed();
    deedBegan_ = before;
}

void Level::grant(Character& who) {
    doDeed([&] {
        who.meetWish();
        reward(deedPoints);
    });
}

// A good deed: points, and stars where it was done.
void Level::reward(int points) {
    score(points, *rules.barSteps);
    const Ref praise = child("praise");
    const Point at = fromStage(stage().pointer());
    praise->x = at.x;
    praise->y = at.y;
    praise->playFrom(2);
}

void Level::score(int points, double steps) {
    Episode::Progress& progress = episode().progress;
    progress.score = std::max(0, progress.score + points);
    if (steps > 0)
        barDue_ += steps;
    else
        child("gameBar")->go(std::max(1, child("gameBar")->frame() + static_cast<int>(steps)));
}

// The clock starts in the first scene that has one.
void Level::prepare() {
    const Episode::Progress& progress = episode().progress;
    hasClock_ = *rules.seconds > 0;
    clock = LevelClock(progress.seconds.value_or(*rules.seconds));
    child("txtTime")->text(clock.text());
    child("gameBar")->go(progress.bar);
    showPoints();
}

void Level::showPoints() {
    child("scoreText")->text(std::to_string(episode().progress.score));
    child("stars.starText")->text(std::to_string(episode().taskupStar()));
}

void Level::go(const std::string& frame) {
    if (!has(frame)) return mistake("the stage has no frame \"" + frame + "\"");
    std::vector<std::pair<Character*, Ref>> places;
    for (Character* who : people) places.emplace_back(who, who->place());
    Clip::go(frame);
    for (const auto& [who, place] : places)
        if (place && place->dropped()) who->beAt("");
    Carrying& carried = picking.carried;
    if (carried.twin() && carried.twin()->dropped()) carried.deliver();
}

void Level::nextScene() {
    if (dropped()) return;
    const EpisodeRules& all = episode().rules;
    if (scene() + 1 == std::ssize(all.levels[all.levelOf(episode().visit.sceneCode)].order))
        return mistake("no scene follows this one: it ends with finale() or end()");
    leave();
    episode().nextScene();
}

void Level::finale(People who, const std::string& look) {
    inFinale = true;
    tales.forget();
    endPicking();
    for (Character* character : people) character->hush();
    hands.guide();
    child("gameBar")->go(child("gameBar")->frames());
    for (Character* character : who) character->perform(look, character->moodSound("laugh"), {}, false);
    after(*rules.lastLaugh, [this, who] { closeLaugh(who); });
}

// The pop-up does not cut a laugh that is a story.
void Level::closeLaugh(const People& who) {
    const auto laughs = [](const Character* character) { return character->figure()->story() == Story::Runs; };
    if (std::any_of(who.begin(), who.end(), laughs))
        after(1, [this, who] { closeLaugh(who); });
    else
        popUps.showLevelUp();
}

void Level::onEnter() {
    showPoints();
    if (isOver) return popUps.showStars();
    if (episode().visit.paused || popUps.isTask) return;
    child("btnPause")->go(1);
    picking.carried.lineUp();
    hands.place();
    tickClock();
    tales.tick();
    if (!isDone()) step();
    for (Character* who : people) who->tick();
    if (!isDone()) tales.goOn();
    if (isDone()) return;
    tickBar();
    picking.bringBack();
    bubbles.showOnce();
    hands.guide();
}

void Level::onOver(const PointerEvent& event) {
    if (!dropped() && popUps.isButton(event.name)) episode().sounds().playSound(episode().rules.hover);
}

void Level::onOut(const PointerEvent& event) {
    if (!dropped() && popUps.isButton(event.name)) episode().sounds().stopSound(episode().rules.hover);
}

// It runs while stories are told, too, but cuts none of them short: the level is lost while somebody wishes.
void Level::tickClock() {
    if (!hasClock_) return;
    clock.tick(*rules.clockSecond);
    child("txtTime")->text(clock.text());
    const auto wishes = [](const Character* who) { return who->wishes(); };
    if (clock.seconds() == 0 && std::any_of(people.begin(), people.end(), wishes)) gameOver(false);
}

void Level::tickBar() {
    if (barDue_ < 1 || ++barRests_ < barPace) return;
    barRests_ = 0;
    --barDue_;
    child("gameBar")->next();
}

void Level::leave() {
    picking.carried.deliver();
    if (hasClock_) episode().progress.seconds = clock.seconds();
    episode().progress.bar = std::min(child("gameBar")->frame() + static_cast<int>(barDue_), child("gameBar")->frames());
    for (Character* who : people) who->feel("");
    tales.emptyHands();
    stage().showPointer(true);
}

void Level::gameOver(bool won) {
    if (dropped()) return;
    Episode& game = episode();
    leave();
    isOver = true;
    game.sounds().stopAllSoundEffects();
    if (!won) game.run.totalScore[game.level()] = game.progress.score;
    game.visit.isLevelUp = false;
    game.endLevel(won);
}

void Level::endPicking() {
    picking.canPick = false;
    putBack();
}
