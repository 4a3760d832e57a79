/*
 * Fetches asset packs while the game runs, registers the bundles in them and tells listeners when
 * they are here. There are two ways. One request at a time is in hand, driven by `onFrame` through
 * the states in `infoStatus`, with its progress and errors in shared fields; `fetch` waits for it.
 * Other requests stand on their own in `arriving_` and go through `retrieve`, as those for modes
 * and play areas do. Both ways end in `registerBundle`, and `registered` is the test for whether a
 * bundle can be used.
 */
#include "content/AssetDeliveryGoogleController.h"

#include <cmath>

#include "content/InternetConnectionController.h"
#include "core/language/CurrentLanguage.h"
#include "core/screens/PackedScreens.h"
#include "core/screens/StackManager.h"
#include "core/storage/FreeSpace.h"
#include "engine/object/Log.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"
#include "engine/time/DelayedCalls.h"

using namespace engine;
using enum AssetPackInfoStatus;

void AssetDeliveryGoogleController::onCreate() {
  takeInstance(*this);
  // The start of the game has made it, unless that was left out.
  const char* registry = "GameAssetManager";
  const Ref<Object> made = world().find(registry);
  // An existing registry is taken over, so the bundles already in it stay known.
  gameAssetManager = made ? made->get<GameAssetManager>() : Object::make(registry)->add<GameAssetManager>();
  objLanguagesBundleNames = LanguagesBundleNames::read();
  objSoundsDetails = SoundsDetails::read();
  // The method is named by a text, so the two have to be changed together.
  once(*this, "LoadSpeechBundleWithDelay", 2);
}

std::shared_ptr<const Bundle> AssetDeliveryGoogleController::registered(std::string_view name) const {
  return gameAssetManager ? gameAssetManager->GetAssetBundleForName(std::string(name)) : nullptr;
}

void AssetDeliveryGoogleController::registerBundle(const std::shared_ptr<const Bundle>& bundle) {
  // A second registration under the same name does nothing, so listeners for worksheets aren't
  // told twice about one bundle.
  if (!bundle || !gameAssetManager || registered(bundle->name())) return;
  gameAssetManager->AddAssetBundle(bundle->name(), bundle);
  if (bundle->name().starts_with("worksheet_")) OnWorksheetBundleDownload.raise(bundle->name());
}

void AssetDeliveryGoogleController::explain(PackError reason) {
  const char* popup = "PackDamaged";
  // `Unwanted` stands for a download that was refused by the one who was asked; there is nothing
  // to explain to them.
  if (reason == PackError::None || reason == PackError::Unwanted) return;
  if (reason == PackError::NetworkUnavailable) popup = "NoInternetConnectionErrorPopup";
  if (reason == PackError::NoStorage) popup = "NewCCSpaceError";
  if (reason == PackError::TooLarge) popup = "PackTooLarge";
  if (reason == PackError::TooNew) popup = "PackTooNew";
  // A child who plays by now hasn't asked for anything.
  const std::string top = StackManager::Instance()->GetPeekScreenName();
  // The same popup isn't put on top of itself.
  if (top != popup && top != "GamePlay") StackManager::Instance()->SpawnUIScreen(popup);
}

// The request in hand

void AssetDeliveryGoogleController::SetAssetPackForDownload(const std::string& assetPackName,
                                                            bool isSingleAssetBundlePack) {
  // The component of an unfinished request is used again for the new pack. Whoever waited for the
  // old one notices through `isInHand`.
  if (!gameAssetPack) gameAssetPack = object().add<GameAssetPack>();
  // What the last request left is cleared before the first step below; an old error would
  // otherwise end the new request at once.
  infoStatus = PACKSTATUS_PENDING;
  downloadingProgress = 0;
  AssetDeliveryError = waitingOnPermissionResult = false;
  reason_ = PackError::None;
  gameAssetPack->InitializeAssetPack(lowerCase(assetPackName), isSingleAssetBundlePack);
  // Takes the first step now instead of in the next frame.
  SetAssetDownloadStatus();
}

