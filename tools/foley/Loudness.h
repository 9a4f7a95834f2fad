#pragma once

#include "Wave.h"

// As loud as all other sounds. Throws std::runtime_error if nothing is heard.
void makeEven(Wave& wave);
