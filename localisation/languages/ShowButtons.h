#pragma once

#include <vector>

#include "core/Engine.h"

/// Switches the buttons of many languages on, a few in each frame: every script opens a font of its own, and
/// all at once would hold the game up.
Sequence showButtons(std::vector<Ref<Object>> buttons);
