#include "tools/play/Answers.h"

#include <algorithm>
#include <stdexcept>

#include "core/screens/InputController.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "gameplay/ChoiceRound.h"
#include "gameplay/Draggable.h"
#include "gameplay/DropZone.h"
#include "gameplay/GamePlayUI.h"
#include "modes/fun/BingoMode.h"
#include "modes/fun/CarMode_GamePlay.h"
#include "modes/fun/MemoryMatchCardsModeController.h"
#include "modes/fun/MultiplicationMatchModeController.h"
#include "modes/fun/MultiplicationPuzzle_mode.h"
#include "modes/fun/TileCrashModeController.h"
#include "modes/learning/LearnTimeTable_Gameplay_Mode.h"
#include "modes/learning/Learning_Mode.h"
#include "modes/learning/MultiplyByLines_Mode.h"
#include "modes/practice/Exam_Mode_2.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {
Ref<DropZone> gapToFill() {
  for (const Ref<DropZone>& gap : GamePlayUI::Instance()->currentGameMode->getAllBelow<DropZone>())
    if (gap->enabled()) return gap;
  return nullptr;
}
}  // namespace

std::string tile(bool right) {
  const Ref<Object> mode = GamePlayUI::Instance()->currentGameMode;
  const int answer = gapToFill()->finalResultValue;
  for (const Ref<Draggable>& one : mode->getAllBelow<Draggable>())
    if ((one->optionValue == answer) == right) return "Answer-Board/" + one->object().name();
  return "";
}

void countThings(Driver& driver, int upTo) {
  const GamePlayUI& host = *GamePlayUI::Instance();
  const int inGroup = host.currentGameMode->get<Learning_Mode>()->Second_Number;
  for (int counted = host.tapObjectCount; counted < upTo; ++counted) {
    const std::string next = "Object_" + std::to_string(counted / inGroup + 1) + "/Grey_Body/Object_" +
                             std::to_string(counted % inGroup + 1);
    driver.waitUntil([&] { return driver.get(next).get<Image>()->takesTouches(); });
    // A group comes to the middle first, and after a tap the next one counts only when half a second is over.
    driver.wait(0.52);
    driver.tap(next);
  }
}

void countCrossings(Driver& driver, int upTo) {
  const MultiplyByLines_Mode& mode = *GamePlayUI::Instance()->currentGameMode->get<MultiplyByLines_Mode>();
  for (int counted = mode.counted(); counted < upTo; ++counted) {
    const std::string next = "IntersectionObject_" + std::to_string(counted / mode.Second_Number + 1) + "_" +
                             std::to_string(counted % mode.Second_Number + 1);
    driver.waitUntil([&] { return driver.find(next) && InputController::canInput(); });
    driver.tap(next);
  }
}

