#include "core/screens/RateUs_Game.h"

#include "core/GameUIController.h"
#include "engine/time/DelayedCalls.h"

using namespace engine;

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
