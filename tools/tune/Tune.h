#pragma once

#include <vector>

// Times are in milliseconds.
struct Note {
    int start = 0;
    int end = 0;
    int pitch = 60;    // as in MIDI
    int loudness = 80; // as in MIDI
};

struct Part {
    int program = 0; // of General MIDI, from 0
    bool isPercussion = false;
    int volume = 100; // as in MIDI
    std::vector<Note> notes;
};

struct Tune {
    int length = 0;
    std::vector<Part> parts;
};
