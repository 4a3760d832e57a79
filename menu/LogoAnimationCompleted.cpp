#include "menu/LogoAnimationCompleted.h"

#include "core/screens/InputController.h"

void LogoAnimationCompleted::LogoAnimationOver() { InputController::Instance()->DisableInputForDelay(0.5f); }
