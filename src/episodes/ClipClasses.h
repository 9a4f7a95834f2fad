#pragma once

#include "stage/Library.h"

// Gives the clips of the episodes' movies their own C++ classes.
void addClipClasses(Library& library);
