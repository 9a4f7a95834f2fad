#pragma once

#include <vector>

#include "pictures/Geometry.h"

class Clip;
class Level;

// What people are known by; bubbles and hands leave them free.
void addHeads(const Clip& clip, std::vector<Box>& heads); // that are seen in it, on the stage
std::vector<Box> headsOn(const Level& level);
double overlap(const Box& a, const Box& b);
