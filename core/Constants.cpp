#include "core/Constants.h"

#include <chrono>

#include "core/language/CurrentLanguage.h"
#include "core/storage/ChildValues.h"
#include "engine/object/Random.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"

using engine::preferences;

namespace {
bool isShown(std::string_view hiding) { return ChildValues::current->GetCurrentChildValueInt(hiding) == 0; }
}  // namespace

bool Constants::GetRandomBoolean() { return engine::random().coin(); }

bool Constants::IsOurstoryVideoEnable() {
  return CurrentLanguage::isOneOf({"EN"}) && preferences().number("IsDeviceSupportVideo", 1) == 1;
}

bool Constants::IsToyModuleEnable() { return isShopCountry && CurrentLanguage::isOneOf({"ES", "EN"}); }

bool Constants::WoodenToyButtonVisibility() {
  preferences().set("OpenDirectToySection", 0);
  return false;
}

bool Constants::IsShortOurstoryText() {
  return CurrentLanguage::isOneOf({"KN", "ML", "TE", "SQ", "MY", "KK", "SI", "SO", "YO"});
}

bool Constants::IsShowOurstoryButton() { return isShown("isHideOurstoryButton"); }

bool Constants::IsShowShopMainScreenButton() { return isShopCountry && isShown("isHideShopButton"); }

bool Constants::IsRatingPossible() {
  return engine::device::systemLevel() >= 24 && !engine::device::isCarDisplay();
}

bool Constants::IsMissingSound() { return CurrentLanguage::isOneOf({"FIL"}); }

std::string Constants::DisplayTimePrint() {
  using namespace std::chrono;
  const auto now = system_clock::now();
  const auto milliseconds = duration_cast<std::chrono::milliseconds>(now.time_since_epoch()).count() % 1000;
  return engine::dateText(system_clock::to_time_t(now), "mm:ss:fff", static_cast<int>(milliseconds));
}
