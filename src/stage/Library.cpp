#include "stage/Library.h"

std::shared_ptr<const ClipPlan> Library::plan(const std::string& name) const {
    const auto found = plans_.find(name);
    return found == plans_.end() ? nullptr : found->second;
}

const Members& Library::members(const std::string& name) const {
    static const Members none;
    const auto found = natives_.find(name);
    return found == natives_.end() ? none : found->second.members;
}

std::shared_ptr<Clip> Library::raw(const std::string& name) const {
    const auto found = natives_.find(name);
    return found == natives_.end() ? std::make_shared<Clip>() : found->second.make();
}

Ref Library::make(const std::string& name) const {
    const std::shared_ptr<const ClipPlan> known = plan(name);
    if (!known) return {};
    std::shared_ptr<Clip> clip = raw(name);
    clip->begin(known, &members(name));
    return clip;
}
