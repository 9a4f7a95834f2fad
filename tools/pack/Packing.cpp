#include "Packing.h"

#include <filesystem>
#include <fstream>
#include <iterator>
#include <set>
#include <sstream>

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

MovieFile packed(const std::string& drawings, const std::vector<std::string>& parts) {
    MovieFile movie;
    for (const std::string& part : parts) {
        const std::size_t equals = part.find('=');
        add(movie, part.substr(0, equals), part.substr(equals + 1), drawings);
    }
    return movie;
}
