#pragma once

#include <optional>
#include <string_view>

struct Instrument {
    std::string_view name;
    int program = 0; // of General MIDI, from 0
    int octave = 0;  // where it is at home, against the middle of the piano
    int volume = 100;
};

struct Drum {
    std::string_view name;
    int pitch = 0; // that plays it on the percussion channel
};

// An instrument can also be named by its General MIDI number, from 1 to 128.
std::optional<Instrument> findInstrument(std::string_view name);
std::optional<Drum> findDrum(std::string_view name);
