/*
 * Reads the build's list once into a map and answers lookups from it.
 */
#include "sound/SoundIndex.h"

#include <fstream>

namespace {

// A family that is not listed counts as ambience.
double loudnessOf(const std::string& family) {
    if (family == "voice") return 1;
    if (family == "effect") return 0.7;
    if (family == "screen") return 0.5;
    if (family == "music") return 0.25; // voices are understood over it
    return 0.25; // ambience
}

} // namespace

SoundIndex::SoundIndex(const std::string& folder) {
    std::ifstream lines(folder + "/sounds.index");
    std::string resource, file, family;
    // Reading ends at the first entry that does not parse, such as a length that is no number; a
    // resource listed twice keeps its last entry.
    for (double length = 0; lines >> resource >> file >> family >> length;)
        entries_[resource] = {folder + "/" + file, loudnessOf(family), length, family == "music"};
}

const SoundIndex::Entry* SoundIndex::find(std::string_view resource) const {
    const auto found = entries_.find(resource);
    return found == entries_.end() ? nullptr : &found->second;
}

double SoundIndex::length(std::string_view resource) const {
    const Entry* entry = find(resource);
    return entry ? entry->length : 0;
}
