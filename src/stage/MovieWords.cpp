#include "stage/MovieWords.h"

#include <sstream>
#include <stdexcept>

#include "stage/WholeNumber.h"

std::string trimmed(const std::string& text) {
    const std::size_t from = text.find_first_not_of(" \n");
    return from == text.npos ? "" : text.substr(from, text.find_last_not_of(" \n") - from + 1);
}

std::vector<std::string> split(const std::string& text, char mark) {
    std::vector<std::string> parts;
    std::istringstream in(text);
    for (std::string part; std::getline(in, part, mark);) parts.push_back(trimmed(part));
    return parts;
}

std::vector<std::string> wordsOf(const std::string& text) {
    std::vector<std::string> words;
    std::istringstream in(text);
    for (std::string word; in >> word;) words.push_back(word);
    return words;
}

std::optional<std::pair<int, int>> frameSpan(const std::string& word) {
    const std::size_t dash = word.find('-');
    const std::string first = word.substr(0, dash);
    const std::string last = dash == word.npos ? first : word.substr(dash + 1);
    const std::optional<int> from = wholeNumber(first);
    const std::optional<int> to = last.empty() ? always : wholeNumber(last);
    if (!from || !to || *from < 1) return {};
    return std::pair(*from, *to);
}

Taps tapsOf(const std::string& word) {
    if (word != "all" && word != "whole" && word != "parts" && word != "none")
        throw std::runtime_error("taps are all, whole, parts or none, not \"" + word + "\"");
    return {word == "all" || word == "whole", word == "all" || word == "parts"};
}

std::size_t findPlace(const std::string& text) {
    for (std::size_t found = text.rfind(" at "); found != text.npos && found > 0; found = text.rfind(" at ", found - 1)) {
        std::istringstream in(text.substr(found + 4));
        double x = 0;
        double y = 0;
        if (in >> x >> y) return found;
    }
    return text.size();
}
