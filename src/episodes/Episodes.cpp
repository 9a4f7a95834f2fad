#include "episodes/Episodes.h"

#include "episode/AddEpisode.h"
#include "episode/StandInLevel.h"
#include "episodes/Rules.h"
#include "episodes/quillet/Step1_Quillet.h"

void addEpisodes(Library& library, SoundOutput& output) {
    for (const EpisodeRules* rules : {&quilletRules, &kestovaRules, &brannockRules, &enniskRules, &amberloRules,
                                      &tovrinRules, &orvelleRules, &pellomaRules})
        addEpisode(library, output, *rules);
    library.native<StandInLevel>("StandInLevel");

    library.native<Step1_Quillet>("Step1_Quillet");
}
