#pragma once

#include <string_view>

// The app store that a build is made for.
struct Store {
    std::string_view name;
    std::string_view debugText;
    std::string_view portal;      // whose pages the links open
    bool tracksStart = true;      // the start of the app is a screen view
    bool knowsLargeScreens = false;
};

inline constexpr Store stores[] = {{"android", "android", "GP", true, true},
                                   {"amz", "kindle", "AZS"},
                                   {"ios", "isandroid", "APPS", false}};

consteval const Store& storeNamed(std::string_view name) {
    for (const Store& store : stores)
        if (store.name == name) return store;
    throw "there is no such store";
}
