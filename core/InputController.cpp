#include "core/InputController.h"

#include "content/AssetDeliveryGoogleController.h"
#include "content/DownloadingLanguage.h"
#include "core/StackManager.h"
#include "engine/object/Log.h"
#include "engine/platform/Input.h"
#include "engine/time/Clock.h"
#include "gameplay/GamePlayClose.h"
#include "localisation/SelectLanguagePopup.h"

using namespace engine;

// Shut until the main menu's start has been seen.
void InputController::onCreate() { _canInput = false; }

void InputController::setGate(bool open) {
  stop("reopen");
  _canInput = open;
  if (const auto close = GamePlayClose::Instance(); close && close->slidermenu)
    close->slidermenu->setInteractable(open);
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
  const Ref<StackManager> screens = StackManager::Instance();
  const std::string top = screens->GetPeekScreenName();
  if (top == "SelectLanguagePopup" && AssetDeliveryGoogleController::isFirstLaunchDetection) {
    log::trace("OnBack button ");
    screens->PeekScreen()->get<SelectLanguagePopup>()->OnBackButton();
  } else if (top == "DownloadingLanguage") {
    DownloadingLanguage::Instance()->OnCloseButtonPressed();
  } else if (!IsIntialHelpEnable) {
    OnBackButtonPressedEvent.raise(false);
  }
}
