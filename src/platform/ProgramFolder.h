#pragma once

#include <string>

// Where the program lies, and with it the movies and sounds.
std::string programFolder();
