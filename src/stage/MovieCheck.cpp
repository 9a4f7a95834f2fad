#include "stage/MovieCheck.h"

#include <algorithm>

#include "stage/WholeNumber.h"

namespace {

bool isOpen(const std::string& word) { return word.find('{') != word.npos; }

} // namespace

bool MovieCheck::isLevel(const ClipPlan& plan) const {
    return library_.members(plan).isLevel() || library_.levels.contains(plan.name);
}

// Begins with what nobody places: the stages, the screens, and what only code makes.
void MovieCheck::check() {
    std::set<const ClipPlan*> placed;
    for (const auto& [name, plan] : plans_)
        for (const Placement& child : plan->children) placed.insert(child.clip.get());
    for (const auto& [name, plan] : plans_)
        if (!placed.contains(plan.get()) || isLevel(*plan)) check(Spot{plan.get(), "", nullptr});
}

void MovieCheck::check(const Spot& spot) {
    const Spot* above = level(spot);
    const Spot* holds = holder(spot);
    if (!seen_.insert({spot.plan, above ? above->plan : nullptr, holds ? holds->plan : nullptr}).second) return;
    check(spot, spot.plan->tapped);
    for (const auto& [frame, script] : spot.plan->scripts) check(spot, script);
    for (const Placement& child : spot.plan->children)
        if (child.clip && !child.mute) check(Spot{child.clip.get(), child.name, &spot});
}

void MovieCheck::check(const Spot& spot, const Script& script) {
    for (const Step& step : script) check(spot, step);
}

void MovieCheck::check(const Spot& spot, const Step& step) {
    source_ = &step.source;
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
        checkLabel(targets, step.text);
        break;
    case Kind::Over:
    case Kind::Under: find(spot, step.other); break;
    case Kind::Cue:
        if (const Spot* above = level(spot); above && library_.members(*above->plan).isLevel() &&
                                             !anyAbove(spot, [](const Members& m) { return m.operation("cue"); }))
            note("only levels have cues; on a screen write \"sound " + step.text + "\"");
        else
            checkSound(step.text);
        break;
    case Kind::Sound:
    case Kind::Silence:
        if (step.text != "all" && step.text != "music") checkSound(step.text);
        break;
    case Kind::Call:
        if (!anyAbove(spot, [&](const Members& members) { return members.operation(step.name) != nullptr; }))
            note("there is no operation \"" + step.name + "\"" + instead(step.name, namesAbove(spot, &Members::operations)));
        break;
    case Kind::Set:
    case Kind::Add: checkField(spot, step.name); break;
    case Kind::After:
        if (!step.name.empty()) checkField(spot, step.name);
        checkNumber(step.text);
        if (!step.label.empty()) checkLabel({spot.plan}, step.label);
        break;
    case Kind::Open:
        if (library_.links && !library_.links(step.text)) note("there is no link \"" + step.text + "\"; they stand in src/links/links.yaml");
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
    case Test::Kind::At: checkLabel(find(spot, test.who), test.value); break;
    case Test::Kind::Shown: find(spot, test.who); break;
    case Test::Kind::In: break; // the class may belong to a movie that is not loaded
    }
}

void MovieCheck::checkLabel(const std::vector<const ClipPlan*>& targets, const std::string& label) {
    const auto has = [&](const ClipPlan* target) { return target && (target->broken || target->frameOf(label)); };
    if (isOpen(label) || targets.empty() || std::any_of(targets.begin(), targets.end(), has)) return;
    std::set<std::string> known;
    for (const ClipPlan* target : targets)
        if (target)
            for (const auto& [frame, name] : target->labels) known.insert(name);
    note("there is no label \"" + label + "\"" + instead(label, known));
}

void MovieCheck::checkSound(const std::string& name) {
    const auto& sounds = main().sounds();
    if (isOpen(name) || !sounds || sounds->contains(name)) return;
    const std::string others = instead(name, *sounds);
    note("there is no sound \"" + name + "\"" + (others.empty() ? "; they stand in the episode's sounds.def" : others));
}

void MovieCheck::checkField(const Spot& spot, const std::string& name) {
    if (!anyAbove(spot, [&](const Members& members) { return members.field(name) != nullptr; }))
        note("there is no field \"" + name + "\"" + instead(name, namesAbove(spot, &Members::fields)));
}

void MovieCheck::checkWord(const Spot& spot, const std::string& word) {
    for (std::size_t open = word.find('{'); open != word.npos; open = word.find('{', open + 1)) {
        const std::size_t close = word.find('}', open);
        if (close == word.npos) return note("a brace is missing in \"" + word + "\"");
        const std::string field = word.substr(open + 1, close - open - 1);
        if (field != "holder") checkField(spot, field);
    }
}

void MovieCheck::checkNumber(const std::string& word) {
    if (!isOpen(word) && !wholeNumber(word)) note("\"" + word + "\" is no number");
}

// Names lead through children without a name, as they do on the stage.
std::vector<const Placement*> MovieCheck::children(const ClipPlan& from, const std::string& name) const {
    std::vector<const Placement*> found;
    for (const Placement& child : from.children)
        if (child.name == name) found.push_back(&child);
    if (!found.empty()) return found;
    for (const Placement& child : from.children)
        if (child.name.empty() && child.clip)
            for (const Placement* deeper : children(*child.clip, name)) found.push_back(deeper);
    return found;
}

std::vector<const ClipPlan*> MovieCheck::find(const Spot& spot, const Address& address) {
    const Spot* from = &spot;
    if (address.from == Address::From::Level) from = level(spot);
    if (address.from == Address::From::Holder) from = holder(spot);
    if (!from) return {}; // made by code, which knows where
    std::vector<const ClipPlan*> found{from->plan};
    for (const std::string& name : address.path) {
        std::vector<const ClipPlan*> next;
        bool there = false;
        for (const ClipPlan* clip : found) {
            if (clip && clip->broken) return {};
            if (clip)
                for (const Placement* child : children(*clip, name)) {
                    there = true;
                    next.push_back(child->clip.get());
                }
        }
        if (!there) {
            std::set<std::string> known;
            for (const ClipPlan* clip : found)
                if (clip)
                    for (const Placement& child : clip->children) known.insert(child.name);
            note("there is no child \"" + name + "\" in " + from->plan->name + instead(name, known));
            return {};
        }
        found = std::move(next);
    }
    return found;
}

const MovieCheck::Spot* MovieCheck::level(const Spot& spot) const {
    const Spot* at = &spot;
    while (at && !isLevel(*at->plan)) at = at->above;
    return at;
}

const MovieCheck::Spot* MovieCheck::holder(const Spot& spot) const {
    const Spot* at = spot.above;
    while (at && at->name.empty() && !isLevel(*at->plan)) at = at->above;
    return at;
}

// What nobody in the movie has may still belong to the main class, unless the clip stands nowhere yet.
template <class Has>
bool MovieCheck::anyAbove(const Spot& spot, Has has) const {
    const Spot* top = nullptr;
    for (const Spot* at = &spot; at; at = at->above) {
        if (has(library_.members(*at->plan))) return true;
        top = at;
    }
    return !library_.members(*top->plan).isLevel() || has(main());
}

std::set<std::string> MovieCheck::namesAbove(const Spot& spot, std::set<std::string> (Members::*names)() const) const {
    std::set<std::string> all = (main().*names)();
    for (const Spot* at = &spot; at; at = at->above) all.merge((library_.members(*at->plan).*names)());
    return all;
}
