#include "Loudness.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <stdexcept>

namespace {

constexpr double loudness = 0.14; // of what is heard, as a mean
constexpr double ceiling = 0.85;  // for single peaks, as files that are packed swing a little wider
constexpr double window = 0.2;    // seconds over which the ear sums up

// The ear hardly notices low tones and is keen on high ones.
Samples asHeard(const Samples& sound, int rate) {
    const double keep = std::exp(-2 * 3.14159 * 150 / rate);
    const double bright = std::exp(-2 * 3.14159 * 1500 / rate);
    Samples heard(sound.size());
    double low = 0, middle = 0;
    for (std::size_t i = 0; i < sound.size(); ++i) {
        low = keep * low + (1 - keep) * sound[i];
        middle = bright * middle + (1 - bright) * sound[i];
        heard[i] = sound[i] - low + 0.4 * (sound[i] - middle);
    }
    return heard;
}

// The mean over the loud parts: pauses and tails do not count.
double loudnessOf(const Wave& wave) {
    const auto width = static_cast<std::size_t>(window * wave.rate);
    std::vector<double> powers;
    for (const Samples& channel : wave.channels) {
        const Samples heard = asHeard(channel, wave.rate);
        for (std::size_t i = 0, n = 0; i < heard.size(); i += width / 2, ++n) {
            if (powers.size() <= n) powers.push_back(0);
            const auto end = heard.begin() + static_cast<long>(std::min(i + width, heard.size()));
            powers[n] += std::inner_product(heard.begin() + static_cast<long>(i), end,
                                            heard.begin() + static_cast<long>(i), 0.0) /
                         static_cast<double>(width * wave.channels.size());
        }
    }
    const double loudest = *std::ranges::max_element(powers);
    std::erase_if(powers, [&](double power) { return power < loudest / 6; });
    return std::sqrt(std::accumulate(powers.begin(), powers.end(), 0.0) / static_cast<double>(powers.size()));
}

// Turns down only the moments that would be too loud, a little before they come.
void limit(Wave& wave) {
    const std::size_t length = wave.channels.front().size();
    const auto reach = static_cast<std::size_t>(0.002 * wave.rate);
    Samples gains(length, 1);
    for (std::size_t i = 0; i < length; ++i) {
        double peak = 0;
        for (const Samples& channel : wave.channels) peak = std::max(peak, std::abs(channel[i]));
        if (peak <= ceiling) continue;
        for (std::size_t k = i < reach ? 0 : i - reach; k < std::min(length, i + reach); ++k)
            gains[k] = std::min(gains[k], ceiling / peak);
    }
    const double slow = std::exp(-1 / (0.03 * wave.rate));
    for (std::size_t i = 1; i < length; ++i) gains[i] = std::min(gains[i], 1 - slow * (1 - gains[i - 1]));
    for (Samples& channel : wave.channels)
        for (std::size_t i = 0; i < length; ++i) channel[i] *= gains[i];
}

} // namespace

void makeEven(Wave& wave) {
    const double found = loudnessOf(wave);
    if (found < 0.0001) throw std::runtime_error("nothing is heard");
    for (Samples& channel : wave.channels)
        for (double& sample : channel) sample *= loudness / found;
    limit(wave);
}
