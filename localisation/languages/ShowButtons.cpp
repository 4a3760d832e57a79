/*
 * Activates the buttons in list order, waiting a frame after every fourth entry, null ones
 * included.
 */
#include "localisation/languages/ShowButtons.h"

Sequence showButtons(std::vector<Ref<Object>> buttons) {
  int shown = 0;
  for (const Ref<Object>& button : buttons) {
    if (button) button->setActive(true);
    if (++shown % 4 == 0) co_await engine::nextFrame();
  }
}
