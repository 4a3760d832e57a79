#include "core/Constants.h"

// All voices count as there so far.
bool Constants::IsMissingSound() { return false; }
