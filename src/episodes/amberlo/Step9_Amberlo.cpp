#include "episodes/amberlo/Step9_Amberlo.h"

#include <cmath>
#include <numbers>

namespace {

constexpr int rideTicks = 100;
constexpr double widest = 16; // degrees

} // namespace

Step9_Amberlo::Step9_Amberlo() : AmberloLevel({.happyPause = 30, .wrongDropCosts = false}) {
    deeds = {{&teacher_, "ship", all_, "hitPlace", [this] { getOn(); }, Hint::Thing},
             {&teacher_, "startRide", "", "controllerMc", [this] {
                  send("controllerMc", "pulled", [this] { swing(); });
              }, Hint::Thing},
             {&teacher_, "getOff", all_, "hitAll", [this] { getOff(); }, Hint::Thing}};
}

void Step9_Amberlo::init() {
    cue("CARNIVALAMB");
    for (Character* who : all_) {
        who->hold("");
        who->settle(who->name() + "1");
    }
    after(5, teacher_.asks("ship"));
}

void Step9_Amberlo::getOn() {
    for (Character* who : all_) who->settle("ship." + who->name());
    cue("LOCK");
    send("ship.bar", "shuts", [this] {
        send("ship.bar", "shut");
        send("controllerMc", "up");
        cue("POPAPPEAR1");
        teacher_.expect("startRide");
    });
}

void Step9_Amberlo::swing() {
    swings_ = 1;
    for (Character* who : all_) who->act("cheers");
}

// To and fro, higher and higher, and to rest again.
void Step9_Amberlo::step() {
    if (swings_ == 0) return;
    for (const auto& [tick, sound] : {std::pair{3, "CYEAH"}, {28, "CAWW"}, {53, "COHH"}, {78, "CAWW"}})
        if (swings_ == tick) cue(sound);
    const double done = static_cast<double>(swings_) / rideTicks;
    child("ship")->rotation = widest * std::sin(done * std::numbers::pi) * std::sin(done * 4 * std::numbers::pi);
    if (++swings_ <= rideTicks) return;
    swings_ = 0;
    child("ship")->rotation = 0;
    send("controllerMc", "none");
    send("ship.bar", "open");
    cue("UNLOCK");
    applaud(&teacher_, children_, teacher_.asks("getOff"));
}

void Step9_Amberlo::getOff() {
    for (Character* who : all_) who->settle(who->name() + "1");
    tell({{all_, "laugh"}}, [this] { nextScene(); });
}
