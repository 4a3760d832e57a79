#pragma once

#include "core/Engine.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

/// On a test page: speaks number after number and names the voice pack that does it.
class SoundTestPanel : public Component {
 public:
  Ref<engine::InputField> inputNo;
  Ref<engine::Text> txtBundleName;
  int currentNumber = 0;

  void OnPreviousButtonClick() { step(-1); }
  void OnNextButtonClick() { step(1); }
  void OnPlaySoundButtonClick();

 private:
  /// Is the input gate open? Then it shuts for a moment.
  static bool enter();
  void step(int by);
};
