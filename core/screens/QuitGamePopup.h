#pragma once

#include "core/screens/Popup.h"

/// Asks whether the child really wants to leave the game.
class QuitGamePopup : public Popup {
 public:
  void onYesButtonClick(Ref<Object> button);
  void onNoButtonClick(Ref<Object> button);
  // Called by name
  void quitGame();
  void stayInGame() { close(true); }
};
