#include <gtest/gtest.h>

#include <algorithm>

#include "AllPoints.h"
#include "AutomaticChild.h"

// What only Ennisk's levels tell; what holds for all levels is in LevelsTest.cpp.

namespace {

// A wish for everybody who gets something: "quenby: hat-boy1".
std::set<std::string> oneFor(const std::string& wish, const std::vector<std::string>& names) {
    std::set<std::string> all;
    for (const std::string& name : names) all.insert("quenby: " + wish + name);
    return all;
}

const std::vector<std::string> guests{"boy1", "boy2", "boy3", "boy4", "girl1", "girl2"};

} // namespace

TEST(Ennisk, IsWonWithAllPointsWhateverIsDrawnFirst) {
    winAll("Ennisk", {{1, "2900", {{"quenby: wantBlusher", "quenby: wantEyeLasher"}}},
                      {2, "1700", {}},
                      {3, "3300", {oneFor("hat-", guests), oneFor("muffin-", guests)}},
                      {4, "1300", {}},
                      {5, "4200", {{"quenby: wantB1", "quenby: wantB2", "quenby: wantB3"}}}});
}
