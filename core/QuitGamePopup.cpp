/*
 * Runs the two answers of the popup through one path: click sound, short input lock, button
 * animation, then the action.
 */
#include "core/QuitGamePopup.h"

#include "core/CommonAnimationController.h"
#include "core/InputController.h"
#include "core/StackManager.h"
#include "engine/Runtime.h"
#include "localisation/AudioManager.h"

// The input lock of 0.5 s outlasts both delays, 0.3 and 0.2, so a second tap can't queue another
// answer before the first has acted.
void QuitGamePopup::answer(const Ref<Object>& button, float delay, void (QuitGamePopup::*action)()) {
  if (!InputController::canInput()) return;
  AudioManager::Instance()->PlayButtonClickSound();
  InputController::Instance()->DisableInputForDelay(0.5f);
  const Ref<CommonAnimationController> animations = CommonAnimationController::Instance();
  animations->Object_Scale_Animation(button, 0);
  animations->Popup_Open_Delay(button, delay, bind([this, action](bool) { (this->*action)(); }));
}

void QuitGamePopup::onYesButtonClick(Ref<Object> button) { answer(button, 0.3f, &QuitGamePopup::quitGame); }
void QuitGamePopup::onNoButtonClick(Ref<Object> button) { answer(button, 0.2f, &QuitGamePopup::stayInGame); }
void QuitGamePopup::quitGame() { engine::runtime().quit(); }
void QuitGamePopup::stayInGame() {
  // Something else may have come on top meanwhile.
  const Ref<StackManager> screens = StackManager::Instance();
  // True skips the input check: 0.2 s after the tap the lock still holds, and the popup would stay
  // open.
  if (screens->PeekScreen() == &object()) screens->OnBackButtonPressed(true);
}
