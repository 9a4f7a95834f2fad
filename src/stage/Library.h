#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>

#include "stage/Clip.h"
#include "stage/Members.h"

// The clips of all movies. Their names belong to their movie, and nothing is unloaded.
class Library {
public:
    // The movie that all others may use.
    static constexpr const char* shared = "Festwyn";

    // Gives the clips of this name a C++ class: those of one movie or, if none is named, of all.
    template <class T>
    void native(const std::string& name, const std::string& movie = "") {
        Members members;
        T::describe(members);
        native(name, [] { return std::make_shared<T>(); }, std::move(members), movie);
    }

    // For a class that serves clips of several names, each with values of its own.
    void native(const std::string& name, std::function<std::shared_ptr<Clip>()> make, Members members,
                const std::string& movie = "") {
        natives_[{movie, name}] = {std::move(make), std::move(members)};
    }

    void define(std::shared_ptr<const ClipPlan> plan) { plans_[{plan->movie, plan->name}] = std::move(plan); }

    // What a movie names is looked for in that movie first, then in what all share.
    std::shared_ptr<const ClipPlan> plan(const std::string& name, const std::string& movie) const;
    // All that a movie may name.
    std::set<std::string> names(const std::string& movie) const;
    // Without a C++ class they are empty.
    const Members& members(const std::string& name, const std::string& movie) const;
    const Members& members(const ClipPlan& plan) const { return members(plan.name, plan.movie); }

    // Whether this movie is there; its main class is called as it is.
    bool has(const std::string& movie) const { return plans_.contains({movie, movie}); }

    // What movies that are read from now on may not call a child, as the name means something to their host.
    std::set<std::string> reserved;
    // Clips that are levels, also while they have no C++ class yet.
    std::set<std::string> levels;
    // The outbound links that they may open; any, if it is not set.
    Members::Known links;

    // A new clip on its frame 1, by the name of a main class or of what all share; nobody if there is none.
    Ref make(const std::string& name) const;

private:
    friend class Clip;

    struct Native {
        std::function<std::shared_ptr<Clip>()> make;
        Members members;
    };
    using Name = std::pair<std::string, std::string>; // behind that of its movie

    const Native* findNative(const std::string& name, const std::string& movie) const;
    std::shared_ptr<Clip> raw(const ClipPlan& plan) const;

    std::map<Name, std::shared_ptr<const ClipPlan>> plans_;
    std::map<Name, Native> natives_;
};
