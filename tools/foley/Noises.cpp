/*
 * Makes the samples of one noise word. makeNoise() hands struck, plucked and dripping sounds to
 * functions of their own and builds the rest sample by sample in one loop. All chance comes from
 * the `random` passed in, whose state moves on with each draw, so adding or leaving out a draw
 * changes what is made after it. Pitches are multiplied by `higher` before use.
 */
#include "Noises.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>
#include <stdexcept>

namespace {

constexpr double circle = 2 * std::numbers::pi;

struct Partial {
    double pitch; // times the lowest
    double loudness;
    double length; // seconds until it can not be heard
};

// How things swing when they are struck.
const std::map<std::string, std::vector<Partial>> materials = {
    {"wood", {{1, 1, 0.16}, {2.57, 0.5, 0.09}, {4.9, 0.25, 0.05}}},
    {"skin", {{1, 1, 0.4}, {1.59, 0.8, 0.3}, {2.14, 0.7, 0.22}, {2.65, 0.5, 0.16}, {3.6, 0.4, 0.1}}},
    {"metal", {{1, 1, 0.5}, {2.76, 0.7, 0.4}, {5.4, 0.5, 0.28}, {8.93, 0.3, 0.18}}},
    {"glass", {{1, 1, 0.9}, {2.32, 0.5, 0.5}, {4.25, 0.25, 0.3}}},
    {"bell", {{0.5, 0.25, 2.2}, {1, 1, 1.6}, {1.19, 0.4, 1.1}, {2, 0.5, 0.9}, {2.74, 0.25, 0.6}, {4.1, 0.12, 0.4}}},
    {"chime", {{1, 1, 1.1}, {3.01, 0.25, 0.6}, {5.8, 0.1, 0.25}}}};

// Dies away to a thousandth after `length` seconds.
double decay(double time, double length) { return std::exp(-6.9 * time / length); }

// Adds up one fading sine for each partial. The result lasts as long as its longest partial that
// is heard, whatever length was asked of makeNoise().
Samples strike(const std::string& material, double pitch) {
    const auto partials = materials.find(material);
    if (partials == materials.end()) throw std::runtime_error("nothing is made of " + material);
    Samples sound;
    for (const Partial& partial : partials->second) {
        const double frequency = pitch * partial.pitch;
        // Tones near half the sample rate would come back as false lower ones, so they are left
        // out. If this drops them all, the sound is empty.
        if (frequency > rate * 0.45) continue;
        const auto length = static_cast<std::size_t>(partial.length * rate);
        sound.resize(std::max(sound.size(), length));
        for (std::size_t i = 0; i < length; ++i) {
            const double time = static_cast<double>(i) / rate;
            sound[i] += partial.loudness * std::sin(circle * frequency * time) * decay(time, partial.length);
        }
    }
    return sound;
}

// A string swings as a wave that runs to and fro and loses its edges.
Samples pluck(double pitch, double length, Random& random) {
    Samples sound(static_cast<std::size_t>(length * rate));
    // Whole samples, so the pitch is only near what was asked: at 44100 samples a second, 440
    // hertz gives 100 samples, which is 441.
    const auto period = static_cast<std::size_t>(rate / pitch);
    for (std::size_t i = 0; i < sound.size(); ++i)
        sound[i] = i <= period ? random.between(-1, 1) : 0.498 * (sound[i - period] + sound[i - period - 1]);
    return sound;
}

// Each bubble sings a short rising tone.
Samples drops(double many, double pitch, double length, Random& random) {
    // The length must give at least one sample, as places are taken modulo the size below.
    Samples sound(static_cast<std::size_t>(length * rate), 0);
    // Five a second for half a second makes 2 drops; at least one falls however short the sound
    // is.
    const auto count = static_cast<int>(std::max(1.0, many * length));
    for (int drop = 0; drop < count; ++drop) {
        // From about half to twice the pitch, spread evenly by ear.
        const double frequency = pitch * std::exp(random.between(-0.7, 0.7));
        const double loudness = random.between(0.2, 1);
        const double lasts = 25 / frequency * random.between(0.7, 1.5);
        // A single drop starts at once instead of somewhere in the sound.
        const double start = count == 1 ? 0 : random.between(0, length);
        double phase = 0;
        for (double time = 0; time < lasts; time += 1.0 / rate) {
            // The phase is summed up step by step because the tone rises, to one and a half times
            // its frequency at the end.
            phase += frequency * (1 + 0.5 * time / lasts) / rate;
            // The last factor lets the tone in over the first millisecond, so that it does not
            // click.
            const double sample = loudness * std::sin(circle * phase) * decay(time, lasts) * std::min(1.0, time * 1000);
            // What does not fit at the end goes on at the beginning, so that water can run for ever.
            sound[static_cast<std::size_t>((start + time) * rate) % sound.size()] += sample;
        }
    }
    return sound;
}

} // namespace

Samples makeNoise(const Word& word, double length, double higher, Random& random) {
    if (word.name == "strike") return strike(word.values[0], word.number(1) * higher);
    if (word.name == "pluck") return pluck(word.number() * higher, length, random);
    if (word.name == "drops") return drops(word.number(0), word.number(1) * higher, length, random);

    Samples sound(static_cast<std::size_t>(length * rate));
    const bool isPitched = word.name == "tone" || word.name == "buzz";
    // Words without a curve get a flat 0, as hiss and rumble have no values to read one from.
    const Curve pitch = isPitched ? word.curve() : Curve("0");
    // The curve says how many crackles come in a second; divided by the rate it is the chance for
    // a single sample.
    const Curve many = word.name == "crackle" ? word.curve() : Curve("0");
    double phase = 0, last = 0;
    for (std::size_t i = 0; i < sound.size(); ++i) {
        const double part = static_cast<double>(i) / static_cast<double>(sound.size());
        // Kept below 1, so that buzz falls from 1 to -1 and then jumps back.
        phase = std::fmod(phase + higher * pitch.at(part) / rate, 1);
        // Drawn for each sample even where a tone or buzz does not use it.
        const double air = random.between(-1, 1);
        if (word.name == "tone")
            sound[i] = std::sin(circle * phase);
        else if (word.name == "buzz")
            sound[i] = 1 - 2 * phase;
        else if (word.name == "hiss")
            sound[i] = air;
        else if (word.name == "rumble")
            sound[i] = last = 0.99 * last + 0.1 * air;
        else if (word.name == "crackle")
            sound[i] = random.between(0, 1) < many.at(part) / rate ? air * std::abs(air) : 0;
    }
    return sound;
}
