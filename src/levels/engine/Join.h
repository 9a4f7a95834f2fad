#pragma once

#include <set>
#include <string>

// Several things that may be done in any order; the last one moves the story on.
class Join {
public:
    explicit Join(std::set<std::string> things) : things_(std::move(things)) {}

    // Whether with this one all are done. The join then begins anew.
    bool done(const std::string& thing) {
        done_.insert(thing);
        if (done_ != things_) return false;
        done_.clear();
        return true;
    }

private:
    std::set<std::string> things_;
    std::set<std::string> done_;
};
