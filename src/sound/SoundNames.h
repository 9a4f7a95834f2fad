// Makes the constants and the table of one episode from its sounds.def. The episode's header defines
// SOUNDS as the namespace for them and SOUND_ROWS as the file, then includes this. A row of the file is
//
//     MUSIC(constant, resource, gain)     every music loops
//     EFFECT(constant, resource, gain)    is heard once
//     LOOP(constant, resource, gain)      is heard until it is stopped
//
// in the order of the index, without a gain of 1, and without a resource if the slot is empty. The gain makes up for a
// recording that is softer or louder than others. Those that the build makes are equally loud: for them the output takes
// it out again.
#include "sound/SoundTable.h"

namespace SOUNDS {

#define MUSIC(constant, ...) constant,
#define EFFECT(constant, ...)
#define LOOP(constant, ...)
enum Music : int {
#include SOUND_ROWS
    musicCount
};
#undef MUSIC
#undef EFFECT
#undef LOOP

#define MUSIC(constant, ...)
#define EFFECT(constant, ...) constant,
#define LOOP(constant, ...) constant,
enum Effect : int {
#include SOUND_ROWS
    effectCount
};
#undef MUSIC
#undef EFFECT
#undef LOOP

#define EFFECT(constant, ...) SoundRow{#constant __VA_OPT__(, ) __VA_ARGS__},
#define LOOP(constant, ...) looping({#constant __VA_OPT__(, ) __VA_ARGS__}),
#define MUSIC LOOP
inline constexpr SoundRow rows[] = {
#include SOUND_ROWS
};
#undef MUSIC
#undef EFFECT
#undef LOOP

inline constexpr SoundTable table{std::span(rows).first(musicCount), std::span(rows).last(effectCount)};

} // namespace SOUNDS

#undef SOUNDS
#undef SOUND_ROWS
