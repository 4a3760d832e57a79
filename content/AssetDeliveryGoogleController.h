#pragma once

#include <optional>

#include "core/GameAssetManager.h"
#include "core/LiveInstance.h"

/// Which voice pack speaks a language; the built-in text "DataFiles/LanguagesBundleNames".
struct LanguagesBundleNames {
  struct Language {
    std::string LangName, LangCode, LangBundleName, S3BundleName;
  };
  std::vector<Language> lstLanguagesBundleNames;
};

/// Fetches content that isn't installed with the game.
class AssetDeliveryGoogleController : public Component, public LiveInstance<AssetDeliveryGoogleController> {
 public:
  static inline bool isFirstLaunchDetection = false, isErrorWhileDownloadDetectedLang = false;
  static constexpr std::string_view englishsound_en = "englishsound_en";
  static inline std::optional<LanguagesBundleNames> objLanguagesBundleNames;
  /// The voices of the current language.
  static inline std::shared_ptr<const engine::Bundle> Current_SoundsBundle;

  Ref<GameAssetManager> gameAssetManager;

 protected:
  void onCreate() override;

 private:
  void ParseLanguagesBundleNamesXML();
};
