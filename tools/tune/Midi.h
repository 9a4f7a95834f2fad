#pragma once

#include <string>

#include "Tune.h"

// Writes the tune so many times in a row. Throws std::runtime_error.
void writeMidi(const Tune& tune, int passes, const std::string& path);
