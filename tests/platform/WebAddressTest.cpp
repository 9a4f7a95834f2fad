/*
 * Holds isWebAddress to a list of addresses that it must accept and another that it must refuse.
 */
#include "platform/WebAddress.h"

#include <gtest/gtest.h>

TEST(WebAddressTest, OnlyPagesAreOpened) {
    for (const char* page : {"http://example.com", "https://example.com/games?id=1&x=%20#top", "HTTPS://example.com:80/",
                             "http://[::1]/"})
        EXPECT_TRUE(isWebAddress(page)) << page;
    // Among these are addresses without a scheme or host, other schemes, a dash at the front of
    // the address or host, and blanks, line breaks or quotes inside.
    for (const char* other : {"", "example.com", "https://", "https:///etc/passwd", "file:///etc/passwd",
                              "javascript:alert(1)", "-https://example.com", " https://example.com",
                              "https://example.com/a b", "https://example.com/\n-x", "https://-x", "mailto:a@example.com",
                              "https://example.com/\"`id`\""})
        EXPECT_FALSE(isWebAddress(other)) << other;
}