void AssetDeliveryGoogleController::onFrame() {
  // `AssetDeliveryError` follows the state here, so it may be seen a frame later than the error
  // itself. `fetch` waits for this flag, and `reason_` is set by then.
  if (infoStatus == PACKSTATUS_ERROR)
    AssetDeliveryError = true;
  else if (gameAssetPack && infoStatus != PACKSTATUS_READY)
    SetAssetDownloadStatus();
}

// One step for each call. The usual path is pending, needs download, downloading, ready; a wait
// for Wi-Fi leads through needs permission and back to downloading, and a failure ends in the
// error state, from which only a new request leads out.
void AssetDeliveryGoogleController::SetAssetDownloadStatus() {
  if (infoStatus == PACKSTATUS_NEEDS_PERMISSION) return UpdatePermission();
  if (infoStatus == PACKSTATUS_PENDING) return UpdatePending();
  if (infoStatus == PACKSTATUS_NEEDS_DOWNLOAD) return StartDownload();
  if (gameAssetPack->IsDownloadActive()) return UpdateDownloading();
  infoStatus = PACKSTATUS_READY;
  // The field is emptied before the component is destroyed, so `isInHand` and `isIdle` don't meet
  // a dying object.
  destroy(*std::exchange(gameAssetPack, nullptr));
}

/// Also one who was refused mobile data goes on when there is a better network.
void AssetDeliveryGoogleController::UpdatePermission() {
  // The question is still on the screen.
  if (gameAssetPack->IsCellularConfirmationActive()) return;
  waitingOnPermissionResult = false;
  // The question is closed but the pack still waits: mobile data was refused. The state stays as
  // it is, which is what `isRefused` looks for, and later frames check again whether the download
  // has moved on.
  if (gameAssetPack->GetStatus() == PackStatus::WaitingForWifi) return;
  downloadingProgress = 0;
  infoStatus = PACKSTATUS_DOWNLOADING;
}

void AssetDeliveryGoogleController::UpdatePending() {
  // The size comes later than the request; until it is valid, the state stays pending and the next
  // frame asks again.
  if (!gameAssetPack->IsAssetPackSizeValid()) return;
  // Shifting by 20 bits turns bytes into whole megabytes: 52,428,800 becomes 50.
  log::trace("Download ", gameAssetPack->AssetPackSize() >> 20, " MB");
  infoStatus = PACKSTATUS_NEEDS_DOWNLOAD;
}

void AssetDeliveryGoogleController::StartDownload() {
  infoStatus = PACKSTATUS_DOWNLOADING;
  gameAssetPack->StartDownload();
}

void AssetDeliveryGoogleController::UpdateDownloading() {
  switch (gameAssetPack->GetStatus()) {
    case PackStatus::Retrieving:
      // A share of 0.256 is shown as 26.
      downloadingProgress = static_cast<int>(std::nearbyint(gameAssetPack->GetDownloadProgress() * 100));
      break;
    case PackStatus::Loading:
      // Everything has been received; what remains is opening it.
      downloadingProgress = 100;
      break;
    case PackStatus::Available:
    case PackStatus::Loaded:
      // The state isn't changed here on success. `SetAssetDownloadStatus` makes it ready once the
      // pack no longer reports an active download.
      finishDownload();
      break;
    case PackStatus::Failed:
      SetupError(gameAssetPack->GetError());
      break;
    case PackStatus::WaitingForWifi:
      // From the next frame on, `UpdatePermission` has the say. The flag keeps the time while the
      // question is open apart from a refusal.
      infoStatus = PACKSTATUS_NEEDS_PERMISSION;
      waitingOnPermissionResult = true;
      gameAssetPack->RequestCellularDataDownload();
      break;
    // Nothing to do but look again in the next frame.
    case PackStatus::Pending:
    case PackStatus::RequiresConfirmation:
      break;
  }
}

void AssetDeliveryGoogleController::finishDownload() {
  downloadingProgress = 100;
  // When this succeeds, there is no single bundle to register.
  if (gameAssetPack->FinishPackDownload()) return;
  if (const std::shared_ptr<const Bundle> bundle = gameAssetPack->FinishBundleDownload())
    registerBundle(bundle);
  else
    SetupError(PackError::Damaged);
}

