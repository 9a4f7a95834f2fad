#include "levels/Moods.h"

#include <algorithm>
#include <array>
#include <map>
#include <vector>

#include "stage/Clip.h"

namespace {

const std::array<std::string, 5> moods{"normal", "watch", "tense", "sobbing", "crying"};
constexpr std::size_t tense = 2, sobbing = 3;

} // namespace

bool isMood(const std::string& look) { return std::ranges::find(moods, look) != moods.end(); }

std::string nextMood(const Ref& clip, bool atOnce) {
    const auto at = std::ranges::find(moods, clip->label());
    std::size_t mood = at == moods.end() ? 0 : static_cast<std::size_t>(at - moods.begin());
    if (atOnce) {
        mood = std::max(tense, std::min(mood + 1, moods.size() - 1));
    } else if (mood >= sobbing) { // she changes between the two
        mood = tense;
    } else {
        do ++mood;
        while (mood < sobbing && !clip->has(moods[mood]));
    }
    return clip->has(moods[mood]) ? moods[mood] : clip->label();
}

std::span<const char* const> soundNames(const std::string& look) {
    static const std::map<std::string, std::vector<const char*>> names{{"watch", {"WATCH"}},
                                                                       {"tense", {"TENSED", "TENSE"}},
                                                                       {"sobbing", {"SOB", "SOBBING"}},
                                                                       {"crying", {"CRY"}},
                                                                       {"laugh", {"LAUGH"}}};
    const auto found = names.find(look);
    return found == names.end() ? std::span<const char* const>() : found->second;
}
