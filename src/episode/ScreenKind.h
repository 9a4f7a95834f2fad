#pragma once

// The screens that every episode has around its levels.
enum class ScreenKind { Menu, Instruction, Credits, Settings, Card, Pause, Win, Lose };
