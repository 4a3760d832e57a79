#include "parents/settings/Setting_Screen.h"

#include "content/InternetConnectionController.h"
#include "core/Constants.h"
#include "core/screens/Feedback.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "localisation/LocaleManager.h"
#include "localisation/sound/AudioManager.h"
#include "parents/panel/PanelPress.h"
#include "parents/panel/Setting_Panel_New.h"
#include "parents/panel/Waving.h"
#include "parents/stars/Rating.h"
#include "parents/stars/starforgame.h"
#include "profiles/AddEditUserPopUp.h"
#include "profiles/MultiUserController.h"
#include "profiles/ShownName.h"
#include "profiles/sharing/NativeShareController.h"
#include "profiles/sharing/OurStoryDownloadController.h"

using namespace engine;

namespace {

MultiUserController& children() { return *MultiUserController::Instance(); }

/// Two low ratings are enough to know.
bool areStarsWanted() {
  return rating::isPossible() && preferences().number("DisLikeCounter", 0) < 2 &&
         preferences().number("ShowRateUsPopupInSettingScreen", 0) == 0;
}

}  // namespace

void Setting_Screen::onActive() {
  MultiUserController::onCurrentChildChange.add(this, &Setting_Screen::OnSetDefaultSettings);
  LocaleManager::OnLocaleChangedEvent.add(this, &Setting_Screen::SetLanguageTexts);
  showWays();
  OnSetDefaultSettings();
  SetLanguageTexts(LocaleManager::Instance()->currentLocale);
  start(greet());
}

void Setting_Screen::onInactive() {
  MultiUserController::onCurrentChildChange.remove(this, &Setting_Screen::OnSetDefaultSettings);
  LocaleManager::OnLocaleChangedEvent.remove(this, &Setting_Screen::SetLanguageTexts);
}

void Setting_Screen::showWays() {
  stars->setActive(areStarsWanted());
  translationError->setActive(Feedback::isRead());
  float heights[2] = {};
  Object* const columns[] = {&*left, &*right};
  for (const int i : {0, 1})
    for (const Ref<Object>& part : columns[i]->children())
      if (std::find(ways.begin(), ways.end(), part) == ways.end()) heights[i] += part->placement().size().y;
  for (const Ref<Object>& way : ways) {
    const int shorter = heights[1] < heights[0] ? 1 : 0;
    way->setParent(columns[shorter]);
    way->setSiblingIndex(columns[shorter]->childCount() - 1);
    if (way->activeSelf()) heights[shorter] += way->placement().size().y;
  }
}

Sequence Setting_Screen::greet() {
  co_await seconds(0.5);
  for (bool on = true;; on = !on) {
    for (const Ref<Skeleton>& parent : {Father, Mother}) letWave(*parent, on);
    co_await seconds(5);
  }
}

// What is set

void Setting_Screen::OnSetDefaultSettings() {
  isEnableToClick = false;
  const auto isZero = [](const char* key) { return children().GetCurrentChildValueInt(key) == 0; };
  toggle_Music->setOn(isZero("isMusicEnabled"));
  toggle_Sound->setOn(isZero("isSoundEnabled"));
  toggle_VerbalPraise->setOn(isZero("isVerbalPraise"));
  toggle_ReportGenerate->setOn(isZero("isReportGenerate"));
  IsHintShowEverytimeBtn->setOn(children().GetCurrentChildValueInt("IsHintShowEverytime") == 1);
  toggle_CharacterIntro->setOn(preferences().number("IsShowCharIntroOnLaunch", 1) == 1);
  showOption(children().GetCurrentChildValueInt("NumberRangeOption"));
  childName->setString(shownName(children().CurrentActiveChildName));
  addChild->setActive(preferences().number("DoesAddBtnClickedOnce", 0) == 0);
  isEnableToClick = true;
}

