/*
 * Offers a choice between the device's language and English, and starts fetching the device
 * language's voices before anything is tapped. The toggles lead to choose, which keeps the code in
 * TappedItemCode and has the Continue button rewritten in that language. Continue waits for its
 * animation, then takeChoice stores the result and either loads the English sounds or asks the
 * content controller to change the language.
 */
#include "localisation/languages/InitialLanguageSelect.h"

#include "content/AssetDeliveryGoogleController.h"
#include "core/Constants.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"
#include "localisation/LocaleManager.h"
#include "localisation/sound/AudioManager.h"

using namespace engine;
using Content = AssetDeliveryGoogleController;

namespace {

std::string firstLetter(const std::string& word) {
  // In UTF-8 the bytes after the first of a letter have the form 10xxxxxx, so they are taken
  // along: for a word that begins with E0 A4 B9 end goes from 1 to 3. An empty word gives an empty
  // string, as substr may start at its end.
  std::size_t end = 1;
  while (end < word.size() && (word[end] & 0xC0) == 0x80) ++end;
  return word.substr(0, end);
}

}  // namespace

void InitialLanguageSelect::onFirstFrame() {
  InputController::Instance()->IsIntialHelpEnable = true;
  DeviceSystemLanguage = preferences().text("getDeviceSystemLanguage", LocaleManager::DeviceSystemLanguage);
  const Ref<Content>& content = Content::Instance();
  content->start(content->DownloadOrLoadSoundBundle(Content::voicesOf(DeviceSystemLanguage)));
  Constants::isALDScreenShown = true;
  // The device's language is chosen from the start, so Continue without any tap takes it.
  TappedItemCode = DeviceSystemLanguage;
  showLanguages();
  showChoice();
}

void InitialLanguageSelect::onInactive() {
  if (!world().shuttingDown()) InputController::Instance()->IsIntialHelpEnable = false;
}

void InitialLanguageSelect::showLanguages() {
  LocaleManager& languages = *LocaleManager::Instance();
  languages.write(*HeadingLocalized, "title_selectLanguage", DeviceSystemLanguage);
  languages.write(*HeadingEnglish, "title_selectLanguage", "EN");
  EnglishText->setString("English");
  OtherText->setString(languages.getlangname(DeviceSystemLanguage, false));
  languages.ChangetoOtherFontForText(*OtherText, DeviceSystemLanguage);
  // Scripts are told apart by a letter of each, languages that share one by how their names begin.
  const Ref<Object> letters = RightBox->child("Letters"),
                    own = letters->child(upperCase(DeviceSystemLanguage));
  // A script with a letter of its own in the template is found by the upper-case language code;
  // any other language uses the common "Letter", whose text is filled in below.
  const Ref<Text> letter = (own ? own : letters->child("Letter"))->get<Text>();
  letter->object().setActive(true);
  languages.ChangetoOtherFontForText(*letter, DeviceSystemLanguage);
  // With a letter of its own the text of the template stays in both boxes.
  if (own) return;
  letter->setString(firstLetter(OtherText->string()));
  LeftBox->child("Letters/Letter")->get<Text>()->setString(firstLetter(EnglishText->string()));
}

void InitialLanguageSelect::DeviceLanguageSelect(Ref<Object> toggle) { choose(toggle, DeviceSystemLanguage); }
void InitialLanguageSelect::EnglishlanguageSelect(Ref<Object> toggle) { choose(toggle, "EN"); }

void InitialLanguageSelect::choose(const Ref<Object>& toggle, const std::string& code) {
  // A toggle also reports when it goes off, and may report the language that is already chosen;
  // neither may click or write again.
  if (!toggle->get<Toggle>()->on() || TappedItemCode == code) return;
  AudioManager::Instance()->PlayButtonClickSound();
  TappedItemCode = code;
  showChoice();
}

void InitialLanguageSelect::showChoice() {
  preferences().set("ALDLanguageSelect", TappedItemCode == "EN");
  LocaleManager& languages = *LocaleManager::Instance();
  languages.write(*btnContinue->child("Text")->get<Text>(), "txt_ContinueIn", TappedItemCode,
                  languages.getlangname(TappedItemCode, false));
}

void InitialLanguageSelect::OnContinueBtnClick(Ref<Object> button) {
  if (!pressed(button, 0.5f)) return;
  // The choice is taken when the animation calls back, not at the tap, so the popup is still there
  // while its button moves.
  CommonAnimationController::Instance()->Popup_Open_Delay(button, 0.5f, bind([this](bool) { takeChoice(); }));
}

void InitialLanguageSelect::takeChoice() {
  const Ref<Content>& content = Content::Instance();
  // The list of languages needn't ask for it once more.
  preferences().set("LanguageDetectionCompleted", 1);
  close(true);
  if (TappedItemCode == "EN") {
    content->start(content->LoadEnglishSound_En());
  } else {
    // The flag and the code are set before changeLanguage, so that whatever it sets going already
    // finds them.
    Content::isFirstLaunchDetection = true;
    preferences().set("FirstLaunchDownloadingBundle", TappedItemCode);
    content->changeLanguage(TappedItemCode);
  }
  // Whoever waits for voices goes on when that has ended.
  if (!content->loading) LocaleManager::Instance()->endLanguageChoice();
}
