#pragma once

#include <filesystem>
#include <string>
#include <vector>

// The folders of movies/ as they are now, packed into movies for one run.
class FreshMovies {
public:
    // Of one episode, or of all; and what all share.
    explicit FreshMovies(const std::string& wanted = "");
    ~FreshMovies();
    FreshMovies(const FreshMovies&) = delete;

    const std::filesystem::path folder;
    std::vector<std::string> episodes;
};
