#pragma once

#include "levels/People.h"

class Level;

// Does it, and tells what brings back all that it has changed: what is seen on the stage, who is where, wears and holds
// what. What something else has changed since then stays as it is.
Then undoable(Level& level, const Then& deed);
