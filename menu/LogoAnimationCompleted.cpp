#include "menu/LogoAnimationCompleted.h"

#include "core/InputController.h"

void LogoAnimationCompleted::LogoAnimationOver() { InputController::Instance()->DisableInputForDelay(0.5f); }
