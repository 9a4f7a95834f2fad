#pragma once

#include <limits>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "stage/ClipPlan.h"

// The words of a movie that several of its readers understand.

std::string trimmed(const std::string& text);
std::vector<std::string> split(const std::string& text, char mark);
std::vector<std::string> wordsOf(const std::string& text);

constexpr int always = std::numeric_limits<int>::max();
// "4", "4-9" or "4-" (to the end).
std::optional<std::pair<int, int>> frameSpan(const std::string& word);

// "all", "whole", "parts" or "none".
Taps tapsOf(const std::string& word);

// Where "at X Y" begins; the text's end if it has none.
std::size_t findPlace(const std::string& text);
