// The voices of the languages: how a pack of them becomes the current one.
#include "content/AssetDeliveryGoogleController.h"
#include "core/language/CurrentLanguage.h"
#include "core/screens/StackManager.h"
#include "engine/object/Log.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"

using namespace engine;

// Languages without a pack of their own share the English one, so two codes can give the same
// name.
std::string AssetDeliveryGoogleController::voicesOf(std::string_view code) {
  const std::string pack = objLanguagesBundleNames.packOf(code);
  return pack.empty() ? std::string(englishsound_en) : pack;
}

// The stored text is put in upper case first, because callers compare the code exactly: a stored
// "zhsi" comes back as "ZHsi", and an empty preference as "N/A".
std::string AssetDeliveryGoogleController::FirstLaunchDownloadingBundle() {
  const std::string code = upperCase(preferences().text("FirstLaunchDownloadingBundle"));
  if (code == "ZHSI") return "ZHsi";
  if (code == "ZHTR") return "ZHtr";
  return code.empty() ? "N/A" : code;
}

bool AssetDeliveryGoogleController::hasVoices(const std::string& assetName) const {
  return registered(assetName) || packs().isDownloaded(assetName);
}

// With neither voices nor a connection it returns before any preference is written, so the present
// language stays whole.
void AssetDeliveryGoogleController::changeLanguage(const std::string& code) {
  const std::string pack = voicesOf(code);
  const Ref<StackManager> screens = StackManager::Instance();
  if (!hasVoices(pack)) {
    if (!device::isOnline()) return explain(PackError::NetworkUnavailable);
    preferences().set("LocaleCodeDownloading", code);
    downloadingProgress = 0;
    if (!loading) loading = screens->SpawnUIScreen("DownloadingLanguage");
  }
  // Whoever takes another language than at the first start doesn't want that one offered any more.
  if (code != FirstLaunchDownloadingBundle()) forgetFirstLanguage();
  // Has to be stored before the next call: a registered pack reaches speak() at once, and speak()
  // reads the language from here.
  preferences().set("SelectedLanguageForDownload", code);
  CacheOrDownloadSoundAssetsCall(pack, code);
}

// The download itself isn't stopped. With the wanted name empty, DownloadOrLoadSoundBundle() no
// longer matches it when the pack arrives, and so doesn't make it current.
void AssetDeliveryGoogleController::giveUpLanguage() {
  wantedVoices_.clear();
  preferences().set("SelectedLanguageForDownload", CurrentLanguage::code());
}

void AssetDeliveryGoogleController::CacheOrDownloadSoundAssetsCall(const std::string& assetName,
                                                                   const std::string& countryCode) {
  log::trace("voices: ", assetName, " ", countryCode);
  IsNoInternetPopupCalled = false;
  preferences().set("DownloadingProgress", "Bundle");
  wantedVoices_ = assetName;
  if (const std::shared_ptr<const Bundle> voices = registered(assetName))
    speak(assetName, voices);
  else
    start(DownloadOrLoadSoundBundle(assetName));
}

// The name is taken by value, since the coroutine goes on after its caller has returned.
Sequence AssetDeliveryGoogleController::DownloadOrLoadSoundBundle(std::string assetName) {
  const auto result = std::make_shared<PackError>(PackError::None);
  co_await fetch(assetName, result);
  const std::shared_ptr<const Bundle> voices = registered(assetName);
  // The wish may have changed during the wait. If pack A was asked for and then B, A finds B here
  // and isn't spoken; a failure of A is then not reported either.
  if (wantedVoices_ == assetName) {
    if (voices)
      speak(assetName, voices);
    else
      fail(*result);
  } else if (voices && isLanguageDownloadSkiped && assetName == voicesOf(FirstLaunchDownloadingBundle())) {
    // Leaves the offer for the menu; clearing the flag afterwards makes it happen once for each
    // skip.
    preferences().set(offerOf(assetName), assetName);
    isLanguageDownloadSkiped = false;
  }
}

Sequence AssetDeliveryGoogleController::LoadEnglishSound_En() {
  const std::string english(englishsound_en);
  wantedVoices_ = english;
  preferences().set("SelectedLanguageForDownload", "EN");
  if (!registered(english)) co_await retrieve(english, std::make_shared<PackError>(PackError::None));
  // Another choice, or giving up, during the wait takes precedence over English.
  if (wantedVoices_ != english) co_return;
  if (const std::shared_ptr<const Bundle> voices = registered(english))
    speak(english, voices);
  else
    OnLanguageReadyEvent.raise("EN");
}

