#pragma once

#include "Notation.h"
#include "Wave.h"

// What a word makes of a sound: fades, filters, a room. Words that change nothing are passed over.
void change(Samples& sound, const Word& word);
