#pragma once

#include <memory>
#include <set>
#include <string>
#include <tuple>

// A line of a movie's file.
struct Source {
    std::shared_ptr<const std::string> file;
    int line = 0;
};

// All that is wrong in a movie, in the order of its files and lines.
class Mistakes {
public:
    void add(const Source& where, const std::string& why) { all_.emplace(*where.file, where.line, why); }
    bool empty() const { return all_.empty(); }
    // A line each.
    std::string text() const;

private:
    std::set<std::tuple<std::string, int, std::string>> all_;
};

// Ends a message about a wrong word with what may be written in its place.
std::string instead(const std::string& word, const std::set<std::string>& known);
