#pragma once

#include <string>
#include <vector>

#include "episode/EpisodeRules.h"
#include "stage/Library.h"

// Tells what the rows of an episode's rules name and its movie does not have, and which levels have no row.
std::vector<std::string> mistakesIn(const EpisodeRules& rules, const Library& library);
