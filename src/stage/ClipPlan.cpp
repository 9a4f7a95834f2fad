/*
 * Finds a frame by its label, else by number.
 */
#include "stage/ClipPlan.h"

#include <algorithm>

#include "stage/WholeNumber.h"

std::optional<int> ClipPlan::frameOf(const std::string& label) const {
    // The lowest frame wins if a label repeats.
    for (const auto& [frame, name] : labels)
        if (name == label) return frame;
    const std::optional<int> number = wholeNumber(label);
    // With 10 frames, 12 becomes 10.
    return number ? std::optional(std::clamp(*number, 1, frames)) : std::nullopt;
}
