#pragma once

#include <span>

#include "content/GameAssetPack.h"
#include "content/VoiceMaps.h"
#include "core/LiveInstance.h"
#include "core/Modes.h"
#include "core/startup/GameAssetManager.h"
#include "engine/audio/AudioClip.h"
#include "engine/render/Picture.h"

/// How far the request in hand is.
enum class AssetPackInfoStatus {
  PACKSTATUS_PENDING,
  PACKSTATUS_NEEDS_DOWNLOAD,
  /// Somebody has to say whether mobile data may be used, or has said no.
  PACKSTATUS_NEEDS_PERMISSION,
  PACKSTATUS_DOWNLOADING,
  PACKSTATUS_READY,
  PACKSTATUS_ERROR
};

/// Fetches content that isn't installed with the game: voices, modes, Zorbi's room and garden, and what the
/// parents' pages show. Voices and other packs that somebody waits for go one at a time through the request
/// in hand, whose progress can be shown; a newer one takes its place, and the older pack arrives beside it.
/// Modes and play areas come on their own.
class AssetDeliveryGoogleController : public Component, public LiveInstance<AssetDeliveryGoogleController> {
 public:
  static inline PerGame<bool> isFirstLaunchDetection = false, isErrorWhileDownloadDetectedLang = false;
  /// The grown-up didn't want to wait for the voices; the no-internet popup has been shown meanwhile.
  static inline PerGame<bool> isLanguageDownloadSkiped = false, IsNoInternetPopupCalled = false;
  /// The code of the language chosen at the first start, as the list of languages spells it; "N/A" without
  /// one.
  static std::string FirstLaunchDownloadingBundle();
  /// It has been taken, or isn't wanted: nothing more is done about it.
  static void forgetFirstLanguage();

  static constexpr std::string_view englishsound_en = "englishsound_en",
                                    SpeechFounderAssetName = "speechfounder",
                                    defaultsMoreAppsBannerName = "moreappsbanner",
                                    ZorbiRoomRevampBundle = "zorbiroomrewamp",
                                    ZorbiGardenBundle = "zorbigarden";

  static inline LanguagesBundleNames objLanguagesBundleNames;
  static inline PerGame<std::optional<SoundsDetails>> objSoundsDetails;
  /// The voices of the current language.
  static inline PerGame<std::shared_ptr<const engine::Bundle>> Current_SoundsBundle;

  /// The voices of a language are there: the game speaks it from now on. Its code.
  static inline Event<std::string> OnLanguageReadyEvent;
  /// The name of the voice pack that has just become the current one.
  static inline Event<std::string> OnDownloadAssetBundle;
  /// The founder's speech: the pack's name, or the empty text when it didn't come.
  static inline Event<std::string> OnDownloadSpeechAssetBundle;
  static inline Event<bool> OnBannerBundleDownloadStatus;
  /// A worksheet's pack has arrived; its name.
  static inline Event<std::string> OnWorksheetBundleDownload;

  // Packs that are there for good once they have come: each has been asked for, and whether it is here.
  static inline PerGame<bool> IsZorbiRoomRevampBundleDownloadRequest = false,
                              ISZorbiGardenBundleRequestSend = false;
  static inline Event<bool> OnZorbiRoomRevampBundleDownload, OnZorbiGardenBundleDownload;
  struct OnDemandBundle {
    std::string_view pack;
    /// It is on its way.
    PerGame<bool>& isRequested;
    Event<bool>& onDownload;
    /// The preference that is 1 once it has been on the device.
    std::string arrived;
    /// Empty for a play area.
    std::string_view mode = {};
    std::string name() const { return std::string(pack); }
  };
  static std::span<const OnDemandBundle> modeBundles();
  /// None for a mode that comes with the game.
  static const OnDemandBundle* bundleOf(std::string_view mode);
  static const OnDemandBundle& zorbiRoom();
  static const OnDemandBundle& zorbiGarden();

  Ref<GameAssetManager> gameAssetManager;
  /// Lies over the screen while somebody waits for voices.
  Ref<Object> loading;

  // The request in hand
  Ref<GameAssetPack> gameAssetPack;
  AssetPackInfoStatus infoStatus = AssetPackInfoStatus::PACKSTATUS_PENDING;
  /// In percent.
  int downloadingProgress = 0;
  bool waitingOnPermissionResult = false;
  /// Whoever waits for its pack can stop.
  bool AssetDeliveryError = false;
  void SetAssetPackForDownload(const std::string& assetPackName, bool isSingleAssetBundlePack);
  void SetupErrorFromQuery(engine::PackError reason);

