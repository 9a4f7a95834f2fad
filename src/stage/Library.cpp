/*
 * Looks up plans and C++ classes by movie and name, and joins the two into new clips. Both
 * searches try the movie's own entry first, but then part: plans fall back to the shared movie,
 * classes to those registered without one.
 */
#include "stage/Library.h"

std::shared_ptr<const ClipPlan> Library::plan(const std::string& name, const std::string& movie) const {
    for (const std::string& place : {movie, std::string(shared)})
        if (const auto found = plans_.find({place, name}); found != plans_.end()) return found->second;
    return nullptr;
}

std::set<std::string> Library::names(const std::string& movie) const {
    std::set<std::string> all;
    for (const auto& [name, plan] : plans_)
        if (name.first == movie || name.first == shared) all.insert(name.second);
    return all;
}

const Library::Native* Library::findNative(const std::string& name, const std::string& movie) const {
    for (const std::string& place : {movie, std::string()})
        if (const auto found = natives_.find({place, name}); found != natives_.end()) return &found->second;
    return nullptr;
}

const Members& Library::members(const std::string& name, const std::string& movie) const {
    // Static, because callers get a reference and make() passes its address on.
    static const Members none;
    const Native* native = findNative(name, movie);
    return native ? native->members : none;
}

std::shared_ptr<Clip> Library::raw(const ClipPlan& plan) const {
    // The movie that holds the plan counts here, not the one that asked for it.
    const Native* native = findNative(plan.name, plan.movie);
    return native ? native->make() : std::make_shared<Clip>();
}

Ref Library::make(const std::string& name) const {
    // The name stands for movie and class at once, so a main class is found before a shared clip.
    const std::shared_ptr<const ClipPlan> known = plan(name, name);
    if (!known) return {};
    std::shared_ptr<Clip> clip = raw(*known);
    clip->begin(known, &members(*known));
    return clip;
}
