#include "core/screens/RateUs_Game.h"

#include "core/GameUIController.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"

using namespace engine;

void RateUs_Game::onActive() {
  preferences().set("IsReviewFlowCompleted", 1);
  // It comes by itself, maybe under a finger that is on its way to something else.
  InputController::Instance()->DisableInputForDelay(2);
}

bool RateUs_Game::leaves(const Ref<Object>& button) {
  if (pending(*this, "OnClose") || !pressedLightly(button)) return false;
  GameUIController::onBadgesChange.raise();
  once(*this, "OnClose", 0.4);
  return true;
}

void RateUs_Game::onRateUsButtonClick(Ref<Object> button) {
  if (!leaves(button)) return;
  if (HandClickAnimation) HandClickAnimation->setActive(false);
  once(*StackManager::Instance(), "OpenRateUS", 0.3);
}

void RateUs_Game::onCloseButtonClicked(Ref<Object> button) { leaves(button); }
