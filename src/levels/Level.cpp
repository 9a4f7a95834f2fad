#include "levels/Level.h"

#include <algorithm>

#include "stage/Members.h"

namespace {

constexpr int barPace = 5; // ticks for a step of the bar
constexpr int deedPoints = 100;
constexpr double offStage = -500;
constexpr double coinSeconds = 0.4;
constexpr int popUpStands = 15; // ticks until it has come into view
constexpr int starPace = 10;

const Rules usual{.seconds = 300,
                  .clockSecond = ticksPerSecond,
                  .bubbleDelay = 5,
                  .patience = 60,
                  .happyPause = 20,
                  .lastLaugh = 40,
                  .barSteps = 4,
                  .wrongDropCosts = true,
                  .dropTouches = false,
                  .keeps = false,
                  .bonus = 10,
                  .swift = {{30, 15}},
                  .grades = {{1, 2, 3}}};

} // namespace

Level::Level(const Rules& rules) : rules_(rules.over(usual)) {}

void Level::describe(Members& members) {
    members.leads();
    members.operation("cue", &Level::cue);
    members.operation("silence", &Level::silence);
}

// --- Names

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

int Level::lengthOf(const std::string& sound) const {
    return static_cast<int>(episode().sounds().length(sound) * ticksPerSecond);
}

void Level::cue(const std::string& sound) {
    if (!hasSound(sound)) return mistake("there is no sound \"" + sound + "\"");
    if (!isDone()) episode().sound(sound);
}

void Level::silence(const std::string& sound) {
    if (!hasSound(sound)) return mistake("there is no sound \"" + sound + "\"");
    episode().silence(sound);
}

void Level::volume(const std::string& sound, int percent) {
    if (!hasSound(sound)) return mistake("there is no sound \"" + sound + "\"");
    episode().volume(sound, percent);
}

// --- Things on the stage

void Level::send(const std::string& path, const std::string& look, Then then) {
    const Ref clip = find(path);
    this->look(clip, look, path, bool(then));
    wait({clip, look, std::move(then)});
}

void Level::play(const std::string& path, int from, Then then) {
    const Ref clip = find(path);
    clip->playFrom(from);
    wait({clip, "", std::move(then)});
}

