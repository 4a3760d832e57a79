#pragma once

#include "core/LiveInstance.h"

/// The drop-down on the main menu from which another child is picked.
class MainScreenUserPopup : public Component, public LiveInstance<MainScreenUserPopup> {
 public:
  /// Darkens the menu while the drop-down is open.
  Ref<Object> Img_BlackBG;

  void CloseDropDown() { Img_BlackBG->setActive(false); }

 protected:
  void onFirstFrame() override { takeInstance(*this); }
};