namespace {

/// The list of tables may be explaining itself, over the board.
void closeExplanation(Driver& driver) {
  if (driver.find("NumberSelection_Gameplay/Shade")) driver.tap("NumberSelection_Gameplay/Shade");
}

void dragTile(Driver& driver, bool right) {
  closeExplanation(driver);
  driver.drag(tile(right), "Top-Panel/Result");
}

/// In a help round the tiles can be taken once all is counted.
void countAndDrag(Driver& driver, bool right) {
  const auto isFree = [&] {
    return driver.get(tile(right)).get<CanvasGroup>()->blocksTouches() && InputController::canInput();
  };
  if (!isFree()) countThings(driver, GamePlayUI::Instance()->totalObjectCount);
  driver.waitUntil(isFree);
  dragTile(driver, right);
}

void countOrDrag(Driver& driver, bool right) {
  if (right)
    countCrossings(driver, gapToFill()->finalResultValue);
  else
    dragTile(driver, false);
}

std::string pathOf(const Object& part) {
  const Ref<Object> above = part.parent();
  return (above == GamePlayUI::Instance()->currentGameMode ? "" : pathOf(*above) + "/") + part.name();
}

/// Into the gap that waits, where there are several.
void dragToGap(Driver& driver, bool right) {
  closeExplanation(driver);
  driver.drag(tile(right), pathOf(gapToFill()->object()));
}

/// Among answers that lie below the board.
void tapChoice(Driver& driver, bool right) {
  const Ref<ChoiceRound> round = GamePlayUI::Instance()->currentGameMode->get<ChoiceRound>();
  driver.waitUntil([&] {
    return round->rightChoice() && round->rightChoice()->child("Button")->placement().scale().x > 0.9f;
  });
  for (const Ref<Object>& choice : round->choices())
    if (choice->activeSelf() && (choice == round->rightChoice()) == right)
      return driver.tap(choice->name() + "/Button");
}

/// Digit by digit, as soon as the one before has been heard.
void typeAnswer(Driver& driver, bool right) {
  const int answer = GamePlayUI::Instance()->currentGameMode->get<Exam_Mode_2>()->Final_Result;
  std::string digits = std::to_string(answer);
  if (!right) digits.back() = digits.back() == '9' ? '0' : static_cast<char>(digits.back() + 1);
  for (const char digit : digits) {
    driver.waitUntil([] { return InputController::canInput(); });
    driver.tap(std::string("Option_") + digit + "/Ans_Button");
  }
  driver.waitUntil([] { return InputController::canInput(); });
}

/// There is nothing wrong to answer: then the table is left to recite itself, which forgets the rows that
/// have been tapped.
void tapRow(Driver& driver, bool right) {
  closeExplanation(driver);
  const bool isAutomatic = MultiUserController::Instance()->GetCurrentChildValueInt("IsSpeakAutomatic") == 0;
  if (isAutomatic == right) driver.tap("AutoBtn");
  if (!right) return;
  const Object& mode = *GamePlayUI::Instance()->currentGameMode;
  const std::string row =
      "Question-" + std::to_string(mode.get<LearnTimeTable_Gameplay_Mode>()->TapCountCount.size() + 1);
  driver.waitUntil([&] { return driver.get(row).get<Button>()->usable() && InputController::canInput(); });
  driver.tap(row);
}

/// The number that Zorbi thinks of, or the one beside it.
void tapNumber(Driver& driver, bool right) {
  const auto mode = GamePlayUI::Instance()->currentGameMode->get<BingoMode>();
  driver.waitUntil([&] { return bool(mode->targetCell()) && InputController::canInput(); });
  const Ref<Object> target = mode->targetCell();
  for (const Ref<Object>& box : mode->boxes->children())
    if (right ? box == target : box != target && box->child("Text")->activeSelf()) {
      driver.tap(box->name());
      break;
    }
  driver.waitUntil([&] { return mode->isSolved() || mode->targetCell(); });
}

/// From the tray, into the box that waits.
void tapEntry(Driver& driver, bool right) {
  const auto mode = GamePlayUI::Instance()->currentGameMode->get<MultiplicationMatchModeController>();
  driver.waitUntil([&] { return bool(mode->neededNumber()); });
  const Ref<Object> needed = mode->neededNumber();
  // No factor is as large as the largest number there.
  std::vector<Ref<Object>> numbers = mode->numberTrayRoot->children();
  const auto value = [](const Ref<Object>& number) { return std::stoi(number->name().substr(4)); };
  const auto largest = std::max_element(numbers.begin(), numbers.end(),
                                        [&](const auto& a, const auto& b) { return value(a) < value(b); });
  driver.tap("Numbers/" + (right ? needed : *largest)->name());
  driver.waitUntil([&] { return mode->isSolved() || mode->neededNumber(); });
}

/// From the column to the first piece that is left, or to the one after it.
void dragToPiece(Driver& driver, bool right) {
  const auto mode = GamePlayUI::Instance()->currentGameMode->get<MultiplicationPuzzle_mode>();
  driver.waitUntil([&] { return bool(mode->nextPair().first); });
  auto [piece, tile] = mode->nextPair();
  mode->sideBoardContent->getAbove<ScrollView>()->centre(*tile);
  driver.wait(0.05);
  if (!right)
    for (const Ref<Object>& other : mode->puzzleGridLayout->children())
      if (other != piece && other->activeSelf() && other->child("QuestionText")) piece = other;
  driver.drag(tile->name(), piece->name() + "/QuestionText");
  driver.wait(1.2);
}

/// Two cards, that belong together or don't.
void tapPair(Driver& driver, bool right) {
  const auto mode = GamePlayUI::Instance()->currentGameMode->get<MemoryMatchCardsModeController>();
  driver.waitUntil([&] { return !mode->isInputLocked(); });
  const auto [question, answer] = mode->firstOpenPair();
  Ref<Object> second = answer;
  for (const Ref<Object>& other : mode->gridRoot->children())
    if (!right && other != question && other != answer && other->get<Button>()->interactable())
      second = other;
  driver.tap(question->name());
  driver.tap(second->name());
  driver.waitUntil([&] { return mode->isSolved() || !mode->isInputLocked(); });
}

/// By a card in the menu, and one in the popup that it opens.
std::function<void(Driver&)> fromPopup(const char* card, const char* popup, const char* mode) {
  return [=](Driver& driver) {
    driver.tap(std::string("Cards/") + card);
    driver.waitUntil([&] { return driver.find(popup) && InputController::canInput(); });
    driver.wait(1);
    driver.tap(mode);
  };
}

/// By its card in the list of fun modes.
std::function<void(Driver&)> fromFunList(const char* mode) {
  return [mode](Driver& driver) {
    driver.tap("Cards/FunModes");
    driver.waitUntil([&] { return driver.find("FunModeSelectionScreen") && InputController::canInput(); });
    // A long list shows first that there is more.
    driver.wait(1.5);
    Object& card = driver.get(mode);
    if (const Ref<ScrollView> list = card.getAbove<ScrollView>()) list->centre(card);
    driver.tap(mode);
  };
}

/// Who has played it before is asked how large the chart shall be: the largest.
void openChart(Driver& driver) {
  MultiUserController::Instance()->SetCurrentChildValue("MultiplicationChart_LevelCount_5x5", "0", false);
  fromFunList("MultiplicationChart")(driver);
  driver.waitUntil([&] { return driver.find("Chart_Mode_Difficulties") && InputController::canInput(); });
  driver.wait(1);
  driver.tap("Chart_12x12");
}

/// Along a line with the wanted product, or with another one; then until the tiles lie still again. When all
/// lines have the same product, nothing wrong can be answered.
void drawLine(Driver& driver, bool right) {
  const Ref<TileCrashModeController> mode =
      GamePlayUI::Instance()->currentGameMode->get<TileCrashModeController>();
  const auto tile = [](TileCell cell) {
    return "Tile_" + std::to_string(cell.row) + "_" + std::to_string(cell.column);
  };
  for (const PathCandidate& line : mode->board().CollectValidPathCandidates()) {
    if ((line.Product == mode->target().Product) != right) continue;
    driver.drag(tile(line.Start), tile(line.End), 0.2);
    driver.waitUntil([&] { return !mode->isLocked() || mode->isSolved(); });
    return;
  }
}

/// Onto the cell that is asked for.
void dragToCell(Driver& driver, bool right) { driver.drag(tile(right), gapToFill()->object().name()); }

/// Drives until the car has touched such a bubble. Those of the upper lane want a jump.
void touchBubble(Driver& driver, bool right) {
  const Ref<CarMode_GamePlay> race = GamePlayUI::Instance()->currentGameMode->get<CarMode_GamePlay>();
  const auto wanted = [&] {
    std::vector<Ref<CarRacingBubble>> ahead;
    for (const Ref<CarRacingBubble>& bubble : race->bubbleContainer->getAllBelow<CarRacingBubble>())
      if (bubble->IsCorrect == right && bubble->object().get<Collider>()->enabled()) ahead.push_back(bubble);
    return ahead;
  };
  for (std::vector<Ref<CarRacingBubble>> ahead = wanted(); race->isRacing(); ahead = wanted()) {
    driver.wait(1 / 60.0);
    for (const Ref<CarRacingBubble>& bubble : ahead) {
      if (!bubble || !bubble->object().get<Collider>()->enabled()) return;
      // Those of the lower lane never come so near.
      const float away = bubble->placement().worldPosition().x - race->driver->placement().worldPosition().x;
      if (std::abs(away) < 1) driver.tap("Touch");
    }
  }
}

}  // namespace

