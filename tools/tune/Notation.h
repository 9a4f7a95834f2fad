#pragma once

#include <string>

#include "Tune.h"

// Reads a tune as movies/sounds/musics.recipes explains. Throws std::runtime_error that tells the place.
Tune readTune(const std::string& text);
