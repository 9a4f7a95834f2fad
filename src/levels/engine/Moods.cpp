/*
 * Makes new mood tables out of existing ones, which stay as they are.
 */
#include "levels/engine/Moods.h"

namespace {

std::vector<MoodStep> renamed(std::vector<MoodStep> steps, const std::string& suffix) {
    for (MoodStep& step : steps) {
        // Both ends get the suffix, so the renamed steps still link up; cues keep their names.
        step.from += suffix;
        step.to += suffix;
    }
    return steps;
}

std::vector<MoodStep> joined(std::vector<MoodStep> steps, const std::vector<MoodStep>& more) {
    steps.insert(steps.end(), more.begin(), more.end());
    return steps;
}

} // namespace

Moods Moods::in(const std::string& suffix) const {
    // `calm` is not passed and so is empty.
    return {renamed(waiting, suffix), renamed(wrongDrop, suffix)};
}

Moods Moods::operator+(const Moods& more) const {
    return {joined(waiting, more.waiting), joined(wrongDrop, more.wrongDrop), joined(calm, more.calm)};
}
