#pragma once

#include "core/LiveInstance.h"
#include "core/screens/ScreenManners.h"

/// The parents' settings, with their tabs.
class Setting_Panel_New : public Component, public LiveInstance<Setting_Panel_New>, public ScreenManners {
 public:
  enum ScreenList { Home, Settings, ZorbiFriends, ParentApps, Worksheets };
  ScreenList currentActiveScreen = Home;
  void DeviceBackCall() { currentActiveScreen = Home; }
  Back goBack() override {
    if (currentActiveScreen == Home) return Back::Leaves;
    DeviceBackCall();
    return Back::StaysElsewhere;
  }

 protected:
  void onCreate() override { takeInstance(*this); }
};