void AssetDeliveryGoogleController::SetupError(PackError reason) {
  log::trace("Error : ", engine::print(reason));
  SetupErrorFromQuery(reason);
}

void AssetDeliveryGoogleController::SetupErrorFromQuery(PackError reason) {
  // Kept for `fetch`, which hands it to its caller as the result.
  reason_ = reason;
  if (isFirstLaunchDetection) isErrorWhileDownloadDetectedLang = true;
  infoStatus = PACKSTATUS_ERROR;
}

bool AssetDeliveryGoogleController::isInHand(const std::string& assetPackName) const {
  return gameAssetPack && gameAssetPack->AssetPackName() == assetPackName;
}

bool AssetDeliveryGoogleController::isRefused() const {
  // The state alone isn't enough: it is the same while the question is open.
  return infoStatus == PACKSTATUS_NEEDS_PERMISSION && !waitingOnPermissionResult;
}

bool AssetDeliveryGoogleController::isIdle() const {
  // A refused request counts as idle, so it doesn't hold up those who wait for their turn in
  // `fetchInBackground`.
  return !gameAssetPack || infoStatus == PACKSTATUS_READY || infoStatus == PACKSTATUS_ERROR || isRefused();
}

// Takes the request in hand for itself at once, even from another pack; use `fetchInBackground` to
// wait for a turn. The result is `None` if the bundle is registered at the end.
Sequence AssetDeliveryGoogleController::fetch(std::string assetPackName, Result result) {
  *result = PackError::None;
  if (registered(assetPackName)) co_return;
  SetAssetPackForDownload(assetPackName, true);
  // Four ways to end: the bundle came, the request in hand is no longer for this pack, it failed,
  // or mobile data was refused. The name is captured by reference, which holds because it lives in
  // this sequence until the wait is over.
  const auto isOver = [this, &assetPackName] {
    return registered(assetPackName) || !isInHand(assetPackName) || AssetDeliveryError || isRefused();
  };
  co_await until(isOver);
  if (registered(assetPackName)) co_return;
  // If pack A was in hand and somebody asked for B, the one who waits for A goes on with a request
  // of its own instead of giving up.
  if (!isInHand(assetPackName))
    co_await retrieve(assetPackName, result);
  else
    *result = AssetDeliveryError ? reason_ : PackError::Unwanted;
}

Sequence AssetDeliveryGoogleController::fetchInBackground(std::string assetPackName, Result result) {
  while (!isIdle()) co_await nextFrame();
  // The line was idle in this very frame, so no running request is pushed aside here.
  co_await fetch(assetPackName, result);
}

// Requests on their own

Sequence AssetDeliveryGoogleController::LoadAssetBundleCoroutine(Packs::Request bundleRequest, std::string,
                                                                 Action<Packs::Request, bool> callback) {
  // The answer may come after this sequence has ended, so the flag is shared with the callback and
  // not a plain local variable.
  const auto isRefused = std::make_shared<bool>(false);
  // The pack may wait for Wi-Fi over many frames, but the question is put once.
  bool hasAsked = false;
  while (!bundleRequest->done() && !*isRefused) {
    if (bundleRequest->status() == PackStatus::WaitingForWifi && !std::exchange(hasAsked, true))
      packs().askForMobileData(bind([isRefused](PackError error, MobileData answer) {
        *isRefused = error != PackError::None || answer != MobileData::Accepted;
      }));
    co_await nextFrame();
  }
  // Called after a refusal as well, with false, so the receiver hears of every outcome.
  callback(bundleRequest, bundleRequest->done() && bundleRequest->error() == PackError::None);
}

