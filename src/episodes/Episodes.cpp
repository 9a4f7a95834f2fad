#include "episodes/Episodes.h"

#include "episode/AddEpisode.h"
#include "episode/StandInLevel.h"
#include "episodes/Rules.h"
#include "episodes/quillet/Step1_Quillet.h"
#include "episodes/quillet/Step2_Quillet.h"
#include "episodes/quillet/Step3_Quillet.h"
#include "episodes/quillet/Step4_Quillet.h"

void addEpisodes(Library& library, SoundOutput& output) {
    for (const EpisodeRules* rules : {&quilletRules, &kestovaRules, &brannockRules, &enniskRules, &amberloRules,
                                      &tovrinRules, &orvelleRules, &pellomaRules})
        addEpisode(library, output, *rules);
    library.native<StandInLevel>("StandInLevel");

    library.native<Step1_Quillet>("Step1_Quillet");
    library.native<Step2_Quillet>("Step2_Quillet");
    library.native<Step3_Quillet>("Step3_Quillet");
    library.native<Step4_Quillet>("Step4_Quillet");
}