void Setting_Screen::SetLanguageTexts(Locale language) {
  childName->setString(shownName(children().CurrentActiveChildName));
  LocaleManager& languages = *LocaleManager::Instance();
  const std::string device = upperCase(LocaleManager::DeviceSystemLanguage);
  // Side by side, as wide as their words
  const auto write = [&languages](Text& title, const std::string& words, bool isOfDevice) {
    title.setString(words);
    languages.ChangeFontForText(title, isOfDevice);
    title.object().get<LayoutElement>()->setPreferred({title.preferredSize().x, -1});
  };
  write(*textSelectLangTitle, languages.GetTextFromID("title_selectLanguage"), false);
  // For parents who don't read what their child reads
  textDeviceTitle->object().setActive(upperCase(language.languageLocale) != device);
  write(*textDeviceTitle, "(" + languages.GetTextFromIDByLocaleCode("title_selectLanguage", device) + ")",
        true);
  textCurrentLang->setString(
      language.languageTitle +
      (language.languageLocale == "EN" ? "" : " " + languages.getlangname(language.languageLocale)));
  // Elsewhere it is read.
  Image& sign = *story->child("Face/Icon")->get<Image>();
  sign.setPicture(
      resources().load<Picture>(Constants::IsOurstoryVideoEnable() ? "icons/video" : "icons/book"));
  languages.ChangeFontForText(*textCurrentLang);
}

void Setting_Screen::showOption(int number) {
  clicknumberRangeOption = number;
  for (const Ref<Object>& option : numberRangeOption->children()) {
    const bool isChosen = option->name() == "Option-" + std::to_string(number);
    option->child("Selected")->setActive(isChosen);
    option->child("Deselected")->setActive(!isChosen);
  }
}

// Switches

bool Setting_Screen::isTouched() {
  if (!isEnableToClick) return false;
  const Ref<Setting_Panel_New>& panel = Setting_Panel_New::Instance();
  panel->onButtonClickSoundForSetting();
  panel->BtnClickRingParticle();
  return true;
}

void Setting_Screen::store(const Ref<Object>& toggle, const char* key, const char* on, const char* off) {
  if (isTouched()) children().SetCurrentChildValue(key, toggle->get<Toggle>()->on() ? on : off, true);
}

void Setting_Screen::onMusicClick(Ref<Object> toggle) {
  if (isTouched()) AudioManager::Instance()->SetMusicStatus(toggle->get<Toggle>()->on());
}

void Setting_Screen::onSoundClick(Ref<Object> toggle) {
  if (!isEnableToClick) return;
  // It clicks when it is switched on, too.
  AudioManager::Instance()->SetSoundStatus(toggle->get<Toggle>()->on());
  isTouched();
}

void Setting_Screen::onCharacterIntroClick(Ref<Object> toggle) {
  if (isTouched()) preferences().set("IsShowCharIntroOnLaunch", toggle->get<Toggle>()->on() ? 1 : 0);
}

void Setting_Screen::onNumbesrRangeOptionsClick(Ref<Object> option) {
  const int number = wholeNumber(option->name().substr(option->name().find('-') + 1), 0);
  if (number == clicknumberRangeOption || !pressedInPanel(option, 0)) return;
  showOption(number);
  children().SetCurrentChildValue("NumberRangeOption", std::to_string(number), true);
}

// Ways to other screens

void Setting_Screen::openFrom(const Ref<Object>& button, std::string screen) {
  if (pressedInPanel(button, 0.5f)) start(openFromPanel(std::move(screen)));
}

void Setting_Screen::onAddChildClick(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) start(openChildren());
}

Sequence Setting_Screen::openChildren() {
  co_await openFromPanel("AddEditUser");
  if (const Ref<AddEditUserPopUp> list = StackManager::Instance()->PeekScreen()->get<AddEditUserPopUp>())
    list->AddChildSettingScreen = addChild;
}

void Setting_Screen::onReportTranslationErrorClick(Ref<Object> button) {
  const bool isOnline = InternetConnectionController::Instance()->IsInternetAvailable();
  openFrom(button, isOnline ? "ReportTranslationerror" : "ConnectionError");
}

void Setting_Screen::onReviewClick(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) start(openStars());
}

Sequence Setting_Screen::openStars() {
  preferences().set("IsRateUsHandShow", 1);
  co_await openFromPanel("StarForGame");
  if (const Ref<starforgame> stars = StackManager::Instance()->PeekScreen()->get<starforgame>())
    stars->isOpenFromRateUsButton = true;
}

void Setting_Screen::OnVideoButtonPressed(Ref<Object> button) {
  openFrom(button, OurStoryDownloadController::screenOfStory());
}

void Setting_Screen::onShareClick(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) start(shareLater(button->name()));
}

Sequence Setting_Screen::shareLater(std::string app) {
  co_await seconds(0.5);
  NativeShareController::Instance()->onNativeShare(app, "");
}
