#pragma once

#include "core/screens/Popup.h"
#include "engine/ui/Toggle.h"
#include "parents/gate/GrownUpQuestion.h"

/// Parents choose what the grown-up gate asks, and see an example of it.
class ModifyGrownUpScreen : public Popup {
 public:
  // Of the template
  Ref<engine::Toggle> defaultoption, add, sub, mul;
  /// The example, and the same as the device writes.
  Ref<engine::Text> Numbers, numbersChild;

  void onDefaultSelect(Ref<Object> toggle) { select(toggle, GrownUpQuestion::Words); }
  void onAddSelect(Ref<Object> toggle) { select(toggle, GrownUpQuestion::Addition); }
  void onSubSelect(Ref<Object> toggle) { select(toggle, GrownUpQuestion::Subtraction); }
  void onMulSelect(Ref<Object> toggle) { select(toggle, GrownUpQuestion::Multiplication); }
  void onCloseButtonClick(Ref<Object> button);
  void closePopup() { close(true); }  // called by name

 protected:
  void onFirstFrame() override;

 private:
  void select(const Ref<Object>& toggle, GrownUpQuestion::Kind kind);
  void showExample();
  /// Not before the present choice has been shown.
  bool playaudio = false;
};
