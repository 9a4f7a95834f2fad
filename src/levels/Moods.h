#pragma once

#include <span>
#include <string>

#include "stage/Ref.h"

// The moods of who waits are looks: from "normal" over "watch" and "tense" to "sobbing" and "crying".
bool isMood(const std::string& look);
bool isWorried(const std::string& look); // or worse
bool isWeeping(const std::string& look);
bool isJoy(const std::string& look); // of who is glad with others

// How a clip looks when its person has waited on, or at once when she was given something wrong.
std::string nextMood(const Ref& clip, bool atOnce);

// What a look may be called in the tables of sounds.
std::span<const char* const> soundNames(const std::string& look);
