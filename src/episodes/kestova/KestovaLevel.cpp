#include "episodes/kestova/KestovaLevel.h"

namespace {

constexpr int iconGoes = 7, waveGoes = 11; // their frames

} // namespace

void KestovaLevel::offerWay(Then wish) { play("btnIcon", {cues("HIGHLIGHT"), std::move(wish)}); }

void KestovaLevel::takeWay(Then then) {
    silence("HIGHLIGHT");
    play("btnIcon", iconGoes, std::move(then));
}

void KestovaLevel::rollTo(const std::string& frame, Then then) {
    endPicking();
    cue("WAVE");
    play("wave", [=, this] {
        go(frame);
        then();
        play("wave", waveGoes, [this] { resumePicking(); });
    });
}
