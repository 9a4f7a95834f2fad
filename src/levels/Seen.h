#pragma once

#include <string>
#include <vector>

#include "pictures/Geometry.h"

class Clip;
class Level;

// What people are known by; bubbles and hands leave them free.
void addHeads(const Clip& clip, std::vector<Box>& heads); // that are seen in it, on the stage
std::vector<Box> headsOn(const Level& level);
double overlap(const Box& a, const Box& b);
inline constexpr Box wayBack{0, 0, 70, 70}; // to the menu, over every level
inline constexpr double frameHeight = 52;   // of clock, points and buttons, over every level

// Whether somebody in it does something with this person or thing: "combs quenby", "holds teddy".
bool tellsOf(const Clip& clip, const std::string& what);
bool isSad(const Clip& clip); // somebody in it

// The thing that somebody gives, holds or keeps in this picture; with what is in her arms also "hugs teddy". "" if none.
std::string heldIn(const Clip& clip, bool inArms = false);
