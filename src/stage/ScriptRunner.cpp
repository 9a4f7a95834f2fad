/*
 * Carries out the steps of a clip's script in order, by a switch over their kinds. each() and
 * find() turn the addresses in a step into clips, and filled() puts field values into its texts.
 * Fields and operations belong to the nearest clip, from the script's own upward, whose members
 * have them; get(), set() and call() reach that clip through owner(). The script of a mute clip
 * finds no fields, operations, level or holder and starts no sounds.
 */
#include "stage/ScriptRunner.h"

#include <algorithm>
#include <cmath>

#include "stage/Members.h"
#include "stage/Stage.h"
#include "stage/WholeNumber.h"

namespace {

Value valueOf(const std::string& word) {
    const std::optional<int> number = wholeNumber(word);
    return number ? Value(*number) : Value(word);
}

} // namespace

// Parents are collected nearest first, the order in which owner() asks them. Level, holder and
// muteness are read just once, here, so a step that moves the clip elsewhere does not change whom
// the later steps address.
ScriptRunner::ScriptRunner(Clip& self)
    : self_(self), level_(self.level()), holder_(self.holder()), mute_(self.mute()) {
    for (Clip* clip = self.parent(); clip; clip = clip->parent()) above_.push_back(clip->shared_from_this());
}

// Null if the clip is mute or nobody has what is asked for; then get() gives an unset Value, and
// set() and call() do nothing.
template <class Has>
Clip* ScriptRunner::owner(Has has) const {
    if (mute_) return nullptr;
    if (has(self_.members())) return &self_;
    for (const auto& clip : above_)
        if (has(clip->members())) return clip.get();
    return nullptr;
}

void ScriptRunner::run(const Script& script) {
    // A jump does not end the script: the steps after a Send are still carried out.
    for (const Step& step : script) run(step);
}

// A step without addresses acts on the script's own clip. An address that leads to no clip is
// passed over, and the others still get their turn.
template <class Do>
void ScriptRunner::each(const Step& step, Do what) const {
    if (step.who.empty()) {
        what(self_);
        return;
    }
    for (const Address& address : step.who)
        if (const Ref clip = find(address)) what(*clip);
}

void ScriptRunner::run(const Step& step) {
    using Kind = Step::Kind;
    switch (step.kind) {
    case Kind::Send:
    case Kind::SendOn: send(step); break;
    case Kind::Play: each(step, [](Clip& clip) { clip.play(); }); break;
    case Kind::Stop: each(step, [](Clip& clip) { clip.stop(); }); break;
    case Kind::Next: each(step, [](Clip& clip) { clip.next(); }); break;
    case Kind::Back: each(step, [](Clip& clip) { clip.back(); }); break;
    case Kind::Show:
    case Kind::Hide: {
        // Show with a failing test hides the clip instead of leaving it as it was. Without tests
        // all_of is true, so a plain Show shows; Hide never looks at its tests.
        const bool shown = (step.kind == Kind::Show) &&
                           std::all_of(step.tests.begin(), step.tests.end(), [this](const Test& t) { return holds(t); });
        each(step, [shown](Clip& clip) { clip.visible = shown; });
        break;
    }
    case Kind::ShowPointer: stage().showPointer(true); break;
    case Kind::HidePointer: stage().showPointer(false); break;
    case Kind::Place: place(step); break;
    case Kind::Flip: each(step, [](Clip& clip) { clip.scaleX = -clip.scaleX; }); break;
    case Kind::Over:
    case Kind::Under:
        each(step, [&](Clip& clip) {
            // The clip goes into the parent of the other one, which need not be the parent it has
            // now.
            const Ref other = find(step.other);
            if (!other || !other->parent()) return;
            if (step.kind == Kind::Over)
                other->parent()->addOver(clip.shared_from_this(), other);
            else
                other->parent()->addUnder(clip.shared_from_this(), other);
        });
        break;
    case Kind::Raise:
        each(step, [](Clip& clip) {
            if (clip.parent()) clip.parent()->add(clip.shared_from_this());
        });
        break;
    case Kind::Taps:
        each(step, [&](Clip& clip) {
            // "whole" gives takes without lets, "parts" lets without takes, "all" both, and
            // another word clears both.
            clip.taps.takes = step.text == "whole" || step.text == "all";
            clip.taps.lets = step.text == "parts" || step.text == "all";
        });
        break;
    case Kind::Cue: call("cue", filled(step.text)); break;
    case Kind::Sound:
        if (stage().sounds && !mute_) stage().sounds->sound(filled(step.text));
        break;
    case Kind::Silence:
        if (stage().sounds && !mute_) stage().sounds->silence(filled(step.text));
        break;
    case Kind::Call: call(step.name, filled(step.text)); break;
    case Kind::Set: set(step.name, valueOf(filled(step.text))); break;
    case Kind::Add: set(step.name, get(step.name).number() + 1); break;
    case Kind::After: after(step); break;
    case Kind::If:
        // An If without tests takes the then branch, as all_of is true for an empty list.
        run(std::all_of(step.tests.begin(), step.tests.end(), [this](const Test& t) { return holds(t); })
                ? step.then
                : step.otherwise);
        break;
    case Kind::Open:
        if (stage().openLink) stage().openLink(step.text);
        break;
    }
}

