#pragma once

#include <string>

#include "Tune.h"

// Writes the tune, and before it so many milliseconds of its end. Throws std::runtime_error.
void writeMidi(const Tune& tune, int before, const std::string& path);
