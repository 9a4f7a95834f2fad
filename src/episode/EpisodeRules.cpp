#include "episode/EpisodeRules.h"

#include <algorithm>
#include <numeric>

int sum(const Points& points) {
    return std::accumulate(points.begin(), points.end(), 0,
                           [](int sum, const auto& level) { return sum + level.second; });
}

std::string EpisodeRules::clip(std::string_view what) const {
    std::string name(pattern);
    return name.replace(name.find('*'), 1, what);
}

std::string EpisodeRules::clip(ScreenKind kind) const {
    static constexpr std::string_view names[] = {"Welcome",  "Instruction", "CreditScreen", "SettingScreen",
                                                 "Tutorial", "PauseScreen", "YouWin",       "YouLose"};
    return clip(names[static_cast<std::size_t>(kind)]);
}

const SceneRules& EpisodeRules::scene(int code) const {
    return *std::find_if(scenes.begin(), scenes.end(), [code](const SceneRules& scene) { return scene.code == code; });
}

std::size_t EpisodeRules::levelOf(int code) const {
    const auto holds = [code](const LevelRules& level) {
        return std::find(level.order.begin(), level.order.end(), code) != level.order.end();
    };
    return static_cast<std::size_t>(std::find_if(levels.begin(), levels.end(), holds) - levels.begin());
}
