#pragma once

#include <string>
#include <variant>

// What a field holds that movies can read and set: a number, a flag (0 or 1) or a word.
class Value {
public:
    Value(int number = 0) : content_(number) {}
    Value(bool flag) : content_(flag ? 1 : 0) {}
    Value(std::string word) : content_(std::move(word)) {}
    Value(const char* word) : content_(std::string(word)) {}

    int number() const {
        const int* number = std::get_if<int>(&content_);
        return number ? *number : 0;
    }

    std::string text() const {
        const std::string* word = std::get_if<std::string>(&content_);
        return word ? *word : std::to_string(std::get<int>(content_));
    }

    // 0 and the empty word count as not set.
    bool isSet() const {
        const std::string* word = std::get_if<std::string>(&content_);
        return word ? !word->empty() : std::get<int>(content_) != 0;
    }

    friend bool operator==(const Value&, const Value&) = default;

private:
    std::variant<int, std::string> content_;
};
