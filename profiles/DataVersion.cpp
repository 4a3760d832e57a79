#include "profiles/DataVersion.h"

#include <numeric>
#include <string>
#include <vector>

#include "content/AssetDeliveryGoogleController.h"
#include "content/InternetConnectionController.h"
#include "core/ExtentionMenthods.h"
#include "engine/platform/Preferences.h"
#include "localisation/LocaleManager.h"
#include "localisation/sound/AudioManager.h"

using engine::preferences;

namespace {

/// What was counted for the device once, and is counted for each child since.
constexpr const char* movedToChild[] = {"crossMathEasy",
                                        "DusterHelp",
                                        "First3EasyQuestions",
                                        "GamePlayStarted",
                                        "Goodjob_HandAnima_Count",
                                        "isHelpFirstTime",
                                        "IsIntroHandhelp",
                                        "IsPopBalloonInSecondShow",
                                        "IsShownHandAnimation_Goodjob",
                                        "MemoryMatchCards_CurrentLevel",
                                        "MultiplicationMatch_CurrentLevel",
                                        "MultiplicationMatch_HasPlayedFirstSixEver",
                                        "MultiplicationNegativeLevelCount"};

/// The sticker board got 18 new places; what was won goes to any of them.
void moveStickers(pugi::xml_node stickers) {
  std::vector<int> places(18);
  std::iota(places.begin(), places.end(), 1);
  ExtentionMenthods::Shuffle(places);
  std::size_t next = 0;
  for (pugi::xml_node sticker : stickers.children())
    if (pugi::xml_attribute place = sticker.attribute("StickerParentName"))
      place = ("Block" + std::to_string(places[next++ % places.size()])).c_str();
}

bool hasVoices(const std::string& pack) {
  const auto content = AssetDeliveryGoogleController::Instance();
  Ref<GameAssetManager> bundles = content ? content->gameAssetManager : nullptr;
  if (const auto holder = engine::world().find("GameAssetManager"); !bundles && holder)
    bundles = holder->get<GameAssetManager>();
  return bundles && bundles->AssetBundles().contains(pack);
}

/// Voices come in packs from version 11 on: the one in use is asked for anew, or English speaks until there
/// is a network.
void changeToVoicePacks() {
  const std::string pack = preferences().text("OtherLanguageIs");
  const std::string language = LocaleManager::Instance()->GetLocaleNameFromAssetBundle(pack);
  const bool isOutOfReach = !InternetConnectionController::Instance()->IsInternetAvailable() &&
                            pack != AssetDeliveryGoogleController::englishsound_en && !hasVoices(pack);
  preferences().set("SelectedLanguageForDownload", language);
  preferences().set("GameLanguageAfterDownload", language);
  preferences().set("IsMergeLangBundlePatchCompleted", isOutOfReach ? "1" : "0");
  if (isOutOfReach) preferences().set("isForceChangeToEnglishForMergeAsset", 1);
  if (!AudioManager::Instance()->IsNewLocalizationLanguage())
    preferences().set("isGameplayLocalize", "false");
}

/// The question for a rating is asked anew.
void forgetRating() {
  const bool wasAsked = preferences().number("RateUsDone") == 1 ||
                        preferences().number("DisLikeCounter") > 0 ||
                        preferences().number("ShowRateUsPopupInSettingScreen") > 0;
  if (wasAsked) preferences().set("isOnceNewRateUsOpen", 1);
  preferences().set("RateUsDone", 0);
}

}  // namespace

void DataVersion::complete(pugi::xml_node profile, pugi::xml_node newProfile) {
  for (const pugi::xml_node section : newProfile.children())
    if (!profile.child(section.name())) profile.append_child(section.name());
  pugi::xml_node values = profile.child("Prefference");
  for (const pugi::xml_node key : newProfile.child("Prefference").children())
    if (!values.child(key.name()).attribute("Value")) {
      values.remove_child(key.name());
      values.append_copy(key);
    }
}

void DataVersion::updateProfile(pugi::xml_node profile, int version) {
  if (version < 15) moveStickers(profile.child("StickersData"));
}

bool DataVersion::takeFromDevice(pugi::xml_node profile) {
  bool hasTaken = false;
  for (const char* key : movedToChild) {
    if (!preferences().has(key)) continue;
    profile.child("Prefference").child(key).attribute("Value") = preferences().number(key);
    hasTaken = true;
  }
  return hasTaken;
}

void DataVersion::forgetOnDevice() {
  for (const char* key : movedToChild) preferences().remove(key);
}

void DataVersion::updatePreferences(int version) {
  // A tag or counter at 0 shows again what is new.
  static constexpr std::pair<int, const char*> resets[] = {
      {1, "OurMissionAppLaunchCount"},
      {1, "OurMissionSettingScreenCount"},
      {22, "isnewZorbiRoomOpened"},
      {22, "ISZorbiGardenOpen"},
      {23, "MultiplicationSqauresHint"},
      {26, "MultiplyPyramidBadge"},
      {33, "FunModeBadge"},
  };
  for (const auto& [since, name] : resets)
    if (version < since) preferences().set(name, 0);
  if (version < 11) changeToVoicePacks();
  if (version < 31) preferences().set("OnBoardingSpwnedCount", 2);
  if (version < 33) forgetRating();
}
