/*
 * Turns link names into addresses from a YAML table and hands them to the browser function.
 * `setPortal` has to come before `openCurrent`, as it fills the links that are read there. Product
 * pages are looked up apart from these, by product and portal.
 */
#include "links/URLHandler.h"

#include <algorithm>

#include <yaml-cpp/yaml.h>

namespace {

URLHandler* running = nullptr;

using Links = std::map<std::string, std::string>;

std::string addressOf(const Links& links, const std::string& name) {
    const auto found = links.find(name);
    return found == links.end() ? "" : found->second;
}

} // namespace

// Valid just while a handler exists, since the pointer is not checked.
URLHandler& links() { return *running; }

URLHandler::URLHandler(const std::string& table, Browser browser) : browser_(std::move(browser)) {
    const YAML::Node all = YAML::Load(table);
    portals_ = all["portals"].as<std::map<std::string, Links>>();
    everywhere_ = all["everywhere"].as<Links>();
    pages_ = all["pages"].as<Links>();
    gameURLS_ = GameURL(all["products"].as<std::map<std::string, GameURL::Row>>());
    // Set last: a table that can not be read throws before this, and no half-made handler is
    // reachable.
    running = this;
}

URLHandler::~URLHandler() { running = nullptr; }

void URLHandler::setPortal(const std::string& portalName) {
    portal_ = portalName;
    // Shared links go in first, so that the portal's own address replaces one of the same name.
    for (const auto& [link, address] : everywhere_) current_[link] = address;
    if (const auto portal = portals_.find(portalName); portal != portals_.end())
        for (const auto& [link, address] : portal->second) current_[link] = address;
}

void URLHandler::openCurrent(const std::string& link) const {
    if (const std::string address = addressOf(current_, link); !address.empty()) browser_({address});
}

void URLHandler::getGameLink(const std::string& gamename) const {
    const std::string address = gameURLS_.link(gamename, portal_);
    if (address.empty())
        openAPKMoreGames();
    else
        browser_({address});
}

void URLHandler::openGooglePlayBtn(const std::string& gamename) const {
    const std::string address = gameURLS_.link(gamename, "GP");
    // `at` throws if the table lacks this entry.
    if (!address.empty()) browser_({address, portals_.at("GP").at("more-games")});
}

void URLHandler::openApplePlayBtn(const std::string& gamename) const {
    const std::string address = gameURLS_.link(gamename, "APPS");
    browser_({address.empty() ? portals_.at("APPS").at("more-games") : address});
}

void URLHandler::open(const std::string& link) const {
    // A page goes before a portal link of the same name.
    if (const std::string page = addressOf(pages_, link); !page.empty())
        browser_({page});
    else
        openCurrent(link);
}

bool URLHandler::knows(const std::string& link) const {
    const auto has = [&link](const auto& portal) { return portal.second.contains(link); };
    // Asks every portal, not just the current one, so a known link may still open nothing here.
    return pages_.contains(link) || everywhere_.contains(link) || std::any_of(portals_.begin(), portals_.end(), has);
}
