#include "levels/Rules.h"

#include "stage/Stage.h"

const Rules Rules::usual{.seconds = 300,
                         .clockSecond = ticksPerSecond,
                         .bubbleDelay = 5,
                         .patience = 60,
                         .happyPause = 20,
                         .lastLaugh = 40,
                         .barSteps = 4,
                         .wrongDropCosts = true,
                         .dropTouches = false,
                         .wisherTakes = true,
                         .hint = Hint::Goal,
                         .helpsAfter = 0,
                         .early = true,
                         .keeps = false,
                         .bonus = 10,
                         .swift = {{30, 15}},
                         .grades = {{1, 2, 3}}};

Rules Rules::over(const Rules& others) const {
    Rules all = *this;
    const auto fill = [&](auto Rules::*value) {
        if (!(all.*value)) all.*value = others.*value;
    };
    fill(&Rules::seconds);
    fill(&Rules::clockSecond);
    fill(&Rules::bubbleDelay);
    fill(&Rules::patience);
    fill(&Rules::happyPause);
    fill(&Rules::lastLaugh);
    fill(&Rules::barSteps);
    fill(&Rules::wrongDropCosts);
    fill(&Rules::dropTouches);
    fill(&Rules::wisherTakes);
    fill(&Rules::hint);
    fill(&Rules::helpsAfter);
    fill(&Rules::early);
    fill(&Rules::keeps);
    fill(&Rules::bonus);
    fill(&Rules::bonusBelow);
    fill(&Rules::swift);
    fill(&Rules::grades);
    return all;
}
