#pragma once

#include <string>

// The bytes of the two font files; they must stay where they are as long as something writes.
struct FontFiles {
    const std::string& plain;
    const std::string& title;
};
