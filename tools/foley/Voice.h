#pragma once

#include <string>

#include "Person.h"
#include "Random.h"
#include "Wave.h"

// A text, spoken. "!", "?" and "." at its end have their own melodies.
Samples say(const Person& person, const std::string& text);

// Syllables without a meaning, for laughing, sobbing and talking nonsense, and for animals: "ha:12:120-90:80 _:5"
// is a "ha" of 12 hundredths of a second that falls from 120 to 90 percent of the person's pitch at a
// loudness of 80 percent, then a pause. What is left out stays as it was. Capital letters are whispered.
// The vowels are a e i o u, q as in "cat", x as in "the"; z is heard as "sh".
Samples sing(const Person& person, const std::string& syllables, Random& random);
