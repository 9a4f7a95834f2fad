#pragma once

#include <initializer_list>
#include <string>
#include <utility>
#include <vector>

#include "levels/People.h"

// Children of the level by their paths ("teddy", "tub.jug"), and people, wherever they are: one, or several of which
// each will do, {"mirror", &quenby_}. "" is nothing.
class Target {
public:
    // One of several.
    struct Part {
        Part(const char* name) : path(name) {}
        Part(std::string name) : path(std::move(name)) {}
        Part(Character* one) : who(one) {}

        std::string path;
        Character* who = nullptr;
    };

    Target(const char* name) : Target(Part(name)) {}
    Target(std::string name) : Target(Part(std::move(name))) {}
    Target(Character* who) : Target(Part(who)) {}
    Target(People all) : people(std::move(all)) {}
    Target(std::initializer_list<Part> all) {
        std::vector<Character*> some;
        for (const Part& one : all) {
            if (one.who) some.push_back(one.who);
            if (!one.path.empty()) paths.push_back(one.path);
        }
        people = some;
    }

    bool empty() const { return paths.empty() && people.empty(); }
    // The first one; "" if there are only people.
    const std::string& path() const {
        static const std::string none;
        return paths.empty() ? none : paths.front();
    }

    // The thing itself, without what holds it: "glass" of "tub.glass".
    std::string name() const { return path().substr(path().rfind('.') + 1); }

    std::vector<std::string> paths;
    People people;

private:
    explicit Target(Part one) : Target({std::move(one)}) {}
};
