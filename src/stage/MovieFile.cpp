#include "stage/MovieFile.h"

#include <cerrno>
#include <cstdint>
#include <cstring>
#include <fstream>
#include <sstream>
#include <vector>

namespace {

// The file begins with a line "Festwyn movie", the check sum and the number of files, then has a
// line with size and name for each file, and then their contents in the same order.
constexpr const char* mark = "Festwyn movie";

std::uint64_t checkSum(std::string_view bytes) {
    std::uint64_t sum = 14695981039346656037u;
    std::size_t i = 0;
    for (; i + 8 <= bytes.size(); i += 8) {
        std::uint64_t eight;
        std::memcpy(&eight, bytes.data() + i, 8);
        sum = (sum ^ eight) * 1099511628211u;
        sum ^= sum >> 29;
    }
    for (; i < bytes.size(); ++i) sum = (sum ^ static_cast<unsigned char>(bytes[i])) * 1099511628211u;
    return sum;
}

} // namespace

MovieFile MovieFile::read(const std::filesystem::path& path) {
    const std::string name = path.filename().string();
    errno = 0;
    std::ifstream in(path, std::ios::binary);
    if (!in) {
        const bool refused = errno == EACCES || errno == EPERM;
        throw MovieError(name + ": " + std::strerror(errno), refused);
    }
    const MovieError damaged(name + ": the file is damaged; delete it, and `./play` makes it anew");

    std::string line;
    std::uint64_t sum = 0;
    std::size_t count = 0;
    if (!std::getline(in, line) || line != mark || !(in >> sum >> count) || in.get() != '\n') throw damaged;
    std::ostringstream rest;
    rest << in.rdbuf();
    const std::string body = std::move(rest).str();
    if (checkSum(body) != sum) throw damaged;

    MovieFile movie;
    std::vector<std::pair<std::string, std::size_t>> list;
    std::size_t at = 0;
    for (std::size_t i = 0; i < count; ++i) {
        const std::size_t end = body.find('\n', at);
        const std::size_t blank = body.find(' ', at);
        if (end == std::string::npos || blank > end) throw damaged;
        list.emplace_back(body.substr(blank + 1, end - blank - 1), std::stoull(body.substr(at, blank - at)));
        at = end + 1;
    }
    for (const auto& [file, size] : list) {
        if (size > body.size() - at) throw damaged;
        movie.files[file] = body.substr(at, size);
        at += size;
    }
    return movie;
}

void MovieFile::write(const std::filesystem::path& path) const {
    std::string body;
    for (const auto& [name, bytes] : files) body += std::to_string(bytes.size()) + ' ' + name + '\n';
    for (const auto& [name, bytes] : files) body += bytes;
    std::ofstream out(path, std::ios::binary);
    out << mark << '\n' << checkSum(body) << ' ' << files.size() << '\n' << body;
    if (!out.flush()) throw MovieError(path.string() + ": can not be written");
}
