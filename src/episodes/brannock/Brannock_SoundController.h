#pragma once

#define SOUNDS Brannock_SoundController
#define SOUND_ROWS "episodes/brannock/sounds.def"
#include "sound/SoundNames.h"
