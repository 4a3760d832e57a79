#include "modes/learning/MultiplicationChart_Mode.h"

#include "core/CurrentMode.h"
#include "core/ExtentionMenthods.h"
#include "core/effects/ParticleSpawner.h"
#include "core/motion/CommonAnimationController.h"
#include "core/screens/InputController.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Outline.h"
#include "engine/ui/Shadow.h"
#include "gameplay/Draggable.h"
#include "gameplay/DropZone.h"
#include "gameplay/EquationInfo.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LineUp.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/Rabbit_Gameplay.h"
#include "gameplay/questions/Choices.h"
#include "gameplay/questions/QuestionGenerator.h"
#include "localisation/sound/AudioManager.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "modes/learning/QuestionReach.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

struct Chart {
  int numbers;
  float cell, spacing, padding, letters;
  Vec2 place;
  /// How far wrong answers lie from the right one.
  int spread;
  const char* name;
};
constexpr Chart charts[] = {{5, 80, 5, 25, 44, {-31, -27}, 8, "5x5"},
                            {10, 52, 1.5f, 21, 32, {-25, 0}, 16, "10x10"},
                            {12, 45, 1, 18, 26, {-11, 0}, 35, "12x12"}};

constexpr int tilesToChooseFrom = 5, highestWrongAnswer = 120;
/// Of the column of tiles: beside the chart, and out of view.
constexpr float beside = -169, away = 400;
constexpr const char* lineTween = "LineTween";

MultiplicationChart size() { return CurrentMode::Instance()->selectedMultiplicationChart; }
const Chart& chart() { return charts[static_cast<std::size_t>(size())]; }
/// In the child's file.
std::string levelKey() { return std::string("MultiplicationChart_LevelCount_") + chart().name; }

std::string nameOf(int row, int column) {
  if (row == 0 && column == 0) return "Block_x";
  if (row == 0) return "Block_Top_" + std::to_string(column);
  if (column == 0) return "Block_Left_" + std::to_string(row);
  return "Block_" + std::to_string(row) + "_" + std::to_string(column);
}

bool isGreen(const Object& tile) { return tile.name() == "Option_2" || tile.name() == "Option_4"; }

void setLetters(Text& text) {
  text.setSize(chart().letters);
  text.setLargest(chart().letters);
}

const Ref<GamePlaySounds>& sounds() { return GamePlaySounds::Instance(); }

}  // namespace

void MultiplicationChart_Mode::onActive() {
  TileMode::onActive();
  Answer_Board = object().child("ModeGameplay/Answer-Board");
  MultiUserController& child = *MultiUserController::Instance();
  if (constexpr const char* isNew = "isMultiplicationChart_NewTag";
      child.GetCurrentChildValueString(isNew) != "0")
    child.SetCurrentChildValue(isNew, "0", true);

  GridLayout& grid = *MainBoard->get<GridLayout>();
  const Chart& rules = chart();
  grid.setCell({rules.cell, rules.cell});
  grid.setSpacing({rules.spacing, rules.spacing});
  grid.setPadding({rules.padding, rules.padding, rules.padding, rules.padding});
  grid.setColumns(rules.numbers + 1);
  const float length = (rules.cell + rules.spacing) * static_cast<float>(rules.numbers + 1) - rules.spacing +
                       2 * rules.padding;
  MainBoard->placement().setSize({length, length});
  MainBoard->placement().setAnchoredPosition(rules.place);
}

void MultiplicationChart_Mode::onInactive() {
  TileMode::onInactive();
  killTweens(lineTween);
  eventSystem().setMultiTouch(true);
}

// The chart

Sequence MultiplicationChart_Mode::OnLoadData() {
  InputController::Instance()->DisableInput();
  GamePlayUI::Instance()->isDragObject = true;
  co_await PrepareChartLayout();
  co_await seconds(0.2);
  co_await SetupAnswerBoard(true);
}

Sequence MultiplicationChart_Mode::PrepareChartLayout() {
  LevelCount = MultiUserController::Instance()->GetCurrentChildLevel(levelKey());
  lstEquations = QuestionGenerator::Instance()->GetGenerateQuestionList(size(), LevelCount);
  MainBoard->child("Board/Sign")->setActive(false);
  // A large chart would hold up a single frame.
  for (int row = 0; row <= chart().numbers; ++row) {
    co_await nextFrame();
    for (int column = 0; column <= chart().numbers; ++column) makeCell(row, column);
  }
  tweenScale(TopPanel, 1, 0.3).ease(Ease::OutBack);
  UpdateCurrentEquation(nextQuestion());
}

