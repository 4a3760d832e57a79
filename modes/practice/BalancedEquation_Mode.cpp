#include "modes/practice/BalancedEquation_Mode.h"

#include "core/ExtentionMenthods.h"
#include "core/screens/InputController.h"
#include "core/screens/PressedButton.h"
#include "core/screens/StackManager.h"
#include "engine/object/Random.h"
#include "engine/time/Timeline.h"
#include "engine/ui/Text.h"
#include "gameplay/Draggable.h"
#include "gameplay/DropZone.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LineUp.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/hints/BalancedEquation_Tutorial.h"
#include "gameplay/pages/EquationGap.h"
#include "gameplay/questions/QuestionGenerator.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr const char* helpKey = "isModeBalancedEquation_Help";
/// The first two boards: 2 × 6 = 3 × ? and so on.
const std::vector<BalancedEquation_Details> helpBoards[] = {
    {{2, 6, 3, 4, 4, 3}, {2, 8, 4, 4, 8, 1}, {2, 9, 3, 6, 2, 0}},
    {{4, 6, 8, 3, 8, 2}, {6, 6, 9, 4, 4, 3}, {3, 10, 5, 6, 3, 0}}};

constexpr const char* numbers[] = {"Left1", "Left2", "Right1", "Right2"};
constexpr int tilesInAll = 6, largestOther = 49;

int helpStep() { return MultiUserController::Instance()->GetCurrentChildValueInt(helpKey); }

std::string GetEquationString(const BalancedEquation_Details& question) {
  std::string all[] = {std::to_string(question.Left1), std::to_string(question.Left2),
                       std::to_string(question.Right1), std::to_string(question.Right2)};
  all[question.BlankPosition] = "?";
  return all[0] + " X " + all[1] + " = " + all[2] + " X " + all[3];
}

}  // namespace

void BalancedEquation_Mode::onFirstFrame() {
  GapRound::onFirstFrame();
  motivationAnimInterval = engine::random().whole(1, total_Display_Question);
  GamePlayUI::Instance()->isHelpLevel = helpStep() < 2;
}

// The rows

int BalancedEquation_Mode::rowOf(const Object& part) const {
  const Object* row = &part;
  while (row->parent() != TopPanel) row = row->parent().get();
  return row->siblingIndex();
}

Ref<Object> BalancedEquation_Mode::part(int row, std::string_view name) const {
  return TopPanel->child(row)->descendant(name);
}

Ref<Object> BalancedEquation_Mode::GetBlankComponent(int row) const {
  return part(row, numbers[lstDisplayQuestionDetails[static_cast<std::size_t>(row)].BlankPosition]);
}

std::vector<Ref<Object>> BalancedEquation_Mode::partsOfSide(int row, bool isLeft) const {
  std::vector<Ref<Object>> parts;
  for (const char* name :
       {isLeft ? "Left1" : "Right1", isLeft ? "Sign1" : "Sign2", isLeft ? "Left2" : "Right2"}) {
    const Ref<Object> found = part(row, name);
    parts.push_back(found->activeSelf() ? found : part(row, "Result"));
  }
  return parts;
}

void BalancedEquation_Mode::closeUp(int row, double seconds) {
  for (const bool isLeft : {true, false}) lineUp(partsOfSide(row, isLeft), 12, seconds);
}

// A new board

void BalancedEquation_Mode::SetQuestionData() {
  const int step = helpStep();
  lstDisplayQuestionDetails =
      step == 0 || step == 1
          ? helpBoards[step]
          : QuestionGenerator::Instance()->GetBalancedEquationQuestions(total_Display_Question);
}

void BalancedEquation_Mode::SetupBalancedEquationDisplay(int row) {
  const auto& [left1, left2, right1, right2, answer, blank, wrong] =
      lstDisplayQuestionDetails[static_cast<std::size_t>(row)];
  const int values[] = {left1, left2, right1, right2};
  for (int i = 0; i < 4; ++i) showNumber(*part(row, numbers[i]), values[i]);
  const Ref<Object> gap = part(row, "Result"), missing = GetBlankComponent(row);
  gap->setParent(missing->parent().get());
  gap->get<EquationGap>()->ask(answer);
  missing->setActive(false);
  closeUp(row, 0);
}

void BalancedEquation_Mode::Create_Answer_Container() {
  std::vector<int> values;
  for (const BalancedEquation_Details& question : lstDisplayQuestionDetails)
    values.push_back(question.CorrectAnswer);
  addOthers(values, tilesInAll, [] { return engine::random().whole(1, largestOther + 1); });
  ExtentionMenthods::Shuffle(values);
  makeTiles(values);
}

Sequence BalancedEquation_Mode::SetGamePlay() {
  InputController::Instance()->DisableInput();
  SetQuestionData();
  for (int row = 0; row < total_Display_Question; ++row) SetupBalancedEquationDisplay(row);
  co_await nextFrame();
  Create_Answer_Container();
  co_await seconds(0.3);
  slideTilesIn();
  for (int row = 0; row < total_Display_Question; ++row) {
    QuestionDisplayAnimation(row);
    play(GamePlaySounds::Instance()->ObjShowSound);
    co_await seconds(0.2);
  }
  if (GamePlayUI::Instance()->GameModeScreenCount == 1)
    co_await say("Can you fill in the correct answers", 0.2f);
  co_await dealTiles();
  co_await seconds(0.55);
  isClickObjectSound = true;
  GamePlayUI::Instance()->EnableCloseButton();
  invite();
}