  /// Brings a pack into the registry through the request in hand; the caller runs it here. How it ended
  /// stands in `result`.
  using Result = std::shared_ptr<engine::PackError>;
  Sequence fetch(std::string assetPackName, Result result);
  /// The same once nobody waits for anything else.
  Sequence fetchInBackground(std::string assetPackName, Result result);
  /// Follows a request to its end, and asks for mobile data on the way.
  Sequence LoadAssetBundleCoroutine(engine::Packs::Request bundleRequest, std::string assetBundleName,
                                    engine::Action<engine::Packs::Request, bool> callback);
  /// Once; a name that is there already keeps its bundle.
  void registerBundle(const std::shared_ptr<const engine::Bundle>& bundle);
  /// Tells a grown-up why a pack didn't come.
  static void explain(engine::PackError reason);

  // Voices

  /// The game speaks another language as soon as its voices are there: texts and voices change together, or
  /// nothing changes.
  void changeLanguage(const std::string& code);
  /// Voices that still arrive are kept for another time.
  void giveUpLanguage();
  /// Makes a voice pack the current one, and "SelectedLanguageForDownload" the game's language if the pack
  /// speaks it. The pack asked for last wins.
  void CacheOrDownloadSoundAssetsCall(const std::string& assetName, const std::string& countryCode);
  /// Voices that nobody has chosen meanwhile are only kept; those of the first start are offered later.
  Sequence DownloadOrLoadSoundBundle(std::string assetName);
  Sequence LoadEnglishSound_En();
  /// The voice pack that speaks a language; the English one for those that aren't known.
  static std::string voicesOf(std::string_view code);
  /// Are they on the device?
  bool hasVoices(const std::string& assetName) const;
  /// Where the device remembers that the menu is to offer these voices: their name, or nothing once that is
  /// settled.
  static std::string offerOf(const std::string& assetName) { return "showPopupinmainmenu_" + assetName; }

  // Modes and play areas; the caller runs them here

  /// A grown-up who asked for it is told why it didn't come.
  Sequence LoadOnDemandBundle(OnDemandBundle bundle, bool isAwaited = false);
  /// The child taps what isn't on the device yet: it is fetched, unless there is no connection or no room.
  void bring(const OnDemandBundle& wanted);
  /// A pack that came to harm since it was opened counts as missing, before a child stands on an empty
  /// meadow.
  void dropDamaged(const OnDemandBundle& bundle);
  /// How much of one that is on its way has come, 0 to 1.
  float progressOf(const OnDemandBundle& bundle) const;
  Sequence LoadZorbiRoomRevampBundle() { return LoadOnDemandBundle(zorbiRoom()); }
  Sequence LoadZorbiGardenBundle() { return LoadOnDemandBundle(zorbiGarden()); }

  // The parents' pages

  Sequence LoadSpeechBundle();
  /// When it isn't there, it is asked for.
  bool IsSpeechBundleDownloaded();
  Asset<engine::AudioClip> GetAssetBundleSoundForSpeech(const std::string& SoundName) const;
  Sequence LoadBannerBundle();
  Asset<engine::Picture> GetAssetBundleImageForBanner(const std::string& BannerName) const;

  // Called by name
  void LoadSpeechBundleWithDelay();
  void LoadPatchSoundBundle();

 protected:
  void onCreate() override;
  void onActive() override { start(LoadSoundBundle()); }
  void onFrame() override;

 private:
  std::shared_ptr<const engine::Bundle> registered(std::string_view name) const;

  // The request in hand
  void SetAssetDownloadStatus();
  void UpdatePermission();
  void UpdatePending();
  void StartDownload();
  void UpdateDownloading();
  void finishDownload();
  void SetupError(engine::PackError reason);
  bool isInHand(const std::string& assetPackName) const;
  bool isRefused() const;
  bool isIdle() const;
  Sequence retrieve(std::string name, Result result);

  // The start
  Sequence LoadSoundBundle();
  void findLanguagePatch();
  void goOnWithFirstLanguage(const std::string& code);
  Sequence loadAtStart(OnDemandBundle bundle);
  static bool isWorthLoading(const OnDemandBundle& bundle);
  Sequence patchVoices(std::string assetName);

  // Voices
  void speak(const std::string& assetName, std::shared_ptr<const engine::Bundle> voices);
  void fail(engine::PackError reason);
  Sequence findVoicesLater();
  void endWaiting();

  /// Why the request in hand failed.
  engine::PackError reason_ = engine::PackError::None;
  /// Requests beside it, by the name of their pack.
  std::map<std::string, engine::Packs::Request, std::less<>> arriving_;
  /// The pack that is to become the current one.
  std::string wantedVoices_;
  bool isSpeechAwaited_ = false;
};
