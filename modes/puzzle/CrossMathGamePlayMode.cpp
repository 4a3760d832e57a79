#include "modes/puzzle/CrossMathGamePlayMode.h"

#include <algorithm>

#include "core/ExtentionMenthods.h"
#include "core/screens/PressedButton.h"
#include "engine/object/Random.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/questions/Choices.h"
#include "localisation/sound/AudioManager.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr const char* helpKey = "CrossMathHintHelpCompleteStatus";
constexpr int easyBoards = 3;
const Colour numberColour = Colour::hex(0x3D2A1E), signColour = Colour::hex(0x9C5D30),
             foundColour = Colour::hex(0x17422B), wrongColour = Colour::hex(0xFF7E66);

/// The first boards of a child are small.
CrossMathGrid nextGrid() {
  MultiUserController& child = *MultiUserController::Instance();
  const int easy = child.GetCurrentChildLevel("crossMathEasy");
  if (easy >= easyBoards) return {7, engine::random().whole(5, 7)};
  child.SetCurrentChildValue("crossMathEasy", std::to_string(easy + 1), true);
  return {5, 4};
}

}  // namespace

void CrossMathGamePlayMode::onFirstFrame() {
  letKeysIn(false);
  grid_ = nextGrid();
  showGrid();
}

void CrossMathGamePlayMode::OnGameStart() {
  ask(*nextBlank());
  start(offerChoices(0), "offerChoices");
  if (isFirstHelpDue(helpKey)) pointFirst(1.5f, helpKey);
  GamePlayUI::Instance()->isDragObject = false;
  GamePlayUI::Instance()->EnableCloseButton();
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  if (GamePlayUI::Instance()->GameModeScreenCount == 1) lion->start(lion->BingoModeInstructionAnimation());
}

// The board

void CrossMathGamePlayMode::showGrid() {
  // The used part stands in the middle, and is as large as the board allows.
  Vec2 first{99, 99}, last{0, 0};
  for (const GridInfo& cell : grid_->cells())
    if (!cell.txtNo.empty()) {
      const auto x = static_cast<float>(cell.ColumnId), y = static_cast<float>(cell.RowId);
      first = {std::min(first.x, x), std::min(first.y, y)};
      last = {std::max(last.x, x), std::max(last.y, y)};
    }
  const float pitch = cloneBlock->placement().size().x - 1.5f;
  const float columns = std::max(last.x - first.x, last.y - first.y) + 1;
  QuestionContainer->placement().setScale(5 / std::max(5.f, columns));
  for (const GridInfo& cell : grid_->cells()) {
    if (cell.txtNo.empty()) continue;
    const Ref<Object> made = copy(*cloneBlock, &*QuestionContainer);
    made->setName(std::to_string(cell.RowId) + "_" + std::to_string(cell.ColumnId));
    made->placement().setAnchoredPosition(
        {(static_cast<float>(cell.ColumnId) - (first.x + last.x) / 2) * pitch,
         ((first.y + last.y) / 2 - static_cast<float>(cell.RowId)) * pitch});
    made->setActive(true);
    made->get<Button>()->setInteractable(cell.isAnswerBlock);
    made->child("Reach")->setActive(cell.isAnswerBlock);
    if (cell.isAnswerBlock) {
      made->get<Image>()->setPicture(imgEmpty);
    } else if (cell.isNumber()) {
      write(cell, std::stoi(cell.txtNo), numberColour);
    } else {
      made->child("Txt")->get<Text>()->setString(cell.txtNo);
      made->child("Txt")->get<Text>()->setColour(signColour);
    }
  }
  selectedBlock->setSiblingIndex(QuestionContainer->childCount());
}

Object& CrossMathGamePlayMode::cellOf(const GridInfo& info) const {
  return *QuestionContainer->child(std::to_string(info.RowId) + "_" + std::to_string(info.ColumnId));
}

void CrossMathGamePlayMode::write(const GridInfo& info, int number, Colour colour) {
  const Ref<Object> label = cellOf(info).child("Txt");
  showNumber(*label, number);
  label->get<Text>()->setColour(colour);
}

// What is asked

int CrossMathGamePlayMode::answer() const { return current_ ? std::stoi(grid_->at(*current_).txtNo) : -1; }

bool CrossMathGamePlayMode::isSolved() const { return grid_ && !nextBlank(); }

