/*
 * Checks which pages the link functions open under which portal. links() reaches the handler that
 * the fixture holds, and this hands its pages to a lambda that writes them to opened_. As opened()
 * empties the string while reading it, each check sees only what has come since the one before.
 */
#include <gtest/gtest.h>

#include "links/URLHandler.h"

namespace {

constexpr const char* table = R"(
portals:
  QNG:  {more-games: family/more, add-games: family/add, main-site: family, social: family/social}
  GP:   {more-games: play/maker, main-site: family}
  APPS: {more-games: apps/maker, main-site: family}
everywhere: {corporate-site: maker}
pages: {video: video}
products:
  Party: {GP: play/party, APPS: ""}
  Picnic: {APPS: apps/picnic}
)";

// The order is that of the expected strings: main site, more games, add games, social, corporate
// site. A link without a page leaves nothing in the string.
void openAll() {
    links().openMainSiteURL();
    links().openAPKMoreGames();
    links().openAddMoreGames();
    links().openFBURL();
    links().openSiteURL();
}

class URLHandlerTest : public testing::Test {
protected:
    URLHandler handler_{table, [this](const std::vector<std::string>& pages) {
                            // Pages after the first are alternatives and get "or " before them, as
                            // in "play/party or play/maker ".
                            for (const std::string& page : pages) opened_ += (page == pages.front() ? "" : "or ") + page + ' ';
                        }};
    std::string opened_;

    std::string opened() { return std::exchange(opened_, ""); }
};

} // namespace

TEST_F(URLHandlerTest, OpensNothingBeforeThereIsAPortal) {
    openAll();
    links().getGameLink("Party");
    EXPECT_EQ(opened(), "");
}

TEST_F(URLHandlerTest, APortalChangesOnlyTheLinksThatItHas) {
    links().setPortal("GP");
    openAll();
    EXPECT_EQ(opened(), "family play/maker maker ");
    links().setPortal("QNG");
    openAll();
    EXPECT_EQ(opened(), "family family/more family/add family/social maker ");
    // APPS names only two links, so those for add-games and social are still the ones from QNG.
    links().setPortal("APPS");
    openAll();
    EXPECT_EQ(opened(), "family apps/maker family/add family/social maker ");
    links().setPortal("elsewhere");
    openAll();
    links().getGameLink("Party");
    EXPECT_EQ(opened(), "family apps/maker family/add family/social maker apps/maker ");
}

TEST_F(URLHandlerTest, OpensProductsInTheirStores) {
    const auto check = [this](const char* portal, const char* key, const std::string& pages) {
        links().setPortal(portal);
        links().getGameLink(key);
        links().openGooglePlayBtn(key);
        links().openApplePlayBtn(key);
        EXPECT_EQ(opened(), pages) << portal << ' ' << key;
    };
    check("GP", "Party", "play/party play/party or play/maker apps/maker ");
    check("APPS", "Party", "apps/maker play/party or play/maker apps/maker ");
    // Picnic has no page under GP: the game link falls back to play/maker, the Google button opens
    // nothing, and the Apple button still finds apps/picnic.
    check("GP", "Picnic", "play/maker apps/picnic ");
    check("APPS", "Picnic", "apps/picnic apps/picnic ");
    // Keys are matched with their capitals, so party is no product and only the makers' pages are
    // left.
    check("GP", "party", "play/maker apps/maker ");
}

TEST_F(URLHandlerTest, OpensWhatMoviesName) {
    links().setPortal("GP");
    // GP has no social page and nowhere is no link at all, so two of the four open nothing.
    for (const char* link : {"video", "main-site", "social", "nowhere"}) links().open(link);
    EXPECT_EQ(opened(), "video family ");
}
