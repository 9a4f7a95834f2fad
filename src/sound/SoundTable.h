#pragma once

#include <set>
#include <span>
#include <string>
#include <string_view>

// A slot of an episode's sound table. Without a resource it is empty: it can be played and stopped, and
// nothing is heard.
struct SoundRow {
    std::string_view constant;
    std::string_view resource;
    double gain = 1;
    bool loops = false;
};

constexpr SoundRow looping(SoundRow row) {
    row.loops = true;
    return row;
}

// All sounds of one episode. The place of a row is its index.
struct SoundTable {
    std::span<const SoundRow> musics;
    std::span<const SoundRow> effects;

    // The index behind a name, -1 if there is none. Movies may leave out the "SOUND_" of an effect.
    int music(std::string_view name) const;
    int effect(std::string_view name) const;
    // As movies call them.
    std::set<std::string> names() const;
};