void ScriptRunner::send(const Step& step) {
    // Filled once before the first jump, so all addressed clips get the same place even if a jump
    // changes a field.
    const std::string where = filled(step.text);
    each(step, [&](Clip& clip) { clip.jump(where, step.kind == Step::Kind::SendOn, &clip == &self_); });
}

void ScriptRunner::place(const Step& step) {
    each(step, [&](Clip& clip) {
        clip.x = step.x;
        clip.y = step.y;
        if (step.text.empty()) return;
        // The sign is taken off first, so placing twice does not turn the clip back as Flip would:
        // a scaleX of -2 stays -2 with "mirrored" and becomes 2 with "overturned". Without a word
        // both scales are kept.
        clip.scaleX = std::abs(clip.scaleX) * (step.text == "mirrored" ? -1 : 1);
        clip.scaleY = std::abs(clip.scaleY) * (step.text == "overturned" ? -1 : 1);
    });
}

// Counts how often the script comes by here, in the named field or else in the clip's own passes_.
// With a text of "3" and a count of 0, the first two passes store 1 and 2 and jump back to the
// label, or to "1" without one; the third reaches 3, stores 0 and runs the then steps. The count
// is cleared before those steps, so a value they give it themselves remains.
void ScriptRunner::after(const Step& step) {
    const auto count = [&](int passes) {
        if (step.name.empty())
            self_.passes_ = passes;
        else
            set(step.name, passes);
    };
    const int passes = (step.name.empty() ? self_.passes_ : get(step.name).number()) + 1;
    if (passes >= valueOf(filled(step.text)).number()) {
        count(0);
        run(step.then);
        return;
    }
    count(passes);
    self_.jump(step.label.empty() ? "1" : step.label, true, true);
}

bool ScriptRunner::holds(const Test& test) const {
    bool result = false;
    switch (test.kind) {
    case Test::Kind::Set: result = get(test.name).isSet(); break;
    case Test::Kind::Equal: result = get(test.name).text() == filled(test.value); break;
    case Test::Kind::Reached: result = get(test.name).number() >= valueOf(filled(test.value)).number(); break;
    case Test::Kind::At: {
        const Ref clip = find(test.who);
        const std::string label = filled(test.value);
        // A label of "5" fits a frame labelled so as well as frame number 5.
        result = clip && (clip->at(label) || std::to_string(clip->frame()) == label);
        break;
    }
    case Test::Kind::Shown: {
        const Ref clip = find(test.who);
        result = clip && clip->visible;
        break;
    }
    case Test::Kind::In: result = level_ && level_->className() == test.name; break;
    }
    // A negated test turns the result round, so asking that a clip is not shown also holds when
    // there is no such clip.
    return result == test.wanted;
}

// The path is walked child by child from the starting clip; an empty path means that clip itself.
Ref ScriptRunner::find(const Address& address) const {
    Clip* from = &self_;
    if (address.from != Address::From::Self) {
        if (mute_) return {};
        from = address.from == Address::From::Level ? level_ : holder_;
    }
    if (!from) return {};
    Ref clip = from->shared_from_this();
    for (const std::string& name : address.path) clip = clip->child(name);
    return clip;
}

// With a score of 7, "room{score}" becomes "room7". Values put in are not searched for braces
// again, since the search goes on in the original text behind the closing brace.
std::string ScriptRunner::filled(const std::string& text) const {
    std::string result;
    std::size_t at = 0;
    for (std::size_t open; (open = text.find('{', at)) != text.npos;) {
        const std::size_t close = text.find('}', open);
        result += text.substr(at, open - at);
        const std::string field = text.substr(open + 1, close - open - 1);
        // The holder's name says which of several alike clips it is.
        result += field == "holder" ? (holder_ ? holder_->name() : "") : get(field).text();
        at = close + 1;
    }
    return result + text.substr(at);
}

Value ScriptRunner::get(const std::string& field) const {
    Clip* clip = owner([&](const Members& members) { return members.field(field); });
    // The field is read on the clip that owns it, which may be one far above the script's own.
    return clip ? clip->members().field(field)->get(*clip) : Value();
}

void ScriptRunner::set(const std::string& field, const Value& value) const {
    Clip* clip = owner([&](const Members& members) { return members.field(field); });
    if (clip) clip->members().field(field)->set(*clip, value);
}

void ScriptRunner::call(const std::string& operation, const std::string& argument) const {
    Clip* clip = owner([&](const Members& members) { return members.operation(operation); });
    if (clip) (*clip->members().operation(operation))(*clip, argument);
}
