#include "profiles/DataVersion.h"

#include <algorithm>
#include <numeric>
#include <string>
#include <string_view>
#include <vector>

#include "content/AssetDeliveryGoogleController.h"
#include "content/InternetConnectionController.h"
#include "core/ExtentionMenthods.h"
#include "engine/platform/Preferences.h"
#include "localisation/LocaleManager.h"
#include "localisation/sound/AudioManager.h"

using engine::preferences;

namespace {

struct Addition {
  int version;
  std::vector<std::string_view> keys;
};

const std::vector<Addition>& additions() {
  static const std::vector<Addition> list = {
      {1, {"isModeLearnTable", "isModeLearnTableHelp"}},
      {9,
       {"TimesTable_SelectedNumber", "FlowerTimesTable_SelectedNumber", "MultiplicationDrill_SelectedNumber",
        "QuizMode_SelectedNumber", "NumberRangeOption", "TimesTable_TapHereHelpCompleted",
        "FlowerTimesTable_TapHereHelpCompleted", "MultiplicationDrill_TapHereHelpCompleted",
        "QuizMode_TapHereHelpCompleted", "isTimesTable_Help", "isQuiz_Help", "isMultiplicationChart_NewTag",
        "isModeMultiplicationChart", "isModeMultiplicationChart_Help", "MultiplicationChart_LevelCount_5x5",
        "MultiplicationChart_LevelCount_10x10", "MultiplicationChart_LevelCount_12x12"}},
      {11, {"isHideOurstoryButton", "isHideShopButton"}},
      {12, {"IsHintShowEverytime"}},
      {13,
       {"isModeLearnTimeTable", "LearnTimesTable_SelectedNumber", "LearnTimeTable_TapHereHelpCompleted",
        "IsSpeakAutomatic"}},
      {14, {"isModeMathMunchies", "isModeMathMunchiesFixEquation", "isModeMathMunchiesHelp"}},
      {16, {"isModeCrossMath", "CrossMathHintHelpCompleteStatus"}},
      {17, {"isModeMultiplicationew"}},
      {18, {"isZorbiRoom"}},
      {21, {"isModeBalancedEquation", "isModeBalancedEquation_Help"}},
      {23, {"isModeMultiplySquare", "MultiplySquareHintHelpCompleteStatus"}},
      {24, {"isModeMultiplicationNegative", "MultiplicationNegativeHintHelpCompleteStatus"}},
      {25, {"isModeWordProblem", "WordProblemModeLevelCount", "WordProblemModeHelpCompleteStatus"}},
      {26,
       {"isModeMultiplyPyramid", "MultiplyPyramidModeLevelCount", "MultiplyPyramidModeHelpCompleteStatus"}},
      {27,
       {"isModeMultiplicationCarry", "MultiplicationCarryModeLevelCount",
        "MultiplicationCarryModeHelpCompleteStatus"}},
      {28, {"isModeCarRacing", "CarRacingModeHelpCompleteStatus"}},
      {29, {"isModeMultiplicationPuzzle", "MultiplicationPuzzleModeHelpCompleteStatus"}},
      {30, {"isModeBingo", "BingoModeHelpCompleteStatus"}},
      {31, {"isModeTileCrash", "TileCrashModeHelpCompleteStatus", "TileCrashModeCurrentLevel"}},
      {32, {"isModeMemoryMatchCards", "MemoryMatchCardsModeHelpCompleteStatus"}},
      {33, {"isModeMultiplicationMatch", "MultiplicationMatchModeHelpCompleteStatus"}},
  };
  return list;
}

/// Some keys came without being added to older profiles. The last version makes up for that, since a key that
/// isn't there can't be written.
int versionOf(std::string_view key) {
  for (const Addition& addition : additions())
    if (std::find(addition.keys.begin(), addition.keys.end(), key) != addition.keys.end())
      return addition.version;
  return additions().back().version;
}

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

void DataVersion::updateProfile(pugi::xml_node profile, pugi::xml_node newProfile, int version) {
  pugi::xml_node values = profile.child("Prefference");
  if (!values) values = profile.append_child("Prefference");
  for (pugi::xml_node key : newProfile.child("Prefference").children())
    if (version < versionOf(key.name()) && !values.child(key.name())) values.append_copy(key);
  if (version < 15) moveStickers(profile.child("StickersData"));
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
