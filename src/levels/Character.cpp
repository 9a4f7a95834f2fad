#include "levels/Character.h"

#include <algorithm>

#include "levels/Level.h"
#include "levels/Moods.h"
#include "levels/Seen.h"

Character::Character(Level& level, Parts parts) : parts(std::move(parts)), level_(level) {
    level.people.push_back(this);
}

// --- Wishes

void Character::ask(const std::string& wish, const std::string& look) {
    wish_.end();
    if (!look.empty()) {
        stopActing();
        enter(look, moodSound(look));
    }
    wish_.ask(wish);
    waited_ = 0;
}

Then Character::asks(const std::string& wish, const std::string& look) {
    return [this, wish, look] { ask(wish, look); };
}

Then Character::expects(const std::string& wish) {
    return [this, wish] { expect(wish); };
}

void Character::meetWish() {
    hush();
    relieve();
}

// Content again, unless she is busy or waits in a look of her own.
void Character::relieve() {
    waited_ = 0;
    if (!act_ && isMood(look())) enter(inArms_.empty() ? "normal" : waitedIn_, "");
}

// A new wish begins content, though she was looking about.
void Character::tickWish() {
    if (level_.picking.isCarried(*this) || !wish_.tick()) return;
    waited_ = 0;
    if (!act_ && look() == "watch") enter("normal", "");
}

// --- What she does

void Character::act(const std::string& look, Then then) { act(look, "", std::move(then)); }

void Character::act(const std::string& look, const std::string& sound, Then then) {
    const bool follows = bool(then);
    perform(look, sound.empty() ? moodSound(look) : sound, std::move(then), follows);
}

Then Character::acts(const std::string& look, Then then) { return acts(look, "", std::move(then)); }

Then Character::acts(const std::string& look, const std::string& sound, Then then) {
    return [=, this] { act(look, sound, then); };
}

int Character::perform(const std::string& look, const std::string& sound, Then then, bool follows) {
    stopActing();
    enter(look, sound, true);
    act_ = Act{level_.newAct(), look, level_.lengthOf(sound), follows, std::move(then)};
    return act_->number;
}

// The player loses nothing by being quick: what a deed of hers ends early has been told all the same.
void Character::stopActing() {
    bool early = act_ && level_.endsEarly(act_->number);
    waited_ = 0;
    while (act_) {
        const Then then = std::move(act_->then);
        act_.reset();
        if (!early || !then) return;
        then();
    }
}

void Character::tickAct() {
    if (!sound_.empty() && !figure()->at(soundsAt_)) endSound();
    if (!act_) return;
    ++act_->ticks;
    const Ref clip = figure();
    const Story story = clip ? clip->story() : Story::None;
    if (story == Story::Runs) return;
    if (story == Story::None && !act_->follows) { // she goes on with it
        act_.reset();
        return;
    }
    const int atLeast = story == Story::None ? std::max(act_->atLeast, *level_.rules.happyPause) : act_->atLeast;
    if (act_->ticks < atLeast) return;
    const Then then = std::move(act_->then);
    act_.reset();
    waited_ = 0;
    hadInHand_ = clip ? heldIn(*clip) : "";
    if (clip) enter("normal", "");
    if (then) then();
}

void Character::use(const std::string& thing, const std::string& look, Then then) {
    act(look, [=, this] {
        level_.find(thing)->visible = true;
        if (then) then();
    });
}

Then Character::uses(const std::string& thing, const std::string& look, Then then) {
    return [=, this] { use(thing, look, then); };
}

void Character::show(const std::string& look) {
    if (!act_ && isHere()) enter(look, "");
}

Line Character::says(const std::string& picture) { return {this, "talks", "", picture}; }

void Character::forget() {
    if (act_) act_->then = {};
}

void Character::tick() {
    for (const auto& work : {&Character::tickWish, &Character::tickAct, &Character::tickMood})
        if (!level_.isDone()) (this->*work)();
}

std::string Character::doing() const {
    std::string all = name() + (isHere() ? " at " + place_ : " nowhere") + " looks " + look();
    if (wish_.isOpen()) all += ", wants " + wish_.what() + (wish_.isSeen() ? "" : " (not shown)");
    return all + (act_ ? ", is busy with " + act_->look : "");
}

// --- Moods

int Character::patience() const {
    const bool isCalm = std::ranges::find(level_.rows.calm, wish_.what()) != level_.rows.calm.end();
    return isCalm ? 0 : parts.patience.value_or(*level_.rules.patience);
}

