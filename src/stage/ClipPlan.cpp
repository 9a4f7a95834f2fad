#include "stage/ClipPlan.h"

#include <algorithm>
#include <cctype>

std::optional<int> ClipPlan::frameOf(const std::string& label) const {
    for (const auto& [frame, name] : labels)
        if (name == label) return frame;
    if (!label.empty() && std::all_of(label.begin(), label.end(), [](unsigned char c) { return std::isdigit(c); }))
        return std::clamp(std::stoi(label), 1, frames);
    return {};
}
