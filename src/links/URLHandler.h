#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "links/GameURL.h"

// Opens the outside pages that logos, badges and link buttons lead to. Most depend on the portal, the
// store that the app comes from. There is one handler for the whole app, reached by links().
class URLHandler {
public:
    // Opens a page in the system browser; if that is refused, the next one.
    using Browser = std::function<void(const std::vector<std::string>& addresses)>;

    // `table` is the text of links.yaml.
    URLHandler(const std::string& table, Browser browser);
    ~URLHandler();
    URLHandler(const URLHandler&) = delete;
    URLHandler& operator=(const URLHandler&) = delete;

    // Takes over the links that the portal names; the others stay as they are.
    void setPortal(const std::string& portalName);

    // Without a page nothing opens, and a refusal is ignored.
    void openMainSiteURL() const { openCurrent("main-site"); }
    void openAPKMoreGames() const { openCurrent("more-games"); }
    void openAddMoreGames() const { openCurrent("add-games"); }
    void openFBURL() const { openCurrent("social"); }
    void openSiteURL() const { openCurrent("corporate-site"); }

    // A product's page in the current portal, else the portal's more-games page.
    void getGameLink(const std::string& gamename) const;
    // A product's page in one store, whatever the portal.
    void openGooglePlayBtn(const std::string& gamename) const;
    void openApplePlayBtn(const std::string& gamename) const;

    // By its name in links.yaml, as movies do: one of the links above ("more-games") or a fixed page.
    void open(const std::string& link) const;
    bool knows(const std::string& link) const;

private:
    using Links = std::map<std::string, std::string>; // name: address

    void openCurrent(const std::string& link) const;

    Browser browser_;
    std::map<std::string, Links> portals_;
    Links everywhere_; // the links that are the same in every portal
    Links pages_;      // fixed pages, there before any portal is known
    GameURL gameURLS_;
    std::string portal_;
    Links current_;
};

URLHandler& links();
