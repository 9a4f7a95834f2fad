#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>
#include <numbers>
#include <numeric>
#include <stdexcept>
#include <utility>

#include <HTS_engine.h>
#include <unistd.h>

#include "Notation.h"
#include "Resample.h"
#include "Voice.h"

namespace {

constexpr double shortest = 0.65; // seconds; what would be shorter is spoken slower
constexpr std::size_t logPitch = 1; // a stream of the engine
const double halfTone = std::log(2) / 12;

std::string quoted(const std::string& text) {
    std::string result = "'";
    for (const char letter : text) result += letter == '\'' ? "'\\''" : std::string(1, letter);
    return result + "'";
}

// What is to be spoken, sound by sound. One text may be said by many.
const std::vector<std::string>& soundsOf(const std::string& text) {
    static std::map<std::string, std::vector<std::string>> known;
    std::vector<std::string>& lines = known[text];
    if (!lines.empty()) return lines;
    const std::string file = std::filesystem::temp_directory_path() / ("say-" + std::to_string(getpid()));
    // Its usual heap is far larger than needed, and costs most of the time.
    const std::string command = "festival --heap 500000 -b " + quoted(LABELS) + " " + quoted("(labels \"" + text + "\" \"" + file + "\")");
    if (std::system(command.c_str()) != 0) throw std::runtime_error("festival failed: " + command);
    std::ifstream in(file);
    for (std::string line; std::getline(in, line);) lines.push_back(line.substr(line.find_first_not_of(' ')));
    std::filesystem::remove(file);
    if (lines.empty()) throw std::runtime_error("festival does not know how to say \"" + text + "\"");
    return lines;
}

// How the voice goes up and down through a line, in half tones.
double melody(const std::string& text, double part) {
    const Curve curve(text.back() == '!' ? "1>5>1.5>-2>-6" : text.back() == '?' ? "2>-1>6" : "2>-3");
    return curve.at(part);
}

class Engine {
public:
    Engine() {
        HTS_Engine_initialize(&engine_);
        std::string voice = VOICE;
        char* voices[] = {voice.data()};
        if (!HTS_Engine_load(&engine_, voices, 1)) throw std::runtime_error("the voice " + voice + " can not be read");
    }
    ~Engine() { HTS_Engine_clear(&engine_); }
    Engine(const Engine&) = delete;
    Engine& operator=(const Engine&) = delete;

    int rate() { return static_cast<int>(HTS_Engine_get_sampling_frequency(&engine_)); }

    Samples speak(const Person& person, const std::string& text) {
        const Speech& speech = person.speech;
        double speed = 1 / (speech.slow * speech.size);
        prepare(text, speed);
        const double seconds = length() / speech.size;
        if (seconds < shortest) prepare(text, speed * seconds / shortest);
        sing(person, text);
        // What is hardly voiced would be a row of clicks: it becomes a breath.
        HTS_Engine_set_msd_threshold(&engine_, logPitch, 0.9);
        HTS_Engine_set_gv_weight(&engine_, logPitch, speech.lively * speech.lively / 2.25);
        if (!HTS_Engine_generate_parameter_sequence(&engine_) || !HTS_Engine_generate_sample_sequence(&engine_))
            throw std::runtime_error("\"" + text + "\" can not be spoken");
        Samples sound(HTS_Engine_get_nsamples(&engine_));
        for (std::size_t i = 0; i < sound.size(); ++i) sound[i] = HTS_Engine_get_generated_speech(&engine_, i) / 32768;
        return sound;
    }

private:
    void prepare(const std::string& text, double speed) {
        std::vector<std::string> lines = soundsOf(text);
        std::vector<char*> pointers;
        for (std::string& line : lines) pointers.push_back(line.data());
        HTS_Engine_refresh(&engine_);
        HTS_Engine_set_speed(&engine_, speed);
        if (!HTS_Engine_generate_state_sequence_from_strings(&engine_, pointers.data(), pointers.size()))
            throw std::runtime_error("\"" + text + "\" can not be spoken");
    }

    double length() { // in seconds, without the pauses that are its first and its last sound
        std::size_t frames = 0;
        const std::size_t pause = HTS_Engine_get_nstate(&engine_);
        for (std::size_t i = pause; i + pause < HTS_Engine_get_total_state(&engine_); ++i)
            frames += HTS_Engine_get_state_duration(&engine_, i);
        return static_cast<double>(frames * HTS_Engine_get_fperiod(&engine_)) / rate();
    }

