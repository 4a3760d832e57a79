#include "core/GameUIController.h"

#include <algorithm>
#include <numeric>

#include "core/ExtentionMenthods.h"
#include "core/language/CurrentLanguage.h"
#include "core/motion/Squash.h"
#include "core/motion/TweenObjectKill.h"
#include "core/screens/Feedback.h"
#include "core/storage/ChildValues.h"
#include "engine/object/FieldType.h"
#include "engine/platform/Device.h"
#include "engine/platform/Folder.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/platform/Wording.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Outline.h"
#include "engine/ui/Text.h"

using namespace engine;

void GameUIController::onFirstFrame() {
  for (const char* session : {"Mode_1_Display_Session", "Mode_1_MathMunchies_Display_Session",
                              "Mode_2_Display_Session", "Mode_4_Display_Session"})
    preferences().set(session, 0);
  RateUsURL = settings().text("store page");
}

std::string GameUIController::youTubeURL() { return settings().text("video channel"); }

// The mode

void GameUIController::setGameModeAndName(const std::string& modeName) {
  gameModeName = modeName;
  gameMode = getModeIdFromName(modeName);
  ShowBookAnimation(true);
  onModeChosen.raise();
}

int GameUIController::getModeIdFromName(std::string_view modeName) {
  const Mode& known = modeNamed(modeName);
  if (known.largestNumber > 0) largestNumber = known.largestNumber;
  return known.id;
}

void GameUIController::ShowBookAnimation(bool isStartGamePlay) {
  eventSystem().setMultiTouch(true);
  if (const Ref<ClosingBook> book = LoadingBookAnimation ? LoadingBookAnimation->get<ClosingBook>() : nullptr)
    book->CloseBook(true, isStartGamePlay);
}

// Answers. One has its words in "Txt", or in "Txt_1" and "Txt_2" above and below a line.

namespace {

enum class Verdict { None, Right, Wrong };

/// Of the two ways of writing the one that is shown, or both.
std::vector<Ref<Object>> wordsOf(const Object& answer, Inactive inactive) {
  const Ref<Object> whole = answer.child("Txt");
  const bool both = inactive == Inactive::Include;
  if (whole && whole->activeSelf() && !both) return {whole};
  std::vector<Ref<Object>> words{answer.child("Txt_1"), answer.child("Txt_2")};
  if (both) words.push_back(whole);
  std::erase(words, nullptr);
  return words;
}

void colour(const Object& words, Colour tone) {
  if (const Ref<Text> text = words.get<Text>()) text->setColour(tone);
}

void colourWords(const Object& answer, Colour tone, Inactive inactive = Inactive::LeaveOut) {
  for (const Ref<Object>& words : wordsOf(answer, inactive)) colour(*words, tone);
  if (answer.name().find("UnderLine") != std::string::npos) colour(answer, tone);
}

void colourLine(const Object& answer, Colour tone) {
  if (const Ref<Object> line = answer.child("CenterLine")) line->get<Image>()->setColour(tone);
}

/// A green or a red line takes the place of the plain one.
void judgeLine(const Object& answer, Verdict verdict) {
  const Ref<Object> line = answer.child("CenterLine"), green = answer.child("CenterLine/GreenLine");
  if (!green) return;
  line->get<Image>()->setEnabled(verdict == Verdict::None);
  green->setActive(verdict == Verdict::Right);
  line->child("RedLine")->setActive(verdict == Verdict::Wrong);
}

void judge(const Object& answer, Verdict verdict, const Asset<Picture>& box, Colour rim) {
  answer.get<Image>()->setPicture(box);
  const bool isReset = verdict == Verdict::None;
  for (const Ref<Object>& words : wordsOf(answer, isReset ? Inactive::Include : Inactive::LeaveOut))
    if (const Ref<Outline> outline = words->get<Outline>()) outline->setColour(rim);
  judgeLine(answer, verdict);
}

}  // namespace

