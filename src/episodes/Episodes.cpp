#include "episodes/Episodes.h"

#include "episode/AddEpisode.h"
#include "episodes/ClipClasses.h"
#include "episodes/Rules.h"

void addEpisodes(Library& library, SoundOutput& output) {
    for (const EpisodeRules* rules : {&quilletRules, &kestovaRules, &brannockRules, &enniskRules, &amberloRules,
                                      &tovrinRules, &orvelleRules, &pellomaRules})
        addEpisode(library, output, *rules);
    addClipClasses(library);
}
