#include "menu/help/OurStoryInitialHelpPopup.h"

#include "menu/MainScreen.h"

void OurStoryInitialHelpPopup::point() {
  if (const Ref<MainScreen>& menu = MainScreen::Instance()) light_.on(maskContainer, menu->WhyItsFreeBtn);
}

void OurStoryInitialHelpPopup::onInactive() {
  light_.off();
  if (engine::world().shuttingDown()) return;
  if (const Ref<MainScreen>& menu = MainScreen::Instance()) menu->CallOtherSpineAnim();
}

void OurStoryInitialHelpPopup::onCloseClick(Ref<Object> button) {
  if (pressed(button, 0.5f)) close(true);
}

void OurStoryInitialHelpPopup::onButtonClick(Ref<Object> button) {
  if (!pressed(button, 0.5f)) return;
  close(true);
  const Ref<MainScreen>& menu = MainScreen::Instance();
  menu->start(menu->openStory());
}
