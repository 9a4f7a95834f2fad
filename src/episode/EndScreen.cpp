#include "episode/EndScreen.h"

#include "episode/Episode.h"
#include "episode/Host.h"
#include "stage/Stage.h"

namespace {

constexpr int stays = 10 * ticksPerSecond;

} // namespace

void EndScreen::created() {
    Episode* episode = above<Episode>();
    if (!episode) return; // only looked at
    child("finalScore")->text(std::to_string(sum(episode->run.totalScore)));
    child("starText")->text(std::to_string(episode->taskupStar()));
}

void EndScreen::onEnter() {
    Host* host = above<Host>();
    if (host && isActive_ && !host->asks() && ++winCounter_ == stays) host->backBtn_Press();
}
