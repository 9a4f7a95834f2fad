#include "stage/MovieCheck.h"

#include <algorithm>

#include "stage/MovieFile.h"
#include "stage/WholeNumber.h"

namespace {

bool isOpen(const std::string& word) { return word.find('{') != word.npos; }

} // namespace

void MovieCheck::fail(const std::string& why) const {
    throw MovieError(file_ + ":" + std::to_string(line_) + ": " + why);
}

// Begins with what nobody places: the stages, the screens, and what only code makes.
void MovieCheck::check() {
    std::set<std::string> placed;
    for (const auto& [name, plan] : plans_)
        for (const Placement& child : plan->children) placed.insert(child.clip);
    for (const auto& [name, plan] : plans_)
        if (!placed.contains(name) || library_.members(name).isLevel()) check(Spot{plan.get(), "", nullptr});
}

void MovieCheck::check(const Spot& spot) {
    const Spot* above = level(spot);
    const Spot* holds = holder(spot);
    if (!seen_.insert({spot.plan, above ? above->plan : nullptr, holds ? holds->plan : nullptr}).second) return;
    file_ = spot.plan->file;
    check(spot, spot.plan->tapped);
    for (const auto& [frame, script] : spot.plan->scripts) check(spot, script);
    for (const Placement& child : spot.plan->children)
        if (!child.clip.empty() && !child.mute) check(Spot{plan(child.clip), child.name, &spot});
}

void MovieCheck::check(const Spot& spot, const Script& script) {
    for (const Step& step : script) check(spot, step);
}

void MovieCheck::check(const Spot& spot, const Step& step) {
    line_ = step.line;
    std::vector<const ClipPlan*> targets;
    for (const Address& address : step.who)
        for (const ClipPlan* found : find(spot, address)) targets.push_back(found);
    if (step.who.empty()) targets.push_back(spot.plan);
    checkWord(spot, step.text);
    for (const Test& test : step.tests) check(spot, test);

    using Kind = Step::Kind;
    switch (step.kind) {
    case Kind::Send:
    case Kind::SendOn:
        if (!isOpen(step.text) && !targets.empty() &&
            std::none_of(targets.begin(), targets.end(), [&](const ClipPlan* t) { return t && t->frameOf(step.text); }))
            fail("there is no label \"" + step.text + "\"");
        break;
    case Kind::Over:
    case Kind::Under: find(spot, step.other); break;
    case Kind::Cue:
    case Kind::Sound:
    case Kind::Silence: {
        const Members::Known& sounds = library_.members(mainClass_).sounds();
        if (!isOpen(step.text) && step.text != "all" && step.text != "music" && sounds && !sounds(step.text))
            fail("there is no sound \"" + step.text + "\"");
        break;
    }
    case Kind::Call:
        if (!anyAbove(spot, [&](const Members& members) { return members.operation(step.name) != nullptr; }))
            fail("there is no operation \"" + step.name + "\"");
        break;
    case Kind::Set:
    case Kind::Add: checkField(spot, step.name); break;
    case Kind::After:
        checkField(spot, step.name);
        checkNumber(step.text);
        if (!step.label.empty() && !spot.plan->frameOf(step.label)) fail("there is no label \"" + step.label + "\"");
        break;
    case Kind::Open:
        if (library_.links && !library_.links(step.text)) fail("there is no link \"" + step.text + "\"");
        break;
    default: break;
    }
    // What a clip only does in another level need not be there in this one.
    const Spot* above = level(spot);
    const auto isSaid = [above](bool held) {
        return [above, held](const Test& test) {
            return test.kind == Test::Kind::In && above && (above->plan->name == test.name) == (test.wanted == held);
        };
    };
    if (std::none_of(step.tests.begin(), step.tests.end(), isSaid(false))) check(spot, step.then);
    if (!std::all_of(step.tests.begin(), step.tests.end(), isSaid(true))) check(spot, step.otherwise);
}

