#pragma once

#include <map>
#include <string>
#include <string_view>

// Tells where a resource is heard from and how loud, by the list that the build writes beside the made
// sounds: a line each with resource, file and family. All files are equally loud in themselves.
class SoundIndex {
public:
    struct Entry {
        std::string file;
        double loudness; // what its family gets of the full volume
        bool isMusic;
    };

    // An index that can not be read is empty: then everything is silent.
    explicit SoundIndex(const std::string& folder);

    const Entry* find(std::string_view resource) const;
    // In seconds; 0 if there is no such file.
    double length(std::string_view resource) const;

private:
    std::map<std::string, Entry, std::less<>> entries_;
    mutable std::map<std::string, double> lengths_; // by file, of those that were asked for
};
