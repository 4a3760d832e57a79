#pragma once

#include "core/screens/Popup.h"
#include "engine/ui/InputField.h"

/// Lets a grown-up tell of a wrong word, and thanks for it.
class TranslationfeedbackPopup : public Popup {
 public:
  Ref<engine::InputField> InputField;
  /// As the field last ended with it.
  std::string Currentfeedback;

  /// Only a text can be sent: not an empty one, nor mere blanks.
  void OnStartInputField(Ref<Object> btnAddObj);
  void OnEnterFieldEnd();
  void OnSendBtnClick(Ref<Object> clicked);
  void OnCloseBtnClick(Ref<Object> clicked);
  // Called by name
  void CloseInvoke() { close(false); }
  void showEnjoyingGamePopup();

 protected:
  void onActive() override;

 private:
  void onSent(bool hasArrived, const Ref<Object>& sender);
};
