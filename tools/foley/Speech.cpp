#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <stdexcept>

#include <unistd.h>

#include "Resample.h"
#include "Voice.h"

namespace {

// The pitch of a variant at its lowest setting and the size of its formants.
struct Face {
    double lowest;
    double size;
};
const std::map<std::string, Face> faces = {{"f1", {115, 1.17}}, {"f2", {127, 1.17}}, {"f3", {145, 1.2}},
                                           {"f4", {111, 1.17}}, {"f5", {129, 1.17}}, {"m1", {62, 1}},
                                           {"m3", {68, 1}},     {"m7", {65, 1}}};
constexpr double wordsAMinute = 140; // slowly, for small children
constexpr double pitchStep = 0.0093; // each step of the setting raises the pitch by this part

std::string quoted(const std::string& text) {
    std::string result = "'";
    for (const char letter : text) result += letter == '\'' ? "'\\''" : std::string(1, letter);
    return result + "'";
}

void trim(Samples& sound) {
    const auto isHeard = [](double sample) { return std::abs(sample) > 0.01; };
    sound.erase(std::find_if(sound.rbegin(), sound.rend(), isHeard).base(), sound.end());
    sound.erase(sound.begin(), std::ranges::find_if(sound, isHeard));
}

} // namespace

Samples say(const Person& person, const std::string& text) {
    const auto face = faces.find(person.face);
    if (face == faces.end()) throw std::runtime_error("there is no face " + person.face);

    // Played faster, a grown-up sounds like a child: higher, and smaller as well. Too much of it, and
    // nobody understands the words.
    const double speed = 1 + 0.6 * (person.size / face->second.size - 1);
    const double pitch = std::log(0.87 * person.pitch / speed / face->second.lowest) / pitchStep;
    const std::string file = std::filesystem::temp_directory_path() / ("say-" + std::to_string(getpid()) + ".wav");
    const std::string command = "espeak-ng -m -v en-us+" + person.face + " -p " +
                                std::to_string(std::clamp(static_cast<int>(pitch), 0, 99)) + " -s " +
                                std::to_string(static_cast<int>(wordsAMinute / speed)) + " -w " + quoted(file) + " " +
                                quoted("<prosody range='180%'>" + text + "</prosody>");
    if (std::system(command.c_str()) != 0) throw std::runtime_error("espeak-ng failed: " + command);
    const Wave spoken = Wave::read(file);
    std::filesystem::remove(file);

    Samples sound = resample(spoken.channels.front(), [&](double) { return speed * spoken.rate / rate; });
    trim(sound);
    return sound;
}
