#pragma once

#include "core/Engine.h"

/// Loads the pictures that a screen shows at first, bit by bit, while the button that leads there springs
/// back for as long. The caller waits for it, and then opens the screen.
Sequence prepareScreen(std::string name, float delay);
