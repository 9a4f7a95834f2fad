#include "episode/SoundSymbol.h"

#include "episode/Episode.h"

void SoundSymbol::created() {
    Episode* episode = above<Episode>();
    if (!episode) return; // only looked at
    const bool off = rules_.kind == ToggleRules::Music ? episode->visit.musicOff : episode->visit.soundOff;
    go(off ? 2 : 1);
    if (rules_.setsVolume) episode->switchSound(rules_, !off);
}

void SoundSymbol::onClick(const PointerEvent& event) {
    const bool music = rules_.kind == ToggleRules::Music;
    const bool off = event.name == (music ? "s1" : "s3");
    if (!off && event.name != (music ? "s2" : "s4")) return;
    go(off ? 2 : 1);
    above<Episode>()->switchSound(rules_, !off);
}
