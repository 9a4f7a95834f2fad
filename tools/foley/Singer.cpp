/*
 * Sings syllables by imitating a throat and a mouth. sing() reads each word into a Syllable, and
 * add() turns it into Moments, one for each millisecond, which say how mouth and throat stand.
 * Once all are there, smooth() rounds off the steps between them. Then flow() gives the swings of
 * the throat for each sample, and a chain of Resonances shapes them into vowels, while hiss takes
 * its own way past the teeth.
 */
#include <algorithm>
#include <array>
#include <cctype>
#include <cmath>
#include <map>
#include <numbers>
#include <sstream>
#include <stdexcept>

#include "Voice.h"

namespace {

// Cut to a whole number: at 44100 samples a second it is 44.
constexpr int step = rate / 1000; // samples for which mouth and throat stand still

using Formants = std::array<double, 3>;

// A length of 0 marks a vowel, which add() counts on, and a first formant of 0 makes formantsAt()
// borrow the mouth of a later letter.
struct Phone {
    Formants formants;
    double length;     // in milliseconds; vowels share what the others leave
    double voice;      // how loud the throat is
    double breath = 0; // how much air comes out
    double hiss = 0;   // between the teeth
    double hissAt = 5000;
};

const std::map<char, Phone> phones = {{'a', {{730, 1090, 2440}, 0, 1}},
                                      {'e', {{530, 1840, 2480}, 0, 1}},
                                      {'i', {{290, 2290, 3010}, 0, 1}},
                                      {'o', {{570, 840, 2410}, 0, 1}},
                                      {'u', {{320, 870, 2240}, 0, 1}},
                                      {'q', {{660, 1720, 2410}, 0, 1}},
                                      {'x', {{500, 1500, 2500}, 0, 0.9}},
                                      {'h', {{}, 70, 0.05, 0.7}}, // spoken with the mouth of the next vowel
                                      {'m', {{250, 1000, 2200}, 60, 0.45}},
                                      {'n', {{250, 1600, 2500}, 55, 0.45}},
                                      {'l', {{360, 1300, 2700}, 50, 0.65}},
                                      {'r', {{330, 1150, 1600}, 55, 0.65}},
                                      {'w', {{300, 700, 2200}, 50, 0.6}},
                                      {'y', {{270, 2250, 3000}, 50, 0.6}},
                                      {'b', {{250, 800, 2300}, 45, 0.1}},
                                      {'d', {{250, 1750, 2600}, 40, 0.1}},
                                      {'g', {{250, 2200, 2600}, 45, 0.1}},
                                      {'p', {{400, 900, 2300}, 60, 0, 0.25}},
                                      {'t', {{400, 1750, 2700}, 60, 0, 0.2, 0.15, 6000}},
                                      {'k', {{400, 2100, 2600}, 60, 0, 0.35}},
                                      {'s', {{400, 1700, 2600}, 90, 0, 0, 0.35, 7000}},
                                      {'z', {{400, 1900, 2600}, 100, 0, 0, 0.4, 3300}},
                                      {'f', {{400, 1100, 2300}, 80, 0, 0.1, 0.12, 5500}}};

// How mouth and throat stand in one millisecond.
struct Moment {
    // These values also stand for the mouth before the first syllable.
    Formants formants{500, 1500, 2500};
    double pitch = 1, voice = 0, breath = 0, hiss = 0, hissAt = 5000;
};

// Mouth and throat move smoothly from one place to the next.
template <class Part>
void smooth(std::vector<Moment>& moments, int width, Part part) {
    std::vector<double> sums(moments.size() + 1, 0);
    // All sums are taken before a moment is changed, so each mean is made of unsmoothed values and
    // costs the same for any width.
    for (std::size_t i = 0; i < moments.size(); ++i) sums[i + 1] = sums[i] + part(moments[i]);
    for (std::size_t i = 0; i < moments.size(); ++i) {
        // A width of 36 takes 18 moments on either side and the one itself. At the ends there are
        // fewer, and the mean is divided by as many as there are.
        const std::size_t from = i < static_cast<std::size_t>(width / 2) ? 0 : i - width / 2;
        const std::size_t to = std::min(moments.size(), i + width / 2 + 1);
        part(moments[i]) = (sums[to] - sums[from]) / static_cast<double>(to - from);
    }
}

struct Syllable {
    std::string letters;
    double length = 150; // in milliseconds
    std::vector<double> pitch{1};
    double loudness = 1;

    // Reads on from the syllable before, as what is left out stays.
    void read(const std::string& text) {
        // The form is letters:length:pitches:loudness, with the length in hundredths of a second
        // and the others in percent. "la:30:100-150:80" lasts 300 milliseconds, rises from 1 to
        // 1.5 times the pitch and has a loudness of 0.8.
        std::istringstream parts(text);
        std::string part;
        std::getline(parts, letters, ':');
        if (std::getline(parts, part, ':') && !part.empty()) length = 10 * std::stod(part);
        if (std::getline(parts, part, ':') && !part.empty()) {
            pitch.clear();
            std::istringstream points(part);
            while (std::getline(points, part, '-')) pitch.push_back(std::stod(part) / 100);
        }
        if (std::getline(parts, part, ':')) loudness = std::stod(part) / 100;
    }

