#pragma once

#include "episode/Episode.h"

// The button that switches music or effects off and on again. Its first frame, "on", holds the child that
// switches off, its second the one that switches on.
class SoundSymbol : public Clip {
public:
    explicit SoundSymbol(SoundKind kind) : kind_(kind) {}

protected:
    void created() override;
    void onEnter() override;
    void onClick(const PointerEvent& event) override;

private:
    const SoundKind kind_;
};
