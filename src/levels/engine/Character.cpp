#include "levels/engine/Character.h"

#include <algorithm>

#include "levels/engine/Level.h"

Character::Character(Level& level, Parts parts) : level_(level), parts_(std::move(parts)) {
    level.characters_.push_back(this);
}

// --- Wishes

void Character::ask(const std::string& wish, const std::string& look) {
    hush(); // a thought, too
    if (!look.empty()) wait(look);
    wish_ = wish;
    due_ = true;
}

void Character::expect(const std::string& wish) {
    hush();
    wish_ = wish;
    expected_ = true;
}

void Character::think(const std::string& picture) {
    hush();
    draw(picture);
    level_.child(parts_.bubble)->go(level_.rules_.ready);
}

void Character::hush() {
    wish_.clear();
    due_ = expected_ = false;
    level_.child(parts_.bubble)->go(1);
}

bool Character::ready(const std::string& wish) const {
    return wish_ == wish && (expected_ || (!due_ && level_.child(parts_.bubble)->at(level_.rules_.ready)));
}

void Character::tickBubble() {
    const Ref bubble = level_.child(parts_.bubble);
    if (!due_ || bubble->frame() != 1 || ++delay_ < level_.rules_.bubbleDelay) return;
    due_ = false;
    delay_ = 0;
    draw(wish_);
    bubble->playFrom(2);
    level_.wishShown(*this);
}

// The bubble may be turned over, its picture never is.
void Character::draw(const std::string& picture) {
    const Ref bubble = level_.child(parts_.bubble);
    const Ref hint = bubble->child("hint");
    hint->go(picture);
    hint->scaleX = bubble->scaleX < 0 ? -1 : 1;
    hint->scaleY = bubble->scaleY < 0 ? -1 : 1;
}

// --- Look and mood

void Character::wait(const std::string& look, const std::string& cue) { enter(Mood::Waiting, look, cue); }
void Character::content(const std::string& look, const std::string& cue) { enter(Mood::Content, look, cue); }
void Character::act(const std::string& look, const std::string& cue) { enter(Mood::Busy, look, cue); }

void Character::enter(Mood mood, const std::string& look, const std::string& cue) {
    mood_ = mood;
    waited_ = 0;
    if (look.empty()) return;
    passes = 0;
    show(look, cue);
}

void Character::show(const std::string& look, const std::string& cue) {
    if (!cue.empty() || !figure()->at(look)) endSound(); // who looks so already is heard on
    figure()->go(look);
    if (cue.empty()) return;
    soundsAt_ = look;
    cue_ = cue;
    level_.playEffects(cue);
}

void Character::endSound() {
    if (!cue_.empty()) level_.silenceCue(std::exchange(cue_, ""));
}

void Character::tickMood() {
    if (!cue_.empty() && !figure()->at(soundsAt_)) endSound();
    if (mood_ == Mood::Busy || !place_) return;
    if (waited_ >= parts_.moodInterval) {
        const Moods& moods = place_->moods;
        stepMood(mood_ == Mood::Content && !moods.calm.empty() ? moods.calm : moods.waiting);
        waited_ = 0;
    }
    ++waited_;
}

void Character::takeWrongDrop() {
    if (mood_ == Mood::Waiting && place_) stepMood(place_->moods.wrongDrop);
}

void Character::stepMood(const std::vector<MoodStep>& steps) {
    const auto step = std::find_if(steps.begin(), steps.end(),
                                   [&](const MoodStep& step) { return figure()->at(step.from); });
    if (step != steps.end()) show(step->to, step->cue);
}

// --- Place

const Place* Character::find(const std::string& name) const {
    const auto place = std::find_if(places.begin(), places.end(), [&](const Place& p) { return p.name == name; });
    return place == places.end() ? nullptr : &*place;
}

bool Character::canSettle(const std::string& name) const {
    const Place* place = find(name);
    return !place || place->free.empty() || level_.shows(name, place->free);
}

Ref Character::figure() const {
    if (!place_) return {};
    return level_.child(place_->figure.empty() ? place_->name : place_->figure);
}

void Character::settle(const std::string& name) {
    place_ = find(name);
    if (!place_) return;
    const Ref clip = level_.child(name);
    clip->visible = true;
    if (!place_->taken.empty()) clip->go(place_->taken);
    show("normal");
    waited_ = 0;
    std::string spotName = parts_.bubble + "_" + name;
    std::replace(spotName.begin(), spotName.end(), '.', '_');
    const Ref spot = level_.child(spotName);
    if (!spot) return;
    const Ref bubble = level_.child(parts_.bubble);
    bubble->x = spot->x;
    bubble->y = spot->y;
    bubble->scaleX = spot->scaleX;
    bubble->scaleY = spot->scaleY;
}

void Character::leave() {
    if (!place_) return;
    endSound();
    const Ref clip = level_.child(place_->name);
    if (place_->free.empty())
        clip->visible = false;
    else
        clip->go(place_->free);
    place_ = nullptr;
}
