#pragma once

#include <string>
#include <vector>

#include "stage/Script.h"

// Reads the steps of a frame as a person writes them. Throws std::runtime_error saying what is wrong.
class ScriptReader {
public:
    static Script read(const std::string& text, const Source& source);

private:
    ScriptReader(const std::string& text, const Source& source);

    Script sequence(bool outermost);
    Step step();
    Step choice();
    Step passes();
    Step plain(const std::vector<std::string>& words) const;
    std::vector<Test> tests();

    bool ended() const { return at_ == words_.size(); }
    bool next(const char* word) const { return !ended() && words_[at_] == word; }
    std::string take(const char* what);

    std::vector<std::string> words_;
    std::size_t at_ = 0;
    const Source& source_;
};
