#include "episodes/brannock/Brannock_MiniStep.h"

namespace {

struct Part {
    const char* wish;
    const char* thing;
};
constexpr Part parts[] = {{"fr_card11", "cards"}, {"fr_card22", "cards"}, {"fr_card33", "cards"}, {"fr_card44", "cards"},
                          {"fr_toys", "toys"},    {"fr_toys1", "toys"},   {"fr_toys2", "toys"}};
constexpr int cards = 4;
constexpr int framesOfPart = 12; // in the clip of the house

} // namespace

Brannock_MiniStep::Brannock_MiniStep() : BrannockLevel({.seconds = 300, .barSteps = 5.5}) {
    for (int i = 0; i < std::ssize(parts); ++i)
        deeds.push_back({&quenby_, parts[i].wish, parts[i].thing, "hitHouse", [=, this] { build(i); }, Hint::Thing});
    picks = {{.thing = "cards", .origin = StepsOn}, {.thing = "toys", .origin = StepsOn}};
}

void Brannock_MiniStep::init() {
    quenby_.settle("quenby");
    quenby_.ask(parts[0].wish);
}

void Brannock_MiniStep::build(int part) {
    quenby_.act("builds");
    play("house", 2 + part * framesOfPart, [=, this] {
        if (part + 1 == cards)
            quenby_.act("claps", "CLAP", quenby_.asks(parts[cards].wish));
        else if (part + 1 < std::ssize(parts))
            quenby_.ask(parts[part + 1].wish);
        else
            tell({{&quenby_, "cheers", "HURRAY"}, {&quenby_, "talks", "BUILTIT", "done"}}, [this] { nextScene(); });
    });
}
