#include "EpisodeGame.h"

#include <gtest/gtest.h>

#include <cmath>
#include <stdexcept>

namespace {

int percent(const FakeSounds::Sound& sound, const SoundRow& row) {
    return static_cast<int>(std::lround(100 * sound.volume / row.gain));
}

const SoundRow* rowOf(std::span<const SoundRow> rows, const std::string& resource) {
    for (const SoundRow& row : rows)
        if (row.resource == resource) return &row;
    return nullptr;
}

} // namespace

EpisodeGame::EpisodeGame(const std::string& name) {
    tick(82);
    tap("mc2.bar1.start2");
    machine.asked();
    tap("btn_Games." + name);
    tick();
    if (!episode()) throw std::runtime_error(name + " has not started");
}

Episode* EpisodeGame::episode() {
    for (const auto& child : stage.root().children().front()->children())
        if (const auto found = dynamic_cast<Episode*>(child.get())) return found;
    return nullptr;
}

void EpisodeGame::press(const std::string& button) {
    const std::string target = tap(episode()->children().back()->name() + "." + button);
    EXPECT_TRUE(target.ends_with(button)) << button << " is covered by " << target;
}

void EpisodeGame::agree() {
    tick(16);
    tap("exitpopup.btnYes");
}

std::string EpisodeGame::screen() {
    if (!episode()) return "menu";
    const Clip& top = *episode()->children().back();
    if (top.name() == episode()->rules.clip("Container")) return top.children().front()->name();
    return top.name() + (top.frames() > 1 ? " " + std::to_string(top.frame()) : "");
}

void EpisodeGame::listen() {
    for (const auto& [handle, sound] : sounds.playing()) heardUpTo_ = std::max(heardUpTo_, handle);
}

std::string EpisodeGame::heard() {
    if (!episode()) return sounds.playing().empty() ? "silence" : "a sound that was left over";
    const EpisodeRules& rules = episode()->rules;
    const SoundTable& table = rules.sounds;
    const auto isHeard = [&](const SoundRow* row) {
        return !episode()->child(rules.clip("Container")) || row == &table.effects[rules.click] ||
               row == &table.effects[rules.resumeClick];
    };
    std::string music = "no music ";
    std::string effects;
    for (const auto& [handle, sound] : sounds.playing()) {
        if (const SoundRow* row = rowOf(table.musics, sound.resource))
            music = std::string(row->constant) + ' ' + std::to_string(percent(sound, *row));
        else if (const SoundRow* row = rowOf(table.effects, sound.resource);
                 (sound.loops || handle > heardUpTo_) && isHeard(row))
            effects += ", " + std::string(row->constant.substr(6));
    }
    return music + '/' + std::to_string(effectsVolume()) + effects;
}

// What an effect that begins now is played at.
int EpisodeGame::effectsVolume() {
    const int click = episode()->rules.click;
    episode()->sounds().playSound(click);
    const int volume = percent(sounds.playing().rbegin()->second, episode()->rules.sounds.effects[click]);
    episode()->sounds().stopSound(click);
    return volume;
}

std::string EpisodeGame::asked() {
    std::string all;
    for (const FakeMachine::Request& request : machine.asked()) all += ", " + request.what + ' ' + request.words;
    return all;
}
