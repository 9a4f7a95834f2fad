#pragma once

#define SOUNDS SoundController_Orvelle
#define SOUND_ROWS "episodes/orvelle/sounds.def"
#include "sound/SoundNames.h"