Sequence AssetDeliveryGoogleController::retrieve(std::string name, Result result) {
  // A request that isn't done at this point was refused on the way, and is told as `Unwanted`.
  const Action<Packs::Request, bool> take = bind([this, result](const Packs::Request& request, bool isHere) {
    *result = request->done() ? request->error() : PackError::Unwanted;
    if (isHere) registerBundle(request->bundle());
  });
  // While the entry is here, `progressOf` can report on it.
  arriving_[name] = packs().retrieveBundle(name);
  co_await LoadAssetBundleCoroutine(arriving_[name], name, take);
  // The bundle has been registered by now if it came, so the progress goes on to 1 and doesn't
  // fall back to 0 in between.
  arriving_.erase(name);
}

// Modes and play areas

std::span<const AssetDeliveryGoogleController::OnDemandBundle> AssetDeliveryGoogleController::modeBundles() {
  struct State {
    PerGame<bool> isRequested = false;
    Event<bool> onDownload;
  };
  // A map doesn't move its elements when others are added, so references to a flag or an event in
  // it stay valid. A vector that grows wouldn't promise that.
  static std::map<std::string_view, State> states;
  // Built at the first call and then kept, so the pointers that `bundleOf` gives out stay valid.
  static const std::vector<OnDemandBundle> all = [] {
    std::vector<OnDemandBundle> found;
    for (const Mode& mode : allModes()) {
      // Such a mode needs no download, and `bundleOf` gives null for it.
      if (mode.pack.empty()) continue;
      auto& [isRequested, onDownload] = states[mode.name];
      found.push_back({mode.pack, isRequested, onDownload, mode.arrivedKey(), mode.name});
    }
    return found;
  }();
  return all;
}

const AssetDeliveryGoogleController::OnDemandBundle* AssetDeliveryGoogleController::bundleOf(
    std::string_view mode) {
  const auto all = modeBundles();
  const auto found =
      std::find_if(all.begin(), all.end(), [&](const OnDemandBundle& bundle) { return bundle.mode == mode; });
  return found == all.end() ? nullptr : &*found;
}

const AssetDeliveryGoogleController::OnDemandBundle& AssetDeliveryGoogleController::zorbiRoom() {
  static const OnDemandBundle room{ZorbiRoomRevampBundle, IsZorbiRoomRevampBundleDownloadRequest,
                                   OnZorbiRoomRevampBundleDownload, "isNewZorbiRoomAvilable"};
  return room;
}

const AssetDeliveryGoogleController::OnDemandBundle& AssetDeliveryGoogleController::zorbiGarden() {
  static const OnDemandBundle garden{ZorbiGardenBundle, ISZorbiGardenBundleRequestSend,
                                     OnZorbiGardenBundleDownload, "IsZorbigardenDownloaded"};
  return garden;
}

float AssetDeliveryGoogleController::progressOf(const OnDemandBundle& bundle) const {
  if (registered(bundle.pack)) return 1;
  const auto found = arriving_.find(bundle.pack);
  // 0 stands both for a pack that nobody has asked for and for one that has just begun.
  return found == arriving_.end() ? 0 : found->second->progress();
}

Sequence AssetDeliveryGoogleController::LoadOnDemandBundle(OnDemandBundle bundle, bool isAwaited) {
  const auto result = std::make_shared<PackError>(PackError::None);
  // The screen on top is remembered now, to be compared when the download is over.
  const std::string name = bundle.name(), askedFrom = StackManager::Instance()->GetPeekScreenName();
  bundle.isRequested = true;
  if (!registered(name)) co_await retrieve(name, result);
  const bool isGarden = name == ZorbiGardenBundle;
  if (!isGarden) co_await seconds(0.5);
  // Taken back before the listeners are told, so that one of them can ask again after a failure.
  bundle.isRequested = false;
  const bool isHere = registered(name) != nullptr;
  // The lists of modes and rooms remember the others.
  if (isGarden && isHere) preferences().set(bundle.arrived, 1);
  // Raised after a failure too, with false, so that whoever shows progress can stop.
  bundle.onDownload.raise(isHere);
  // Who plays something else by now isn't disturbed.
  if (isAwaited && StackManager::Instance()->GetPeekScreenName() == askedFrom) explain(*result);
}

