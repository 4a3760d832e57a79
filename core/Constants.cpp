#include "core/Constants.h"

#include <chrono>

#include "engine/object/Random.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"
#include "localisation/LocaleManager.h"
#include "parents/ShopController.h"
#include "profiles/MultiUserController.h"

using engine::preferences;

namespace {
bool speaks(std::initializer_list<std::string_view> codes) {
  return LocaleManager::Instance()->speaks(codes);
}
bool isShown(std::string_view hiding) {
  return MultiUserController::Instance()->GetCurrentChildValueInt(hiding) == 0;
}
}  // namespace

bool Constants::GetRandomBoolean() { return engine::random().coin(); }

bool Constants::IsOurstoryVideoEnable() {
  return speaks({"EN"}) && preferences().number("IsDeviceSupportVideo", 1) == 1;
}

bool Constants::IsToyModuleEnable() { return ShopController::IsValidCountryForShop && speaks({"ES", "EN"}); }

bool Constants::WoodenToyButtonVisibility() {
  preferences().set("OpenDirectToySection", 0);
  return false;
}

bool Constants::IsShortOurstoryText() {
  return speaks({"KN", "ML", "TE", "SQ", "MY", "KK", "SI", "SO", "YO"});
}

bool Constants::IsShowOurstoryButton() { return isShown("isHideOurstoryButton"); }

bool Constants::IsShowShopMainScreenButton() {
  return ShopController::IsValidCountryForShop && isShown("isHideShopButton");
}

bool Constants::IsMissingSound() { return speaks({"DA", "BG", "KO", "JA", "TH"}); }

std::string Constants::DisplayTimePrint() {
  using namespace std::chrono;
  const auto now = system_clock::now();
  const auto milliseconds = duration_cast<std::chrono::milliseconds>(now.time_since_epoch()).count() % 1000;
  return engine::dateText(system_clock::to_time_t(now), "mm:ss:fff", static_cast<int>(milliseconds));
}
