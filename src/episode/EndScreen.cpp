#include "episode/EndScreen.h"

#include "episode/Episode.h"
#include "episode/Host.h"

void EndScreen::created() {
    Episode* episode = above<Episode>();
    if (!episode) return; // only looked at
    child("finalScore")->text(std::to_string(sum(episode->run.totalScore)));
    child("starText")->text(std::to_string(episode->taskupStar()));
}

void EndScreen::onEnter() {
    if (++winCounter_ != above<Episode>()->rules.endTicks) return;
    if (Host* host = above<Host>()) host->backBtn_Press();
}
