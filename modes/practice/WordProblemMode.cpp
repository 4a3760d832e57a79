#include "modes/practice/WordProblemMode.h"

#include "core/Constants.h"
#include "core/ExtentionMenthods.h"
#include "core/language/CurrentLanguage.h"
#include "core/screens/InputController.h"
#include "engine/animation/Animator.h"
#include "engine/object/FieldType.h"
#include "engine/object/Log.h"
#include "engine/object/Random.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Tween.h"
#include "engine/ui/LayoutGroup.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/questions/Choices.h"
#include "localisation/LocaleManager.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr int stories = 40, lastLevel = 20;
constexpr const char* levelKey = "WordProblemModeLevelCount";
constexpr const char* helpKey = "WordProblemModeHelpCompleteStatus";
constexpr std::string_view toldKey = "WordProblemUsedQuestions";

std::string textOf(int story) {
  const std::string text = LocaleManager::Instance()->GetTextFromID("WordProblem" + std::to_string(story));
  return data::trim(text).empty() ? "" : text;
}

/// Puts a number where the story leaves room for it.
void fill(std::string& story, std::string_view place, int number) {
  const std::string written = "<color=#FF0E00>" + Round::written(number) + "</color>";
  for (std::size_t at = story.find(place); at != story.npos; at = story.find(place, at + written.size()))
    story.replace(at, place.size(), written);
}

}  // namespace

void WordProblemMode::OnGameStart() {
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  if (std::exchange(Constants::isWordProblemModeFirstSession, false)) {
    const bool isEnglish = CurrentLanguage::code() == "EN";
    InputController::Instance()->DisableInputForDelay(isEnglish ? 3 : 1);
    start(isEnglish ? lion->HelpMeSolveThePuzzle_WordProblem() : lion->ShowingAlphabats(1));
  }
  isFirstHelpDue(helpKey) ? pointFirst(3, helpKey) : pointAfter(15);
  start(tellStory());
  GamePlayUI::Instance()->isDragObject = false;
  GamePlayUI::Instance()->EnableCloseButton();
}

// The story

Sequence WordProblemMode::tellStory() {
  std::string story = drawStory();
  if (story.empty()) co_return;
  drawNumbers();
  fill(story, "###", firstNumber);
  fill(story, "@@@", secondNumber);
  questionText->setString(story);
  movePage("Entry");
  play(EntryTextPopup);
  co_await seconds(0.4);
  const int count = static_cast<int>(choices().size());
  co_await offer(answersBetween(1, firstNumber + secondNumber + 20, answer(), count));
}

void WordProblemMode::drawNumbers() {
  const int level = MultiUserController::Instance()->GetCurrentChildLevel(levelKey, 1);
  const int end = level <= 5 ? 6 : level <= 10 ? 10 : 16;
  firstNumber = engine::random().whole(2, end);
  secondNumber = engine::random().whole(2, firstNumber < 10 ? end : 10);
  // At most one of them is above 9.
  if (firstNumber < 10 && secondNumber >= 10) firstNumber = engine::random().whole(2, 10);
}

std::string WordProblemMode::drawStory() {
  std::string told(preferences().text(toldKey, ""));
  const auto wasTold = [&](int story) {
    for (const std::string_view one : data::split(told, ','))
      if (ExtentionMenthods::TryParseInt(one, 0) == story) return true;
    return false;
  };
  std::vector<int> left;
  for (int story = 1; story <= stories; ++story)
    if (!textOf(story).empty()) left.push_back(story);
  if (std::all_of(left.begin(), left.end(), wasTold))
    told.clear();
  else
    std::erase_if(left, wasTold);
  if (left.empty()) {
    log::warning("there are no stories in ", CurrentLanguage::code());
    return "";
  }
  const int story = left[static_cast<std::size_t>(engine::random().whole(0, static_cast<int>(left.size())))];
  preferences().set(toldKey, told + (told.empty() ? "" : ",") + std::to_string(story));
  scene->setPicture(scenes[static_cast<std::size_t>(story - 1) * scenes.size() / stories]);
  return textOf(story);
}

void WordProblemMode::movePage(std::string_view trigger) {
  questionText->object().parent()->get<Animator>()->setTrigger(trigger);
}

// Answers

void WordProblemMode::onWrong(Object& choice) {
  InputController::Instance()->DisableInputForDelay(1);
  ChoiceRound::onWrong(choice);
  pointAfter(15);
}

void WordProblemMode::onRight(Object& choice) {
  InputController::Instance()->DisableInputForDelay(1);
  LionSpineAnimationController::Instance()->MotivateAnimation(engine::random().whole(1, 11));
  play(RightAnswer);
  move(choice, "Right");
  withdraw(&choice);
  start(celebrate(choice));
}

Sequence WordProblemMode::celebrate(Ref<Object> choice) {
  co_await seconds(0.5);
  const Ref<Object> row = choice->parent();
  row->get<LayoutGroup>()->setEnabled(false);
  tweenLocalX(choice, 0, 0.3).ease(Ease::Linear);
  effect("confetti", *object().child("ModeGameplay/Main-Board"), {0, 70});
  play(ConfettiBlast);
  play(ConfettiCheersAndClap);
  GamePlayUI::Instance()->OnNextAndReplayButtonEnable();
  goOnAfter(5);
}

void WordProblemMode::OnNextButtonClicked() {
  Round::OnNextButtonClicked();
  MultiUserController& child = *MultiUserController::Instance();
  const int level = child.GetCurrentChildLevel(levelKey, 1);
  if (level < lastLevel) child.SetCurrentChildValue(levelKey, std::to_string(level + 1), true);
  withdraw();
  movePage("Exit");
}
