/*
 * Triggers the buttons in an endless sequence, with a pause before each round and before each
 * visible button.
 */
#include "core/motion/ButtonAnimation_Controller.h"

#include "engine/animation/Animator.h"

Sequence ButtonAnimation_Controller::playInTurn() {
  const engine::Wait pause = engine::seconds(1.5);
  while (true) {
    // Keeps the endless loop from spinning without a wait when no button is active.
    co_await pause;
    // A copy, since the list may change while the loop waits.
    const std::vector<Ref<Object>> buttons = lstAnimationObjects;
    for (const Ref<Object>& button : buttons) {
      if (!button || !button->activeSelf()) continue;
      co_await pause;
      // Below something hidden it takes its turn in silence.
      if (button && button->activeInHierarchy()) button->get<engine::Animator>()->setTrigger("Idol");
    }
  }
}
