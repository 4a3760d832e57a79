/*
 * Hands a layout that is out of date to the canvases, to be done later.
 */
#include "engine/ui/Layout.h"

#include "engine/ui/Canvases.h"

namespace engine {

void Layout::changed() { canvases().layOutSoon(*this); }

}  // namespace engine
