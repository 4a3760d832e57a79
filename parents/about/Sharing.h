#pragma once

#include "core/screens/GrownUpGate.h"
#include "engine/time/Sequence.h"

/// Sends a message about the game once the button that was pressed has come to rest. A child has to fetch a
/// grown-up for it; who comes from the parents' panel is one.
engine::Sequence shareAsGrownUp(GrownUpGate::Place place);
