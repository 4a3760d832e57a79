/*
 * Holds the current tab, returns it to Home on the back call, and makes itself the live instance
 * on creation.
 */
#pragma once

#include "core/LiveInstance.h"

/// The parents' settings, with their tabs.
class Setting_Panel_New : public Component, public LiveInstance<Setting_Panel_New> {
 public:
  enum ScreenList { Home, Settings, ZorbiFriends, ParentApps, Worksheets };
  ScreenList currentActiveScreen = Home;
  void DeviceBackCall() { currentActiveScreen = Home; }

 protected:
  void onCreate() override { takeInstance(*this); }
};