std::optional<int> CrossMathGamePlayMode::nextBlank() const {
  std::vector<int> blanks = grid_->blanks();
  const auto status = [this](int place) { return grid_->at(place).ansStatus; };
  std::erase_if(blanks, [&](int place) { return status(place) == 1; });
  if (blanks.empty()) return std::nullopt;
  // Those that went wrong come last.
  std::stable_sort(blanks.begin(), blanks.end(), [&](int a, int b) {
    const auto rank = [&](int place) { return std::pair(status(place) == 0, place < current_.value_or(0)); };
    return rank(a) < rank(b);
  });
  return blanks.front();
}

void CrossMathGamePlayMode::ask(int place) {
  current_ = place;
  const GridInfo& cell = grid_->at(place);
  const Vec2 there = cellOf(cell).placement().anchoredPosition();
  killTweens(selectedBlock);
  if (selectedBlock->activeSelf())
    tweenPosition(selectedBlock, there, 0.3).ease(Ease::OutQuad);
  else
    selectedBlock->placement().setAnchoredPosition(there);
  selectedBlock->setActive(true);
}

Sequence CrossMathGamePlayMode::offerChoices(double after) {
  isAnswerSelected = true;
  withdraw();
  co_await seconds(after);
  cellOf(grid_->at(*current_)).child("Txt")->get<Text>()->setString("");
  isAnswerSelected = false;
  const int right = answer();
  co_await offer(answersBetween(1, right <= 50 ? 50 : 100, right, static_cast<int>(choices().size())));
}

void CrossMathGamePlayMode::OnQuestionBlockClick(Ref<Object> pressed) {
  if (!InputController::canInput()) return;
  for (const int place : grid_->blanks()) {
    const GridInfo& cell = grid_->at(place);
    if (&cellOf(cell) != pressed.get() || place == current_ || cell.ansStatus == 1) continue;
    AudioManager::Instance()->PlayButtonClickSound();
    CheckForHelp(true);
    MultiUserController::Instance()->SetCurrentChildValue(helpKey, "2", true);
    // The frame was perhaps about to go on by itself.
    stop("offerChoices");
    colourWholeEquations();
    ask(place);
    start(offerChoices(0.4), "offerChoices");
    return;
  }
}

void CrossMathGamePlayMode::OnHelpButtonClick(Ref<Object> button) {
  if (pressed(button, 0.5f) && !isSolved()) showHelp();
}

// Answers

void CrossMathGamePlayMode::onWrong(Object& choice) {
  InputController::Instance()->DisableInputForDelay(1);
  speak(*choice.child("Button/Ans_Text"));
  ChoiceRound::onWrong(choice);
  GridInfo& cell = grid_->at(*current_);
  cell.ansStatus = 0;
  write(cell, valueOf(choice), wrongColour);
}

void CrossMathGamePlayMode::onRight(Object& choice) {
  speak(*choice.child("Button/Ans_Text"));
  play(RightAnswer);
  move(choice, "Right");
  GridInfo& cell = grid_->at(*current_);
  cell.ansStatus = 1;
  Object& shown = cellOf(cell);
  shown.get<Button>()->setInteractable(false);
  shown.get<Image>()->setPicture(cloneBlock->get<Image>()->picture());
  write(cell, answer(), numberColour);
  effect("Board_Particles_1", shown, {0, 0}, true);
  start(goOn(), "offerChoices");
}

Sequence CrossMathGamePlayMode::goOn() {
  const std::optional<int> next = nextBlank();
  if (next) LionSpineAnimationController::Instance()->MotivateAnimation(engine::random().whole(0, 10));
  co_await seconds(0.7);
  colourWholeEquations();
  if (next) {
    ask(*next);
    co_await offerChoices(0.5);
    co_return;
  }
  selectedBlock->setActive(false);
  withdraw();
  co_await seconds(0.5);
  co_await completeLevel();
}

void CrossMathGamePlayMode::colourWholeEquations() {
  for (const CrossMathGrid::Run& run : grid_->equations()) {
    const auto isOpen = [this](int place) {
      return grid_->at(place).isAnswerBlock && grid_->at(place).ansStatus != 1;
    };
    if (std::any_of(run.begin(), run.end(), isOpen)) continue;
    for (const int place : run) {
      Object& shown = cellOf(grid_->at(place));
      shown.get<Image>()->setPicture(imgCorrect);
      shown.child("Txt")->get<Text>()->setColour(foundColour);
    }
  }
}