void AssetDeliveryGoogleController::bring(const OnDemandBundle& wanted) {
  // It may be on the device and only not opened yet.
  const bool isHere = packs().isDownloaded(wanted.name());
  // A pack that is on the device needs no network, so it passes as online.
  const bool isOnline = isHere || InternetConnectionController::Instance()->IsInternetAvailable();
  // Free space matters only for a pack that still has to be downloaded. Offline, a pack that is
  // here is opened, while for one that isn't, the popup about the connection comes.
  if (!isOnline || (!isHere && FreeSpace::ISRunningLowMemory(FreeSpace::storageReuiredCarRacingMode))) {
    wanted.isRequested = false;
    StackManager::Instance()->SpawnUIScreen(isOnline ? "NewCCSpaceError" : "NoInternetConnectionErrorPopup");
  } else if (!wanted.isRequested) {
    // A request that is already running isn't started again; a second tap changes nothing.
    start(LoadOnDemandBundle(wanted, true));
  }
}

// Throws away a bundle that lists its main template but can't load it, so that it can be fetched
// anew.
void AssetDeliveryGoogleController::dropDamaged(const OnDemandBundle& bundle) {
  const std::shared_ptr<const Bundle> here = registered(bundle.pack);
  // The mode's template is the starting point; if the pack belongs to a packed screen, that
  // screen's pattern takes its place.
  std::string_view pattern = modeNamed(bundle.mode).packTemplate;
  for (const PackedScreen& screen : packedScreens)
    if (screen.pack == bundle.pack) pattern = screen.pattern;
  // Goes on only if the bundle is registered, names the template, and loading it gives nothing. A
  // bundle without such a template proves no damage and is kept.
  if (!here || !here->has("template", pattern) || here->load<Template>(pattern)) return;
  // Both have to go: while it was registered, `registered` would still report it as here, and the
  // stored pack would bring back the same content.
  gameAssetManager->AssetBundles().erase(bundle.name());
  packs().discard(bundle.name());
}

// The parents' pages

void AssetDeliveryGoogleController::LoadSpeechBundleWithDelay() {
  // Only where the bundle has arrived before, as `LoadSpeechBundle` notes below; others get it
  // when they ask for it.
  if (preferences().number("IsSpeechBundleDownloaded", 0) == 1) start(LoadSpeechBundle());
}

Sequence AssetDeliveryGoogleController::LoadSpeechBundle() {
  const std::string speech(SpeechFounderAssetName);
  // The exchange tests and sets the flag in one go: a second call ends here while the first still
  // waits. For a registered bundle the flag isn't touched.
  if (registered(speech) || std::exchange(isSpeechAwaited_, true)) co_return;
  const auto result = std::make_shared<PackError>(PackError::None);
  co_await fetchInBackground(speech, result);
  // Cleared whatever the outcome, or a failed attempt would block later ones.
  isSpeechAwaited_ = false;
  if (registered(speech)) {
    preferences().set("IsSpeechBundleDownloaded", 1);
    OnDownloadSpeechAssetBundle.raise(speech);
    // Follows the speech instead of running beside it, as both use the one line for requests.
    start(LoadBannerBundle());
    co_return;
  }
  // The empty text tells listeners that nothing came.
  OnDownloadSpeechAssetBundle.raise("");
  const std::string top = StackManager::Instance()->GetPeekScreenName();
  // The message appears only on the pages where the speech is of use, and only while the device is
  // offline.
  if ((top == "Setting_Panel" || top == "AboutUs_Popup") && !device::isOnline()) explain(*result);
}

bool AssetDeliveryGoogleController::IsSpeechBundleDownloaded() {
  const bool isHere = registered(SpeechFounderAssetName) != nullptr;
  // Asking also sets the download going. The answer is still false then; the arrival is told by
  // `OnDownloadSpeechAssetBundle`.
  if (!isHere && device::isOnline()) start(LoadSpeechBundle());
  return isHere;
}

Asset<AudioClip> AssetDeliveryGoogleController::GetAssetBundleSoundForSpeech(
    const std::string& SoundName) const {
  const std::shared_ptr<const Bundle> speech = registered(SpeechFounderAssetName);
  // Null when the speech hasn't been registered, so callers have to check.
  return speech ? speech->load<AudioClip>(SoundName) : nullptr;
}