void AssetDeliveryGoogleController::speak(const std::string& assetName,
                                          std::shared_ptr<const Bundle> voices) {
  // Cleared before the events are raised, so that a listener asking for another pack doesn't have
  // its wish wiped out.
  wantedVoices_.clear();
  Current_SoundsBundle = std::move(voices);
  Preferences& stored = preferences();
  stored.set("OtherLanguageIs", assetName);
  stored.set("IsMergeLangBundlePatchCompleted", "1");
  const std::string code = stored.text("SelectedLanguageForDownload");
  // A pack can also come without a choice of language, as from patchVoices(). If the selected code
  // belongs to another pack, only the voices change and no language is announced.
  if (!code.empty() && voicesOf(code) == assetName) {
    stored.set("GameLanguageAfterDownload", code);
    if (code == FirstLaunchDownloadingBundle()) forgetFirstLanguage();
    OnLanguageReadyEvent.raise(code);
  }
  endWaiting();
  OnDownloadAssetBundle.raise(assetName);
}

void AssetDeliveryGoogleController::fail(PackError reason) {
  log::warning("no voices from ", wantedVoices_, ": ", engine::print(reason));
  // Read now, because endWaiting() empties `loading`; the explanation is only for somebody who was
  // watching the overlay.
  const bool isAwaited = loading != nullptr;
  giveUpLanguage();
  isErrorWhileDownloadDetectedLang = isFirstLaunchDetection;
  IsNoInternetPopupCalled = true;
  endWaiting();
  if (isAwaited) explain(reason);
  // A game that already has voices keeps them and doesn't search again. Otherwise each failed try
  // leads back here, at least 20 seconds after the last.
  if (!Current_SoundsBundle.now()) start(findVoicesLater());
}

/// Most children can't read: a game that found no voices at its start goes on looking for them, without
/// asking for mobile data again.
Sequence AssetDeliveryGoogleController::findVoicesLater() {
  const auto isWorthTrying = [this] {
    return isIdle() &&
           (device::network() == device::Network::Wifi || hasVoices(voicesOf(CurrentLanguage::code())));
  };
  co_await seconds(20);
  co_await until(isWorthTrying);
  // Checked again after the wait: voices may have come, or somebody may have asked for a pack.
  if (!Current_SoundsBundle.now() && wantedVoices_.empty())
    CacheOrDownloadSoundAssetsCall(voicesOf(CurrentLanguage::code()), "");
}

void AssetDeliveryGoogleController::forgetFirstLanguage() {
  preferences().set("FirstLaunchDownloadingBundle", "");
}

// `loading` is emptied as it is read, so a second call does nothing and changeLanguage() can put
// up a new overlay.
void AssetDeliveryGoogleController::endWaiting() {
  if (const Ref<Object> overlay = std::exchange(loading, nullptr)) overlay->setActive(false);
}

// At the start

/// Older games had a pack for each language; whoever still has one gets the pack that speaks it now.
void AssetDeliveryGoogleController::findLanguagePatch() {
  Preferences& stored = preferences();
  if (stored.text("IsMergeLangBundlePatchCompleted", "0") != "0") return;
  const std::string last = stored.text("OtherLanguageIs");
  const std::string code = LanguagesBundleNames::languageOfOldPack(last), pack = voicesOf(code);
  // Nothing to replace: the last pack isn't an old one with a known language, or is already the
  // right one. Otherwise only the name is noted, and LoadPatchSoundBundle() fetches it.
  if (code == "NA" || last == pack)
    stored.set("IsMergeLangBundlePatchCompleted", "1");
  else
    stored.set("PatchBundleName", pack);
}

void AssetDeliveryGoogleController::LoadPatchSoundBundle() {
  const std::string pack = preferences().text("PatchBundleName");
  const bool isDue = preferences().text("IsMergeLangBundlePatchCompleted", "0") == "0";
  if (isDue && !pack.empty() && device::isOnline()) start(patchVoices(pack));
}

Sequence AssetDeliveryGoogleController::patchVoices(std::string assetName) {
  while (!isIdle()) co_await nextFrame();
  // Somebody may have chosen a language meanwhile.
  if (preferences().text("IsMergeLangBundlePatchCompleted", "0") == "0" && wantedVoices_.empty())
    CacheOrDownloadSoundAssetsCall(assetName, "");
}

/// Voices that were still on their way when the first start ended: they arrive now, and the menu offers them.
void AssetDeliveryGoogleController::goOnWithFirstLanguage(const std::string& code) {
  const std::string pack = voicesOf(code);
  if (pack == englishsound_en || code == CurrentLanguage::code() || preferences().has(offerOf(pack))) return;
  if (!device::isOnline() && !hasVoices(pack)) return;
  // A pack somebody is waiting for goes first.
  if (!wantedVoices_.empty()) return;
  // `wantedVoices_` stays empty on purpose: together with this flag it leads
  // DownloadOrLoadSoundBundle() to record an offer instead of switching the voices under the
  // child.
  isLanguageDownloadSkiped = true;
  start(DownloadOrLoadSoundBundle(pack));
}
