#pragma once

#include <optional>

#include "core/GameAssetManager.h"
#include "core/LiveInstance.h"
#include "engine/platform/BundleCache.h"

/// Which voice pack speaks a language; the built-in text "DataFiles/LanguagesBundleNames".
struct LanguagesBundleNames {
  struct Language {
    std::string LangName, LangCode, LangBundleName, S3BundleName;
  };
  std::vector<Language> lstLanguagesBundleNames;
};

/// What clips are called outside English, where that isn't their English name; the built-in text
/// "DataFiles/SoundsDetails".
struct SoundsDetails {
  struct SoundFile {
    std::string OldName, NewName;
  };
  std::vector<SoundFile> lstSoundFiles;
};

/// Fetches content that isn't installed with the game.
class AssetDeliveryGoogleController : public Component, public LiveInstance<AssetDeliveryGoogleController> {
 public:
  static inline bool isFirstLaunchDetection = false, isErrorWhileDownloadDetectedLang = false;
  /// The grown-up didn't want to wait for the voices; the no-internet popup has been shown meanwhile.
  static inline bool isLanguageDownloadSkiped = false, IsNoInternetPopupCalled = false;
  /// The code of the language chosen at the first start, as the list of languages spells it; "N/A" without
  /// one.
  static std::string FirstLaunchDownloadingBundle();
  static constexpr std::string_view englishsound_en = "englishsound_en";
  // Packs with a mode in them
  static constexpr std::string_view CarRacingModeBundle = "carmode", BingoModeBundle = "bingomode",
                                    MultiplicationPuzzleModeBundle = "multiplicationpuzzlemode",
                                    TileCrashModeBundle = "tilecrashmode",
                                    MemoryMatchCardsModeBundle = "memorymatchcardsmode",
                                    MultiplicationMatchModeBundle = "multiplicationmatchmode";
  static inline std::optional<LanguagesBundleNames> objLanguagesBundleNames;
  static inline std::optional<SoundsDetails> objSoundsDetails;
  /// The voices of the current language.
  static inline std::shared_ptr<const engine::Bundle> Current_SoundsBundle;

  /// The name of the voice pack that has just become the current one.
  static inline Event<std::string> OnDownloadAssetBundle;
  /// Zorbi's room has been asked for, and whether it came.
  static inline bool IsZorbiRoomRevampBundleDownloadRequest = false;
  static inline Event<bool> OnZorbiRoomRevampBundleDownload;

  Ref<GameAssetManager> gameAssetManager;
  /// Lies over the screen while somebody waits for voices.
  Ref<Object> loading;
  /// Of the voices on their way, in percent.
  int downloadingProgress = 0;

  /// The game speaks another language as soon as its voices are there: texts and voices change together, or
  /// nothing changes.
  void changeLanguage(const std::string& code);
  /// Voices that still arrive are kept for another time.
  void giveUpLanguage();
  /// Makes a voice pack the current one, and "SelectedLanguageForDownload" the game's language if the pack
  /// speaks it. The pack asked for last wins.
  void CacheOrDownloadSoundAssetsCall(const std::string& assetName, const std::string& countryCode);
  /// Are they on the device?
  bool hasVoices(const std::string& assetName) const;

 protected:
  void onCreate() override;
  void onActive() override { start(LoadSoundBundle()); }

 private:
  void ParseLanguagesBundleNamesXML();
  void ParseSoundsDetailsFile();
  Sequence LoadSoundBundle();
  Sequence DownloadOrLoadSoundBundle(std::string assetName);
  void askForMobileData(const std::string& assetName);
  void speak(const std::string& assetName, std::shared_ptr<const engine::Bundle> voices);
  void fail(engine::PackError error);
  void endWaiting();

  /// The pack that is to become the current one.
  std::string wantedVoices_;
};
