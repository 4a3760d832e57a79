#pragma once

#include <string>

#include "engine/object/Object.h"
#include "engine/time/Sequence.h"

/// What every button behind the gate does when it is pressed: nothing while the input gate is shut; else the
/// panel's own click and a ring at the finger, where the panel is open, and the ordinary click elsewhere; it
/// shuts the gate for a while and squashes. Says whether the handler may go on.
bool pressedInPanel(const engine::Ref<engine::Object>& button, float gateShutFor);

/// Opens another screen over the panel once the button that leads there has sprung back, unless something
/// else has come up since.
engine::Sequence openFromPanel(std::string screen);
