#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>

#include "stage/Clip.h"
#include "stage/Members.h"

// The one namespace of all movies. The first definition of a name stays, and nothing is unloaded.
class Library {
public:
    // Gives the clips of this name a C++ class. They exist once a movie has defined the name.
    template <class T>
    void native(const std::string& name) {
        Members members;
        T::describe(members);
        native(name, [] { return std::make_shared<T>(); }, std::move(members));
    }

    // For a class that serves clips of several names, each with values of its own.
    void native(const std::string& name, std::function<std::shared_ptr<Clip>()> make, Members members) {
        natives_[name] = {std::move(make), std::move(members)};
    }

    void define(std::shared_ptr<const ClipPlan> plan) { plans_.try_emplace(plan->name, std::move(plan)); }

    bool has(const std::string& name) const { return plans_.contains(name); }
    std::shared_ptr<const ClipPlan> plan(const std::string& name) const;
    // Of a name without a C++ class they are empty.
    const Members& members(const std::string& name) const;

    // What movies that are read from now on may not call a child, as the name means something to their host.
    std::set<std::string> reserved;
    // The outbound links that they may open; any, if it is not set.
    Members::Known links;

    // A new clip on its frame 1; nobody if there is no such class.
    Ref make(const std::string& name) const;

private:
    friend class Clip;

    struct Native {
        std::function<std::shared_ptr<Clip>()> make;
        Members members;
    };

    std::shared_ptr<Clip> raw(const std::string& name) const;

    std::map<std::string, std::shared_ptr<const ClipPlan>> plans_;
    std::map<std::string, Native> natives_;
};
