#include "menu/help/DigitSwitchHelp.h"

#include "engine/platform/Preferences.h"
#include "engine/time/Tween.h"
#include "menu/MainScreen.h"

using namespace engine;

void DigitSwitchHelp::onActive() {
  if (preferences().number("NumberLocalizeHelpDisplayed", 0) == 0) start(point());
}

Sequence DigitSwitchHelp::point() {
  // The menu's buttons may still be coming in.
  co_await seconds(0.7);
  const Ref<MainScreen>& menu = MainScreen::Instance();
  if (!menu || !menu->mainPanel) co_return;
  light_.on(maskContainer, menu->mainPanel);
  if (!maskContainer->activeSelf()) co_return;
  const bool isAtTheLeft = maskContainer->placement().anchoredPosition().x < 0;
  tweenPosition(panel, {isAtTheLeft ? 40.f : -40.f, -60}, 0.3);
}
