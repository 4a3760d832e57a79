#pragma once

#include "core/LiveInstance.h"
#include "core/language/Locale.h"
#include "engine/ui/DropDown.h"

/// The child's name on the main menu, with a list from which another one is picked. A grown-up has to agree.
class MainScreenUserPopup : public Component, public LiveInstance<MainScreenUserPopup> {
 public:
  // Of the template
  Ref<engine::DropDown> DropDownBtn;
  /// Darkens the menu while the list is open, and closes it when touched.
  Ref<Object> Img_BlackBG;

  void OnPointerClickClick();
  void OnBlackBgClick() { CloseDropDown(); }
  void OnDropDown_UserChange(int index);
  void CloseDropDown();
  /// Shown once there is a name to show.
  void CheckUserBtnOnOff();
  void announceMenu();  // called by name

 protected:
  void onActive() override;
  void onFirstFrame() override;
  void onFrame() override;
  void onInactive() override;

 private:
  void LoadUserName();
  void OnLocaleChanged(Locale) { LoadUserName(); }

  /// Of the children, in the list's order.
  std::vector<std::string> names_;
};
