#pragma once

#define SOUNDS SoundController_Pelloma
#define SOUND_ROWS "episodes/pelloma/sounds.def"
#include "sound/SoundNames.h"
