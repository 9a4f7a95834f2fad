#include "episodes/amberlo/Step9_Amberlo.h"

#include <cmath>
#include <numbers>

namespace {

constexpr int rideTicks = 100;
constexpr double widest = 16; // degrees

} // namespace

Step9_Amberlo::Step9_Amberlo() : AmberloLevel({.happyPause = 30, .wrongDropCosts = false}) {
    deeds = {{&teacher_, "ship", all_, "hitPlace", [this] { getOn(); }},
             {&teacher_, "startRide", "", "controllerMc", [this] {
                  send("controllerMc", "pulled", [this] {
                      swings_ = 1;
                      all_.act("cheers");
                  });
              }},
             {&teacher_, "getOff", all_, "hitAll", [this] {
                  all_.settle("*1");
                  tell({{all_, "laugh"}}, [this] { nextScene(); });
              }}};
}

void Step9_Amberlo::init() {
    cue("CARNIVALAMB");
    all_.settle("*1");
    after(5, teacher_.asks("ship"));
}

void Step9_Amberlo::getOn() {
    all_.settle("ship.*");
    cue("LOCK");
    change("ship.bar", "shuts", "shut", [this] {
        send("controllerMc", "up");
        cue("POPAPPEAR1");
        teacher_.expect("startRide");
    });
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
