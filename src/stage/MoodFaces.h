#pragma once

#include <array>

// The moods of who waits, as looks of a clip, and the face that people make in each. The first one is that of the picture
// itself.
struct MoodFace {
    const char* mood;
    const char* face;
};
inline constexpr std::array<MoodFace, 5> moodFaces{
    {{"normal", ""}, {"watch", "watch"}, {"tense", "tense"}, {"sobbing", "sobs"}, {"crying", "cries"}}};
