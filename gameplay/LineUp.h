#pragma once

#include "core/Engine.h"

/// Puts the parts of an equation side by side around the middle of what holds them, in the language's
/// direction: texts as wide as their letters, all else as it is. Gives the width of the whole.
float lineUp(const std::vector<Ref<Object>>& parts, float spacing, double seconds = 0);