// What is sent on forgets what was to follow, unless a deed of the player is the reason: then it happens first.
void Level::wait(Telling telling) {
    const auto old = std::find_if(stories_.begin(), stories_.end(),
                                  [&](const Telling& other) { return other.clip == telling.clip; });
    if (old != stories_.end()) {
        const Telling early = std::move(*old);
        stories_.erase(old);
        if (early.number < deedBegan_) early.then();
    }
    telling.number = ++lastAct_;
    if (telling.then) stories_.push_back(std::move(telling));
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

// --- The story

void Level::tell(std::vector<Line> lines, Then then) {
    Tale tale{std::move(lines), std::move(then)};
    nextLine(tale);
    tales_.push_back(std::move(tale));
}

void Level::nextLine(Tale& tale) {
    tale.said->drop();
    tale.said = {};
    tale.ticks = 0;
    tale.acts.clear();
    listen(tale.line == tale.lines.size() ? People() : tale.lines[tale.line].who);
    if (tale.line == tale.lines.size()) return;
    const Line& line = tale.lines[tale.line];
    std::string sound = line.sound;
    tale.atLeast = line.who.empty() || line.look.empty() ? std::max(lengthOf(sound), *rules_.happyPause) : 0;
    for (Character* who : line.who) {
        if (line.look.empty()) break;
        who->perform(line.look, sound.empty() ? who->moodSound(line.look) : sound, {}, true);
        tale.acts.push_back(lastAct_);
        if (!line.sound.empty()) sound = line.sound;
    }
    if (line.look.empty() && !sound.empty()) cue(sound);
    if (line.means.empty() || line.who.empty()) return;
    const Character& speaker = line.who.first();
    const Ref bubble = find(speaker.parts.bubble);
    tale.said = addNew("SaidBubble", "");
    const Ref picture = tale.said->addAnother(*bubble->child("hint"), "hint");
    picture->x = 62;
    picture->y = -76;
    look(picture, line.means, speaker.parts.bubble + ".hint");
    placeAtHead(tale.said, speaker);
    picture->scaleX = tale.said->scaleX;
    addOver(tale.said, bubble);
}

// Who has nothing else to do turns to who speaks, if she has looks for it.
void Level::listen(const People& speakers) {
    const Ref speaker = speakers.empty() ? Ref() : speakers.first().figure();
    for (Character* who : people_) {
        const Ref figure = who->figure();
        const std::string now = who->look();
        const bool isIdle = now == "normal" || now == "watch" || now == "looksLeft" || now == "looksRight";
        if (!figure || !figure->has("looksLeft") || !isIdle || who->act_ || who->isWaiting() || figure == speaker) continue;
        const bool isLeft = speaker && speaker->place().x < figure->place().x;
        who->enter(!speaker ? "normal" : isLeft != (figure->scaleX < 0) ? "looksLeft" : "looksRight", "");
    }
}

void Level::afterAll(People who, Then then) { joins_.push_back({std::move(who), std::move(then)}); }

void Level::grant(Character& who) {
    deedBegan_ = lastAct_ + 1;
    who.meetWish();
    reward(deedPoints);
    deedBegan_ = 0;
}

// A good deed: points, and stars where it was done.
void Level::reward(int points) {
    score(points, *rules_.barSteps);
    const Ref praise = child("praise");
    const Point at = fromStage(stage().pointer());
    praise->x = at.x;
    praise->y = at.y;
    praise->playFrom(2);
}

void Level::score(int points, int steps) {
    Episode::Progress& progress = episode().progress;
    progress.score = std::max(0, progress.score + points);
    if (steps > 0)
        barDue_ += steps;
    else
        child("gameBar")->Clip::go(std::max(1, child("gameBar")->frame() + steps));
}

// --- The way through the level

// The clock starts in the first scene that has one.
void Level::prepare() {
    const Episode::Progress& progress = episode().progress;
    hasClock_ = *rules_.seconds > 0;
    clock_ = LevelClock(progress.seconds.value_or(*rules_.seconds));
    child("txtTime")->text(clock_.text());
    child("gameBar")->Clip::go(progress.bar);
    showPoints();
}

void Level::showPoints() {
    child("scoreText")->text(std::to_string(episode().progress.score));
    child("stars.starText")->text(std::to_string(episode().taskupStar()));
}

void Level::go(const std::string& frame) {
    if (!has(frame)) return mistake("the stage has no frame \"" + frame + "\"");
    std::vector<std::pair<Character*, Ref>> places;
    for (Character* who : people_) places.emplace_back(who, who->place());
    Clip::go(frame);
    for (const auto& [who, place] : places)
        if (place && place->dropped()) who->place_.clear();
    if (carried_.twin() && carried_.twin()->dropped()) carried_.deliver();
}

void Level::callTaskUp(Then then) {
    taskUp_ = true;
    afterTask_ = std::move(then);
    putBack();
    child("bigHand")->x = offStage;
    stage().showPointer(true);
    find("taskUp")->playFrom(2);
    if (hasSound("LEVELUP")) cue("LEVELUP");
}

// The star of the pop-up flies to the counter where there is one; then the story goes on.
void Level::leaveTaskUp() {
    if (!afterTask_) return;
    // It counts also if the level has been left by then.
    const auto goOn = [this, level = Ref(shared_from_this()), &stars = episode().taskupStar(),
                       then = std::exchange(afterTask_, {})] {
        ++stars;
        if (dropped()) return;
        child("taskUp")->Clip::go(1);
        child("coinMc")->visible = false;
        taskUp_ = false;
        then();
    };
    const Ref coin = child("coinMc");
    if (!coin) return goOn();
    if (hasSound("COINS")) cue("COINS");
    const Point from = coin->parent()->fromStage(child("taskUp.star")->place());
    const Point to = coin->parent()->fromStage(child("stars.starText")->place());
    coin->visible = true;
    stage().tween({coin, Tween::Property::X, from.x, to.x, coinSeconds, Ease::Quadratic, goOn});
    stage().tween({coin, Tween::Property::Y, from.y, to.y, coinSeconds});
}

void Level::nextScene() {
    if (dropped()) return;
    leave();
    episode().nextScene();
}

void Level::end() { gameOver(true); }

void Level::forgetStory() {
    for (const Tale& tale : tales_) tale.said->drop();
    tales_.clear();
    stories_.clear();
    joins_.clear();
    delays_.clear();
    for (Character* who : people_)
        if (who->act_) who->act_->then = {};
}

void Level::finale(People who, const std::string& look) {
    finale_ = true;
    forgetStory();
    endPicking();
    for (Character* character : people_) character->hush();
    guide();
    child("gameBar")->Clip::go(child("gameBar")->frames());
    for (Character* character : who) character->perform(look, character->moodSound("laugh"), {}, false);
    after(*rules_.lastLaugh, [this, who] { closeLaugh(who); });
}

// The pop-up does not cut a laugh that is a story.
void Level::closeLaugh(const People& who) {
    const auto laughs = [](const Character* character) { return character->figure()->story() == Story::Runs; };
    if (std::any_of(who.begin(), who.end(), laughs))
        after(1, [this, who] { closeLaugh(who); });
    else
        showLevelUp();
}

// --- The frame cycle

void Level::onEnter() {
    showPoints();
    if (over_) return showStars();
    if (episode().visit.paused || taskUp_) return;
    child("btnPause")->Clip::go(1);
    carried_.lineUp();
    placeHand();
    tickClock();
    for (const auto& work : {&Level::tickDelays, &Level::tickStories, &Level::tickTales, &Level::tickJoins, &Level::step})
        if (!isDone()) (this->*work)();
    for (Character* who : people_) {
        if (!isDone()) who->tickBubble();
        if (!isDone()) who->tickAct();
        if (!isDone()) who->tickMood();
    }
    if (isDone()) return;
    tickBar();
    bringBack();
    showOnce();
    guide();
}

// At 0 it only loses the level while somebody wishes for something.
void Level::tickClock() {
    if (!hasClock_) return;
    clock_.tick(*rules_.clockSecond);
    child("txtTime")->text(clock_.text());
    const auto wishes = [](const Character* who) { return who->state_ != Character::Wish::None; };
    if (clock_.seconds() == 0 && std::any_of(people_.begin(), people_.end(), wishes)) gameOver(false);
}

void Level::tickStories() {
    std::vector<Then> due;
    std::erase_if(stories_, [&](Telling& telling) {
        ++telling.ticks;
        if (telling.look.empty() ? telling.clip->playing() : telling.clip->at(telling.look) && !isOver(telling)) return false;
        due.push_back(std::move(telling.then));
        return true;
    });
    for (const Then& then : due)
        if (!finale_ && !dropped()) then();
}

bool Level::isOver(const Telling& telling) const {
    const Story story = telling.clip->story();
    return story == Story::Ended || (story == Story::None && telling.ticks >= *rules_.happyPause);
}

void Level::tickTales() {
    std::vector<Tale> tales = std::exchange(tales_, {});
    for (Tale& tale : tales) {
        const auto speaks = [&](const Character* who) {
            return who->act_ && std::find(tale.acts.begin(), tale.acts.end(), who->act_->number) != tale.acts.end();
        };
        if (finale_ || dropped()) {
            tale.said->drop();
        } else if (++tale.ticks < tale.atLeast || std::any_of(people_.begin(), people_.end(), speaks)) {
            tales_.push_back(std::move(tale));
        } else {
            ++tale.line;
            nextLine(tale);
            if (tale.line < tale.lines.size())
                tales_.push_back(std::move(tale));
            else if (tale.then)
                tale.then();
        }
    }
}

void Level::tickJoins() {
    std::vector<Then> due;
    std::erase_if(joins_, [&](auto& join) {
        const auto isBusy = [](const Character* who) { return who->act_ || who->state_ != Character::Wish::None; };
        if (std::any_of(join.first.begin(), join.first.end(), isBusy)) return false;
        due.push_back(std::move(join.second));
        return true;
    });
    for (const Then& then : due)
        if (!finale_ && !dropped()) then();
}

void Level::tickBar() {
    if (barDue_ == 0 || ++barRests_ < barPace) return;
    barRests_ = 0;
    --barDue_;
    child("gameBar")->next();
}

// --- The end

int Level::grade() const {
    const auto& swift = *rules_.swift;
    return static_cast<int>(
        std::find_if(swift.begin(), swift.end(), [this](int seconds) { return clock_.seconds() > seconds; }) - swift.begin());
}

void Level::showLevelUp() {
    over_ = true;
    child("bigHand")->x = offStage;
    stage().showPointer(true);
    Episode& game = episode();
    const int points = game.progress.score;
    int bonus = clock_.seconds() * *rules_.bonus;
    if (rules_.bonusBelow && bonus >= points) bonus = std::max(0, points - *rules_.bonusBelow);
    game.run.totalScore[game.level()] = points + bonus;
    game.run.star[game.level()] = (*rules_.grades)[static_cast<std::size_t>(grade())];
    game.visit.isLevelUp = true;
    game.sounds().stopAllSoundEffects();
    const Ref box = find("levelUp.scoreBox");
    box->child("levelScore")->text(std::to_string(points));
    box->child("happyScore")->text(std::to_string(bonus));
    child("levelUp")->playFrom(2);
    for (const char* fanfare : {"LEVELUP", "LEVELCOMPLETE"})
        if (hasSound(fanfare)) game.sound(fanfare);
}

// One after the other, three for the best grade.
void Level::showStars() {
    const int star = (++popUpTicks_ - popUpStands) / starPace + 1;
    if (!episode().visit.isLevelUp || popUpTicks_ < popUpStands || (popUpTicks_ - popUpStands) % starPace || star > 3 - grade())
        return;
    child("levelUp.scoreBox.star" + std::to_string(star))->playFrom(2);
    if (const std::string sound = "STAR" + std::to_string(star); hasSound(sound)) episode().sound(sound);
}

// Leaves the screen to another scene or screen, and what the scenes of the level hand on to the episode.
void Level::leave() {
    carried_.deliver();
    if (hasClock_) episode().progress.seconds = clock_.seconds();
    episode().progress.bar = std::min(child("gameBar")->frame() + barDue_, child("gameBar")->frames());
    stage().showPointer(true);
}

void Level::gameOver(bool won) {
    if (dropped()) return;
    Episode& game = episode();
    leave();
    over_ = true;
    game.sounds().stopAllSoundEffects();
    if (!won) game.run.totalScore[game.level()] = game.progress.score;
    game.visit.isLevelUp = false;
    game.endLevel(won);
}
