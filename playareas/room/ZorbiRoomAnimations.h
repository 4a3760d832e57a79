#pragma once

#include "core/LiveInstance.h"
#include "core/screens/ScreenManners.h"

/// The mascot's room and the rooms beside it.
class ZorbiRoomAnimations : public Component, public LiveInstance<ZorbiRoomAnimations>, public ScreenManners {
 public:
  enum PresentRoom { ZorbiRoom, FriendsRoom, FamilyRoom };
  static inline PresentRoom ZorbiState = ZorbiRoom;
  /// Walks the mascot back to his own room, or closes it.
  void OnCloseButtonPressed(const Ref<Object>& /*button*/) {}
  Back goBack() override {
    if (ZorbiState == ZorbiRoom) return Back::Leaves;
    OnCloseButtonPressed(nullptr);
    return Back::StaysElsewhere;
  }

 protected:
  void onCreate() override { takeInstance(*this); }
};
