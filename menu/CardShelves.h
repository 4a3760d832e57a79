#pragma once

#include "core/Engine.h"

/// Puts mode cards on two shelves, so many of them on the upper one, in the order in which the language is
/// read. A shelf without cards isn't shown.
void putOnShelves(const std::vector<Ref<Object>>& cards, int above, Object& upper, Object& lower);
