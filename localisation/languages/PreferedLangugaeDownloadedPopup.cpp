/*
 * Offers the language whose voices arrived after the first start, next to English. The code is
 * read once on the first frame and kept, and the two buttons either change to that language or
 * load the English sounds.
 */
#include "localisation/languages/PreferedLangugaeDownloadedPopup.h"

#include "content/AssetDeliveryGoogleController.h"
#include "engine/platform/Preferences.h"
#include "localisation/LocaleManager.h"

using namespace engine;
using Content = AssetDeliveryGoogleController;

void PreferedLangugaeDownloadedPopup::onFirstFrame() {
  downloadedLanguage = Content::FirstLaunchDownloadingBundle();
  // The stored offer is cleared as soon as the popup shows, not when a button is pressed, so
  // leaving it unanswered uses it up as well.
  preferences().set(Content::offerOf(Content::voicesOf(downloadedLanguage)), "");
  LocaleManager& languages = *LocaleManager::Instance();
  languages.write(*txtTitle, "txt_langdownloaded", downloadedLanguage);
  buttonLeft_text_main->setString(languages.getlangname(downloadedLanguage, false));
  languages.ChangetoOtherFontForText(*buttonLeft_text_main, downloadedLanguage);
  buttonLeft_text_sub->setString(languages.getlangname(downloadedLanguage, true));
}

void PreferedLangugaeDownloadedPopup::onOtherLanguageClick(Ref<Object> button) {
  if (!pressed(button, 0.5f)) return;
  close(true);
  Content::Instance()->changeLanguage(downloadedLanguage);
}

void PreferedLangugaeDownloadedPopup::onEnglishLanguageClick(Ref<Object> button) {
  if (!pressed(button, 0.5f)) return;
  close(true);
  const Ref<Content>& content = Content::Instance();
  content->start(content->LoadEnglishSound_En());
}
