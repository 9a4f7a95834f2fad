#include "episode/AddEpisode.h"

#include <memory>

#include "episode/EndScreen.h"
#include "episode/Episode.h"
#include "episode/PauseScreen.h"
#include "episode/SoundSymbol.h"
#include "stage/Members.h"

void addEpisode(Library& library, SoundOutput& output, const EpisodeRules& rules) {
    library.native(
        std::string(rules.name),
        [&rules, &output, app = std::make_shared<Episode::App>()] { return std::make_shared<Episode>(rules, output, app); },
        Episode::members(rules));

    for (const SceneRules& scene : rules.scenes) library.levels.emplace(scene.clip);

    Members screen;
    Screen::describe(screen);
    using enum ScreenKind;
    for (const ScreenKind kind : {Menu, Instruction, Credits, Settings, Card})
        library.native(rules.clip(kind), [kind] { return std::make_shared<Screen>(kind); }, screen);
    for (const ScreenKind kind : {Win, Lose})
        library.native(rules.clip(kind), [kind] { return std::make_shared<EndScreen>(kind); }, screen);
    library.native(rules.clip(Pause), [] { return std::make_shared<PauseScreen>(); }, screen);

    library.native(rules.clip("SoundSymbol"), [] { return std::make_shared<SoundSymbol>(SoundKind::Music); }, {});
    library.native(rules.clip("SoundSymbol1"), [] { return std::make_shared<SoundSymbol>(SoundKind::Effects); }, {});
}
