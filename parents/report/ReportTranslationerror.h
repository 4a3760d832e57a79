#pragma once

#include "core/screens/Popup.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"

/// A parent tells of a wrong word, and is thanked once that has arrived.
class ReportTranslationerror : public Popup {
 public:
  // Of the template
  Ref<engine::InputField> InputField;
  Ref<engine::Button> SendButton;

  void OnSendButtonPressed(Ref<Object> button);
  void OnCloseButtonPressed(Ref<Object> button);
  void onClose() { close(true); }  // called by name

 protected:
  void onFrame() override { SendButton->setInteractable(!isOnItsWay_ && !message().empty()); }

 private:
  std::string message() const { return std::string(engine::data::trim(InputField->text())); }
  void onSent(bool hasArrived);

  bool isOnItsWay_ = false;
};
