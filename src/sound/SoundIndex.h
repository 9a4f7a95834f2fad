#pragma once

#include <map>
#include <string>
#include <string_view>

// Tells where a resource is heard from and how loud, by the list that the build writes beside the made
// sounds: a line each with resource, file, family and length. All files are equally loud in themselves.
class SoundIndex {
public:
    struct Entry {
        std::string file;
        double loudness; // what its family gets of the full volume
        double length;   // in seconds
        bool isMusic;
    };

    // An index that can not be read is empty: then everything is silent.
    explicit SoundIndex(const std::string& folder);

    bool empty() const { return entries_.empty(); }
    const Entry* find(std::string_view resource) const;
    // 0 if it was not made.
    double length(std::string_view resource) const;

private:
    std::map<std::string, Entry, std::less<>> entries_;
};
