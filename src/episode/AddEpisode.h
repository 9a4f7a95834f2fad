#pragma once

#include "episode/EpisodeRules.h"
#include "sound/SoundOutput.h"
#include "stage/Library.h"

// Gives the clips of one episode that are no levels their C++ classes. The rules must stay.
void addEpisode(Library& library, SoundOutput& output, const EpisodeRules& rules);
