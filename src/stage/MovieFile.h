#pragma once

#include <filesystem>
#include <map>
#include <stdexcept>
#include <string>

// Why a movie can not be used; the message names the file and, where there is one, the line.
class MovieError : public std::runtime_error {
public:
    explicit MovieError(const std::string& why, bool refused = false) : std::runtime_error(why), refused(refused) {}
    const bool refused; // the system does not let us read it
};

// All files of one movie, packed into one: texts, drawings, fonts, sounds.
class MovieFile {
public:
    static MovieFile read(const std::filesystem::path& path);
    void write(const std::filesystem::path& path) const;

    std::map<std::string, std::string> files;
};