void MultiplicationChart_Mode::makeCell(int row, int column) {
  const auto asked = std::find_if(lstEquations.begin(), lstEquations.end(), [&](const EquationDetail& one) {
    return one.FirstNumber == row && one.SecondNumber == column;
  });
  if (asked != lstEquations.end()) return makeQuestion(static_cast<int>(asked - lstEquations.begin()));
  const Ref<Object> cell = copy(*clone_Block, &*MainBoard);
  cell->setName(nameOf(row, column));
  Text& text = *cell->child("Content/Text")->get<Text>();
  setLetters(text);
  const bool isCorner = row == 0 && column == 0;
  if (isCorner)
    text.setString("×");
  else
    showNumber(text.object(), std::max(row, 1) * std::max(column, 1));
  if (row > 0 && column > 0) return;
  cell->child("Content")->get<Image>()->setPicture(isCorner ? bg_Red : bg_Title);
  text.setColour(Colour::hex(isCorner ? 0xFFFFFF : 0x17422B));
}

void MultiplicationChart_Mode::makeQuestion(int index) {
  const EquationDetail& asked = lstEquations[static_cast<std::size_t>(index)];
  const Ref<Object> cell = copy(*clone_Question, &*MainBoard);
  cell->setName(nameOf(asked.FirstNumber, asked.SecondNumber));
  Text& text = *cell->child("Content/Text")->get<Text>();
  setLetters(text);
  text.setString(ArabicLanguageController::questionMark());
  cell->get<DropZone>()->finalResultValue = asked.Ans;
  EquationInfo& info = *cell->get<EquationInfo>();
  info.FirstNumber = asked.FirstNumber;
  info.SecondNumber = asked.SecondNumber;
  info.Ans = asked.Ans;
  info.currentEquation = std::to_string(asked.FirstNumber) + "*" + std::to_string(asked.SecondNumber) + "=" +
                         std::to_string(asked.Ans);
  info.currentQuestionIndex = index;
}

// A question

/// The next one that waits, from the beginning again after the last.
int MultiplicationChart_Mode::nextQuestion() const {
  const int count = static_cast<int>(lstEquations.size());
  for (int step = 1; step <= count; ++step)
    if (const int index = (currentQuestionIndex + step) % count;
        lstEquations[static_cast<std::size_t>(index)].AnswerStatus < 0)
      return index;
  return currentQuestionIndex;
}

void MultiplicationChart_Mode::UpdateCurrentEquation(int index) {
  if (activeBlock) showAsActive(false);
  currentQuestionIndex = index;
  SetActiveQuestion();
}

void MultiplicationChart_Mode::SetActiveQuestion() {
  const int row = question().FirstNumber, column = question().SecondNumber;
  activeBlock = MainBoard->child(nameOf(row, column));
  killTweens(lineTween);
  showAsActive(true);
  const float cell = chart().cell, gap = chart().spacing / 2, step = cell + chart().spacing;
  guide(*Line_Right, activeBlock->name(), {cell + gap, cell + gap});
  guide(*Line_Left, nameOf(row, 0), {gap + static_cast<float>(column) * step, cell + gap});
  guide(*Line_Top, nameOf(0, column), {cell + gap, gap + static_cast<float>(row) * step});
  writeEquations(false);
}

void MultiplicationChart_Mode::showAsActive(bool on) {
  const Ref<Object> content = activeBlock->child("Content");
  content->get<Image>()->setPicture(on ? bg_QuestionActive : bg_Question);
  if (const Ref<DropZone> zone = activeBlock->get<DropZone>()) zone->setEnabled(on);
  killTweens(content);
  content->placement().setScale(1);
  if (on) tweenScale(content, 0.92f, 0.5).ease(Ease::InOutSine).endless();
}

/// From a cell on, as far as its size goes.
void MultiplicationChart_Mode::guide(Object& line, const std::string& cell, Vec2 size) {
  line.setParent(&*MainBoard->child(cell));
  line.placement().setAnchoredPosition({0, 0});
  line.placement().setScale(1);
  line.placement().setSize(size);
  line.setActive(true);
  const Ref<Graphic> look = line.getBelow<Image>();
  look->setAlpha(1);
  tweenAlpha(look, 0.2f, 0.5).endless().id(lineTween);
}