void BalancedEquation_Mode::QuestionDisplayAnimation(int row) {
  for (const bool isLeft : {true, false}) EquationGap::showAll(partsOfSide(row, isLeft));
  tweenScale(part(row, "btnTutorial"), 1, 0.4).ease(Ease::OutBack);
}

void BalancedEquation_Mode::invite() {
  const Ref<Object> next = slotToFill();
  next->get<EquationGap>()->lightUp(part(rowOf(*next), "Sign1")->get<Text>()->colour());
  letPlay();
  CheckForHelp(false);
}

Ref<Object> BalancedEquation_Mode::slotToFill() const {
  for (int row = 0; row < total_Display_Question; ++row)
    if (const Ref<Object> gap = part(row, "Result"); gap->get<DropZone>()) return gap;
  return nullptr;
}

// Answers

void BalancedEquation_Mode::onResultWrong(Ref<Object> target) {
  const int row = rowOf(*target);
  ++lstDisplayQuestionDetails[static_cast<std::size_t>(row)].WrongAnswerCount;
  for (const Ref<Draggable>& tile : object().getAllBelow<Draggable>())
    if (tile->isDragBegin && !tile->isResultRight) tip(row, tile->optionValue);
  GapRound::onResultWrong(target);
}

void BalancedEquation_Mode::tip(int row, int tried) {
  constexpr float askew = 4;
  const BalancedEquation_Details& question = lstDisplayQuestionDetails[static_cast<std::size_t>(row)];
  const bool isGapLeft = question.BlankPosition < 2;
  const bool isTooHeavy = tried > question.CorrectAnswer;
  const Ref<Object> scales = part(row, "Scales"),
                    sinks = part(row, isGapLeft == isTooHeavy ? "Left" : "Right");
  killTweens(scales);
  timeline()
      .append(tweenRotation(scales, sinks->placement().localPosition().x < 0 ? askew : -askew, 0.3))
      .append(tweenRotation(scales, 0, 0.9).after(0.5).ease(Ease::OutBack));
}

void BalancedEquation_Mode::OnResultSuccessfully(Ref<Object> tile) {
  const Ref<Object> gap = tile->get<Draggable>()->parentToReturnTo;
  const BalancedEquation_Details& question = lstDisplayQuestionDetails[static_cast<std::size_t>(rowOf(*gap))];
  if (++SuccessfullyPlaceResult == 1) advanceHelp();
  report(GetEquationString(question), question.WrongAnswerCount);
  InputController::Instance()->DisableInputForDelay(1.5f);
  CheckForHelp(true);
  hush();
  LionSpineAnimationController::Instance()->isObjectiveMove = false;
  play(GamePlaySounds::Instance()->ObjPickRightPlace, 0.1f);
  settle(*tile);
  if (isSolved()) {
    hideLamps();
    LionSpineAnimationController::Instance()->HappyJump(false);
  } else if (SuccessfullyPlaceResult == motivationAnimInterval) {
    cheer();
  }
  start(OnResultSuccessfullyAnimation(gap, tile));
}

void BalancedEquation_Mode::advanceHelp() {
  if (!GamePlayUI::Instance()->isHelpLevel) return;
  MultiUserController::Instance()->SetCurrentChildValue(helpKey, helpStep() <= 0 ? "1" : "2", true);
}

void BalancedEquation_Mode::cheer() {
  LionSpineAnimationController::Instance()->MotivateAnimation(engine::random().whole(1, 11));
  BackgroundMusicController::Instance()->PlayAssetBundleSound(
      engine::random().coin() ? "well done" : "Good Job", 0.2f, SoundType::motivational);
}

void BalancedEquation_Mode::hideLamps() {
  for (int row = 0; row < total_Display_Question; ++row) part(row, "btnTutorial")->setActive(false);
}

Sequence BalancedEquation_Mode::OnResultSuccessfullyAnimation(Ref<Object> gap, Ref<Object> tile) {
  const int row = rowOf(*gap);
  co_await seconds(0.1);
  GamePlayUI::Instance()->isDragObject = true;
  dropGlow(*tile);
  gap->get<EquationGap>()->fill(tile, GetBlankComponent(row), bind([this, row] { closeUp(row, 0.3); }));
  punchScale(part(row, "Disc"), {0.2f, 0.2f, 0}, 0.4, 3, 0.2f);
  co_await seconds(1.5);
  if (isSolved()) {
    co_await celebrate();
  } else {
    co_await seconds(0.5);
    invite();
  }
}

// The worked example

void BalancedEquation_Mode::OnTutorialButtonClick(Ref<Object> button) {
  if (!pressed(button, 0.5f)) return;
  const int row = rowOf(*button);
  StackManager::Instance()
      ->SpawnUIScreen("BalancedEquation_Tutorial")
      ->get<BalancedEquation_Tutorial>()
      ->SetupQuestion(lstDisplayQuestionDetails[static_cast<std::size_t>(row)],
                      part(row, "Sign1")->get<Text>()->colour());
}
