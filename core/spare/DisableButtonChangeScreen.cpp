/*
 * Listens to screen changes while active and deactivates its object once a screen's name contains
 * neither "MainScreen" nor "ParentSectionPopUp". Nothing here activates it again.
 */
#include "core/spare/DisableButtonChangeScreen.h"

#include "core/screens/StackManager.h"

void DisableButtonChangeScreen::onActive() {
  StackManager::OnScreenStatusUpdatedEvent.add(this, &DisableButtonChangeScreen::onScreen);
}
void DisableButtonChangeScreen::onInactive() {
  StackManager::OnScreenStatusUpdatedEvent.remove(this, &DisableButtonChangeScreen::onScreen);
}

// The flag is ignored; the name alone decides.
void DisableButtonChangeScreen::onScreen(bool, std::string screenName) {
  const bool isHome = screenName.find("MainScreen") != screenName.npos ||
                      screenName.find("ParentSectionPopUp") != screenName.npos;
  if (!isHome) object().setActive(false);
}
