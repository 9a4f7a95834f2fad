#include "RulesCheck.h"

#include <algorithm>
#include <set>

namespace {

class RulesCheck {
public:
    RulesCheck(const EpisodeRules& rules, const Library& library) : rules_(rules), library_(library) {}

    std::vector<std::string> check() {
        std::set<std::string> stages;
        std::set<int> codes;
        for (const SceneRules& scene : rules_.scenes) {
            stages.insert(std::string(scene.clip));
            codes.insert(scene.code);
            checkStage(std::string(scene.clip));
            if (rules_.levelOf(scene.code) == rules_.levels.size())
                note("no row of \"levels\" plays scene " + std::to_string(scene.code));
        }
        for (const std::string& clip : library_.names(movie_))
            if (isLevel(clip) && !stages.contains(clip)) note("no row of \"scenes\" names " + clip);
        for (const LevelRules& level : rules_.levels) {
            for (const int code : level.order)
                if (!codes.contains(code)) note("no row of \"scenes\" has the number " + std::to_string(code));
            if (level.card && !hasCard("card" + std::to_string(level.card), level.card))
                note(rules_.clip(ScreenKind::Card) + " shows no card" + std::to_string(level.card) + " on frame " +
                     std::to_string(level.card));
        }
        return mistakes_;
    }

private:
    // Screens have no cues.
    bool isLevel(const std::string& clip) const {
        const Members& members = library_.members(clip, movie_);
        return members.isLevel() && members.operation("cue");
    }

    void checkStage(const std::string& name) {
        const auto stage = library_.plan(name, movie_);
        if (!stage) return note("there is no stage " + name);
        if (!isLevel(name)) return note(name + " has no C++ class that is a level");
        for (const Placement& child : stage->children)
            if (child.clip && child.clip->movie == Library::shared && child.clip->name.starts_with("LevelFrame"))
                note(name + " has the frame that all share, without sound buttons; the episode has its own");
    }

    bool hasCard(const std::string& name, int frame) const {
        const auto screen = library_.plan(rules_.clip(ScreenKind::Card), movie_);
        return screen && std::ranges::any_of(screen->children, [&](const Placement& child) {
                   return child.name == name && child.first <= frame && frame <= child.last && child.clip &&
                          child.clip->name != "Nothing";
               });
    }

    void note(const std::string& why) { mistakes_.push_back(why); }

    const EpisodeRules& rules_;
    const Library& library_;
    const std::string movie_{rules_.name};
    std::vector<std::string> mistakes_;
};

} // namespace

std::vector<std::string> mistakesIn(const EpisodeRules& rules, const Library& library) {
    return RulesCheck(rules, library).check();
}
