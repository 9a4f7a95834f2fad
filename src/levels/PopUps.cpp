#include "levels/PopUps.h"

#include <algorithm>

#include "levels/Level.h"

namespace {

constexpr double coinSeconds = 0.4;
constexpr int stands = 15; // ticks until it has come into view
constexpr int starPace = 10;

} // namespace

bool PopUps::press(const std::string& name) {
    Episode& game = level_.episode();
    const auto click = [&] { game.sounds().playSound(game.rules.popUpClick.value_or(game.rules.click)); };
    const auto isOpen = [this](const std::string& popUp) { return level_.child(popUp)->frame() == level_.child(popUp)->frames(); };
    const auto starsStand = [&] { return !game.rules.waitsForStars || ticks_ >= stands + starPace * (3 - grade()); };
    if (name == "btnPause") {
        pause();
    } else if (name == "btnNextTS" && isTask && isOpen("taskUp")) {
        click();
        leaveTaskUp();
    } else if (level_.isOver && isOpen("levelUp") && starsStand() &&
               (name == "btnNext" || name == "btnReplay" || name == "btnHome")) {
        if (name == "btnHome") {
            game.goHome();
        } else if (name == "btnNext") {
            ++game.taskupStar();
            level_.gameOver(true);
        } else {
            level_.leave();
            game.replayLevel();
        }
        click();
    } else {
        return false;
    }
    return true;
}

void PopUps::pause() {
    Episode& game = level_.episode();
    if (level_.isOver || (level_.inFinale && !game.rules.pausesLaugh) || game.visit.paused) return;
    level_.picking.putBack(); // at no cost
    level_.child("btnPause")->go(2);
    game.pauseGame();
}

bool PopUps::isButton(const std::string& name) const { return level_.episode().rules.popUpHovers.contains(name); }

void PopUps::callTaskUp(Then then) {
    isTask = true;
    afterTask_ = std::move(then);
    level_.picking.putBack();
    level_.hands.hide();
    stage().showPointer(true);
    level_.find("taskUp")->playFrom(2);
    if (level_.hasSound("LEVELUP")) level_.cue("LEVELUP");
}

// The star of the pop-up flies to the counter where there is one; then the story goes on.
void PopUps::leaveTaskUp() {
    if (!afterTask_) return;
    // It counts also if the level has been left by then.
    const auto goOn = [this, level = Ref(level_.shared_from_this()), &stars = level_.episode().taskupStar(),
                       then = std::exchange(afterTask_, {})] {
        ++stars;
        if (level_.dropped()) return;
        level_.child("taskUp")->go(1);
        level_.child("coinMc")->visible = false;
        isTask = false;
        then();
    };
    const Ref coin = level_.child("coinMc");
    if (!coin) return goOn();
    if (level_.hasSound("COINS")) level_.cue("COINS");
    const Point from = coin->parent()->fromStage(level_.child("taskUp.star")->place());
    const Point to = coin->parent()->fromStage(level_.child("stars.starText")->place());
    coin->visible = true;
    stage().tween({coin, Tween::Property::X, from.x, to.x, coinSeconds, Ease::Quadratic, goOn});
    stage().tween({coin, Tween::Property::Y, from.y, to.y, coinSeconds});
}

int PopUps::grade() const {
    const auto& swift = *level_.rules.swift;
    return static_cast<int>(
        std::find_if(swift.begin(), swift.end(), [this](int seconds) { return level_.clock.seconds() > seconds; }) - swift.begin());
}

void PopUps::showLevelUp() {
    level_.isOver = true;
    level_.hands.hide();
    stage().showPointer(true);
    Episode& game = level_.episode();
    const int points = game.progress.score;
    int bonus = level_.clock.seconds() * *level_.rules.bonus;
    if (level_.rules.bonusBelow && bonus >= points) bonus = std::max(0, points - *level_.rules.bonusBelow);
    game.run.totalScore[game.level()] = points + bonus;
    game.run.star[game.level()] = (*level_.rules.grades)[static_cast<std::size_t>(grade())];
    game.visit.isLevelUp = true;
    game.sounds().stopAllSoundEffects();
    const Ref box = level_.find("levelUp.scoreBox");
    box->child("levelScore")->text(std::to_string(points));
    box->child("happyScore")->text(std::to_string(bonus));
    for (Character* who : level_.people)
        if (who->figure() && box->child(who->name())) who->beElsewhere(true); // not behind it as well
    level_.child("levelUp")->playFrom(2);
    for (const char* fanfare : {"LEVELUP", "LEVELCOMPLETE"})
        if (level_.hasSound(fanfare)) game.sound(fanfare);
}

// One after the other, three for the best grade.
void PopUps::showStars() {
    const int star = (++ticks_ - stands) / starPace + 1;
    if (!level_.episode().visit.isLevelUp || ticks_ < stands || (ticks_ - stands) % starPace || star > 3 - grade())
        return;
    level_.child("levelUp.scoreBox.star" + std::to_string(star))->playFrom(2);
    for (const std::string& sound : {"STAR" + std::to_string(star), std::string("STAR1")})
        if (level_.hasSound(sound)) return level_.episode().sound(sound);
}
