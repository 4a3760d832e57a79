#pragma once

#include "core/LiveInstance.h"

/// On the keyboard's highlight: gives it, and the glow around it, the colour that is seen best on the screen
/// in front. It also takes the highlight home when what it lies on is hidden or destroyed.
class HighlightColorChange : public Component, public LiveInstance<HighlightColorChange> {
 public:
  /// On the menu and the landscape; on paper and wood.
  Colour defaultColor, SettingColor;

  void OnScreenStatusUpdatedEventFire(bool isStatus, std::string screenName);
  /// The list of children lies on paper, over the menu.
  void suit(const Object& target);

 protected:
  void onCreate() override;
  void onDestroy() override;
  void onInactive() override;

 private:
  void show(Colour colour);
};