void GameUIController::SetWrongSprite(Object& obj, bool isResetAfterDelay, float delay) {
  defaultSpriteSet();
  judge(obj, Verdict::Wrong, WrongSprite, colorWrong);
  spriteObj = obj;
  if (isResetAfterDelay) once(*this, "defaultSpriteSet", delay);
}

void GameUIController::SetCorrectAnsSprite(Object& obj, bool isResetAfterDelay, float delay) {
  judge(obj, Verdict::Right, correctSprite, colorCorrect);
  spriteObj = obj;
  if (isResetAfterDelay) once(*this, "defaultSpriteSet", delay);
}

void GameUIController::defaultSpriteSet() {
  cancel(*this, "defaultSpriteSet");
  if (spriteObj) resetSprite(spriteObj);
}

void GameUIController::resetSprite(const Ref<Object>& obj) {
  for (const Ref<Object>& answer : {obj, spriteObj})
    if (answer) judge(*answer, Verdict::None, DefaultSprite, colorDefault);
  spriteObj = nullptr;
}

void GameUIController::SetCorrectColorOnTxt(Object& obj) {
  colourWords(obj, colorCorrectTxt);
  for (const Ref<Object>& part : obj.children())
    if (part->name().starts_with("UnderLine_")) colour(*part, colorCorrectTxt);
  judgeLine(obj, Verdict::Right);
}

void GameUIController::SetWrongColorOnTxt(Object& obj) {
  colourWords(obj, colorWrongTxt);
  colourLine(obj, colorWrongTxt);
  judgeLine(obj, Verdict::Wrong);
}

void GameUIController::SetDefaultColorOnTxt(Object& obj) {
  colourWords(obj, colorDefaultTxt, Inactive::Include);
  colourLine(obj, colorDefaultTxt);
  judgeLine(obj, Verdict::None);
}

void GameUIController::setBottomAnsPosition(Object& ContainerObj) {
  ContainerObj.get<GridLayout>()->setEnabled(true);
}

// Animations

void GameUIController::Object_Scale_Animation(const Ref<Object>& thisTransform, float SetDelay) {
  if (thisTransform) squash(*thisTransform, {.96f, .05, {1.12f, .07, .18}, {1.2f, .15, .1}}, SetDelay);
}

void GameUIController::KillTweenObj(Object& obj) { TweenObjectKill::watch(obj); }

// Lists and numbers

std::string GameUIController::ListToStringConvert(const std::vector<std::string>& lstNew, char seperator) {
  std::string text;
  for (const std::string& item : lstNew) {
    if (&item != &lstNew.front()) text += seperator;
    text += item;
  }
  return text;
}

std::vector<std::string> GameUIController::StringToListConvert(std::string_view str, char seperator,
                                                               char seperatorNested) {
  std::vector<std::string> list;
  for (std::size_t from = 0; from < str.size();) {
    const std::size_t to = std::min(str.find(seperator, from), str.size());
    const std::string_view piece = str.substr(from, to - from);
    from = to + 1;
    if (piece.empty()) continue;
    if (seperatorNested == '0')
      list.emplace_back(piece);
    else
      for (std::string& part : StringToListConvert(piece, seperatorNested, '0'))
        list.push_back(std::move(part));
  }
  return list;
}

void GameUIController::UpdatePreferenceValuesFromIntList(const std::string& strPrefName,
                                                         const std::vector<int>& lstValues) {
  std::vector<std::string> texts;
  for (const int value : lstValues) texts.push_back(std::to_string(value));
  ChildValues::current->SetCurrentChildValue(strPrefName, ListToStringConvert(texts, ','), true);
}

int GameUIController::MaxNumberRange() const {
  const int option = ChildValues::current->GetCurrentChildValueInt("NumberRangeOption");
  return option == 1 ? 6 : option == 2 ? 12 : 20;
}

