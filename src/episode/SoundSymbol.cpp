#include "episode/SoundSymbol.h"

void SoundSymbol::created() {
    onEnter();
    Episode* episode = above<Episode>();
    if (!episode) return; // only looked at
    const bool music = kind_ == SoundKind::Music;
    if ((music ? episode->rules.musicSwitch : episode->rules.effectsSwitch).setsVolume) episode->switchSound(kind_, frame() == 1);
}

// It may be switched elsewhere as well, as on the pause screen over a level.
void SoundSymbol::onEnter() {
    if (const Episode* episode = above<Episode>())
        go((kind_ == SoundKind::Music ? episode->visit.musicOff : episode->visit.soundOff) ? 2 : 1);
}

void SoundSymbol::onClick(const PointerEvent& event) {
    const bool music = kind_ == SoundKind::Music;
    const bool off = event.name == (music ? "s1" : "s3");
    if (!off && event.name != (music ? "s2" : "s4")) return;
    above<Episode>()->switchSound(kind_, !off);
    onEnter();
}
