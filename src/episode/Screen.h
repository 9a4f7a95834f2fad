#pragma once

#include "episode/ScreenKind.h"
#include "stage/Clip.h"

// A screen of an episode that is no level: a picture with buttons. What a button does hangs on its name
// alone, so a movie places it and is done.
class Screen : public Clip {
public:
    explicit Screen(ScreenKind kind) : kind(kind) {}
    static void describe(Members& members);

    const ScreenKind kind;
    int cnt = 0; // for the clips on it to count something together

protected:
    void onDown(const PointerEvent& event) override;
    void onClick(const PointerEvent& event) override;
    void onOver(const PointerEvent& event) override;
    void onOut(const PointerEvent& event) override;

private:
    void tap(const std::string& name) const;
    bool hasHoverSound(const std::string& name) const;
};
