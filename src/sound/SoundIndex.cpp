#include "sound/SoundIndex.h"

#include <algorithm>
#include <fstream>
#include <iterator>

namespace {

double loudnessOf(const std::string& family) {
    if (family == "voice") return 1;
    if (family == "effect") return 0.7;
    if (family == "screen") return 0.5;
    if (family == "music") return 0.25; // voices are understood over it
    return 0.25; // ambience
}

// Of an Ogg Vorbis file. Its first page tells how many samples a second has; the last one, how many came before its end.
double lengthOf(const std::string& file) {
    std::ifstream in(file, std::ios::binary);
    const std::string bytes{std::istreambuf_iterator<char>(in), {}};
    const auto number = [&](std::size_t at, std::size_t size) {
        double value = 0;
        for (std::size_t i = size; i-- > 0;) value = value * 256 + static_cast<unsigned char>(bytes[at + i]);
        return value;
    };
    const std::size_t last = bytes.rfind("OggS");
    if (last == bytes.npos || bytes.size() < std::max<std::size_t>(last + 14, 44)) return 0;
    const double samplesASecond = number(40, 4);
    return samplesASecond > 0 ? number(last + 6, 8) / samplesASecond : 0;
}

} // namespace

SoundIndex::SoundIndex(const std::string& folder) {
    std::ifstream lines(folder + "/sounds.index");
    for (std::string resource, file, family; lines >> resource >> file >> family;)
        entries_[resource] = {folder + "/" + file, loudnessOf(family), family == "music"};
}

const SoundIndex::Entry* SoundIndex::find(std::string_view resource) const {
    const auto found = entries_.find(resource);
    return found == entries_.end() ? nullptr : &found->second;
}

double SoundIndex::length(std::string_view resource) const {
    const Entry* entry = find(resource);
    if (!entry) return 0;
    const auto [known, isNew] = lengths_.try_emplace(entry->file, 0);
    if (isNew) known->second = lengthOf(entry->file);
    return known->second;
}