const std::vector<Answers>& allAnswers() {
  static const std::vector<Answers> all = {
      {"Multiplication", dragTile},
      {"Multiplicationew", dragTile},
      {"Learning", countAndDrag},
      {"MultiplyByLines", countOrDrag},
      {"LearnTimeTable", tapRow, {}, 10},
      {"LearnTable_1", dragToGap, fromPopup("LearnTable", "LearnTable_Mode", "LearnTable_1"), 12},
      {"LearnTable_2", dragToGap, fromPopup("LearnTable", "LearnTable_Mode", "LearnTable_2"), 12},
      {"LearnTable_3", dragToGap, fromPopup("LearnTable", "LearnTable_Mode", "LearnTable_3"), 12},
      {"Practics_1", dragToGap, fromPopup("Practics", "Practics_Mode", "Practics_1"), 6},
      {"Practics_2", dragToGap, fromPopup("Practics", "Practics_Mode", "Practics_2"), 6},
      {"BalancedEquation", dragToGap, fromFunList("BalancedEquation"), Answers::untilSolved},
      {"WordProblem", tapChoice, fromFunList("WordProblem")},
      {"MultiplyPyramid", tapChoice, fromFunList("MultiplyPyramid"), 3},
      {"MultiplySquare", tapChoice, fromFunList("MultiplySquare"), 3},
      {"CrossMath", tapChoice, fromFunList("CrossMath"), Answers::untilSolved},
      {"MultiplicationCarry", tapChoice, fromFunList("MultiplicationCarry"), Answers::untilSolved},
      {"Exam_1", dragTile, fromPopup("Exam", "Exam_Mode", "Exam_1")},
      {"Exam_2", typeAnswer, fromPopup("Exam", "Exam_Mode", "Exam_2")},
      {"Exam_3", dragTile, fromPopup("Exam", "Exam_Mode", "Exam_3")},
      {"MultiplicationNegative", dragTile},
      {"Bingo", tapNumber, fromFunList("Bingo"), Answers::untilSolved},
      {"MultiplicationMatch", tapEntry, fromFunList("MultiplicationMatch"), Answers::untilSolved},
      {"MultiplicationPuzzle", dragToPiece, fromFunList("MultiplicationPuzzle"), Answers::untilSolved},
      {"MemoryMatchCards", tapPair, fromFunList("MemoryMatchCards"), Answers::untilSolved},
      {"MathMunchies", dragTile, fromFunList("MathMunchies")},
      {"CountBy", dragToGap, fromFunList("CountBy"), Answers::untilSolved},
      {"MultiplicationChart", dragToCell, openChart, Answers::untilSolved},
      {"CarRacing", touchBubble, fromFunList("CarRacing"), Answers::untilSolved},
      {"TileCrash", drawLine, fromFunList("TileCrash"), Answers::untilSolved},
  };
  return all;
}

const Answers& answersOf(std::string_view mode) {
  const auto found = std::find_if(allAnswers().begin(), allAnswers().end(),
                                  [&](const Answers& answers) { return answers.mode == mode; });
  if (found == allAnswers().end()) throw std::runtime_error("nobody knows how to play " + std::string(mode));
  return *found;
}
