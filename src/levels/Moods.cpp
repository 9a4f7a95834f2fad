#include "levels/Moods.h"

#include <algorithm>
#include <map>
#include <vector>

#include "stage/Clip.h"
#include "stage/MoodFaces.h"

namespace {

constexpr std::size_t tense = 2, sobbing = 3; // of the moods

std::size_t moodOf(const std::string& look) {
    return static_cast<std::size_t>(std::ranges::find(moodFaces, look, &MoodFace::mood) - moodFaces.begin());
}

} // namespace

bool isMood(const std::string& look) { return moodOf(look) < moodFaces.size(); }

bool isWorried(const std::string& look) { return isMood(look) && moodOf(look) >= tense; }

bool isWeeping(const std::string& look) { return isMood(look) && moodOf(look) >= sobbing; }

bool isJoy(const std::string& look) { return look == "laugh" || look == "claps" || look == "cheers" || look == "enjoys"; }

std::string nextMood(const Ref& clip, bool atOnce) {
    const auto has = [&](std::size_t mood) { return clip->has(moodFaces[mood].mood); };
    std::size_t mood = moodOf(clip->label());
    if (mood == moodFaces.size()) mood = 0;
    if (atOnce) {
        mood = std::max(mood, mood < tense ? tense : sobbing);
    } else if (mood >= sobbing) { // she changes between the two
        mood = mood > sobbing ? sobbing : tense;
    } else {
        do ++mood;
        while (mood < sobbing && !has(mood));
    }
    return has(mood) ? moodFaces[mood].mood : clip->label();
}

std::span<const char* const> soundNames(const std::string& look) {
    static const std::map<std::string, std::vector<const char*>> names{{"watch", {"WATCH"}},
                                                                       {"tense", {"TENSED", "TENSE"}},
                                                                       {"sobbing", {"SOB", "SOBBING"}},
                                                                       {"crying", {"CRY"}},
                                                                       {"laugh", {"LAUGH"}},
                                                                       {"talks", {"TALK"}}};
    const auto found = names.find(look);
    return found == names.end() ? std::span<const char* const>() : found->second;
}
