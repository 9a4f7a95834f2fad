#include "platform/WebAddress.h"

#include <algorithm>
#include <cctype>

namespace {

bool startsWith(std::string_view text, std::string_view start) {
    return text.size() >= start.size() && std::equal(start.begin(), start.end(), text.begin(), [](char one, char other) {
               return one == std::tolower(static_cast<unsigned char>(other));
           });
}

} // namespace

bool isWebAddress(std::string_view address) {
    const std::size_t scheme = startsWith(address, "https://") ? 8 : startsWith(address, "http://") ? 7 : 0;
    if (scheme == 0 || scheme == address.size()) return false;
    // The characters that an address may consist of; a host starts with a letter, a digit or a bracket.
    constexpr std::string_view signs = "-._~:/?#[]@!$&'()*+,;=%";
    const auto plain = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) != 0; };
    return (plain(address[scheme]) || address[scheme] == '[') &&
           std::all_of(address.begin(), address.end(),
                       [&](char c) { return plain(c) || signs.find(c) != std::string_view::npos; });
}
