/*
 * Lists the languages, those of the detected country first, and applies the chosen one on
 * Continue. SetSelectedItem is where a tap on an entry or a big button ends: it records the choice
 * and redraws titles, marks and buttons in that language, while the game's own locale stays as it
 * is. applyChoice then stores the code and asks for the change. On a first launch the popup closes
 * at once and going back means English; later it stays open until a bundle event finds the chosen
 * language current.
 */
#include "localisation/languages/SelectLanguagePopup.h"

#include "content/AssetDeliveryGoogleController.h"
#include "content/InternetConnectionController.h"
#include "core/Constants.h"
#include "core/language/LanguageFeatures.h"
#include "core/screens/Feedback.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Selectable.h"
#include "localisation/LocaleManager.h"
#include "localisation/languages/SelectNumber_locale.h"
#include "localisation/languages/ShowButtons.h"

using namespace engine;

namespace {

LocaleManager& languages() { return *LocaleManager::Instance(); }
bool isFirstLaunch() { return AssetDeliveryGoogleController::isFirstLaunchDetection; }

/// The language's place among those of its country; none when it isn't spoken there.
const LangaugeRegion* regionOf(const Locale& locale, const std::string& country) {
  // The country has to come in upper case, as onFirstFrame stores it; just the region's id is
  // converted here.
  for (const LangaugeRegion& region : locale.regionData)
    if (upperCase(region.regionId) == country) return &region;
  return nullptr;
}

void write(Object& parent, const char* child, const std::string& text, const Asset<Font>& font = nullptr) {
  const Ref<Text> label = parent.child(child)->get<Text>();
  label->setString(text);
  // Without a font the label keeps the one it has.
  if (font) label->setFont(font);
}

}  // namespace

void SelectLanguagePopup::onActive() {
  AssetDeliveryGoogleController::OnDownloadAssetBundle.add(this, &SelectLanguagePopup::OnDownloadAssetBundle);
}

void SelectLanguagePopup::onInactive() {
  AssetDeliveryGoogleController::OnDownloadAssetBundle.remove(this,
                                                              &SelectLanguagePopup::OnDownloadAssetBundle);
  if (world().shuttingDown()) return;
  LanguageFeatures::showNLBhelp = true;
  StackManager::Instance()->MainScreenButtonsAnimtionOnDisable();
  StackManager::Instance()->MainScreenButtonsAnimtionOnEnable();
  SelectNumber_locale::offer();
}

void SelectLanguagePopup::onFirstFrame() {
  StackManager::Instance()->MainScreenButtonsAnimtionOnDisable();
  // A language stored in the preferences goes before the one that LocaleManager knows.
  const std::string DeviceLanguage =
      preferences().text("getDeviceSystemLanguage", LocaleManager::DeviceSystemLanguage);
  if (!LanguageFeatures::isAmazonStoreSubmission) detectedRegion = upperCase(device::country());
  // This has to be read before LanguageDetectionCompleted is set to 1 below, or no launch would
  // count as the first. InitialLanguageSelect sets the same preference, so after its Continue this
  // popup behaves as on a later launch.
  AssetDeliveryGoogleController::isFirstLaunchDetection =
      preferences().number("CurrentLaunchCountForInitalHelp", 0) <= 1 &&
      preferences().number("LanguageDetectionCompleted", 0) == 0;
  preferences().set("LanguageDetectionCompleted", 1);
  FillLanguagesButtons();
  const bool offersDevice = isFirstLaunch() && upperCase(DeviceLanguage) != "EN";
  // The two big buttons would repeat the question of InitialLanguageSelect, so they stay hidden
  // when that screen has been shown.
  const bool showsBigOnes = offersDevice && !Constants::isALDScreenShown;
  btnOtherLang->setActive(showsBigOnes);
  btnEnglishLang->setActive(showsBigOnes);
  // On a first launch the device's language is marked in advance, although the game still runs in
  // its current one.
  SetSelectedItem(offersDevice ? DeviceLanguage : languages().currentLocale.languageLocale);
  // What is chosen, and English, can be seen at once.
  bringForward("EN");
  // Each call puts its entry at the very front, so the later one wins: with Hindi current the grid
  // begins Hindi, English; with English current it just stays first.
  bringForward(upperCase(languages().currentLocale.languageLocale));
  // Gathered after the moves above, suggested languages before the others, so that the buttons are
  // handed over in their final order.
  std::vector<Ref<Object>> items = Content_Filtered->children();
  for (const Ref<Object>& item : Content_All->children()) items.push_back(item);
  start(showButtons(std::move(items)));
  once(*this, "ScrollToSelectedItem", 0.6);
}

void SelectLanguagePopup::ScrollToSelectedItem() {
  // Just the grid of suggested languages is searched; for a language in the other grid nothing
  // scrolls.
  if (const Ref<Object> item = Content_Filtered->child(chosen_)) scroll->centre(*item);
}