    // Gives the line her pitch and its melody, and keeps what is the voice's own.
    void sing(const Person& person, const std::string& text) {
        const std::size_t states = HTS_Engine_get_total_state(&engine_);
        std::vector<double> own(states);
        std::vector<double> lengths(states);
        for (std::size_t i = 0; i < states; ++i) {
            own[i] = HTS_Engine_get_state_mean(&engine_, logPitch, i, 0);
            lengths[i] = static_cast<double>(HTS_Engine_get_state_duration(&engine_, i));
        }
        const double all = std::accumulate(lengths.begin(), lengths.end(), 0.0);
        const double mean = std::inner_product(own.begin(), own.end(), lengths.begin(), 0.0) / all;
        const double much = std::min(1.0, person.speech.lively / 3) * halfTone;
        double time = 0;
        for (std::size_t i = 0; i < states; ++i) {
            HTS_Engine_set_state_mean(&engine_, logPitch, i, 0,
                                      std::log(person.pitch / person.speech.size) + own[i] - mean +
                                          much * melody(text, time / all));
            time += lengths[i];
        }
    }

    HTS_Engine engine_;
};

void trim(Samples& sound) {
    double peak = 0;
    for (const double sample : sound) peak = std::max(peak, std::abs(sample));
    const auto isHeard = [peak](double sample) { return std::abs(sample) > 0.02 * peak; };
    sound.erase(std::find_if(sound.rbegin(), sound.rend(), isHeard).base(), sound.end());
    sound.erase(sound.begin(), std::ranges::find_if(sound, isHeard));
}

// A filter with two poles and two zeros; `b` are the zeros, all divided by a0.
struct Filter {
    double b0, b1, b2, a1, a2;

    void change(Samples& sound) const {
        double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
        for (double& sample : sound) {
            const double x = sample;
            sample = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
            x2 = std::exchange(x1, x);
            y2 = std::exchange(y1, sample);
        }
    }
};

Filter highPass(double frequency) {
    const double w = 2 * std::numbers::pi * frequency / rate, c = std::cos(w), alpha = std::sin(w) / 1.414, a0 = 1 + alpha;
    return {(1 + c) / 2 / a0, -(1 + c) / a0, (1 + c) / 2 / a0, -2 * c / a0, (1 - alpha) / a0};
}

Filter louderAround(double frequency, double decibels) {
    const double w = 2 * std::numbers::pi * frequency / rate, c = std::cos(w), alpha = std::sin(w) / 1.6;
    const double a = std::pow(10, decibels / 40), a0 = 1 + alpha / a;
    return {(1 + alpha * a) / a0, -2 * c / a0, (1 - alpha * a) / a0, -2 * c / a0, (1 - alpha / a) / a0};
}

Filter louderAbove(double frequency, double decibels) {
    const double w = 2 * std::numbers::pi * frequency / rate, c = std::cos(w);
    const double a = std::pow(10, decibels / 40), s = 2 * std::sqrt(a) * std::sin(w) / 1.414;
    const double a0 = (a + 1) - (a - 1) * c + s;
    return {a * ((a + 1) + (a - 1) * c + s) / a0, -2 * a * ((a - 1) + (a + 1) * c) / a0,
            a * ((a + 1) + (a - 1) * c - s) / a0, 2 * ((a - 1) - (a + 1) * c) / a0, ((a + 1) - (a - 1) * c - s) / a0};
}

// Where the voice begins a "d" or an "h" it sometimes clicks: a few samples stand out from all around them.
void takeOutClicks(Samples& sound) {
    constexpr std::size_t reach = rate / 200;
    std::vector<double> sums(sound.size() + 1, 0);
    for (std::size_t i = 0; i < sound.size(); ++i) sums[i + 1] = sums[i] + sound[i] * sound[i];
    for (std::size_t i = 0; i < sound.size(); ++i) {
        const std::size_t from = i < reach ? 0 : i - reach, to = std::min(sound.size(), i + reach);
        const double highest = 4 * std::sqrt((sums[to] - sums[from]) / static_cast<double>(to - from));
        sound[i] = std::clamp(sound[i], -highest, highest);
    }
}

// Lifts what tells the sounds of speech apart, so that it is understood over music.
void makeClear(Samples& sound, double pitch) {
    highPass(std::min(300.0, 1.4 * pitch)).change(sound);
    louderAround(2000, 10).change(sound);
    louderAbove(4500, 4).change(sound);
    takeOutClicks(sound);
    // Quiet sounds come nearer to the loud ones.
    double peak = 1e-9;
    for (const double sample : sound) peak = std::max(peak, std::abs(sample));
    const double up = std::exp(-1 / (0.004 * rate)), down = std::exp(-1 / (0.05 * rate));
    double level = 0;
    for (double& sample : sound) {
        const double now = std::abs(sample) / peak;
        level = now > level ? up * level + (1 - up) * now : down * level + (1 - down) * now;
        sample *= std::pow(std::max(level, 0.03), -0.4);
    }
}

} // namespace

Samples say(const Person& person, const std::string& text) {
    static Engine engine;
    const Samples spoken = engine.speak(person, text);
    // Played faster, a grown-up sounds like a child; too much of it, and nobody understands the words.
    Samples sound = resample(spoken, [&](double) { return person.speech.size * engine.rate() / rate; });
    trim(sound);
    makeClear(sound, person.pitch);
    return sound;
}