    double pitchAt(double part) const {
        // For pitches 1 and 1.5, half way through gives 1.25. A single pitch holds throughout.
        const double place = part * static_cast<double>(pitch.size() - 1);
        const auto i = static_cast<std::size_t>(place);
        const double next = pitch[std::min(i + 1, pitch.size() - 1)];
        return pitch[i] + (next - pitch[i]) * (place - static_cast<double>(i));
    }
};

const Phone& phoneOf(char letter) {
    // Capitals are looked up as small letters; add() makes them whispers. A "_" is not in the
    // table, so it works as a pause only when it stands alone.
    const auto phone = phones.find(static_cast<char>(std::tolower(letter)));
    if (phone == phones.end()) throw std::runtime_error(std::string("nobody can sing ") + letter);
    return phone->second;
}

Formants formantsAt(const std::string& letters, std::size_t i, const Formants& before) {
    // In "ha" the h gets the formants of the a. With nothing to borrow from, the mouth stays as it
    // was before the syllable.
    for (; i < letters.size(); ++i)
        if (const Phone& phone = phoneOf(letters[i]); phone.formants[0] > 0) return phone.formants;
    return before;
}

void add(std::vector<Moment>& moments, const Syllable& syllable) {
    // A copy, as the vector may move its moments when it grows.
    const Moment before = moments.empty() ? Moment{} : moments.back();
    if (syllable.letters == "_") {
        // The mouth and the pitch stay where they were, so only the sound stops.
        Moment pause = before;
        pause.voice = pause.breath = pause.hiss = 0;
        moments.insert(moments.end(), static_cast<std::size_t>(syllable.length), pause);
        return;
    }

    double consonants = 0;
    int vowels = 0;
    for (const char letter : syllable.letters) {
        consonants += phoneOf(letter).length;
        vowels += phoneOf(letter).length == 0;
    }
    // Beside a vowel, consonants get at most 55 percent of the syllable. "ta" in 150 milliseconds
    // keeps its 60 for the t and leaves 90 for the a; "sta" would need 150 for s and t, so they
    // shrink to 82.5 and the a gets 67.5. Without a vowel the consonants are stretched or squeezed
    // to fill the whole length.
    const double hurry =
        vowels > 0 ? std::min(1.0, 0.55 * syllable.length / std::max(consonants, 1.0)) : syllable.length / consonants;
    const std::size_t start = moments.size();
    for (std::size_t i = 0; i < syllable.letters.size(); ++i) {
        const Phone& phone = phoneOf(syllable.letters[i]);
        const double length = phone.length > 0 ? phone.length * hurry : (syllable.length - consonants * hurry) / vowels;
        const bool whispers = std::isupper(static_cast<unsigned char>(syllable.letters[i])) != 0;
        Moment moment;
        moment.formants = formantsAt(syllable.letters, i, before.formants);
        moment.voice = whispers ? 0 : phone.voice * syllable.loudness;
        // A whispered letter gives air as strong as its voice would have been.
        moment.breath = (whispers ? std::max(phone.voice, phone.breath) : phone.breath) * syllable.loudness;
        moment.hiss = phone.hiss * syllable.loudness;
        moment.hissAt = phone.hissAt;
        for (int t = 0; t < static_cast<int>(length); ++t) {
            // Nothing comes out until the lips open.
            const bool isShut = std::string("ptk").find(syllable.letters[i]) != std::string::npos && t < length / 2;
            moments.push_back(moment);
            if (isShut) moments.back().breath = moments.back().hiss = 0;
        }
    }
    // The pitch runs over the syllable as a whole, so it is set once all its letters are in. It
    // goes by the moments really added, as each letter's length was cut to whole milliseconds.
    for (std::size_t i = start; i < moments.size(); ++i)
        moments[i].pitch =
            syllable.pitchAt(static_cast<double>(i - start) / static_cast<double>(moments.size() - start));
}

// One resonance of the mouth.
class Resonance {
public:
    void tune(double frequency, double width) {
        // The wider the resonance, the smaller r and the sooner it dies away. For a width above 0,
        // r stays below 1, so it can't build up without end.
        const double r = std::exp(-std::numbers::pi * width / rate);
        c_ = -r * r;
        b_ = 2 * r * std::cos(2 * std::numbers::pi * frequency / rate);
        // Lets the lowest tones through at their full strength. The last outputs are left alone,
        // so tuning in the middle of a sound does not break it off.
        a_ = 1 - b_ - c_;
    }