// The list

void SelectLanguagePopup::FillLanguagesButtons() {
  // These point into the list of locales itself, so that list mustn't change before the blocks
  // have been made.
  std::vector<const Locale*> here, others;
  for (const Locale& locale : languages().locales)
    (regionOf(locale, detectedRegion) ? here : others).push_back(&locale);
  // Languages of equal order keep their places from the locale list: orders 2, 1, 2 become 1, 2, 2
  // with the first 2 still ahead. regionOf can't be null here, since a region is what brought a
  // locale into this group.
  std::stable_sort(here.begin(), here.end(), [this](const Locale* a, const Locale* b) {
    return regionOf(*a, detectedRegion)->langaugeOrder < regionOf(*b, detectedRegion)->langaugeOrder;
  });
  // Without a detected country the others keep the order of the locale list instead of going by
  // name.
  if (!detectedRegion.empty())
    std::stable_sort(others.begin(), others.end(),
                     [](const Locale* a, const Locale* b) { return a->languageName < b->languageName; });
  for (const Locale* locale : here) GenerateLanguageBlock(*locale, *Content_Filtered);
  for (const Locale* locale : others) GenerateLanguageBlock(*locale, *Content_All);
  // With no suggestions both headings go along with the empty grid, and what remains is one plain
  // list without a title.
  for (const Ref<Object>& part :
       {Content_Filtered, title_filtered->object().parent(), title_All->object().parent()})
    part->setActive(!here.empty());
}

void SelectLanguagePopup::GenerateLanguageBlock(const Locale& locale, Object& grid) {
  const Ref<Object> item = copy(*CloneObject, &grid);
  // The upper-case code is the key for finding and marking the entry later, and it is what a tap
  // passes to SetSelectedItem.
  item->setName(upperCase(locale.languageLocale));
  write(*item, "Text_Main", locale.languageTitle, locale.LanguageFont);
  write(*item, "Text_Sub", "(" + locale.languageName + ")");
}

void SelectLanguagePopup::bringForward(const std::string& code) const {
  // A language that is among the suggested ones isn't found in this grid, and then nothing moves.
  if (const Ref<Object> item = Content_All->child(code)) item->setSiblingIndex(0);
}

// The code must be in upper case like the names of the entries. Each entry is written, chosen or
// not, so the former mark goes away in the same pass.
void SelectLanguagePopup::mark(Object& grid, const std::string& code) const {
  for (const Ref<Object>& item : grid.children()) {
    const bool isChosen = item->name() == code;
    item->child("Selected")->setActive(isChosen);
    item->child("Text_Main")->get<Text>()->setColour(isChosen ? selectedMainColor : defaultMainColor);
    item->child("Text_Sub")->get<Text>()->setColour(isChosen ? SelectedSubColor : defaultSubColor);
  }
}

void SelectLanguagePopup::showOn(Object& bigButton, const Locale& locale) const {
  write(bigButton, "Text_Main", locale.languageTitle, locale.LanguageFont);
  write(bigButton, "Text_Sub", "(" + locale.languageName + ")");
}

void SelectLanguagePopup::SetSelectedItem(const std::string& code) {
  const Locale* locale = languages().GetLocaleFromCode(code);
  // An unknown code leaves the former choice and all texts untouched.
  if (!locale) return;
  // Two spellings are kept: chosen_ in upper case to match the names of entries, and
  // otherSelectedCode as the locale list has it, for the content controller and the preferences.
  chosen_ = upperCase(code);
  const bool isEnglish = chosen_ == "EN";
  // English leaves the other big button and its code alone. After Hindi and then English, a tap on
  // that button brings Hindi back.
  if (!isEnglish) {
    otherSelectedCode = locale->languageLocale;
    showOn(*btnOtherLang, *locale);
  }
  // This goes by the language the game runs in, not by the one just tapped: feedback is about a
  // translation already in use.
  btnFeedback->setActive(!isFirstLaunch() && languages().currentLocale.languageLocale != "EN" &&
                         Feedback::isRead());
  for (const auto& [button, isOn] : {std::pair{btnOtherLang, !isEnglish}, {btnEnglishLang, isEnglish}}) {
    button->child("Selected")->setActive(isOn);
    button->child("Deselected")->setActive(!isOn);
  }

  const auto say = [&](Text& label, const std::string& id) {
    // Texts are written in the language being chosen, as a preview; its title is passed along for
    // texts that name it.
    languages().write(label, id, locale->languageLocale, locale->languageTitle);
  };
  say(*Title, "txtSelectLanguage");
  say(*title_filtered, detectedRegion == "IN" ? "title_IndianLanguages" : "txt_SuggestedLanguages");
  say(*title_All, "title_OtherLanguages");
  say(*btnContinue->child("Text")->get<Text>(), "txt_ContinueIn");
  // Both grids are gone through, because the old mark may be in one and the new choice in the
  // other.
  mark(*Content_Filtered, chosen_);
  mark(*Content_All, chosen_);
}

