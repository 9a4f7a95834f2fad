#include "levels/Rules.h"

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
    fill(&Rules::helpsAfter);
    fill(&Rules::keeps);
    fill(&Rules::bonus);
    fill(&Rules::bonusBelow);
    fill(&Rules::swift);
    fill(&Rules::grades);
    return all;
}
