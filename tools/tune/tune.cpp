// Makes a piece of music that repeats without a seam from its notation: tune NOTATION OUT.wav
// The notation is explained in movies/sounds/musics.recipes.
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <stdexcept>

#include "Loudness.h"
#include "Midi.h"
#include "Notation.h"

namespace {

struct PassingFile {
    std::string path;
    ~PassingFile() {
        std::error_code ignored;
        std::filesystem::remove(path, ignored);
    }
};

void run(std::vector<std::string> command) {
    std::vector<char*> arguments;
    for (std::string& argument : command) arguments.push_back(argument.data());
    arguments.push_back(nullptr);

    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_addopen(&actions, STDOUT_FILENO, "/dev/null", O_WRONLY, 0);
    pid_t process = 0;
    const int error = posix_spawn(&process, arguments[0], &actions, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    int status = 0;
    if (error != 0 || waitpid(process, &status, 0) < 0 || status != 0)
        throw std::runtime_error(command[0] + " has failed");
}

constexpr int echo = 4000; // milliseconds after which nothing is left of a note

// The tune without the end that is played before it, of which it has the echo.
Wave cutLoop(const Wave& played, int milliseconds) {
    const auto samplesOf = [&](int time) { return static_cast<std::size_t>(time) * static_cast<std::size_t>(played.rate) / 1000; };
    const std::size_t begin = samplesOf(echo), length = samplesOf(milliseconds), seam = samplesOf(10);
    Wave loop{played.rate, {}};
    for (const Samples& channel : played.channels) {
        if (channel.size() < begin + length) throw std::runtime_error("the synthesiser has stopped too early");
        Samples samples(channel.begin() + static_cast<long>(begin), channel.begin() + static_cast<long>(begin + length));
        // The echo never sounds quite the same twice, so the end fades into what came before the beginning.
        for (std::size_t i = 0; i < seam; ++i) {
            const double part = static_cast<double>(i + 1) / static_cast<double>(seam);
            double& sample = samples[length - seam + i];
            sample += part * (channel[begin - seam + i] - sample);
        }
        loop.channels.push_back(std::move(samples));
    }
    return loop;
}

} // namespace

int main(int count, char** arguments) try {
    if (count != 3) throw std::runtime_error("usage: tune NOTATION OUT.wav");
    const Tune tune = readTune(arguments[1]);
    const std::string out = arguments[2];
    const PassingFile midi{out + ".mid"};
    const PassingFile played{out + ".played.wav"};
    writeMidi(tune, echo, midi.path);
    const char* chosen = std::getenv("SOUNDFONT");
    const std::string font = chosen ? chosen : SOUNDFONT;
    // At this rate the synthesiser's steps of 64 samples are whole milliseconds.
    run({FLUIDSYNTH, "-n", "-i", "-q", "-C", "no", "-o", "synth.default-soundfont=", "-g", "0.8", "-r", "32000", "-T",
         "wav", "-F", played.path, font, midi.path});
    Wave loop = cutLoop(Wave::read(played.path), tune.length);
    makeEven(loop); // or nothing is heard: the synthesiser does not call it an error if it can not read the font
    loop.write(out);
} catch (const std::exception& error) {
    std::cerr << "tune: " << error.what() << '\n';
    return 1;
}