void SelectLanguagePopup::OnScrollValueChanged() {
  // The position is 1 at the top and 0 at the bottom, and a shadow shows where there is more to
  // scroll to: at 0.5 both do, at 1 just the lower one. The margin of 0.01 absorbs small
  // inaccuracies at the ends.
  topShadow->setActive(scroll->verticalPosition() < 0.99f);
  bottomShadow->setActive(scroll->verticalPosition() > 0.01f);
}

void SelectLanguagePopup::OnButtonLanguageItemClick(Ref<Object> item) {
  if (!pressed(item, 0.5f)) return;
  SetSelectedItem(item->name());
  // By keys, Continue lies right below it, however long the list is.
  const Ref<Selectable> chosen = item->get<Selectable>(), onwards = btnContinue->get<Selectable>();
  // The entry chosen before is unlinked first; otherwise its way down would still lead to
  // Continue.
  if (onwards->up) onwards->up->down = nullptr;
  onwards->up = chosen;
  chosen->down = onwards;
}
void SelectLanguagePopup::OnButtonEnglishLangClick(Ref<Object> button) {
  if (pressed(button, 0.5f)) SetSelectedItem("EN");
}
void SelectLanguagePopup::OnButtonOtherLangClick(Ref<Object> button) {
  if (pressed(button, 0.5f)) SetSelectedItem(otherSelectedCode);
}
void SelectLanguagePopup::onTranslationFeedbackButtonClicked(Ref<Object> button) {
  if (!pressed(button, 1.5f)) return;
  CommonAnimationController::Instance()->Popup_Open_Delay(
      button, 0.4f, bind([](bool) { StackManager::Instance()->SpawnUIScreen("TranslationFeedbackPopup"); }));
}

// Taking a language

void SelectLanguagePopup::OnContinueButtonClick(Ref<Object> button) {
  if (pressed(button, 0.5f)) applyChoice();
}

bool SelectLanguagePopup::takesBackKey() {
  // Outside the first launch nothing is done here, and false says that the key wasn't taken.
  if (!isFirstLaunch()) return false;
  OnBackButton();
  return true;
}

void SelectLanguagePopup::OnBackButton() {
  // Set directly rather than through SetSelectedItem, since the choice is applied at once and
  // there is no need to redraw.
  chosen_ = "EN";
  applyChoice();
}

void SelectLanguagePopup::OnBackbuttonClicked(Ref<Object> button) {
  if (!pressed(button, 0.5f)) return;
  // Later launches close without applying anything, so a language that was merely tapped is
  // forgotten.
  if (isFirstLaunch()) return OnBackButton();
  once(*this, "OnClose", 0.3);
}

void SelectLanguagePopup::applyChoice() {
  // chosen_ is in upper case, so for other languages the code comes from otherSelectedCode, which
  // SetSelectedItem has set along with it.
  const std::string code = chosen_ == "EN" ? "EN" : otherSelectedCode;
  // DownloadingLanguage reads this on its first frame to know which language to speak, so it is
  // written before the change is asked for.
  preferences().set("LocaleCodeDownloading", code);
  preferences().set("FirstLaunchDownloadingBundle", isFirstLaunch() ? code : "");
  // The game already runs in this language, so there is nothing to fetch; on a first launch the
  // choice still has to be ended for whoever waits for it.
  if (code == languages().currentLocale.languageLocale) {
    preferences().set("SelectedLanguageForDownload", code);
    close(true);
    if (isFirstLaunch()) languages().endLanguageChoice();
    return;
  }
  if (isFirstLaunch()) {
    // Without a connection the popup stays open under the message, and the language isn't changed
    // from here.
    if (!InternetConnectionController::Instance()->IsInternetAvailable()) {
      StackManager::Instance()->SpawnUIScreen("NoInternetConnectionErrorPopup");
      return;
    }
    // Closed before the change on a first launch, as OnDownloadAssetBundle does nothing then.
    // Otherwise the popup stays open, and that method closes it.
    close(true);
  }
  const Ref<AssetDeliveryGoogleController>& content = AssetDeliveryGoogleController::Instance();
  content->changeLanguage(code);
  // Whoever waits for voices goes on when that has ended.
  if (isFirstLaunch() && !content->loading) languages().endLanguageChoice();
}

void SelectLanguagePopup::OnDownloadAssetBundle(std::string) {
  // Others come from the start of the game.
  if (isFirstLaunch() || upperCase(languages().currentLocale.languageLocale) != chosen_) return;
  // Has to come before closing, because onInactive makes the offer about the digits when the popup
  // goes.
  SelectNumber_locale::askAnew();
  close(true);
}
