// Makes a sound from its description: foley DESCRIPTION OUT.wav [loops]
// How a description is written stands in movies/sounds/README.md.
#include <algorithm>
#include <cmath>
#include <iostream>
#include <iterator>
#include <sstream>
#include <stdexcept>

#include "Changes.h"
#include "Loudness.h"
#include "Noises.h"
#include "Notation.h"
#include "Voice.h"

namespace {

// What the words of a layer say about the layer as a whole.
struct Plan {
    Person person;
    double length = 0.5;
    double start = 0;
    double loudness = 1;
    // A single 0 means heard once, at its own pitch.
    std::vector<double> notes{0}; // each time it is heard, in half tones above its pitch
    double gap = 0;               // seconds from one time to the next
    int crowd = 1;
    double spread = 0; // seconds between the first and the last of the crowd

    // Picks out the words it knows and passes over the others. If a word comes twice, the later
    // one counts.
    explicit Plan(const Layer& layer) {
        for (const Word& word : layer) {
            if (word.name == "person") {
                person.pitch = word.number(0);
                person.size = word.number(1);
            }
            if (word.name == "speaks") person.speech = {word.number(0), word.number(1), word.number(2)};
            if (word.name == "rough") person.rough = word.number();
            if (word.name == "breath") person.breath = word.number();
            if (word.name == "vary") person.vary = word.number();
            if (word.name == "vibrato") {
                person.vibratoRate = word.number(0);
                person.vibratoDepth = word.number(1);
            }
            if (word.name == "for") length = word.number();
            if (word.name == "at") start = word.number();
            if (word.name == "loud") loudness = word.number();
            if (word.name == "times") {
                // "times" with 3 and 0.5 gives three equal notes that begin half a second apart.
                notes.assign(static_cast<std::size_t>(word.number(0)), 0);
                gap = word.number(1);
            }
            if (word.name == "notes") {
                // The first value is itself a list of numbers with spaces between them; reading
                // stops at what is no number.
                std::istringstream all(word.values[0]);
                notes.assign(std::istream_iterator<double>(all), {});
                gap = word.number(1);
            }
            if (word.name == "crowd") {
                crowd = static_cast<int>(word.number(0));
                spread = word.number(1);
            }
        }
    }
};

// Adds to what is there and lengthens it where needed. A start of 0.5 seconds is sample 16000; a
// negative one counts as 0.
void mix(Samples& all, const Samples& sound, double start, double loudness) {
    const auto first = static_cast<std::size_t>(std::max(0.0, start) * rate);
    all.resize(std::max(all.size(), first + sound.size()));
    for (std::size_t i = 0; i < sound.size(); ++i) all[first + i] += loudness * sound[i];
}

void makeLoudest(Samples& sound, double loudness) {
    // Not 0, so that silence is not divided by zero.
    double peak = 1e-9;
    for (const double sample : sound) peak = std::max(peak, std::abs(sample));
    for (double& sample : sound) sample *= loudness / peak;
}

// One hearing of the layer. The words work in their order: a voice or a noise replaces what was
// made so far, and any other word is handed to change with the sound as it stands. The note
// reaches only noises, as a factor: 12 half tones give 2.
Samples make(const Layer& layer, const Plan& plan, const Person& person, double note, Random& random) {
    Samples sound;
    for (const Word& word : layer) {
        if (word.name == "say")
            sound = say(person, word.values[0]);
        else if (word.name == "sing")
            sound = sing(person, word.values[0], random);
        else if (word.isNoise())
            sound = makeNoise(word, plan.length, std::exp2(note / 12), random);
        else
            change(sound, word);
    }
    // No click where it begins and ends.
    const std::size_t edge = std::min<std::size_t>(rate / 1000, sound.size());
    // Up to 32 samples at each end, a thousandth of a second, rise from 0 and fall to 0. In a
    // shorter sound both slopes lie over each other.
    for (std::size_t i = 0; i < edge; ++i) {
        sound[i] *= static_cast<double>(i) / static_cast<double>(edge);
        sound[sound.size() - 1 - i] *= static_cast<double>(i) / static_cast<double>(edge);
    }
    return sound;
}

// The whole layer: each member of the crowd goes through all the notes. The first member is the
// person as described and starts at once; the others differ a little and start somewhere within
// the spread.
Samples make(const Layer& layer, Random& random) {
    const Plan plan(layer);
    Samples all;
    for (int member = 0; member < plan.crowd; ++member) {
        Person person = plan.person;
        double start = 0;
        if (member > 0) {
            // The limits lie equally far below and above, nearly four half tones.
            person.pitch *= random.between(0.8, 1.25);
            const double size = random.between(0.92, 1.08);
            person.size *= size;
            person.speech.size *= size;
            person.speech.slow *= size; // they do not speak in step
            start = random.between(0, plan.spread);
        }
        for (const double note : plan.notes) {
            // Made anew for each note instead of copied, so what depends on chance can differ. The
            // gap counts from beginning to beginning; longer sounds overlap and add up.
            mix(all, make(layer, plan, person, note, random), start, random.between(0.8, 1));
            start += plan.gap;
        }
    }
    // Only after mixing, so that a large crowd is no louder than its layer asks for.
    makeLoudest(all, plan.loudness);
    return all;
}

// What is longer than a loop goes on in its next round.
void fold(Samples& sound, double seconds) {
    // With a loop of one second, sample 40000 is added to sample 8000, and sample 70000, two
    // rounds later, to 6000. A sound shorter than the loop is filled up with silence.
    const auto length = static_cast<std::size_t>(seconds * rate);
    for (std::size_t i = length; i < sound.size(); ++i) sound[i % length] += sound[i];
    sound.resize(length);
}

// The end of a loop that is not silent fades into its beginning.
void joinEnds(Samples& sound) {
    // An eighth of a second, 4000 samples, but at most a quarter of the sound. The result is
    // shorter by this much.
    const std::size_t width = std::min<std::size_t>(rate / 8, sound.size() / 4);
    const std::size_t length = sound.size() - width;
    const auto isSilent = [](double sample) { return std::abs(sample) < 0.02; };
    // Looks at the stretch from 20 to 2 thousandths of a second before the end.
    if (std::all_of(sound.end() - rate / 50, sound.end() - rate / 500, isSilent)) return;
    for (std::size_t i = 0; i < width; ++i) {
        const double part = static_cast<double>(i) / static_cast<double>(width);
        // At i = 0 this is exactly the sample that followed the new last one, so the seam is not
        // heard. Roots, because their squares add up to 1 and the loudness does not sag in the
        // middle.
        sound[i] = std::sqrt(part) * sound[i] + std::sqrt(1 - part) * sound[length + i];
    }
    sound.resize(length);
}

void trimEnd(Samples& sound) {
    const auto isHeard = [](double sample) { return std::abs(sample) > 0.003; };
    // The base of the reverse iterator is the place just after the last heard sample. If nothing
    // is heard, nothing is left.
    sound.erase(std::find_if(sound.rbegin(), sound.rend(), isHeard).base(), sound.end());
}

} // namespace

int main(int count, char** arguments) try {
    if (count < 3) throw std::runtime_error("usage: foley DESCRIPTION OUT.wav [loops]");
    const std::string description = arguments[1];
    // Its presence alone counts, not what it says.
    const bool loops = count > 3;
    Random random(description);
    Samples all;
    double round = 0;
    for (const Layer& layer : readNotation(description)) {
        // A layer that begins with "loop" makes no sound; it only sets the length of a round.
        if (layer.front().name == "loop")
            round = layer.front().number();
        else
            mix(all, make(layer, random), Plan(layer).start, 1);
    }
    // Folding adds samples up, so it comes before the loudness is set. The limit in trimEnd is a
    // fixed one and relies on that loudness.
    if (round > 0) fold(all, round);
    makeLoudest(all, 0.9);
    // A folded loop needs neither: its tail already sounds in its beginning, and cutting its end
    // would change the length of the round.
    if (!loops)
        trimEnd(all);
    else if (round == 0)
        joinEnds(all);
    Wave wave{rate, {all}};
    makeEven(wave);
    wave.write(arguments[2]);
} catch (const std::exception& error) {
    std::cerr << "foley: " << error.what() << '\n';
    return 1;
}
