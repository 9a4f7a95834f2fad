#include "stage/Mistakes.h"

#include <algorithm>
#include <numeric>
#include <vector>

namespace {

// How many letters have to be changed, added or left out.
std::size_t distance(const std::string& from, const std::string& to) {
    std::vector<std::size_t> row(to.size() + 1);
    std::iota(row.begin(), row.end(), std::size_t{0});
    for (std::size_t i = 0; i < from.size(); ++i) {
        std::size_t before = row[0]++;
        for (std::size_t j = 0; j < to.size(); ++j) {
            const std::size_t same = before + (std::tolower(from[i]) == std::tolower(to[j]) ? 0 : 1);
            before = row[j + 1];
            row[j + 1] = std::min({same, before + 1, row[j] + 1});
        }
    }
    return row.back();
}

} // namespace

std::string Mistakes::text() const {
    std::string all;
    for (const auto& [file, line, why] : all_)
        all += (all.empty() ? "" : "\n") + file + ":" + std::to_string(line) + ": " + why;
    return all;
}

std::string instead(const std::string& word, const std::set<std::string>& known) {
    constexpr std::size_t most = 12;
    std::set<std::string> like;
    for (const std::string& other : known)
        if (distance(word, other) <= std::max<std::size_t>(1, word.size() / 3) ||
            std::is_permutation(word.begin(), word.end(), other.begin(), other.end()) ||
            (word.size() > 2 && other.find(word) != other.npos))
            like.insert(other);
    const std::set<std::string>& offered = like.empty() && known.size() <= most ? known : like;
    std::string list;
    std::size_t count = 0;
    for (const std::string& other : offered)
        if (!other.empty() && count++ < most) list += (list.empty() ? "" : ", ") + other;
    return list.empty() ? "" : (count > 1 ? "; there are " : "; there is ") + list;
}
