#include "AutomaticChild.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

namespace {

constexpr int pace = 4;          // ticks from one glance or press to the next
constexpr int patience = 15'000; // ticks; no level lasts so long

std::string lastName(const std::string& path) { return path.substr(path.rfind('.') + 1); }

} // namespace

bool AutomaticChild::play() {
    return playUntil("levelUp 15") && (press("levelUp.scoreBox.btnNext", true), !game_.level());
}

bool AutomaticChild::playUntil(const std::string& what) {
    for (int ticks = 0; game_.level(); ticks += pace) {
        if (ticks > patience)
            throw std::runtime_error("the level does not end after " + (done_.empty() ? "nothing" : done_.back()));
        if (sees(what)) return true;
        act();
        game_.tick(pace);
    }
    return false;
}

void AutomaticChild::act() {
    if (somethingFliesBack()) return;
    const std::string carried = this->carried();
    const bool carries = !carried.empty();
    const auto next = std::find_if(moves_.begin(), moves_.end(), [&](const Move& move) {
        return (!carries || carried == "D" + lastName(move.presses.front())) && sees(move.sees);
    });
    if (!carries || next != moves_.end()) now_ = next;
    if (now_ == moves_.end()) return;
    const Ref first = game_.level()->child(now_->presses.front());
    if (!carries && (!first->seen() || first->box().empty())) return; // it is just flying back
    if (done_.empty() || done_.back() != now_->sees) done_.push_back(now_->sees);
    if (whim_.below(10) < mischief)
        pressAnywhere();
    else
        press(carries ? now_->presses.back() : now_->presses.front(), !carries);
}

// What is on the pointer.
std::string AutomaticChild::carried() {
    const Clip& top = *game_.level()->children().back();
    return top.name().starts_with("D") && top.place() == game_.stage.pointer() ? top.name() : "";
}

bool AutomaticChild::somethingFliesBack() {
    const Clip& top = *game_.level()->children().back();
    return top.name().starts_with("D") && top.place() != game_.stage.pointer() && stageBox.holds(top.place());
}

bool AutomaticChild::sees(const std::string& what) {
    std::istringstream parts(what);
    for (std::string part; std::getline(parts, part, ',');) {
        std::istringstream words(part);
        std::string clip, look;
        words >> clip >> look;
        if (!sees(clip, look)) return false;
    }
    return true;
}

bool AutomaticChild::sees(const std::string& name, const std::string& look) {
    const Ref clip = game_.level()->child(name);
    if (!clip || !clip->seen()) return false;
    if (name.starts_with("bubble")) return clip->frame() == clip->frames() && clip->child("hint")->at(look);
    return look.empty() || clip->at(look) || std::to_string(clip->frame()) == look;
}

void AutomaticChild::press(const std::string& path, bool isTaken) {
    const Point at = spotOf(path, isTaken);
    game_.move(at);
    game_.down(at);
    game_.up(at);
}

void AutomaticChild::pressAnywhere() {
    const Point at{static_cast<double>(whim_.below(800)), static_cast<double>(whim_.below(480))};
    if (at.x < 70 && at.y < 70) return; // the way back to the menu
    game_.down(at);
    game_.up(at);
    if (!game_.episode().visit.paused) return;
    game_.tick(whim_.below(50));
    game_.tap(game_.episode().name() + "." + game_.episode().rules.clip(ScreenKind::Pause) + ".btnPlay");
}

// What is to be taken must answer at the spot itself, as other things may cover it in part; to put
// something down any spot of the place will do.
Point AutomaticChild::spotOf(const std::string& path, bool isTaken) {
    const Ref clip = game_.level()->child(path);
    if (path.starts_with("hand")) return clip->place();
    const Box box = clip->box();
    for (const double down : {0.5, 0.75, 0.25, 0.9, 0.1})
        for (const double right : {0.5, 0.75, 0.25, 0.9, 0.1}) {
            const Point at{box.x + box.width * right, box.y + box.height * down};
            if (!stageBox.holds(at)) continue;
            if (!isTaken || lastName(game_.move(at)) == lastName(path)) return at;
        }
    throw std::runtime_error("\"" + path + "\" can not be reached");
}
