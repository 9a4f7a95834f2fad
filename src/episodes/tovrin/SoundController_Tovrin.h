#pragma once

#define SOUNDS SoundController_Tovrin
#define SOUND_ROWS "episodes/tovrin/sounds.def"
#include "sound/SoundNames.h"
