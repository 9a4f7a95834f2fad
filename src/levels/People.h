#pragma once

#include <initializer_list>
#include <string>
#include <vector>

#include "levels/Then.h"

class Character;

// In place of somebody: a deed that belongs to no wish.
inline constexpr Character* nobody = nullptr;

// One or several: &quenby_, {&quenby_, &pirra_}, or a list of the level. What all of them do at once stands here, too:
// friends_.act("claps").
class People {
public:
    People() = default;
    People(Character* who) : all_(who ? 1 : 0, who) {}
    People(std::initializer_list<Character*> all) : all_(all) {}
    People(std::vector<Character*> all) : all_(std::move(all)) {}

    auto begin() const { return all_.begin(); }
    auto end() const { return all_.end(); }
    bool empty() const { return all_.empty(); }
    std::size_t size() const { return all_.size(); }
    Character& first() const { return *all_.front(); }

    void act(const std::string& look, const std::string& sound = "") const;
    void show(const std::string& look) const;
    void hold(const std::string& thing) const;
    void ask(const std::string& wish) const;
    People without(const Character& who) const;
    void settle(const std::string& places) const; // each at her own: "*AtTable" is quenbyAtTable, pirraAtTable

private:
    std::vector<Character*> all_;
};
