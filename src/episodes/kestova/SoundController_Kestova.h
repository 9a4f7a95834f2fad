#pragma once

#define SOUNDS SoundController_Kestova
#define SOUND_ROWS "episodes/kestova/sounds.def"
#include "sound/SoundNames.h"
