#include "episode/SoundSymbol.h"

void SoundSymbol::created() {
    Episode* episode = above<Episode>();
    if (!episode) return; // only looked at
    const bool music = kind_ == SoundKind::Music;
    const bool off = music ? episode->visit.musicOff : episode->visit.soundOff;
    go(off ? 2 : 1);
    if ((music ? episode->rules.musicSwitch : episode->rules.effectsSwitch).setsVolume) episode->switchSound(kind_, !off);
}

void SoundSymbol::onClick(const PointerEvent& event) {
    const bool music = kind_ == SoundKind::Music;
    const bool off = event.name == (music ? "s1" : "s3");
    if (!off && event.name != (music ? "s2" : "s4")) return;
    go(off ? 2 : 1);
    above<Episode>()->switchSound(kind_, !off);
}
