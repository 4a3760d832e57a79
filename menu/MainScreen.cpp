#include "menu/MainScreen.h"

#include "core/InputController.h"
#include "core/StackManager.h"
#include "engine/animation/Animator.h"
#include "localisation/AudioManager.h"

void MainScreen::onCreate() { takeInstance(*this); }

void MainScreen::onFirstFrame() {
  // The end of the logo's animation opens the gate sooner; without it the child still gets in.
  InputController::Instance()->DisableInputForDelay(4);
  StackManager::Instance()->PushScreen(object());
  showLogo();
}

void MainScreen::showLogo() {
  const Ref<Object> logo = object().child("SafeArea/Logo/logo");
  if (!logo) return;
  logo->get<engine::Animator>()->setTrigger("Logo_Animation");
  if (AudioManager::Instance()->SoundStatus)
    object().get<engine::AudioSource>()->playOneShot(LogoAnimationSound);
}

bool MainScreen::OnBackButton() {
  const bool isPicking = (userNameBlackBg && userNameBlackBg->activeInHierarchy()) ||
                         (userChangePopup && userChangePopup->enabled());
  if (isPicking) InputController::Instance()->DisableInputForDelay(0.5f);
  return !isPicking;
}

// The menu has no badges yet.
void MainScreen::SetBadgeAnimation() {}
