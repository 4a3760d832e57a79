#pragma once

#include "content/AssetDeliveryGoogleController.h"
#include "engine/platform/Preferences.h"
#include "localisation/LocaleManager.h"

/// Does the game speak that language? Texts, voices and what is stored for the next start all say so.
inline bool speaks(const std::string& code) {
  const std::string pack = AssetDeliveryGoogleController::voicesOf(code);
  const auto& voices = AssetDeliveryGoogleController::Current_SoundsBundle;
  const engine::Preferences& stored = engine::preferences();
  return LocaleManager::Instance()->currentLocale.languageLocale == code && voices &&
         voices->name() == pack && stored.text("OtherLanguageIs") == pack &&
         stored.text("currentLocaleCode", "EN") == code &&
         stored.text("SelectedLanguageForDownload", "EN") == code;
}
