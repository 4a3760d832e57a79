#pragma once

#include <optional>
#include <span>

#include "core/LiveInstance.h"
#include "core/Modes.h"
#include "core/startup/GameAssetManager.h"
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
  static inline const std::string_view CarRacingModeBundle = modeNamed("CarRacing").pack,
                                       BingoModeBundle = modeNamed("Bingo").pack,
                                       MultiplicationPuzzleModeBundle =
                                           modeNamed("MultiplicationPuzzle").pack,
                                       TileCrashModeBundle = modeNamed("TileCrash").pack,
                                       MemoryMatchCardsModeBundle = modeNamed("MemoryMatchCards").pack,
                                       MultiplicationMatchModeBundle = modeNamed("MultiplicationMatch").pack;

  static inline std::optional<LanguagesBundleNames> objLanguagesBundleNames;
  static inline std::optional<SoundsDetails> objSoundsDetails;
  /// The voices of the current language.
  static inline std::shared_ptr<const engine::Bundle> Current_SoundsBundle;

  /// The voices of a language are there: the game speaks it from now on. Its code.
  static inline Event<std::string> OnLanguageReadyEvent;
  /// The name of the voice pack that has just become the current one.
  static inline Event<std::string> OnDownloadAssetBundle;
  /// Zorbi's room has been asked for, and whether it came.
  static inline bool IsZorbiRoomRevampBundleDownloadRequest = false;
  static inline Event<bool> OnZorbiRoomRevampBundleDownload;

  // The same of the packs with a mode in them
  static inline bool IsCarRacingModeBundleDownloadRequest = false, IsBingoModeBundleDownloadRequest = false,
                     IsMultiplicationPuzzleModeBundleDownloadRequest = false,
                     IsTileCrashModeBundleDownloadRequest = false,
                     IsMemoryMatchCardsModeBundleDownloadRequest = false,
                     IsMultiplicationMatchModeBundleDownloadRequest = false;
  static inline Event<bool> OnCarRacingModeBundleDownload, OnBingoModeBundleDownload,
      OnMultiplicationPuzzleModeBundleDownload, OnTileCrashModeBundleDownload,
      OnMemoryMatchCardsModeBundleDownload, OnMultiplicationMatchModeBundleDownload;
  struct ModeBundle {
    std::string_view mode;
    /// It is on its way.
    bool& isRequested;
    Event<bool>& onDownload;
    std::string name() const { return std::string(modeNamed(mode).pack); }
  };
  static std::span<const ModeBundle> modeBundles();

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
  /// The voice pack that speaks a language; the English one for those that aren't known.
  static std::string voicesOf(std::string_view code);
  /// Are they on the device?
  bool hasVoices(const std::string& assetName) const;
  /// Brings a mode to the device and into memory; the caller runs it here.
  Sequence LoadModeBundle(ModeBundle bundle);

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
