/*
 * Picks one of two spacings from the current language each time the object becomes active.
 */
#include "localisation/texts/LineSpacing.h"

#include "engine/ui/Text.h"
#include "localisation/LocaleManager.h"

void LineSpacing::onActive() {
  const std::string& language = LocaleManager::Instance()->currentLocale.languageLocale;
  const bool isTight = language == "EN" || language == "ZHtr" || language == "JA";
  object().get<engine::Text>()->setLineSpacing(isTight ? 1.3f : 1);
}
