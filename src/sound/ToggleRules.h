#pragma once

#include <string_view>

// What is particular to each of the two buttons that switch an episode's sound off and on again.
struct ToggleRules {
    enum Kind { Music, Effects };

    std::string_view name; // of the clip
    Kind kind;
    int onLevel; // the volume in percent when it is switched on, unless the episode has lowered its music
    bool setsVolume; // as soon as it is made, to 0 or the on-level
};

inline constexpr ToggleRules toggleRules[] = {
    {"SoundSymbol_Quillet", ToggleRules::Music, 50, false},
    {"SoundSymbol1_Quillet", ToggleRules::Effects, 100, false},
    {"SoundSymbol_Kestova", ToggleRules::Music, 40, true},
    {"SoundSymbol1_Kestova", ToggleRules::Effects, 100, true},
    {"Brannock_SoundSymbol", ToggleRules::Music, 70, false},
    {"Brannock_SoundSymbol1", ToggleRules::Effects, 70, false},
    {"SoundSymbol_ennisk", ToggleRules::Music, 80, true},
    {"SoundSymbol1_ennisk", ToggleRules::Effects, 100, true},
    {"SoundSymbol_Amberlo", ToggleRules::Music, 80, false},
    {"SoundSymbol1_Amberlo", ToggleRules::Effects, 80, false},
    {"SoundSymbol_Tovrin", ToggleRules::Music, 80, true},
    {"SoundSymbol1_Tovrin", ToggleRules::Effects, 100, true},
    {"SoundSymbol_Orvelle", ToggleRules::Music, 80, true},
    {"SoundSymbol1_Orvelle", ToggleRules::Effects, 80, true},
    {"SoundSymbol_Pelloma", ToggleRules::Music, 80, true},
    {"SoundSymbol1_Pelloma", ToggleRules::Effects, 70, true},
};
