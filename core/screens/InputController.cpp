#include "core/screens/InputController.h"

#include "core/screens/ScreenManners.h"
#include "core/screens/StackManager.h"
#include "engine/object/Log.h"
#include "engine/platform/Input.h"
#include "engine/time/Clock.h"

using namespace engine;

// Shut until the main menu's start has been seen.
void InputController::onCreate() { _canInput = false; }

void InputController::setGate(bool open) {
  stop("reopen");
  _canInput = open;
  OnGateEvent.raise(open);
}

void InputController::DisableInput() { setGate(false); }
void InputController::EnableInput() { setGate(true); }

void InputController::DisableInputForDelay(float delay) {
  setGate(false);
  pauseTime = engine::clock().realNow() + delay;
  if (delay <= 0) return setGate(true);
  start(reopen(), "reopen");
}

Sequence InputController::reopen() {
  while (engine::clock().realNow() < pauseTime) co_await nextFrame();
  setGate(true);
}

void InputController::onFrame() {
  if (input().wentDown(Key::Escape) && _canInput && OnBackButtonPressedEvent.hasListeners()) handBackKey();
}

void InputController::handBackKey() {
  log::trace("If OnBack button ");
  const Ref<Object> top = StackManager::Instance()->PeekScreen();
  const Ref<ScreenManners> manners = top ? top->getBelow<ScreenManners>() : nullptr;
  if (manners && manners->takesBackKey()) return;
  if (!IsIntialHelpEnable) OnBackButtonPressedEvent.raise(false);
}
