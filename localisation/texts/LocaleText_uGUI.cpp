/*
 * Sets the language's font and then the text by its id, on activation, on the first frame and at
 * each change of language. The variant for numbers also listens to the switch for digits and
 * rewrites the digits last.
 */
#include "localisation/texts/LocaleText_uGUI.h"

#include "core/language/LanguageFeatures.h"
#include "localisation/LocaleManager.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "localisation/texts/LocalizationExtention.h"

void LocaleText_uGUI::onCreate() {
  thisText = object().get<engine::Text>();
  defaultFont = thisText->font();
}

void LocaleText_uGUI::onActive() {
  LocaleManager::OnLocaleChangedEvent.add(this, &LocaleText_uGUI::OnLocaleChanged);
  CheckForText();
}

void LocaleText_uGUI::onInactive() {
  LocaleManager::OnLocaleChangedEvent.remove(this, &LocaleText_uGUI::OnLocaleChanged);
}

void LocaleText_uGUI::CheckForText() {
  const Ref<LocaleManager> manager = LocaleManager::Instance();
  // Looked up once and kept, because a translated text may no longer lead back to its id.
  if (txtID.empty()) txtID = manager->GetIDFromText(thisText->string());
  OnLocaleChanged(manager->currentLocale);
}

void LocaleText_uGUI::OnLocaleChanged(Locale locale) {
  if (isUpdateFont) {
    thisText->setFont(locale.LanguageFont ? locale.LanguageFont : defaultFont);
    // Two texts take another font in NE; this has to follow setFont, which would undo it.
    if (locale.languageLocale == "NE" &&
        (txtID == "title_quitConfirm" || txtID == "txtconnectingPintrestMsg"))
      LocaleManager::Instance()->ChangetoOtherFontForText(*thisText, "HI");
  }
  LocalizationExtention::setTextWithID(*thisText, txtID);
}

void LocaleText_uGUI_Custom::onActive() {
  LanguageFeatures::GameplayLocalization.add(this, &LocaleText_uGUI_Custom::CheckForText);
  LocaleText_uGUI::onActive();
}

void LocaleText_uGUI_Custom::onInactive() {
  LanguageFeatures::GameplayLocalization.remove(this, &LocaleText_uGUI_Custom::CheckForText);
  LocaleText_uGUI::onInactive();
}

void LocaleText_uGUI_Custom::OnLocaleChanged(Locale locale) {
  LocaleText_uGUI::OnLocaleChanged(locale);
  // The base class has just put in the text afresh, so its digits are Western again and can be
  // replaced.
  if (NumberLocalize) ArabicLanguageController::Instance()->SetTablenamelocalization(*thisText, false);
}
