#pragma once

#include "core/Engine.h"

/// A number that was counted swells, wobbles, and rises out of sight. Its object has a Text with an Outline.
void floatAway(const Ref<Object>& number, double delay = 0);
