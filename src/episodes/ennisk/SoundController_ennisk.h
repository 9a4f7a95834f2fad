#pragma once

#define SOUNDS SoundController_ennisk
#define SOUND_ROWS "episodes/ennisk/sounds.def"
#include "sound/SoundNames.h"
