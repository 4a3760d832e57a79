#include "parents/panel/PanelPress.h"

#include "core/screens/PressedButton.h"

bool pressedInPanel(const Ref<Object>& button, float gateShutFor) { return pressed(button, gateShutFor); }