void MultiplicationChart_Mode::writeEquations(bool isAnswered) {
  const auto write = [&](const Object& equation, int first, int second) {
    for (const auto& [part, factor] :
         {std::pair("First_Number", first), std::pair("Second_Number", second)}) {
      const Ref<Object> number = equation.child(part), text = number->child("Text");
      showNumber(*text, factor);
      number->placement().setSize({text->get<Text>()->preferredSize().x, 0});
    }
    lineUp(equation.children(), 12);
    Object& result = *equation.child("Result_Number/Text");
    if (isAnswered)
      showNumber(result, question().Ans);
    else
      result.get<Text>()->setString(ArabicLanguageController::questionMark());
  };
  write(*TopPanel->child("Equation_1"), question().FirstNumber, question().SecondNumber);
  write(*TopPanel->child("Equation_2"), question().SecondNumber, question().FirstNumber);
}

void MultiplicationChart_Mode::OnQuestionBlockClick(Ref<Object> cell) {
  const int index = cell->get<EquationInfo>()->currentQuestionIndex;
  if (!InputController::canInput() || GamePlayUI::Instance()->isDragObject || index == currentQuestionIndex)
    return;
  AudioManager::Instance()->PlayButtonClickSound();
  InputController::Instance()->DisableInputForDelay(3.5f);
  CheckForHelp(true);
  CommonAnimationController::Instance()->Object_Scale_Animation(cell, 0);
  UpdateCurrentEquation(index);
  start(SetupAnswerBoard(false));
}

// The tiles

void MultiplicationChart_Mode::makeAnswers() {
  const int answer = question().Ans, spread = chart().spread;
  std::vector<int> answers = answersBetween(
      std::max(1, answer - spread), std::min(highestWrongAnswer, answer + spread), answer, tilesToChooseFrom);
  ExtentionMenthods::Shuffle(answers);
  makeTiles(answers);
  for (const Ref<Object>& tile : tiles()) {
    if (!isGreen(*tile)) continue;
    const Ref<Object> button = tile->child("Ans_Button"), text = button->child("Text");
    button->get<Image>()->setPicture(bg_AnswerGreen);
    text->get<Outline>()->setColour({0.4f, 0.55f, 0.05f, 1});
    text->get<Shadow>()->setColour({0.4f, 0.56f, 0.04f, 1});
  }
}

Sequence MultiplicationChart_Mode::SetupAnswerBoard(bool isFirst) {
  InputController::Instance()->DisableInput();
  const std::vector<Ref<Object>> old = tiles();
  for (const Ref<Object>& tile : old) vanish(*tile);
  if (!isFirst) co_await seconds(0.2);
  for (const Ref<Object>& tile : old) destroy(*tile);
  makeAnswers();
  eventSystem().setMultiTouch(false);
  if (isFirst) tweenX(Answer_Board, beside, 0.5);
  co_await seconds(0.15);
  for (const Ref<Object>& tile : tiles()) {
    popIn(*tile);
    play(sounds()->ObjShowSound);
    co_await seconds(0.1);
  }
  co_await seconds(0.2);
  if (isFirst) {
    const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
    lion->start(lion->ShowingAlphabats(0));
    if (GamePlayUI::Instance()->GameModeScreenCount == 1)
      co_await say("Fill the correct answer");
    else
      co_await seconds(0.4);
  }
  // They keep their places when one is taken.
  Answer_Board->get<LayoutGroup>()->setEnabled(false);
  co_await seconds(0.2);
  GamePlayUI::Instance()->isDragObject = false;
  if (isFirst) GamePlayUI::Instance()->EnableCloseButton();
  InputController::Instance()->EnableInput();
  CheckForHelp(false);
}

void MultiplicationChart_Mode::onObjectTouchStartEventFunction(Ref<Object> tile) {
  Ans_Back_ParticleName = isGreen(*tile) ? "ans_small_effect_green" : "ans_small_effect_blue";
  TileMode::onObjectTouchStartEventFunction(tile);
}

// An answer

void MultiplicationChart_Mode::onResultWrong(Ref<Object> target) {
  ++question().RetryCount;
  TileMode::onResultWrong(target);
}

