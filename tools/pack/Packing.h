#pragma once

#include <string>
#include <vector>

#include "stage/MovieFile.h"

// Puts a movie together out of parts NAME=PATH. A file gets this name in the movie; of a folder all texts and drawings get
// it as the beginning of theirs. The drawings that a list of things names are taken from the folder `drawings`.
MovieFile packed(const std::string& drawings, const std::vector<std::string>& parts);
