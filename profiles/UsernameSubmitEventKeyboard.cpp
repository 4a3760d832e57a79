#include "profiles/UsernameSubmitEventKeyboard.h"

#include "core/keys/KeyboardNavigationController.h"
#include "core/screens/InputController.h"
#include "localisation/sound/AudioManager.h"

void UsernameSubmitEventKeyboard::onActive() {
  for (Ref<Object> above = object().parent(); above && !Img_BlackBG; above = above->parent())
    Img_BlackBG = above->child("Img-BlackBG");
}

void UsernameSubmitEventKeyboard::onSubmit() {
  if (!KeyboardNavigationController::isKeyBoardNavigation || !InputController::canInput()) return;
  if (Img_BlackBG->activeSelf()) return CloseDropDown();
  Img_BlackBG->setActive(true);
  AudioManager::Instance()->PlayButtonClickSound();
}

void UsernameSubmitEventKeyboard::CloseDropDown() {
  if (!Img_BlackBG->activeSelf() || !InputController::canInput()) return;
  InputController::Instance()->DisableInputForDelay(0.5f);
  AudioManager::Instance()->PlayButtonClickSound();
  Img_BlackBG->setActive(false);
  DropDownBtn->close();
}