Sequence AssetDeliveryGoogleController::LoadBannerBundle() {
  const std::string banner(defaultsMoreAppsBannerName);
  // A development build may carry the banners with it. If it has none, nothing is registered and
  // the line below fetches them.
  if (!registered(banner) && device::isDevelopmentBuild()) registerBundle(packs().installedBundle(banner));
  // Nobody reads the reason for a failure, so the result is a throwaway; listeners learn just
  // whether the banners are here.
  if (!registered(banner)) co_await fetchInBackground(banner, std::make_shared<PackError>(PackError::None));
  OnBannerBundleDownloadStatus.raise(registered(banner) != nullptr);
}

Asset<Picture> AssetDeliveryGoogleController::GetAssetBundleImageForBanner(
    const std::string& BannerName) const {
  const std::shared_ptr<const Bundle> banners = registered(defaultsMoreAppsBannerName);
  // Pictures are looked up by lower-case names.
  return banners ? banners->load<Picture>(lowerCase(BannerName)) : nullptr;
}

// The start

Sequence AssetDeliveryGoogleController::LoadSoundBundle() {
  // Asked for before the first wait and used near the end by `goOnWithFirstLanguage`.
  const std::string firstLanguage = FirstLaunchDownloadingBundle();
  co_await seconds(0.5);
  findLanguagePatch();
  once(*this, "LoadPatchSoundBundle", 5);
  // Voices that are already wanted by now go first, and the usual choice at the start is skipped.
  if (wantedVoices_.empty()) {
    const bool isEnglishForced = preferences().number("isForceChangeToEnglishForMergeAsset", 0) == 1;
    // The wish holds for one start: it is read, then cleared, before it is acted on.
    preferences().set("isForceChangeToEnglishForMergeAsset", 0);
    // A change that the end of the program cut off is off.
    giveUpLanguage();
    if (isEnglishForced)
      start(LoadEnglishSound_En());
    else
      CacheOrDownloadSoundAssetsCall(voicesOf(CurrentLanguage::code()), "");
  }
  co_await seconds(2.5);
  goOnWithFirstLanguage(firstLanguage);
  // Play areas and modes come last, each in a sequence of its own, so one that waits doesn't hold
  // up the others.
  for (const OnDemandBundle* area : {&zorbiRoom(), &zorbiGarden()}) start(loadAtStart(*area));
  for (const OnDemandBundle& bundle : modeBundles()) start(loadAtStart(bundle));
}

/// What is on the device comes at once; for others, the size is told once it is known what there is to fetch.
Sequence AssetDeliveryGoogleController::loadAtStart(OnDemandBundle bundle) {
  const auto isKnown = std::make_shared<bool>(false);
  // The size itself isn't used. That an answer came, even an error, is the sign that the state of
  // the pack can be asked for.
  packs().downloadSize(bundle.pack, bind([isKnown](PackError, std::int64_t) { *isKnown = true; }));
  // The line belongs to the voices that somebody waits for.
  while (!*isKnown || !(packs().isDownloaded(bundle.pack) || isIdle())) co_await nextFrame();
  // Checked after the wait, because in the meantime somebody may have asked for the pack through
  // `bring`. Nobody waits for this load, so a failure shows no popup.
  if (isWorthLoading(bundle)) co_await LoadOnDemandBundle(bundle);
}

bool AssetDeliveryGoogleController::isWorthLoading(const OnDemandBundle& bundle) {
  // A running request or a pack that isn't offered ends the matter, whatever the conditions below
  // say.
  if (bundle.isRequested || !packs().isOffered(bundle.pack)) return false;
  // One of three is enough: the pack is on the device, it has arrived once before, or there is
  // both a network and room for it. A new pack on a device that is offline is therefore left
  // alone, while one noted as arrived is asked for again.
  return packs().isDownloaded(bundle.pack) || preferences().number(bundle.arrived, 0) == 1 ||
         (device::isOnline() && !FreeSpace::ISRunningLowMemory(FreeSpace::storageReuiredCarRacingMode));
}
