#include "levels/Undo.h"

#include "levels/Level.h"

namespace {

// How a clip is seen and tapped; a clip that is not there has no frame.
struct Sight {
    int frame = 0;
    bool playing = false;
    bool visible = false;
    bool takes = true;
    std::optional<Colour> glow = {};
    friend bool operator==(const Sight&, const Sight&) = default;
};

using Sights = std::map<std::string, Sight>; // by path: holders before what they hold

void look(const Clip& clip, const std::string& path, Sights& all) {
    for (const auto& child : clip.children()) {
        const std::string inner = path + child->name();
        if (!child->name().empty())
            all.try_emplace(inner, Sight{child->frame(), child->playing(), child->visible, child->taps.takes, child->glow});
        look(*child, child->name().empty() ? path : inner + '.', all);
    }
}

void bringBack(Clip& clip, const Sight& before, const Sight& after) {
    if (before.frame != after.frame && clip.frame() == after.frame) {
        before.playing ? clip.playFrom(before.frame) : clip.go(before.frame);
        clip.taps.takes = before.takes; // an empty plate took none
    }
    if (before.visible != after.visible && clip.visible == after.visible) clip.visible = before.visible;
    if (before.glow != after.glow && clip.glow == after.glow) clip.glow = before.glow;
}

} // namespace

Then undoable(Level& level, const Then& deed) {
    Outfits& outfits = stage().pictures.outfits;
    const Outfits hadOn = outfits;
    std::vector<std::string> places;
    for (const Character* who : level.people) places.push_back(who->where());
    Sights before, after;
    look(level, "", before);
    deed();
    look(level, "", after);

    std::vector<Then> undo; // each where nothing else has changed it since
    for (const auto& [path, was] : before) {
        const auto found = after.find(path);
        const Sight is = found == after.end() ? Sight() : found->second;
        if (was != is)
            undo.push_back([&level, path, was, is] {
                if (const Ref clip = level.child(path)) bringBack(*clip, was, is);
            });
    }
    for (std::size_t i = 0; i < places.size(); ++i)
        if (Character* who = level.people[i]; who->where() != places[i])
            undo.push_back([who, was = places[i], is = who->where()] {
                if (who->where() == is) who->beAt(was);
            });
    for (const auto& [name, outfit] : outfits) {
        const auto had = hadOn.find(name);
        for (const auto part : {&Outfit::wears, &Outfit::holds}) {
            const std::string was = had == hadOn.end() ? "" : had->second.*part;
            if (was != outfit.*part)
                undo.push_back([&outfits, name, part, was, is = outfit.*part] {
                    if (std::string& now = outfits[name].*part; now == is) now = was;
                });
        }
    }
    return [undo] {
        for (const Then& one : undo) one();
    };
}