int GameUIController::GetNumberFromTag(std::string_view tagValue) const {
  const std::string tag = lowerCase(data::trim(tagValue));
  return tag.size() == 5 && tag.starts_with("txt_") ? wholeNumber(tag.substr(4), 0) : 0;
}

void GameUIController::InitializeSpriteCycling(int colours) {
  if (colours <= 0) return;
  std::vector<int>& deck = colorSpriteIndices;
  if (deck.empty()) {
    deck.resize(static_cast<std::size_t>(colours));
    std::iota(deck.begin(), deck.end(), 0);
    currentSpriteIndex = colours;
  }
  if (currentSpriteIndex >= static_cast<int>(deck.size())) {
    ExtentionMenthods::Shuffle(deck);
    currentSpriteIndex = 0;
  }
  log::trace("currentSpriteIndex: ", currentSpriteIndex, " | ", deck.size());
  currentColorIndex = deck[static_cast<std::size_t>(currentSpriteIndex++)];
}

// The device

std::string GameUIController::PersistentPath() { return dataFolder().path(); }

bool GameUIController::ISRunningLowMemory(float requiredSpace) {
  const long free = device::freeMegabytes();
  log::trace("External path|", PersistentPath(), "|::availableBytesInMB:|", free, " | ", requiredSpace);
  return requiredSpace > static_cast<float>(free);
}

// The toast

void GameUIController::ShowReportTranslationToast(bool isNetworkError) {
  const Ref<Object> panel = ToastMessage->object().child("Panel");
  panel->child("Offline")->setActive(isNetworkError);
  panel->child("Sent")->setActive(!isNetworkError);
  ToastMessage->setEnabled(true);
}

void GameUIController::DisableReportTranslationToast() { ToastMessage->setEnabled(false); }

void GameUIController::postuserfeedback(const std::string& feedback, const std::string& language) {
  Feedback::sendComment(feedback, language);
}

// Languages

bool GameUIController::IsRTLlangugaes() const { return CurrentLanguage::isOneOf({"AR", "FA", "UR", "IW"}); }

bool GameUIController::isGameplayLocalize() {
  return CurrentLanguage::hasOwnDigits() && lowerCase(preferences().text("isGameplayLocalize")) == "true";
}

bool GameUIController::isSpeechAvailable() {
  return preferences().text("getDeviceCodeforSpeech") == "EN" && CurrentLanguage::isOneOf({"EN"});
}

bool GameUIController::IsMessageForAdultsEnable() {
  return !CurrentLanguage::isOneOf({"ET", "EU", "SQ", "LV", "SL"});
}

bool GameUIController::isShortOurStory() {
  return CurrentLanguage::isOneOf({"TE", "KK", "KN", "MY", "ML", "YO", "SI", "SO", "IW", "SW"});
}

bool GameUIController::InspireTextBottom() {
  return CurrentLanguage::isOneOf({"FA", "IW", "UR", "AR", "TH"});
}

bool GameUIController::IsHindiLikeLanguage() {
  return CurrentLanguage::isOneOf(
      {"BHO", "TA", "TE", "KN", "BN", "MAI", "PA", "MR", "NE", "ML", "GU", "HI", "OD"});
}

bool GameUIController::IsFullContentOurStory() {
  return CurrentLanguage::isOneOf({"FR", "EN", "ES", "DE", "PT", "RU"});
}

bool GameUIController::IsShortOurStoryLang() { return CurrentLanguage::isOneOf({"KN", "ML", "TE"}); }

bool GameUIController::ISForParentsAvilable() { return !CurrentLanguage::isOneOf({"IN", "BG", "VI"}); }

bool GameUIController::IsLocalizedNumberLanguage() {
  return !isAmazonStoreSubmission && CurrentLanguage::isOneOf({"TA", "TE", "KN", "TH", "BN", "PA", "MR", "NE",
                                                               "AR", "ML", "UR", "GU", "FA", "HI"});
}
