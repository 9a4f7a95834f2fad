#pragma once

#include <functional>
#include <memory>
#include <string>

#include "pictures/PictureBook.h"
#include "stage/ClipPlan.h"

// Reads what stands where in a clip: "teddy at 200 440, scaled 0.8, on 4-9".
class PlacementReader {
public:
    using Plan = std::shared_ptr<const ClipPlan>;

    PlacementReader(const PictureBook& pictures, std::function<Plan(const std::string& name)> findClip)
        : pictures_(pictures), findClip_(std::move(findClip)) {}

    // The holder becomes as long as the child needs. `clip` is one that is written in place; the text then begins with
    // any word in its stead. Throws std::runtime_error.
    Placement read(ClipPlan& holder, const std::string& text, Plan clip = nullptr) const;

private:
    static void readOption(ClipPlan& holder, Placement& placement, Words& text, const std::string& option);
    std::shared_ptr<const Picture> picture(const std::string& words) const;

    const PictureBook& pictures_;
    std::function<Plan(const std::string& name)> findClip_;
};
