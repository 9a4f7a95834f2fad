#pragma once

#define SOUNDS SoundController_Quillet
#define SOUND_ROWS "episodes/quillet/sounds.def"
#include "sound/SoundNames.h"
