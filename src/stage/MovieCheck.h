#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <tuple>
#include <vector>

#include "stage/ClipPlan.h"
#include "stage/Library.h"

// Follows every script of a movie to where its clip stands, and notes whatever it names and is not there: children,
// labels, operations, fields, sounds.
class MovieCheck {
public:
    using Plans = std::map<std::string, std::shared_ptr<const ClipPlan>>;

    MovieCheck(const Library& library, const Plans& plans, std::string movie, Mistakes& mistakes)
        : library_(library), plans_(plans), movie_(std::move(movie)), mistakes_(mistakes) {}

    void check();

private:
    // A clip where it stands, with all above it.
    struct Spot {
        const ClipPlan* plan;
        std::string name;
        const Spot* above;
    };

    void check(const Spot& spot);
    void check(const Spot& spot, const Script& script);
    void check(const Spot& spot, const Step& step);
    void check(const Spot& spot, const Test& test);
    void checkLabel(const std::vector<const ClipPlan*>& targets, const std::string& label);
    void checkSound(const std::string& name);
    void checkField(const Spot& spot, const std::string& name);
    void checkWord(const Spot& spot, const std::string& word);
    void checkNumber(const std::string& word);
    std::vector<const Placement*> children(const ClipPlan& plan, const std::string& name) const;
    // The clips that an address may mean; nothing when that can not be told here.
    std::vector<const ClipPlan*> find(const Spot& spot, const Address& address);
    const Spot* level(const Spot& spot) const;
    const Spot* holder(const Spot& spot) const;
    // What is above all levels and screens of the movie.
    const Members& main() const { return library_.members(movie_, movie_); }
    bool isLevel(const ClipPlan& plan) const;
    template <class Has>
    bool anyAbove(const Spot& spot, Has has) const;
    // All names that clips from this one up have for movies.
    std::set<std::string> namesAbove(const Spot& spot, std::set<std::string> (Members::*names)() const) const;
    void note(const std::string& why) { mistakes_.add(*source_, why); }

    const Library& library_;
    const Plans& plans_;
    std::string movie_;
    Mistakes& mistakes_;
    std::set<std::tuple<const ClipPlan*, const ClipPlan*, const ClipPlan*>> seen_;
    const Source* source_ = nullptr; // of the step that is being checked
};
