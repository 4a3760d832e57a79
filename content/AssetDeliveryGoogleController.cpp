#include "content/AssetDeliveryGoogleController.h"

#include "core/language/CurrentLanguage.h"
#include "core/screens/StackManager.h"
#include "core/storage/XMLParser.h"
#include "engine/object/Log.h"
#include "engine/object/World.h"
#include "engine/platform/Device.h"
#include "engine/platform/Packs.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"

void AssetDeliveryGoogleController::onCreate() {
  takeInstance(*this);
  if (const Ref<Object> registry = engine::world().find("GameAssetManager"))
    gameAssetManager = registry->get<GameAssetManager>();
  ParseLanguagesBundleNamesXML();
  ParseSoundsDetailsFile();
  for (const ModeBundle& bundle : modeBundles()) bundle.isRequested = false;
}

void AssetDeliveryGoogleController::ParseLanguagesBundleNamesXML() {
  const XMLParser::Document file =
      XMLParser::ParseXML("DataFiles/LanguagesBundleNames", XMLParser::ApplicationResource, false);
  if (!file) return;
  objLanguagesBundleNames.emplace();
  for (const pugi::xml_node language : file->document_element().children("Language")) {
    const auto text = [&language](const char* name) { return language.attribute(name).value(); };
    objLanguagesBundleNames->lstLanguagesBundleNames.push_back(
        {text("LangName"), text("LangCode"), text("LangBundleName"), text("S3BundleName")});
  }
}

void AssetDeliveryGoogleController::ParseSoundsDetailsFile() {
  const XMLParser::Document file =
      XMLParser::ParseXML("DataFiles/SoundsDetails", XMLParser::ApplicationResource, false);
  if (!file) return;
  objSoundsDetails.emplace();
  for (const pugi::xml_node sound : file->document_element().children("SoundFile"))
    objSoundsDetails->lstSoundFiles.push_back(
        {sound.attribute("OldName").value(), sound.attribute("NewName").value()});
}

// Modes

std::span<const AssetDeliveryGoogleController::ModeBundle> AssetDeliveryGoogleController::modeBundles() {
  static const ModeBundle all[] = {
      {"CarRacing", IsCarRacingModeBundleDownloadRequest, OnCarRacingModeBundleDownload},
      {"MultiplicationPuzzle", IsMultiplicationPuzzleModeBundleDownloadRequest,
       OnMultiplicationPuzzleModeBundleDownload},
      {"Bingo", IsBingoModeBundleDownloadRequest, OnBingoModeBundleDownload},
      {"TileCrash", IsTileCrashModeBundleDownloadRequest, OnTileCrashModeBundleDownload},
      {"MemoryMatchCards", IsMemoryMatchCardsModeBundleDownloadRequest, OnMemoryMatchCardsModeBundleDownload},
      {"MultiplicationMatch", IsMultiplicationMatchModeBundleDownloadRequest,
       OnMultiplicationMatchModeBundleDownload}};
  return all;
}

Sequence AssetDeliveryGoogleController::LoadModeBundle(ModeBundle bundle) {
  bundle.isRequested = true;
  const std::string name = bundle.name();
  const engine::Packs::Request request = engine::packs().retrieveBundle(name);
  const auto isRefused = std::make_shared<bool>(false);
  bool hasAsked = false;
  while (!request->done() && !*isRefused) {
    if (request->status() == engine::PackStatus::WaitingForWifi && !std::exchange(hasAsked, true))
      engine::packs().askForMobileData(bind([isRefused](engine::PackError, engine::MobileData answer) {
        *isRefused = answer != engine::MobileData::Accepted;
      }));
    co_await engine::nextFrame();
  }
  if (request->bundle() && !gameAssetManager->GetAssetBundleForName(name))
    gameAssetManager->AddAssetBundle(name, request->bundle());
  co_await engine::seconds(0.5);
  bundle.isRequested = false;
  bundle.onDownload.raise(gameAssetManager->GetAssetBundleForName(name) != nullptr);
}

// Voices

std::string AssetDeliveryGoogleController::voicesOf(std::string_view code) {
  if (objLanguagesBundleNames)
    for (const LanguagesBundleNames::Language& language : objLanguagesBundleNames->lstLanguagesBundleNames)
      if (engine::upperCase(language.LangCode) == engine::upperCase(code)) return language.LangBundleName;
  return std::string(englishsound_en);
}

std::string AssetDeliveryGoogleController::FirstLaunchDownloadingBundle() {
  const std::string code = engine::upperCase(engine::preferences().text("FirstLaunchDownloadingBundle"));
  if (code == "ZHSI") return "ZHsi";
  if (code == "ZHTR") return "ZHtr";
  return code.empty() ? "N/A" : code;
}

