/*
 * Alters a sound in place as one word asks, so the order of calls matters: each works on what the
 * last one left. Fades, beats and curves go through shape(), which multiplies sample by sample,
 * and filters keep two running values. A room and a bend change the length, so a curve applied
 * after them is spread over the new length.
 */
#include "Changes.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "Resample.h"

namespace {

// Lets the low, the high or the middle tones through; where the border lies may change.
void filter(Samples& sound, const Word& word) {
    const Curve border = word.curve();
    // For a band, a larger second value makes it narrower. 1.4 is near the root of two, which
    // keeps low and high from swelling at the border.
    const double width = word.name == "band" ? 1 / word.number(1) : 1.4;
    double middle = 0, low = 0;
    for (std::size_t i = 0; i < sound.size(); ++i) {
        const double frequency =
            std::min(border.at(static_cast<double>(i) / static_cast<double>(sound.size())), 15000.0);
        const double g = std::tan(std::numbers::pi * frequency / rate);
        // Solves for the high part first, as the new middle and low both follow from it.
        const double high = (sound[i] - (width + g) * middle - low) / (1 + g * (g + width));
        const double newMiddle = middle + g * high;
        const double newLow = low + g * newMiddle;
        middle = newMiddle + g * high;
        low = newLow + g * newMiddle;
        // Times width, a tone in the middle of the band keeps its loudness.
        sound[i] = word.name == "band" ? newMiddle * width : word.name == "low" ? newLow : high;
    }
}

// The walls throw the sound back, again and again.
void addRoom(Samples& sound, double seconds) {
    Samples echoes(sound.size() + static_cast<std::size_t>(seconds * rate), 0);
    for (const double wall : {0.0297, 0.0371, 0.0411, 0.0437}) {
        const auto way = static_cast<std::size_t>(wall * rate);
        // Each round loses so much that a thousandth is left after `seconds`: for 1 second and the
        // first wall 0.81 a round, about 34 rounds.
        const double back = std::pow(0.001, wall / seconds);
        Samples waves(echoes.size(), 0);
        double dull = 0;
        for (std::size_t i = 0; i < waves.size(); ++i) {
            const double thrown = i < way ? 0 : waves[i - way];
            // Averaging with the rounds before dulls the high tones a little more each time.
            dull = 0.6 * dull + 0.4 * thrown;
            waves[i] = (i < sound.size() ? sound[i] : 0) + back * dull;
            echoes[i] += 0.12 * thrown;
        }
    }
    for (std::size_t i = 0; i < sound.size(); ++i) echoes[i] += sound[i];
    sound = std::move(echoes);
}

// Multiplies each sample by what `loudness` says for its time in seconds and its part of the whole.
template <class Loudness>
void shape(Samples& sound, Loudness loudness) {
    for (std::size_t i = 0; i < sound.size(); ++i)
        sound[i] *= loudness(static_cast<double>(i) / rate, static_cast<double>(i) / static_cast<double>(sound.size()));
}

} // namespace

void change(Samples& sound, const Word& word) {
    if (word.name == "low" || word.name == "high" || word.name == "band") filter(sound, word);
    if (word.name == "room") addRoom(sound, word.number());
    // A speed of 2 sounds an octave higher and lasts half as long.
    if (word.name == "bend") sound = resample(sound, [speed = word.curve()](double part) { return speed.at(part); });
    if (word.name == "rise")
        shape(sound, [length = word.number()](double time, double) { return std::min(1.0, time / length); });
    if (word.name == "fall")
        shape(sound, [length = word.number()](double time, double) { return std::exp(-6.9 * time / length); });
    if (word.name == "shape") shape(sound, [curve = word.curve()](double, double part) { return curve.at(part); });
    if (word.name == "beat")
        shape(sound, [rate = word.number(0), depth = word.number(1)](double time, double) {
            // Here `rate` is beats a second, not samples. The beat starts at its quietest: with a
            // depth of 0.5 it swings from 0.5 up to 1.
            return 1 - depth * (0.5 + 0.5 * std::cos(2 * std::numbers::pi * rate * time));
        });
}
