#pragma once

#include "Notation.h"
#include "Random.h"
#include "Wave.h"

// What sounds without a voice: a tone, air, drops, something that is struck. `higher` is a factor for its pitch.
Samples makeNoise(const Word& word, double length, double higher, Random& random);
