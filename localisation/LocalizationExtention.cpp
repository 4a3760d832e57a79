/*
 * Looks a text up in the current language's file instead of the table, so it also works while a
 * change of language is under way.
 */
#include "localisation/LocalizationExtention.h"

#include "localisation/LocaleManager.h"
#include "localisation/LocaleText_uGUI.h"

void LocalizationExtention::setTextWithID(engine::Text& text, std::string_view id) {
  const std::string found = LocaleManager::textIn(LocaleManager::Instance()->xDocLocale, id);
  if (found.empty()) return;
  if (const Ref<LocaleText_uGUI> follower = text.object().get<LocaleText_uGUI>()) follower->txtID = id;
  text.setString(found == "@" ? "" : found);
}
