#pragma once

#include "core/screens/Popup.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "parents/stars/StarForRateUs.h"

/// Asks grown-ups how they like the game. Five stars lead to the store; with fewer they are asked what could
/// be better, and thanked once their message has arrived.
class starforgame : public Popup {
 public:
  // Of the template
  /// The window with the stars, which later gives thanks, and the one to write in.
  Ref<Object> MainContainer, starContainer, ThanksContainer, ThankFor4Container;
  Ref<engine::Text> txt_5starLoveGame;
  Ref<engine::InputField> InputField;
  Ref<engine::Button> SendButton;

  /// Somebody wants to give some, and wasn't asked for them.
  bool isOpenFromRateUsButton = false;

  void OnStartInputField();
  void OnSendBtnClick(Ref<Object> button);
  void Close_Button_Pressed(Ref<Object> button);
  void OnCloseButton() { close(true); }  // called by name

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  void eventGet(int stars);
  Sequence invite();
  void showThanks(const char* text, double untilClosed);
  void onSent(bool hasArrived);
  /// What the stars lead to once this window has gone, however it was closed.
  void CallAfterClose(int stars);
};
