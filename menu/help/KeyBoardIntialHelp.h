#pragma once

#include "core/screens/Popup.h"

/// Shows which keys play the game. Any key or click closes it, and the first launch goes on.
class KeyBoardIntialHelp : public Popup {
 protected:
  void onFrame() override;
  void onInactive() override;
};
