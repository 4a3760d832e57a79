#include "parents/gate/ParentSectionScript.h"

#include "core/looks/AnswerMarks.h"
#include "core/screens/GrownUpGate.h"
#include "core/screens/ParentsRoute.h"
#include "engine/platform/Input.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "localisation/texts/LocalizationExtention.h"
#include "parents/gate/GrownUpQuestion.h"
#include "parents/panel/Setting_Panel_New.h"
#include "parents/panel/Waving.h"
#include "profiles/MultiUserController.h"

using namespace engine;
using Place = GrownUpGate::Place;

// Behind the gate

namespace {

void openSettings(const std::string& wanted) {
  StackManager::Instance()
      ->SpawnUIScreen("Setting_Panel")
      ->get<Setting_Panel_New>()
      ->selectDisplayTab(wanted == "ZorbiFriendScreen" ? Setting_Panel_New::ZorbiFriends
                                                       : Setting_Panel_New::Home);
}

/// The popup from which somebody came to the gate.
void closePopupBelow() {
  const Ref<StackManager> screens = StackManager::Instance();
  if (!screens->GetPrespawnedScreenData(screens->PeekScreen())) screens->OnBackButtonPressed(true);
}

void leadTo(Place place, const std::string& wanted) {
  switch (place) {
    case Place::SettingScreen:
    case Place::otherScreen:
    case Place::MoreApps:
    case Place::OurStory:
    case Place::Home:
    case Place::ShopStore:
      openSettings(wanted);
      break;
    case Place::SelectLangugage:
      InputController::Instance()->DisableInputForDelay(0.5f);
      StackManager::Instance()->SpawnUIScreen("SelectLanguagePopup");
      break;
    case Place::NumberLocalization:
      StackManager::Instance()->SpawnUIScreen("SelectNumber_locale");
      break;
    case Place::NativeShare:
    case Place::WhyItsFree:
      closePopupBelow();
      break;
    case Place::AboutUsReview:
      closePopupBelow();
      StackManager::Instance()->OpenRateUS();
      break;
    default:
      break;
  }
  GrownUpGate::OnPassedEvent.raise(place);
  if (place == Place::NativeShare || place == Place::WhyItsFree || place == Place::OurStoryHelp)
    ParentsRoute::Instance()->NextOpen_ParentShareScreen = Place::otherScreen;
}

}  // namespace

Sequence ParentSectionScript::OnStringMatch() {
  colourTyped(AnswerMarks::colorCorrect);
  co_await seconds(0.2);
  if (combinedpassword != cmprDigit || !InputController::canInput() || !isOnTop()) co_return;
  if (isChildChange) {
    const std::string name(data::trim(preferences().text("SelectChildName")));
    if (!name.empty()) MultiUserController::Instance()->SetCurrentActiveChild(name, true);
  }
  InputController::Instance()->DisableInputForDelay(0.7f);
  close(true);
  if (!isChildChange) leadTo(ParentsRoute::Instance()->NextOpen_ParentShareScreen, txtCurrentOpenScreen);
}

// The question

void ParentSectionScript::onActive() {
  StackManager::Instance()->MainScreenButtonsAnimtionOnDisable();
  ask();
  start(greet());
}

void ParentSectionScript::onInactive() {
  if (world().shuttingDown()) return;
  StackManager::Instance()->MainScreenButtonsAnimtionOnEnable();
  BackgroundMusicController::Instance()->_Motivational->stop();
}

// Who wasn't let through changes nothing, also not later.
void ParentSectionScript::onDestroy() {
  if (isChildChange) preferences().set("SelectChildName", "");
}

void ParentSectionScript::ask() {
  GrownUpQuestion::Kind kind = GrownUpQuestion::chosen();
  // In front of the toys it is always a sum.
  if (kind == GrownUpQuestion::Words &&
      ParentsRoute::Instance()->NextOpen_ParentShareScreen == Place::WoodenToyStore)
    kind = GrownUpQuestion::Addition;
  const bool inWords = kind == GrownUpQuestion::Words;
  const GrownUpQuestion question = GrownUpQuestion::drawn(kind);
  RandomPassword->object().setActive(inWords);
  NewInput->object().setActive(!inWords);
  PasswordContent->setReversed(ArabicLanguageController::Instance()->IsArabicLanguage);
  question.write(inWords ? *RandomPassword : *NewInput, *MiniText);
  LocalizationExtention::setTextWithID(
      *UserGuide, inWords ? "txt_userguide_for_grown_ups" : "txt_userguide_for_grown_ups1");
  cmprDigit = question.answer();
  combinedpassword.clear();
  for (std::size_t i = 0; i < passwordText.size(); ++i)
    passwordText[i]->object().setActive(i < cmprDigit.size());
  showTyped();
}