Sequence AssetDeliveryGoogleController::LoadSoundBundle() {
  co_await engine::seconds(0.5);
  if (wantedVoices_.empty()) CacheOrDownloadSoundAssetsCall(voicesOf(CurrentLanguage::code()), "");
  for (const ModeBundle& bundle : modeBundles())
    // The first question also fetches the catalogue, which the list of modes needs when it opens.
    if (engine::packs().isOffered(bundle.name()) && engine::packs().isDownloaded(bundle.name()))
      start(LoadModeBundle(bundle));
}

bool AssetDeliveryGoogleController::hasVoices(const std::string& assetName) const {
  return (gameAssetManager && gameAssetManager->GetAssetBundleForName(assetName)) ||
         engine::packs().isDownloaded(assetName);
}

void AssetDeliveryGoogleController::changeLanguage(const std::string& code) {
  const std::string pack = voicesOf(code);
  const Ref<StackManager> screens = StackManager::Instance();
  if (!hasVoices(pack)) {
    if (!engine::device::isOnline()) {
      screens->SpawnUIScreen("NoInternetConnectionErrorPopup");
      return;
    }
    engine::preferences().set("LocaleCodeDownloading", code);
    downloadingProgress = 0;
    if (!loading) loading = screens->SpawnUIScreen("DownloadingLanguage");
  }
  engine::preferences().set("SelectedLanguageForDownload", code);
  CacheOrDownloadSoundAssetsCall(pack, code);
}

void AssetDeliveryGoogleController::giveUpLanguage() {
  wantedVoices_.clear();
  engine::preferences().set("SelectedLanguageForDownload", CurrentLanguage::code());
}

void AssetDeliveryGoogleController::CacheOrDownloadSoundAssetsCall(const std::string& assetName,
                                                                   const std::string& countryCode) {
  engine::log::trace("voices: ", assetName, " ", countryCode);
  IsNoInternetPopupCalled = false;
  wantedVoices_ = assetName;
  start(DownloadOrLoadSoundBundle(assetName));
}

Sequence AssetDeliveryGoogleController::DownloadOrLoadSoundBundle(std::string assetName) {
  std::shared_ptr<const engine::Bundle> voices =
      gameAssetManager ? gameAssetManager->GetAssetBundleForName(assetName) : nullptr;
  if (!voices) {
    const engine::Packs::Request request = engine::packs().retrieveBundle(assetName);
    bool hasAsked = false;
    while (!request->done()) {
      if (wantedVoices_ == assetName) downloadingProgress = static_cast<int>(request->progress() * 100);
      if (request->status() == engine::PackStatus::WaitingForWifi && loading &&
          !std::exchange(hasAsked, true))
        askForMobileData(assetName);
      co_await engine::nextFrame();
    }
    voices = request->bundle();
    if (!voices && wantedVoices_ == assetName) fail(request->error());
    if (!voices) co_return;
    if (gameAssetManager && !gameAssetManager->AssetBundles().contains(assetName))
      gameAssetManager->AddAssetBundle(assetName, voices);
  }
  if (wantedVoices_ == assetName) {
    speak(assetName, voices);
  } else if (isLanguageDownloadSkiped && assetName == voicesOf(FirstLaunchDownloadingBundle())) {
    // The menu offers it later.
    engine::preferences().set("showPopupinmainmenu_" + assetName, assetName);
    isLanguageDownloadSkiped = false;
  }
}

void AssetDeliveryGoogleController::askForMobileData(const std::string& assetName) {
  engine::packs().askForMobileData(engine::Action<engine::PackError, engine::MobileData>(
      bind([this, assetName](engine::PackError, engine::MobileData answer) {
        if (answer == engine::MobileData::Accepted || wantedVoices_ != assetName) return;
        giveUpLanguage();
        endWaiting();
      })));
}

void AssetDeliveryGoogleController::speak(const std::string& assetName,
                                          std::shared_ptr<const engine::Bundle> voices) {
  wantedVoices_.clear();
  Current_SoundsBundle = std::move(voices);
  engine::Preferences& stored = engine::preferences();
  stored.set("OtherLanguageIs", assetName);
  const std::string code = stored.text("SelectedLanguageForDownload");
  if (!code.empty() && voicesOf(code) == assetName) {
    stored.set("GameLanguageAfterDownload", code);
    OnLanguageReadyEvent.raise(code);
  }
  endWaiting();
  OnDownloadAssetBundle.raise(assetName);
}

void AssetDeliveryGoogleController::fail(engine::PackError error) {
  engine::log::warning("no voices from ", wantedVoices_, ": ", engine::print(error));
  const bool isAwaited = loading != nullptr;
  giveUpLanguage();
  isErrorWhileDownloadDetectedLang = isFirstLaunchDetection;
  IsNoInternetPopupCalled = true;
  endWaiting();
  if (isAwaited)
    StackManager::Instance()->SpawnUIScreen(
        error == engine::PackError::NoStorage ? "NewCCSpaceError" : "NoInternetConnectionErrorPopup");
}

void AssetDeliveryGoogleController::endWaiting() {
  if (const Ref<Object> overlay = std::exchange(loading, nullptr)) overlay->setActive(false);
}
