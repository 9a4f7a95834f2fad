// Packs the files of one movie into one.
//
//     pack MOVIE DRAWINGS NAME=PATH...
//
// A file gets this name in the movie; of a folder all texts and drawings get it as the beginning of theirs.
// The drawings that a list of things names are taken from the folder DRAWINGS.

#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <set>
#include <sstream>

#include "stage/MovieFile.h"

namespace fs = std::filesystem;

namespace {

std::string read(const fs::path& path) {
    std::ifstream in(path, std::ios::binary);
    std::string bytes{std::istreambuf_iterator<char>(in), {}};
    if (!in) throw MovieError(path.string() + ": can not be read");
    return bytes;
}

// A drawing is named as its file is, somewhere in the line of its thing.
void addDrawings(MovieFile& movie, const std::string& things, const fs::path& drawings) {
    std::istringstream in(things);
    for (std::string word; in >> word;)
        if (const fs::path file = drawings / (word + ".svg"); word.find('/') == word.npos && fs::exists(file))
            movie.files["pictures/" + word + ".svg"] = read(file);
}

void add(MovieFile& movie, const std::string& name, const fs::path& path, const fs::path& drawings) {
    if (!fs::is_directory(path)) {
        movie.files[name] = read(path);
        if (path.filename() == "things.yaml") addDrawings(movie, movie.files[name], drawings);
        return;
    }
    static const std::set<std::string> kinds{".yaml", ".svg"};
    for (const fs::directory_entry& file : fs::directory_iterator(path))
        if (kinds.contains(file.path().extension())) add(movie, name + file.path().filename().string(), file, drawings);
}

} // namespace

int main(int count, char** words) {
    try {
        if (count < 4) throw MovieError("pack MOVIE DRAWINGS NAME=PATH...");
        MovieFile movie;
        for (int i = 3; i < count; ++i) {
            const std::string part = words[i];
            const std::size_t equals = part.find('=');
            add(movie, part.substr(0, equals), part.substr(equals + 1), words[2]);
        }
        movie.write(words[1]);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "pack: " << error.what() << '\n';
        return 1;
    }
}