// The answer

void ParentSectionScript::onFrame() {
  if (!isOnTop()) return;
  for (int digit = 0; digit < 10; ++digit)
    for (const Key first : {Key::Digit0, Key::Keypad0})
      if (input().wentDown(static_cast<Key>(static_cast<int>(first) + digit))) return OnNumberClick(digit);
  if (input().wentDown(Key::Backspace)) OnInputBack();
}

void ParentSectionScript::OnNumberClick(int digit) {
  if (!InputController::canInput()) return;
  AudioManager::Instance()->PlayButtonClickSound();
  if (combinedpassword.size() == cmprDigit.size()) return;
  // Whoever corrects a wrong answer while it still trembles keeps what he types.
  stop("WrongPassword");
  combinedpassword += std::to_string(digit);
  showTyped();
  if (combinedpassword.size() < cmprDigit.size()) return;
  if (combinedpassword == cmprDigit) {
    start(OnStringMatch());
  } else {
    // One slip is forgiven. A child that tries one key after the other would soon hit the answer of a sum,
    // and is asked for another one.
    const bool isGuess = ++wrongAnswers_ > 1 && NewInput->object().activeSelf();
    InputController::Instance()->DisableInputForDelay(isGuess ? 1.2f : 0.5f);
    start(WrongPassword(isGuess), "WrongPassword");
  }
}

void ParentSectionScript::OnInputBack() {
  AudioManager::Instance()->PlayButtonClickSound();
  if (combinedpassword.empty()) return;
  combinedpassword.pop_back();
  showTyped();
}

void ParentSectionScript::showTyped() {
  for (std::size_t i = 0; i < passwordText.size(); ++i) {
    const bool isTyped = i < combinedpassword.size();
    Text& place = *passwordText[i];
    place.setString(isTyped ? ArabicLanguageController::Instance()->NumberConvertToArabic(
                                  combinedpassword.substr(i, 1), nullptr, 0, true, false)
                            : "");
    place.object().child("Line")->setActive(!isTyped);
  }
  InputBack->setActive(!combinedpassword.empty());
  colourTyped(NewInput->colour());
}

void ParentSectionScript::colourTyped(Colour tone) {
  for (const Ref<Text>& place : passwordText) place->setColour(tone);
}

Sequence ParentSectionScript::WrongPassword(bool isGuess) {
  colourTyped(AnswerMarks::colorWrong);
  for (const Ref<Text>& place : passwordText) shakePosition(place, {2, 2, 0}, 1, 20);
  co_await seconds(1);
  if (isGuess) ask();
  combinedpassword.clear();
  showTyped();
}

void ParentSectionScript::OnCloseButtonPressed(Ref<Object> button) {
  if (pressed(button, 0.5f)) once(*this, "leave", 0.4);
}

// The parents

Sequence ParentSectionScript::greet() {
  constexpr double comeUp = 0.3, spell = 5;
  co_await seconds(0.75);
  BackgroundMusicController::Instance()->PlayAssetBundleSound("please_ask_an_adult_for_help", 0,
                                                              SoundType::motivational);
  for (const Ref<Skeleton>& parent : {Father, Mother}) {
    parent->object().setActive(true);
    tweenY(parent, -110, comeUp).ease(Ease::Linear);
  }
  co_await seconds(comeUp);
  wave(true);
  co_await seconds(3 - comeUp);
  while (true) {
    wave(false);
    co_await seconds(spell);
    wave(true);
    co_await seconds(spell);
  }
}

void ParentSectionScript::wave(bool on) {
  for (const Ref<Skeleton>& parent : {Father, Mother}) letWave(*parent, on);
}
