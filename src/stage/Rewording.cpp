#include "stage/Rewording.h"

#include <cctype>
#include <stdexcept>

namespace {

// "red-lolly" is one word, "giveTeddy" too.
bool isLetter(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_' || c == '-'; }

} // namespace

// The longest of several that stand at the same place counts. A drag twin is called after its thing.
std::string Rewording::of(const std::string& text) const {
    std::string result;
    for (std::size_t at = 0; at < text.size();) {
        const std::pair<const std::string, std::string>* best = nullptr;
        const bool twin = text[at] == 'D' && at + 1 < text.size() && isLetter(text[at + 1]);
        std::size_t from = at;
        if (at == 0 || !isLetter(text[at - 1]))
            for (const std::size_t start : {at, at + (twin ? 1 : 0)})
                for (const auto& entry : with_) {
                    const std::size_t end = start + entry.first.size();
                    if (text.compare(start, entry.first.size(), entry.first) != 0) continue;
                    if (end < text.size() && isLetter(text[end])) continue;
                    if (best && best->first.size() >= entry.first.size()) continue;
                    best = &entry;
                    from = start;
                }
        if (!best) {
            result += text[at++];
            continue;
        }
        result += text.substr(at, from - at) + best->second;
        at = from + best->first.size();
    }
    return result;
}

std::shared_ptr<const ClipPlan> Rewording::of(const std::shared_ptr<const ClipPlan>& plan) {
    if (const auto known = done_.find(plan); known != done_.end()) return known->second;
    ClipPlan copy = *plan;
    bool changed = false;
    for (auto& [frame, label] : copy.labels) changed = reword(label) || changed;
    for (auto& [frame, script] : copy.scripts) changed = reword(script) || changed;
    changed = reword(copy.tapped) || changed;
    for (Placement& child : copy.children) changed = reword(child) || changed;
    return done_[plan] = changed ? std::make_shared<const ClipPlan>(std::move(copy)) : plan;
}

bool Rewording::reword(std::string& text) const {
    std::string changed = of(text);
    if (changed == text) return false;
    text = std::move(changed);
    return true;
}

bool Rewording::reword(Placement& child) {
    bool changed = reword(child.name);
    if (child.clip) {
        std::shared_ptr<const ClipPlan> other = child.clip;
        if (const std::string name = of(other->name); name != other->name && other->name.find('/') == name.npos) {
            other = findClip_(name);
            if (!other) throw std::runtime_error("there is no clip \"" + name + "\"");
        } else {
            other = of(other);
        }
        changed = changed || other != child.clip;
        child.clip = other;
    }
    if (reword(child.picture)) {
        changed = true;
        std::string why;
        const std::shared_ptr<const Picture> picture = pictures_.find(child.picture, &why);
        if (!picture) throw std::runtime_error("no picture \"" + child.picture + "\": " + why);
        child.graphic = [picture] { return std::make_unique<PictureGraphic>(picture); };
    }
    return changed;
}

bool Rewording::reword(Address& address) const {
    bool changed = false;
    for (std::string& name : address.path) changed = reword(name) || changed;
    return changed;
}

bool Rewording::reword(Script& script) const {
    bool changed = false;
    for (Step& step : script) {
        for (Address& who : step.who) changed = reword(who) || changed;
        for (std::string* word : {&step.name, &step.text, &step.label}) changed = reword(*word) || changed;
        for (Test& test : step.tests) changed = reword(test) || changed;
        changed = reword(step.other) || changed;
        changed = reword(step.then) || changed;
        changed = reword(step.otherwise) || changed;
    }
    return changed;
}

bool Rewording::reword(Test& test) const {
    bool changed = reword(test.who);
    changed = reword(test.name) || changed;
    return reword(test.value) || changed;
}
