#pragma once

#include <filesystem>

#include "app/Game.h"
#include "content/AssetDeliveryGoogleController.h"
#include "core/language/CurrentLanguage.h"
#include "engine/platform/Preferences.h"
#include "localisation/LocaleManager.h"

/// Does the game speak that language? Texts, voices and what is stored for the next start all say so.
inline bool speaks(const std::string& code) {
  const std::string pack = AssetDeliveryGoogleController::voicesOf(code);
  const auto& voices = AssetDeliveryGoogleController::Current_SoundsBundle.now();
  const engine::Preferences& stored = engine::preferences();
  return LocaleManager::Instance()->currentLocale.languageLocale == code && voices &&
         voices->name() == pack && stored.text("OtherLanguageIs") == pack &&
         stored.text("currentLocaleCode", "EN") == code &&
         stored.text("SelectedLanguageForDownload", "EN") == code;
}

/// The texts of the language that was chosen last are there: they are read beside the game.
inline bool hasTexts() { return !LocaleManager::Instance()->GetTextFromID("txt_yes").empty(); }

/// As if a parent had chosen that language, with the voices of this pack.
inline void speakWith(const std::string& code, const std::string& pack) {
  const std::filesystem::path assets = std::filesystem::path(gameSetup().assets).parent_path();
  const std::string folder = pack == "englishsound_en" ? pack : "unpacked/" + pack;
  AssetDeliveryGoogleController::Current_SoundsBundle =
      std::make_shared<engine::Bundle>(pack, assets / folder);
  LocaleManager::Instance()->currentLocale.languageLocale = code;
  CurrentLanguage::locale->languageLocale = code;
}