    double operator()(double sample) {
        // Each output depends on the two before it, so a Resonance serves one place in the chain
        // and is called once a sample.
        const double out = a_ * sample + b_ * last_ + c_ * beforeLast_;
        beforeLast_ = last_;
        last_ = out;
        return out;
    }

private:
    double a_ = 1, b_ = 0, c_ = 0, last_ = 0, beforeLast_ = 0;
};

// The air that flows through the throat in one swing, from 0 to 1: it opens slowly and shuts quickly.
double flow(double phase) {
    // Parts of one swing: the flow rises until 0.42, falls to nothing by 0.62 and rests until 1.
    // At 0.21 it is 0.5, at 0.52 about 0.71. The sharp corner where it shuts gives the voice its
    // high tones.
    constexpr double open = 0.42, shut = 0.62;
    if (phase < open) return 0.5 - 0.5 * std::cos(std::numbers::pi * phase / open);
    if (phase < shut) return std::cos(std::numbers::pi / 2 * (phase - open) / (shut - open));
    return 0;
}

} // namespace

Samples sing(const Person& person, const std::string& syllables, Random& random) {
    std::vector<Moment> moments;
    Syllable syllable;
    std::istringstream words(syllables);
    for (std::string word; words >> word;) {
        syllable.read(word);
        // Chance works on a copy, as the next word takes over from `syllable` what it leaves out
        // and would otherwise drift further with each word.
        Syllable sung = syllable;
        sung.length *= 1 + random.between(-person.vary, person.vary);
        // Half as far as the length: a vary of 0.1 changes the length by up to 10 percent and the
        // pitch by up to 5.
        const double higher = 1 + random.between(-person.vary, person.vary) / 2;
        for (double& pitch : sung.pitch) pitch *= higher;
        add(moments, sung);
    }
    // Needs at least one moment, so the text must hold something to sing.
    Moment end = moments.back();
    end.voice = end.breath = end.hiss = 0;
    // Twenty silent milliseconds give smooth() room to let the voice fade out instead of breaking
    // off.
    moments.insert(moments.end(), 20, end);

    // The mouth gets the widest mean, as it moves more slowly than voice and air change. hissAt is
    // not smoothed and jumps from letter to letter.
    for (int i = 0; i < 3; ++i) smooth(moments, 36, [i](Moment& moment) -> double& { return moment.formants[i]; });
    smooth(moments, 24, [](Moment& moment) -> double& { return moment.pitch; });
    smooth(moments, 14, [](Moment& moment) -> double& { return moment.voice; });
    smooth(moments, 18, [](Moment& moment) -> double& { return moment.breath; });
    smooth(moments, 14, [](Moment& moment) -> double& { return moment.hiss; });

    std::array<Resonance, 5> mouth;
    std::array<Resonance, 2> teeth;
    Samples sound;
    // These run on from moment to moment; starting them anew each millisecond would be heard as a
    // buzz.
    double phase = 0, lastFlow = 0, swing = 1, drift = 0, time = 0, lastOut = 0;
    for (const Moment& moment : moments) {
        // Size moves the formants and widens them by the same factor, so a smaller person sounds
        // smaller with the same letters.
        for (int i = 0; i < 3; ++i) mouth[i].tune(moment.formants[i] * person.size, (90 + 45 * i) * person.size);
        // The two upper resonances are the same for all letters and depend on the person alone.
        mouth[3].tune(3500 * person.size, 300 * person.size);
        mouth[4].tune(4600 * person.size, 450 * person.size);
        for (Resonance& resonance : teeth) resonance.tune(moment.hissAt, 1500);
        // A slow wavering of the pitch that is drawn back towards 0. As each step is at most 0.002
        // and 2 percent is lost each time, it can't go beyond 0.1.
        drift = 0.98 * drift + random.between(-0.002, 0.002);
        for (int i = 0; i < step; ++i) {
            time += 1.0 / rate;
            const double vibrato =
                1 + person.vibratoDepth * std::sin(2 * std::numbers::pi * person.vibratoRate * time) + drift;
            phase += person.pitch * moment.pitch * vibrato / rate;
            if (phase >= 1) {
                // Keeps what is left over, so that the pitch does not fall to whole samples.
                phase -= 1;
                // Each swing gets its own loudness and, below, its own small jump ahead, which is
                // the growl. With a rough of 0 neither changes anything.
                swing = 1 - person.rough * random.between(0, 0.9);
                phase += person.rough * random.between(0, 0.12);
            }
            const double now = flow(phase) * swing;
            const double air = random.between(-1, 1);
            // Air rushes while the throat is open.
            const double rush = (moment.breath + person.breath * moment.voice) * air * (0.5 + now) * 0.06;
            // What sounds is the change of the flow, not the flow. From sample to sample it gets
            // smaller with a higher rate or a lower pitch, and rate / person.pitch makes up for
            // that.
            double out = moment.voice * (now - lastFlow) * rate / person.pitch / 100 + rush;
            lastFlow = now;
            // One after the other, each shaping what the one before let out.
            for (Resonance& resonance : mouth) out = resonance(out);
            // Lips let high tones out more easily.
            const double outside = out - 0.6 * lastOut;
            lastOut = out;
            // Hiss skips the mouth and goes twice through the same resonance, which cuts off more
            // of what lies beside it.
            sound.push_back(outside + teeth[1](teeth[0](moment.hiss * air)) * 0.12);
        }
    }
    return sound;
}