void MultiplicationChart_Mode::OnResultSuccessfully(Ref<Object> tile) {
  InputController::Instance()->DisableInputForDelay(3.5f);
  play(sounds()->ObjPickRightPlace, 0.1f);
  ++SuccessfullyPlaceResult;
  CheckForHelp(true);
  record();
  writeEquations(true);
  turnIntoCell(*tile);

  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->isObjectiveMove = false;
  lion->HappyJump(false);
  start(OnResultSuccessfullyAnimation(tile));
}

void MultiplicationChart_Mode::record() {
  EquationDetail& solved = question();
  solved.AnswerStatus = 1;
  solved.GivenAnswer = solved.Ans;
  report(solved.FirstNumber, solved.SecondNumber, solved.Ans, solved.RetryCount);
  if (SuccessfullyPlaceResult == 1) {
    QuestionGenerator::Instance()->isFirstInRun[static_cast<std::size_t>(size())] = false;
    MultiUserController::Instance()->SetCurrentChildValue(levelKey(), std::to_string(++LevelCount), true);
  }
  if (solved.RetryCount > 0)
    QuestionGenerator::Instance()->OnWriteDifficultiesData(
        solved, std::string(CurrentMode::Instance()->mode().report), size(), LevelCount,
        static_cast<int>(lstEquations.size()));
}

/// From now on it is the product that was missing.
void MultiplicationChart_Mode::turnIntoCell(Object& tile) {
  const Ref<Object> content = activeBlock->child("Content"), button = tile.child("Ans_Button"),
                    number = button->child("Text");
  showAsActive(false);
  destroy(*activeBlock->get<DropZone>());
  activeBlock->getBelow<QuestionReach>()->object().setActive(false);
  activeBlock->get<Button>()->setInteractable(false);
  content->child("Text")->setActive(false);

  settle(tile);
  tile.placement().setSize({chart().cell, chart().cell});
  button->get<Image>()->setPicture(bg_Correct);
  button->placement().setRotation(0);
  button->placement().setScale(1);
  number->placement().copyFrom(content->child("Text")->placement());
  setLetters(*number->get<Text>());
  destroy(*number->get<Outline>());
  destroy(*number->get<Shadow>());
  punchScale(button, {-0.3f, -0.3f, 0}, 0.25, 3, 0.2f);
  effect("mine_ribbon", *button, {0, 0});
}

Sequence MultiplicationChart_Mode::OnResultSuccessfullyAnimation(Ref<Object> tile) {
  const Ref<Rabbit_Gameplay> rabbit = Rabbit_Gameplay::Instance();
  const int count = SuccessfullyPlaceResult;
  const bool isVisited = count == 1 || count == 7;
  co_await seconds(0.1);
  dropGlow(*tile);
  destroy(*tile->get<LayoutElement>());
  destroy(*tile->get<Draggable>());
  GamePlayUI::Instance()->isDragObject = true;
  co_await seconds(1);
  if (isVisited) start(rabbit->RabbitEntry(0));
  co_await seconds(0.5);
  if (isVisited) rabbit->OnRightMatch();
  if (isSolved()) {
    celebrateBoard();
    eventSystem().setMultiTouch(true);
    start(OnAnswerPanelScaleDownAnimation());
    co_await completeLevel();
    co_return;
  }
  if (isVisited) co_await seconds(0.5);
  if (count == 3 || count == 9) rabbit->HappyJumpRabbit();
  if (count == 5 || count == 11) rabbit->RabbitEnterWithBoard();
  UpdateCurrentEquation(nextQuestion());
  start(SetupAnswerBoard(false));
  GamePlayUI::Instance()->isDragObject = false;
}

void MultiplicationChart_Mode::celebrateBoard() {
  for (const Ref<Object>& line : {Line_Top, Line_Left, Line_Right}) line->setActive(false);
  if (const Ref<Object> leaves =
          effect("Board_Particles_2", *MainBoard->parent(), MainBoard->placement().anchoredPosition(), true))
    leaves->placement().setSize(MainBoard->placement().size());
  play(sounds()->TaskCompleteboardsurrounding);
  GamePlayUI::Instance()->PlaySoundTaskOverCondition();
}

Sequence MultiplicationChart_Mode::OnAnswerPanelScaleDownAnimation() {
  for (const Ref<Object>& tile : tiles()) vanish(*tile);
  co_await seconds(0.5);
  tweenX(Answer_Board, away, 0.5);
}
