/*
 * Finds the first row whose constant fits a name and gives its place in the span as the index.
 */
#include "sound/SoundTable.h"

#include <algorithm>

namespace {

template <class Test>
int indexOf(std::span<const SoundRow> rows, Test test) {
    const auto found = std::ranges::find_if(rows, test);
    return found == rows.end() ? -1 : static_cast<int>(found - rows.begin());
}

constexpr std::string_view prefix = "SOUND_";

} // namespace

int SoundTable::music(std::string_view name) const {
    return indexOf(musics, [&](const SoundRow& row) { return row.constant == name; });
}

int SoundTable::effect(std::string_view name) const {
    return indexOf(effects, [&](const SoundRow& row) {
        // With the constant SOUND_CLICK, both SOUND_CLICK and CLICK find the row. The prefix is
        // cut by length, so an effect's constant has to begin with it.
        return row.constant == name || row.constant.substr(prefix.size()) == name;
    });
}

std::set<std::string> SoundTable::names() const {
    std::set<std::string> all;
    for (const SoundRow& row : musics) all.emplace(row.constant);
    // Music names stay whole, as music() matches nothing shorter.
    for (const SoundRow& row : effects) all.emplace(row.constant.substr(prefix.size()));
    return all;
}
