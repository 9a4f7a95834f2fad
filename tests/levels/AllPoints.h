#pragma once

#include <set>
#include <string>
#include <vector>

// A level, its points before the bonus, and what is drawn by chance in it: out of each set the first wish is a matter
// of luck.
struct AllPoints {
    int level;
    const char* points;
    std::vector<std::set<std::string>> drawn;
};

// Every level is won with all its points, by quick and by slow children, until everything has been drawn first once.
void winAll(const std::string& episode, const std::vector<AllPoints>& levels);
