#include "content/AssetDeliveryGoogleController.h"

#include "engine/object/Log.h"
#include "engine/object/World.h"
#include "engine/platform/Packs.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"
#include "localisation/LocaleManager.h"
#include "profiles/XMLParser.h"

void AssetDeliveryGoogleController::onCreate() {
  takeInstance(*this);
  if (const Ref<Object> registry = engine::world().find("GameAssetManager"))
    gameAssetManager = registry->get<GameAssetManager>();
  ParseLanguagesBundleNamesXML();
  ParseSoundsDetailsFile();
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

// Voices

std::string AssetDeliveryGoogleController::FirstLaunchDownloadingBundle() {
  const std::string code = engine::upperCase(engine::preferences().text("FirstLaunchDownloadingBundle"));
  if (code == "ZHSI") return "ZHsi";
  if (code == "ZHTR") return "ZHtr";
  return code.empty() ? "N/A" : code;
}

Sequence AssetDeliveryGoogleController::LoadSoundBundle() {
  co_await engine::seconds(0.5);
  const bool english = LocaleManager::Instance()->currentLocale.languageLocale == "EN";
  const std::string last = engine::preferences().text("OtherLanguageIs");
  CacheOrDownloadSoundAssetsCall(english || last.empty() ? std::string(englishsound_en) : last, "");
}

void AssetDeliveryGoogleController::CacheOrDownloadSoundAssetsCall(const std::string& assetName,
                                                                   const std::string& countryCode) {
  engine::log::trace("voices: ", assetName, " ", countryCode);
  start(DownloadOrLoadSoundBundle(assetName));
}

bool AssetDeliveryGoogleController::hasVoices(const std::string& assetName) const {
  return (gameAssetManager && gameAssetManager->GetAssetBundleForName(assetName)) ||
         engine::packs().isDownloaded(assetName);
}

Sequence AssetDeliveryGoogleController::DownloadOrLoadSoundBundle(std::string assetName) {
  wantedVoices_ = assetName;
  std::shared_ptr<const engine::Bundle> pack =
      gameAssetManager ? gameAssetManager->GetAssetBundleForName(assetName) : nullptr;
  if (!pack) {
    const engine::Packs::Request request = engine::packs().retrieveBundle(assetName);
    while (!request->done()) co_await engine::nextFrame();
    pack = request->bundle();
    if (!pack) {
      engine::log::error("no voices from ", assetName, ": ", engine::print(request->error()));
      co_return;
    }
    if (gameAssetManager && !gameAssetManager->AssetBundles().contains(assetName))
      gameAssetManager->AddAssetBundle(assetName, pack);
  }
  if (assetName != wantedVoices_) co_return;
  Current_SoundsBundle = pack;
  OnDownloadAssetBundle.raise(assetName);
}
