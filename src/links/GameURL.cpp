/*
 * Finds an address by product, then by portal; a miss at either gives empty text.
 */
#include "links/GameURL.h"

std::string GameURL::link(const std::string& key, const std::string& portal) const {
    const auto row = gamesurls.find(key);
    if (row == gamesurls.end()) return "";
    const auto cell = row->second.find(portal);
    return cell == row->second.end() ? "" : cell->second;
}