// Who has no wish looks about, content and silent. Who sees it coming does not lose heart.
void Character::tickMood() {
    if (act_ || (wishes() && !isWaiting()) || !patience() || !figure() || level_.rows.isFor(*this)) return;
    if (++waited_ < patience()) return;
    waited_ = 0;
    const std::string now = look();
    if (isWaiting())
        loseHeart(false);
    else if (now == "watch" || (now == "normal" && figure()->has("watch")))
        enter(now == "watch" ? "normal" : "watch", "");
}

void Character::loseHeart(bool atOnce) {
    const std::string now = look();
    const bool cries = atOnce ? parts.cries && isWeeping(now) : parts.criesOn && now == "sobbing";
    const std::string mood = cries ? "crying" : nextMood(figure(), atOnce);
    if (!isMood(now) && held().empty()) {
        waitedIn_ = now;
        hold(inArms_ = heldIn(*figure(), true));
    }
    if (mood != now) enter(mood, moodSound(mood));
    waited_ = 0;
    if (isWeeping(mood))
        for (Character* other : level_.people) other->seeTears();
}

// Nobody laughs on beside somebody who weeps, if the story does not want it.
void Character::seeTears() {
    if (!act_ && !isWaiting() && isHere() && isJoy(look())) enter(figure()->has("watch") ? "watch" : "normal", "");
}

std::string Character::voiced(const std::string& sound) const {
    std::string name = parts.voice;
    const std::size_t star = name.find('*');
    if (star == name.npos) return "";
    name.replace(star, 1, sound);
    return level_.hasSound(name) ? name : "";
}

std::string Character::moodSound(const std::string& look) const {
    for (const char* name : soundNames(look))
        if (const std::string sound = voiced(name); !sound.empty()) return sound;
    return "";
}

// --- How she looks, and what is heard with it

void Character::enter(const std::string& look, const std::string& sound, bool anew) {
    if (sound != sound_ || anew) endSound();
    if (!inArms_.empty() && (look == "normal" || !isMood(look))) {
        if (held() == inArms_) hold("");
        inArms_.clear();
    }
    const Ref clip = figure();
    if (!clip) {
        level_.mistake(name() + " is nowhere and can not look \"" + look + "\"");
        return;
    }
    level_.look(clip, look, place_, anew);
    soundsAt_ = look;
    if (!sound.empty() && sound_.empty()) level_.cue(sound_ = sound);
}

// Somebody else may go on with the same sound.
void Character::endSound() {
    const std::string sound = std::exchange(sound_, "");
    const auto uses = [&](const Character* who) { return who->sound_ == sound; };
    if (!sound.empty() && std::none_of(level_.people.begin(), level_.people.end(), uses)) level_.silence(sound);
}

void Character::wear(const std::string& clothes) {
    std::string why;
    if (!stage().pictures.wear(name(), clothes, &why)) level_.mistake(name() + " can not wear \"" + clothes + "\": " + why);
}

Then Character::wears(const std::string& clothes) {
    return [this, clothes] { wear(clothes); };
}

void Character::hold(const std::string& thing) {
    std::string why;
    if (!stage().pictures.hold(name(), thing, &why)) level_.mistake(name() + " can not hold \"" + thing + "\": " + why);
}

Then Character::holds(const std::string& thing) {
    return [this, thing] { hold(thing); };
}

std::string Character::held() const {
    const Outfits& all = stage().pictures.outfits;
    const auto hers = all.find(name());
    return hers == all.end() ? "" : hers->second.holds;
}

void Character::feel(const std::string& face) {
    if (Outfits& all = stage().pictures.outfits; !face.empty() || all.contains(name())) all[name()].feels = face;
}

// --- Where she is

Ref Character::place() const { return isHere() ? level_.child(place_) : Ref(); }

Ref Character::figure() const {
    const Ref clip = place();
    if (!clip || !clip->has("empty")) return clip;
    return clip->at(parts.seat) ? clip->child("figure") : Ref();
}

std::string Character::look() const {
    const Ref clip = figure();
    return clip ? clip->label() : "";
}

void Character::settle(const std::string& place) {
    stopActing();
    leave();
    const Ref clip = level_.find(place);
    place_ = place;
    clip->visible = true;
    if (clip->has("empty")) level_.look(clip, parts.seat, place);
    enter("normal", "", true);
    wish_.place();
}

Then Character::settles(const std::string& place) {
    return [this, place] { settle(place); };
}

void Character::leave() {
    if (!isHere()) return;
    endSound();
    act_.reset();
    const Ref clip = place();
    if (!clip->has("empty"))
        clip->visible = false;
    else if (clip->at(parts.seat)) // nobody else has sat down there
        clip->go("empty");
    place_.clear();
}

void Character::lift() {
    wish_.hide();
    leave();
}

void Character::beElsewhere(bool isElsewhere) {
    if (isElsewhere != std::exchange(isElsewhere_, isElsewhere)) figure()->visible = !isElsewhere;
}
