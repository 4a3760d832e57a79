#include "core/keys/KeyboardNavigationController.h"

#include "engine/platform/Device.h"

void KeyboardNavigationController::onCreate() { isKeyBoardNavigation = engine::device::hasKeyboard(); }

// There is no highlight frame yet.
void KeyboardNavigationController::ResetHighlightImageProperties() {}
