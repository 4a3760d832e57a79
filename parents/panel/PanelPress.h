#pragma once

#include "engine/object/Ref.h"

namespace engine {
class Object;
}

/// What every button behind the gate does when it is pressed: nothing while the input gate is shut; else the
/// panel's own click and a ring at the finger, where the panel is open, and the ordinary click elsewhere; it
/// shuts the gate for a while and squashes. Says whether the handler may go on.
bool pressedInPanel(const engine::Ref<engine::Object>& button, float gateShutFor);
