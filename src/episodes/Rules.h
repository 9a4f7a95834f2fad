#pragma once

#include "episode/EpisodeRules.h"

// Each in the folder of its episode.
extern const EpisodeRules quilletRules;
extern const EpisodeRules kestovaRules;
extern const EpisodeRules brannockRules;
extern const EpisodeRules enniskRules;
extern const EpisodeRules amberloRules;
extern const EpisodeRules tovrinRules;
extern const EpisodeRules orvelleRules;
extern const EpisodeRules pellomaRules;
