#pragma once

#include "core/Engine.h"

/// Lets a row of buttons play their idle animation, one after another, over and over.
class ButtonAnimation_Controller : public Component {
 public:
  /// Each with an animator that knows the trigger "Idol".
  std::vector<Ref<Object>> lstAnimationObjects;

 protected:
  void onActive() override { start(playInTurn()); }
  void onInactive() override { stopAll(); }

 private:
  Sequence playInTurn();
};
