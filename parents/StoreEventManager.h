#pragma once

#include "core/LiveInstance.h"

/// Remembers which event of the store the last link into the game named. It outlives changes of scene.
class StoreEventManager : public Component, public LiveInstance<StoreEventManager> {
 public:
  std::string myEventName;

  /// The name stands behind the link's first "=".
  void onDeepLinkActivated(std::string url);

 protected:
  void onCreate() override;
};
