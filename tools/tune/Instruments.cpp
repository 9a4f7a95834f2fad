/*
 * Looks up the instruments and drums that a notation names in two tables fixed at compile time.
 * Both lookups compare the whole name, case included, and give an empty optional for an unknown
 * one, so the caller decides what that means. Only instruments have a second way in, by number.
 */
#include "Instruments.h"

#include <algorithm>
#include <charconv>

namespace {

// The volumes make all of them equally loud with the font that we use.
constexpr Instrument instruments[] = {
    {"piano", 0, 0, 115},     {"honky-tonk", 3, 0, 107},    {"celesta", 8, 1, 105},      {"glockenspiel", 9, 1, 127},
    {"music-box", 10, 1, 89}, {"vibraphone", 11, 0, 73},    {"marimba", 12, 0, 121},     {"xylophone", 13, 1, 127},
    {"dulcimer", 15, 0, 116}, {"organ", 19, 0, 95},         {"accordion", 21, 0, 84},    {"harmonica", 22, 0, 80},
    {"guitar", 24, 0, 89},    {"steel-guitar", 25, 0, 109}, {"jazz-guitar", 26, 0, 93},  {"muted-guitar", 28, 0, 105},
    {"bass", 32, -1, 103},    {"finger-bass", 33, -1, 86},  {"synth-bass", 38, -1, 104}, {"violin", 40, 0, 76},
    {"cello", 42, -1, 76},    {"pizzicato", 45, 0, 111},    {"harp", 46, 0, 74},         {"strings", 48, 0, 99},
    {"choir", 52, 0, 95},     {"trumpet", 56, 0, 91},       {"trombone", 57, -1, 98},    {"tuba", 58, -1, 96},
    {"horn", 60, 0, 62},      {"brass", 61, 0, 111},        {"saxophone", 65, 0, 85},    {"oboe", 68, 0, 82},
    {"bassoon", 70, -1, 88},  {"clarinet", 71, 0, 82},      {"flute", 73, 1, 69},        {"recorder", 74, 1, 74},
    {"pan-flute", 75, 1, 77}, {"ocarina", 79, 1, 61},       {"square", 80, 0, 77},       {"pad", 88, 0, 89},
    {"banjo", 105, 0, 94},    {"kalimba", 108, 0, 98},      {"fiddle", 110, 0, 80},      {"steel-drum", 114, 0, 104},
};

constexpr Drum drums[] = {
    {"kick", 36},       {"stick", 37},         {"snare", 38},    {"clap", 39},      {"low-tom", 45},
    {"hat", 42},        {"open-hat", 46},      {"high-tom", 50}, {"cymbal", 49},    {"ride", 51},
    {"tambourine", 54}, {"cowbell", 56},       {"bongo", 60},    {"low-bongo", 61}, {"conga", 63},
    {"low-conga", 64},  {"cabasa", 69},        {"maracas", 70},  {"guiro", 73},     {"claves", 75},
    {"woodblock", 76},  {"low-woodblock", 77}, {"triangle", 81}, {"shaker", 82},    {"sleigh-bells", 83},
};

} // namespace

std::optional<Instrument> findInstrument(std::string_view name) {
    const auto* found = std::ranges::find(instruments, name, &Instrument::name);
    // Names come first, and the caller gets a copy of the row with its own octave and volume.
    if (found != std::end(instruments)) return *found;
    int number = 0;
    const auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), number);
    // The whole name must be the number: "24x", "+24", "0", "129" and an empty name are all
    // refused.
    if (error != std::errc{} || end != name.data() + name.size() || number < 1 || number > 128) return {};
    // "25" gives program 24, the guitar's, but with the default octave 0 and volume 100 instead of
    // the 89 in the table. The name still views the caller's text and must not outlive it.
    return Instrument{name, number - 1};
}

std::optional<Drum> findDrum(std::string_view name) {
    const auto* found = std::ranges::find(drums, name, &Drum::name);
    if (found == std::end(drums)) return {};
    return *found;
}
