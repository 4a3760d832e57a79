/*
 * A press goes through SelectGameMode() and begin() to StartGame(), which once() calls by its name
 * after the delay. Range screens call begin() directly. The gate stays shut for 2 seconds, longer
 * than either start delay (0.5 or 0.8), so no second mode can be chosen meanwhile.
 */
#include "gameplay/setup/ModeSetUp.h"

#include "core/CurrentMode.h"
#include "engine/animation/Animator.h"
#include "engine/time/DelayedCalls.h"

using namespace engine;

void ModeSetUp::SelectGameMode(Ref<Object> button) {
  if (!InputController::canInput()) return;
  InputController::OnButtonPressedEvent.raise();
  if (const Ref<Animator> animator = button->get<Animator>()) animator->setTrigger("Pressed");
  begin(chosenMode(*button));
}

void ModeSetUp::begin(const std::string& mode) {
  InputController::Instance()->DisableInputForDelay(pace().gateShut);
  CurrentMode::Instance()->setGameModeAndName(mode);
  once(*this, "StartGame", pace().start);
}

void ModeSetUp::StartGame() {
  // What has opened over it stays in front, and the book leads back there.
  if (!isOnTop()) return;
  close(true);
  StackManager::Instance()->SpawnUIScreen("GamePlay");
}

void ModeSetUp::onClosebuttonPressed(Ref<Object> button) {
  if (pressed(button, 0.5f)) once(*this, "leave", 0.35);
}
