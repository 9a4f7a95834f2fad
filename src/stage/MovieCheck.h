#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <tuple>
#include <vector>

#include "stage/ClipPlan.h"
#include "stage/Library.h"

// Follows every script of a movie to where its clip stands, and makes sure that all that it names is
// there: children, labels, operations, fields, cues, sounds. Throws a MovieError for the first that
// is not.
class MovieCheck {
public:
    using Plans = std::map<std::string, std::shared_ptr<const ClipPlan>>;

    // `mainClass` is the C++ class above all levels and screens of the movie, if there is one.
    MovieCheck(const Library& library, const Plans& plans, std::string mainClass)
        : library_(library), plans_(plans), mainClass_(std::move(mainClass)) {}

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
    void checkField(const Spot& spot, const std::string& name) const;
    void checkWord(const Spot& spot, const std::string& word) const;
    void checkNumber(const std::string& word) const;
    std::vector<const Placement*> children(const ClipPlan& plan, const std::string& name) const;
    // The clips that an address may mean; nothing when that can not be told here.
    std::vector<const ClipPlan*> find(const Spot& spot, const Address& address) const;
    const Spot* level(const Spot& spot) const;
    const Spot* holder(const Spot& spot) const;
    const ClipPlan* plan(const std::string& name) const;
    template <class Has>
    bool anyAbove(const Spot& spot, Has has) const;
    [[noreturn]] void fail(const std::string& why) const;

    const Library& library_;
    const Plans& plans_;
    std::string mainClass_;
    std::set<std::tuple<const ClipPlan*, const ClipPlan*, const ClipPlan*>> seen_;
    std::string file_;
    int line_ = 0;
};
