#include "modes/practice/WordProblemMode.h"

#include <algorithm>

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

bool wasTold(int story) {
  const std::string told(preferences().text(toldKey, ""));
  const std::vector<std::string_view> all = data::split(told, ',');
  return std::ranges::any_of(
      all, [story](std::string_view one) { return ExtentionMenthods::TryParseInt(one, 0) == story; });
}

/// Puts a number where the story leaves room for it.
void fill(std::string& story, std::string_view place, int number) {
  const std::string written = "<color=#FF0E00>" + Round::written(number) + "</color>";
  for (std::size_t at = story.find(place); at != story.npos; at = story.find(place, at + written.size()))
    story.replace(at, place.size(), written);
}

}  // namespace

// The page slides in with its picture.
void WordProblemMode::onFirstFrame() {
  story_ = drawStory();
  drawNumbers();
  if (story_) picture->show(story_, firstNumber, secondNumber);
}

void WordProblemMode::OnGameStart() {
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  float asking = 0;
  if (std::exchange(Constants::isWordProblemModeFirstSession, false)) {
    const bool isEnglish = CurrentLanguage::code() == "EN";
    asking = isEnglish ? 3 : 1;
    InputController::Instance()->DisableInputForDelay(asking);
    start(isEnglish ? lion->HelpMeSolveThePuzzle_WordProblem() : lion->ShowingAlphabats(1));
  }
  isFirstHelpDue(helpKey) ? pointFirst(3, helpKey) : pointAfter(15);
  if (story_) start(tellStory(asking));
  GamePlayUI::Instance()->isDragObject = false;
  GamePlayUI::Instance()->EnableCloseButton();
}

// The story

Sequence WordProblemMode::tellStory(double asking) {
  std::string story = textOf(story_);
  remember(story_);
  fill(story, "###", firstNumber);
  fill(story, "@@@", secondNumber);
  questionText->setString(story);
  LocaleManager::Instance()->ChangeFontForText(*questionText);
  movePage("Entry");
  play(EntryTextPopup);
  constexpr double dealing = 0.5;
  co_await seconds(std::max(0.4, asking - dealing));
  // As far above the answer as below it.
  const int count = static_cast<int>(choices().size()), right = answer(),
            farthest = std::min(right - 1, firstNumber + secondNumber);
  co_await offer(answersBetween(right - farthest, right + farthest, right, count));
  InputController::Instance()->EnableInput();
}

void WordProblemMode::drawNumbers() {
  const int level = MultiUserController::Instance()->GetCurrentChildLevel(levelKey, 1);
  const int end = level <= 5 ? 6 : level <= 10 ? 10 : 16;
  firstNumber = engine::random().whole(2, end);
  secondNumber = engine::random().whole(2, firstNumber < 10 ? end : 10);
  // At most one of them is above 9.
  if (firstNumber < 10 && secondNumber >= 10) firstNumber = engine::random().whole(2, 10);
}

int WordProblemMode::drawStory() {
  std::vector<int> left;
  for (int story = 1; story <= stories; ++story)
    if (!textOf(story).empty()) left.push_back(story);
  if (left.empty()) {
    log::warning("there are no stories in ", CurrentLanguage::code());
    return 0;
  }
  // When all have been told, they begin anew.
  if (std::ranges::all_of(left, wasTold))
    preferences().set(toldKey, "");
  else
    std::erase_if(left, wasTold);
  return left[static_cast<std::size_t>(engine::random().whole(0, static_cast<int>(left.size())))];
}

void WordProblemMode::remember(int story) {
  const std::string told(preferences().text(toldKey, ""));
  preferences().set(toldKey, told + (told.empty() ? "" : ",") + std::to_string(story));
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
  effect("confetti", *object().child("ModeGameplay/Main-Board"), {0, 70}, true);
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
