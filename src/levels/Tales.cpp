#include "levels/Tales.h"

#include <algorithm>

#include "levels/Level.h"
#include "levels/Seen.h"

void Tales::tell(std::vector<Line> lines, Then then) {
    Tale tale{std::move(lines), std::move(then)};
    nextLine(tale);
    tales_.push_back(std::move(tale));
}

void Tales::nextLine(Tale& tale) {
    tale.said->drop();
    tale.said = {};
    tale.ticks = 0;
    tale.acts.clear();
    keepInHand(tale);
    if (tale.line == tale.lines.size()) return listen({}, {});
    const Line& line = tale.lines[tale.line];
    std::string sound = line.sound;
    tale.atLeast = std::max(line.lasts, line.who.empty() || line.look.empty()
                                            ? std::max(level_.lengthOf(sound), *level_.rules.happyPause) : 0);
    for (Character* who : line.who) {
        if (line.look.empty()) break;
        tale.acts.push_back(who->perform(line.look, sound.empty() ? who->moodSound(line.look) : sound, {}, true));
        if (!line.sound.empty()) sound = line.sound;
    }
    if (line.look.empty() && !sound.empty()) level_.cue(sound);
    letGo(tale);
    if (!line.means.empty() && !line.who.empty()) tale.said = say(line.who.first(), line.means);
    listen(line.who.empty() ? Ref() : line.who.first().figure(), tale.said);
}

// Who has held something keeps it in her hand while the scene goes on, unless she has something there already.
void Tales::keepInHand(Tale& tale) {
    if (tale.line == tale.lines.size()) return emptyHands(tale);
    if (tale.line == 0) return;
    for (Character* who : tale.lines[tale.line - 1].who) {
        const std::string thing = who->hadInHand();
        if (thing.empty() || !who->isHere() || !who->held().empty()) continue;
        who->hold(thing);
        tale.held.push_back({who, thing});
    }
}

void Tales::emptyHands(const Tale& tale) {
    for (const auto& [who, thing] : tale.held)
        if (who->held() == thing) who->hold("");
}

void Tales::emptyHands() {
    for (const Tale& tale : tales_) emptyHands(tale);
}

// Until somebody else has it.
void Tales::letGo(Tale& tale) {
    std::erase_if(tale.held, [&](const auto& held) {
        const auto hasIt = [&](const Character* other) {
            return other != held.first && other->figure() && tellsOf(*other->figure(), held.second);
        };
        if (std::none_of(level_.people.begin(), level_.people.end(), hasIt)) return false;
        if (held.first->held() == held.second) held.first->hold("");
        return true;
    });
}

// In a bubble at her head, which asks for nothing.
Ref Tales::say(const Character& speaker, const std::string& what) {
    const Ref bubble = level_.find(speaker.parts.bubble);
    const Ref said = level_.addNew("SaidBubble", "");
    const Ref picture = said->addAnother(*bubble->child("hint"), "hint");
    picture->x = 62;
    picture->y = -76;
    level_.look(picture, what, speaker.parts.bubble + ".hint");
    level_.bubbles.place(said, speaker);
    picture->scaleX = said->scaleX;
    level_.addOver(said, bubble);
    return said;
}

// Who has nothing else to do turns to who speaks, if she has looks for it, and looks as the news is.
void Tales::listen(const Ref& speaker, const Ref& said) {
    const std::string face = (speaker && isSad(*speaker)) || (said && isSad(*said)) ? "sad" : "";
    for (Character* who : level_.people) {
        const Ref figure = who->figure();
        const std::string now = who->look();
        const bool isIdle = now == "normal" || now == "watch" || now == "looksLeft" || now == "looksRight";
        const bool listens = figure && isIdle && !who->isBusy() && !who->isWaiting() && figure != speaker;
        who->feel(listens ? face : "");
        if (!listens || !figure->has("looksLeft")) continue;
        const bool isLeft = speaker && speaker->place().x < figure->place().x;
        who->enter(!speaker ? "normal" : isLeft != (figure->scaleX < 0) ? "looksLeft" : "looksRight", "");
    }
}

// What is sent on forgets what was to follow, unless a deed of the player is the reason: then it happens first. A look
// without an end lasts the happy pause.
void Tales::await(const Ref& clip, const std::string& look, Then then) {
    const auto old = std::find_if(sequels_.begin(), sequels_.end(), [&](const Sequel& other) { return clip && other.clip == clip; });
    if (old != sequels_.end()) {
        const Sequel early = std::move(*old);
        sequels_.erase(old);
        if (level_.endsEarly(early.number)) early.then();
    }
    const int number = level_.newAct();
    const auto isOver = [=, this, ticks = 0]() mutable {
        ++ticks;
        if (look.empty()) return !clip->playing();
        const Story story = clip->story();
        return !clip->at(look) || story == Story::Ended || (story == Story::None && ticks >= *level_.rules.happyPause);
    };
    if (then) sequels_.push_back({isOver, std::move(then), clip, number});
}

void Tales::afterAll(People who, Then then) {
    const auto isBusy = [](const Character* one) { return one->isBusy() || one->wishes(); };
    when([=] { return std::none_of(who.begin(), who.end(), isBusy); }, std::move(then));
}

// One of them may end the level, or make it forget the others.
void Tales::tick() {
    const auto later = std::stable_partition(sequels_.begin(), sequels_.end(), [](Sequel& sequel) { return sequel.isDue(); });
    due_.assign(std::make_move_iterator(sequels_.begin()), std::make_move_iterator(later));
    sequels_.erase(sequels_.begin(), later);
    while (!due_.empty() && !level_.isDone()) {
        const Then then = std::move(due_.front().then);
        due_.erase(due_.begin());
        then();
    }
}

void Tales::goOn() {
    std::vector<Tale> tales = std::exchange(tales_, {});
    for (Tale& tale : tales) {
        const auto speaks = [&](const Character* who) {
            return std::any_of(tale.acts.begin(), tale.acts.end(), [&](int act) { return who->isIn(act); });
        };
        if (level_.inFinale || level_.dropped()) {
            tale.said->drop();
        } else if (++tale.ticks < tale.atLeast || std::any_of(level_.people.begin(), level_.people.end(), speaks)) {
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

void Tales::forget() {
    emptyHands();
    for (const Tale& tale : tales_) tale.said->drop();
    tales_.clear();
    sequels_.clear();
    due_.clear();
    for (Character* who : level_.people) who->forget();
}
