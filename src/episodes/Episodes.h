#pragma once

#include "sound/SoundOutput.h"
#include "stage/Library.h"

// Gives the movies the C++ classes of all eight episodes: main classes, screens and levels.
void addEpisodes(Library& library, SoundOutput& output);
