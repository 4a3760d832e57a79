#pragma once

#include "core/GameAssetManager.h"
#include "core/LiveInstance.h"

/// Fetches content that isn't installed with the game.
class AssetDeliveryGoogleController : public Component, public LiveInstance<AssetDeliveryGoogleController> {
 public:
  static inline bool isFirstLaunchDetection = false, isErrorWhileDownloadDetectedLang = false;
  /// The voices of the current language.
  static inline std::shared_ptr<const engine::Bundle> Current_SoundsBundle;

  Ref<GameAssetManager> gameAssetManager;

 protected:
  void onCreate() override;
};
