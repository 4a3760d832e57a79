#pragma once

#include "core/Engine.h"

/// Shows a new family around. It stands in the scene until it has been seen twice.
class OnBoardingHelpPopup : public Component {};
