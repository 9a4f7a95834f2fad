#pragma once

#include <charconv>
#include <optional>
#include <string_view>

// The number that a word of digits stands for; none if it is another word or too large.
inline std::optional<int> wholeNumber(std::string_view word) {
    int number = 0;
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    const bool whole = error == std::errc() && end == word.data() + word.size() && word.front() != '-';
    return whole ? std::optional(number) : std::nullopt;
}
