#pragma once

#include "episode/LevelBase.h"

// Stands where a level is not built yet. Its buttons lead on as the level will do: through all scenes in
// the order in which they are played, then to the end.
class StandInLevel : public LevelBase {
public:
    static void describe(Members& members) { members.leads(); }
    void init() override;

protected:
    void onDown(const PointerEvent& event) override;

private:
    void next();
};