void MovieCheck::check(const Spot& spot, const Test& test) {
    checkWord(spot, test.value);
    switch (test.kind) {
    case Test::Kind::Reached: checkNumber(test.value); [[fallthrough]];
    case Test::Kind::Set:
    case Test::Kind::Equal: checkField(spot, test.name); break;
    case Test::Kind::At: {
        const std::vector<const ClipPlan*> targets = find(spot, test.who);
        if (!isOpen(test.value) && !targets.empty() &&
            std::none_of(targets.begin(), targets.end(), [&](const ClipPlan* t) { return t && t->frameOf(test.value); }))
            fail("there is no label \"" + test.value + "\"");
        break;
    }
    case Test::Kind::Shown: find(spot, test.who); break;
    case Test::Kind::In: break; // the class may belong to a movie that is not loaded
    }
}

void MovieCheck::checkField(const Spot& spot, const std::string& name) const {
    if (!anyAbove(spot, [&](const Members& members) { return members.field(name) != nullptr; }))
        fail("there is no field \"" + name + "\"");
}

void MovieCheck::checkWord(const Spot& spot, const std::string& word) const {
    for (std::size_t open = word.find('{'); open != word.npos; open = word.find('{', open + 1)) {
        const std::size_t close = word.find('}', open);
        if (close == word.npos) fail("a brace is missing in \"" + word + "\"");
        const std::string field = word.substr(open + 1, close - open - 1);
        if (field != "holder") checkField(spot, field);
    }
}

void MovieCheck::checkNumber(const std::string& word) const {
    if (!isOpen(word) && !wholeNumber(word)) fail("\"" + word + "\" is no number");
}

const ClipPlan* MovieCheck::plan(const std::string& name) const {
    const auto found = plans_.find(name);
    return found == plans_.end() ? library_.plan(name).get() : found->second.get();
}

// Names lead through children without a name, as they do on the stage.
std::vector<const Placement*> MovieCheck::children(const ClipPlan& from, const std::string& name) const {
    std::vector<const Placement*> found;
    for (const Placement& child : from.children)
        if (child.name == name) found.push_back(&child);
    if (!found.empty()) return found;
    for (const Placement& child : from.children)
        if (child.name.empty() && !child.clip.empty())
            for (const Placement* deeper : children(*plan(child.clip), name)) found.push_back(deeper);
    return found;
}

std::vector<const ClipPlan*> MovieCheck::find(const Spot& spot, const Address& address) const {
    const Spot* from = &spot;
    if (address.from == Address::From::Level) from = level(spot);
    if (address.from == Address::From::Holder) from = holder(spot);
    if (!from) return {}; // made by code, which knows where
    std::vector<const ClipPlan*> found{from->plan};
    for (const std::string& name : address.path) {
        std::vector<const ClipPlan*> next;
        bool there = false;
        for (const ClipPlan* clip : found)
            if (clip)
                for (const Placement* child : children(*clip, name)) {
                    there = true;
                    next.push_back(child->clip.empty() ? nullptr : plan(child->clip));
                }
        if (!there) fail("there is no child \"" + name + "\"");
        found = std::move(next);
    }
    return found;
}

const MovieCheck::Spot* MovieCheck::level(const Spot& spot) const {
    const Spot* at = &spot;
    while (at && !library_.members(at->plan->name).isLevel()) at = at->above;
    return at;
}

const MovieCheck::Spot* MovieCheck::holder(const Spot& spot) const {
    const Spot* at = spot.above;
    while (at && at->name.empty() && !library_.members(at->plan->name).isLevel()) at = at->above;
    return at;
}

// What nobody in the movie has may still belong to the main class, unless the clip stands nowhere yet.
template <class Has>
bool MovieCheck::anyAbove(const Spot& spot, Has has) const {
    const Spot* top = nullptr;
    for (const Spot* at = &spot; at; at = at->above) {
        if (has(library_.members(at->plan->name))) return true;
        top = at;
    }
    return !library_.members(top->plan->name).isLevel() || has(library_.members(mainClass_));
}
