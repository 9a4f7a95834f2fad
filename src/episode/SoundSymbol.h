#pragma once

#include "sound/ToggleRules.h"
#include "stage/Clip.h"

// The button that switches music or effects off and on again. Its first frame, "on", holds the child that
// switches off, its second the one that switches on.
class SoundSymbol : public Clip {
public:
    explicit SoundSymbol(const ToggleRules& rules) : rules_(rules) {}

protected:
    void created() override;
    void onClick(const PointerEvent& event) override;

private:
    const ToggleRules& rules_;
};
