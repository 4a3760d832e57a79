#include "localisation/LocalizationExtention.h"

#include "localisation/LocaleManager.h"

void LocalizationExtention::setTextWithID(engine::Text& text, std::string_view id) {
  const std::string found = LocaleManager::Instance()->GetTextFromID(id);
  if (!found.empty()) text.setString(found == "@" ? "" : found);
}
