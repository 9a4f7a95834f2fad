#include "FreshMovies.h"

#include <unistd.h>

#include <fstream>
#include <sstream>
#include <stdexcept>

#include "Packing.h"
#include "stage/Library.h"

namespace fs = std::filesystem;

FreshMovies::FreshMovies(const std::string& wanted)
    : folder(fs::temp_directory_path() / ("festwyn-movies-" + std::to_string(getpid()))) {
    fs::create_directory(folder);
    std::ifstream list(PARTS); // a movie a line: its name, the folder of drawings, its parts
    for (std::string line; std::getline(list, line);) {
        std::istringstream in(line);
        std::vector<std::string> words;
        for (std::string word; std::getline(in, word, ';');) words.push_back(word);
        if (words[0] != Library::shared && !wanted.empty() && words[0] != wanted) continue;
        packed(words[1], {words.begin() + 2, words.end()}).write(folder / (words[0] + ".movie"));
        if (words[0] != Library::shared) episodes.push_back(words[0]);
    }
    if (!episodes.empty()) return;
    fs::remove_all(folder);
    throw std::runtime_error("there is no episode \"" + wanted + "\"");
}

FreshMovies::~FreshMovies() { fs::remove_all(folder); }
