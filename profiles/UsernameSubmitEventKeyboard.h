#pragma once

#include "core/Engine.h"
#include "engine/ui/DropDown.h"

/// Beside the drop-down of children: with an enter key the list opens and closes as with a finger.
class UsernameSubmitEventKeyboard : public Component, public engine::SubmitHandler {
 public:
  /// Darkens the menu while the list is open; the nearest of that name beside the drop-down or what holds it.
  Ref<Object> Img_BlackBG;
  Ref<engine::DropDown> DropDownBtn;

  void onSubmit() override;
  void CloseDropDown();

 protected:
  void onActive() override;
};
