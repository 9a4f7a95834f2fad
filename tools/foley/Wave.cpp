/*
 * Turns 16 bit RIFF sound files into samples and back. Reading takes the whole file into memory
 * and walks from chunk to chunk: "fmt " sets up the channels and the rate, and "data" is then
 * split among those channels and ends the walk. Writing goes the other way, weaving the channels
 * together behind a header of 44 bytes. Numbers are copied in the byte order of the machine, so it
 * has to be little-endian, as the format is.
 */
#include "Wave.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace {

template <class T>
T numberAt(const std::string& bytes, std::size_t place) {
    // Copied rather than cast, since a number may stand at a place that is not aligned for its
    // type.
    T number{};
    if (place + sizeof number > bytes.size()) throw std::runtime_error("a sound file ends too early");
    std::memcpy(&number, bytes.data() + place, sizeof number);
    return number;
}

template <class T>
void add(std::string& bytes, T number) {
    bytes.append(reinterpret_cast<const char*>(&number), sizeof number);
}

} // namespace

Wave Wave::read(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    const std::string bytes = (std::ostringstream() << file.rdbuf()).str();
    if (!bytes.starts_with("RIFF")) throw std::runtime_error(path + " is no sound file");

    Wave wave;
    // Skips "RIFF", the size and the four letters of the form, 12 bytes in all.
    std::size_t place = 12;
    while (true) {
        const std::string name = bytes.substr(place, 4);
        const std::size_t size = numberAt<std::uint32_t>(bytes, place + 4);
        place += 8;
        if (name == "fmt ") {
            // Within the chunk the number of channels stands at 2, the rate at 4 and the bits of a
            // sample at 14.
            wave.channels.resize(numberAt<std::uint16_t>(bytes, place + 2));
            wave.rate = numberAt<std::int32_t>(bytes, place + 4);
            if (numberAt<std::uint16_t>(bytes, place + 14) != 16) throw std::runtime_error(path + " has not 16 bits");
        }
        if (name == "data") {
            // A program that writes into a pipe does not know the size beforehand.
            const std::size_t end = std::min(place + size, bytes.size());
            // Bytes of one sample of all channels. It is 0 if no "fmt " came before: then there is
            // no channel to reserve for, and the loop does not run.
            const std::size_t step = 2 * wave.channels.size();
            for (Samples& channel : wave.channels) channel.reserve((end - place) / step);
            // An incomplete step at the end is dropped.
            for (; step > 0 && place + step <= end; place += step)
                for (std::size_t i = 0; i < wave.channels.size(); ++i)
                    wave.channels[i].push_back(numberAt<std::int16_t>(bytes, place + 2 * i) / 32768.0);
            return wave;
        }
        // Chunks begin at even places: one of 5 bytes takes up 6.
        place += size + size % 2;
    }
}

// Needs at least one channel; the length of the first counts for all, so none may be shorter.
void Wave::write(const std::string& path) const {
    const std::size_t length = channels.front().size();
    const auto step = static_cast<std::uint16_t>(2 * channels.size());
    const auto size = static_cast<std::uint32_t>(length * step);

    std::string bytes = "RIFF";
    bytes.reserve(size + 44);
    // What follows this number: 4 bytes of "WAVE", 24 of the format chunk, 8 of the head of the
    // data, and the data.
    add(bytes, size + 36);
    bytes += "WAVEfmt ";
    add(bytes, std::uint32_t{16});
    add(bytes, std::uint16_t{1});
    add(bytes, static_cast<std::uint16_t>(channels.size()));
    add(bytes, static_cast<std::uint32_t>(rate));
    add(bytes, static_cast<std::uint32_t>(rate) * step);
    add(bytes, step);
    add(bytes, std::uint16_t{16});
    bytes += "data";
    add(bytes, size);
    // One sample of each channel in turn. Clamped first, since a louder one would not fit into 16
    // bits; 1.0 becomes 32767.
    for (std::size_t i = 0; i < length; ++i)
        for (const Samples& channel : channels)
            add(bytes, static_cast<std::int16_t>(std::lround(std::clamp(channel[i], -1.0, 1.0) * 32767)));

    std::ofstream file(path, std::ios::binary);
    file << bytes;
    // Without the flush a full disk would go unnoticed; a file that could not be opened shows here
    // too.
    if (!file.flush()) throw std::runtime_error(path + " can not be written");
}
