#pragma once

#include <map>
#include <string>

// The pages of the maker's products: for each product key one page a portal, where there is one.
class GameURL {
public:
    using Row = std::map<std::string, std::string>; // portal code: address

    explicit GameURL(std::map<std::string, Row> rows = {}) : gamesurls(std::move(rows)) {}

    // The empty text if the product has no page there.
    std::string link(const std::string& key, const std::string& portal) const;

private:
    std::map<std::string, Row> gamesurls;
};
