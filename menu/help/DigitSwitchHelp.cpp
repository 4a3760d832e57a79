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
  light();
  if (!maskContainer->activeSelf()) co_return;
  const bool isAtTheLeft = maskContainer->placement().anchoredPosition().x < 0;
  tweenPosition(panel, {isAtTheLeft ? 40.f : -40.f, -60}, 0.3);
}

void DigitSwitchHelp::light() {
  if (const Ref<MainScreen>& menu = MainScreen::Instance()) light_.on(maskContainer, menu->mainPanel);
}

void DigitSwitchHelp::onSizeChange() {
  if (maskContainer->activeSelf()) light();
}
