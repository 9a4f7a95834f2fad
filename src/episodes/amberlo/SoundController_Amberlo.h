#pragma once

#define SOUNDS SoundController_Amberlo
#define SOUND_ROWS "episodes/amberlo/sounds.def"
#include "sound/SoundNames.h"
