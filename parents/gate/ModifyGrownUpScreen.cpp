#include "parents/gate/ModifyGrownUpScreen.h"

#include "engine/time/DelayedCalls.h"
#include "localisation/sound/AudioManager.h"

void ModifyGrownUpScreen::onFirstFrame() {
  const Ref<engine::Toggle> toggles[] = {defaultoption, add, sub, mul};
  toggles[GrownUpQuestion::chosen() - GrownUpQuestion::Words]->setOn(true);
  playaudio = true;
  showExample();
}

void ModifyGrownUpScreen::select(const Ref<Object>& toggle, GrownUpQuestion::Kind kind) {
  if (!toggle->get<engine::Toggle>()->on()) return;
  if (playaudio) AudioManager::Instance()->PlayButtonClickSound();
  GrownUpQuestion::choose(kind);
  showExample();
}

void ModifyGrownUpScreen::showExample() {
  GrownUpQuestion::example(GrownUpQuestion::chosen()).write(*Numbers, *numbersChild);
}

void ModifyGrownUpScreen::onCloseButtonClick(Ref<Object> button) {
  if (!pressedLightly(button)) return;
  InputController::Instance()->DisableInputForDelay(0.8f);
  engine::once(*this, "closePopup", 0.3);
}
