#pragma once

#include "core/Engine.h"

/// Asks whether the child really wants to leave the game.
class QuitGamePopup : public Component {
 public:
  void onYesButtonClick(Ref<Object> button);
  void onNoButtonClick(Ref<Object> button);
  void quitGame();
  void stayInGame();

 private:
  /// Acts once the squash of the button has been seen.
  void answer(const Ref<Object>& button, float delay, void (QuitGamePopup::*action)());
};
