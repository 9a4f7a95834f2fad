#pragma once

#include "stage/Stage.h"

// Reads the shell's movie and puts it on the stage. What the episodes need has to be known by then. Throws a
// MovieError if the movie can not be used.
void startShell(Stage& stage);
