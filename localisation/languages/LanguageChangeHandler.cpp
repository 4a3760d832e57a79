/*
 * Steps through the list of languages in both directions and shows the name of the current one. A
 * step just changes the locale; the label follows through the event, as it does for changes made
 * elsewhere.
 */
#include "localisation/languages/LanguageChangeHandler.h"

#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "localisation/LocaleManager.h"

void LanguageChangeHandler::onCreate() {
  if (!engine::device::isDevelopmentBuild() || engine::preferences().text("isWithCreator") == "true")
    destroy(object());
}

void LanguageChangeHandler::onActive() {
  LocaleManager::OnLocaleChangedEvent.add(this, &LanguageChangeHandler::show);
  // The event tells of later changes, so the present language is shown by hand.
  show(LocaleManager::Instance()->currentLocale);
}

void LanguageChangeHandler::onInactive() {
  LocaleManager::OnLocaleChangedEvent.remove(this, &LanguageChangeHandler::show);
}

void LanguageChangeHandler::step(int by) {
  LocaleManager& languages = *LocaleManager::Instance();
  const auto count = std::ssize(languages.locales);
  const auto now =
      languages.GetLocaleFromCode(languages.currentLocale.languageLocale) - languages.locales.data();
  // Adding count keeps the index from going negative: with 5 languages, one step back from 0 gives
  // (0 - 1 + 5) % 5 = 4, and one forward from 4 gives 0.
  languages.ChangeLocale(
      languages.locales[static_cast<std::size_t>((now + by + count) % count)].languageLocale);
}
